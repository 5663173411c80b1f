import type { WordRows } from './wordRows.ts'

/** Keys of observation, solution. */
export const observationsWords: WordRows = {}
