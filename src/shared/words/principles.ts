import type { WordRows } from './wordRows.ts'

/** Keys of principles, topics, comments, refs. */
export const principlesWords: WordRows = {}
