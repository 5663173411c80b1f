import type { WordRows } from './wordRows.ts'

/** Keys of plan, roadmap. */
export const plansWords: WordRows = {}
