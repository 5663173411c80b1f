import type { WordRows } from './wordRows.ts'

/** Keys of org, scope, move, landscape. */
export const homeWords: WordRows = {}
