import { listeners } from '#shared/listeners.ts'

/** Tells the list of earlier states that there is one more. */
export const snapshotsTaken = listeners()
