import type { Destination } from '#renderer/shell/sources/sourceProvider.ts'
import type { FolderOpening } from '#renderer/storage/folder/opening/folderOpening.ts'

import { chooseFolderOpening, loadFolderStorage } from './chooseFolder.ts'

/** Asks for a folder to put a copy in. */
export async function chooseFolderDestination(): Promise<Destination<FolderOpening> | undefined> {
  const opening = await chooseFolderOpening()
  // Once the copy is there, nobody is to be offered to put the browser's work over it.
  return opening && (await loadFolderStorage()).destinationIn({ ...opening, chosen: false })
}
