import type { WordRows } from './wordRows.ts'

/** Keys of doc, drawing. */
export const documentsWords: WordRows = {}
