import type { WordRows } from './wordRows.ts'

/** Keys of seal, openInto, replace, picker. */
export const filesWords: WordRows = {}
