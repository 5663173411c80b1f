import type { WordRows } from './wordRows.ts'

/** Keys of adr, blockDecision. */
export const decisionsWords: WordRows = {}
