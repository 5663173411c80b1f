import { listeners } from '#shared/listeners.ts'

/** Tells whoever shows the history that it holds other states than before. */
export const snapshotsTaken = listeners()
