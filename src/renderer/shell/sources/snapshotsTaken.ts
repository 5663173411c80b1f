import { listeners } from '#shared/listeners.ts'

/** Tells whoever shows the history that it holds one more state. */
export const snapshotsTaken = listeners()
