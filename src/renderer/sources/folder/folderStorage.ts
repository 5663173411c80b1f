import { browserOpening } from '#renderer/storage/folder/opening/browserOpening.ts'
import { desktopOpening } from '#renderer/storage/folder/opening/desktopOpening.ts'
import { destinationIn } from '#renderer/storage/folder/opening/destinationIn.ts'
import { openFolder } from '#renderer/storage/folder/opening/openChosenFolder.ts'

/** All that keeps work in folders, which a page loads with its first one. */
export const FOLDER_STORAGE = { browserOpening, desktopOpening, destinationIn, openFolder }
