import type { WordRows } from './wordRows.ts'

/** Keys of frame, bar, menu, palette, gsearch, work, shortcut. */
export const frameWords: WordRows = {}
