import type { WordRows } from './wordRows.ts'

/** Keys of kit, field, md. */
export const kitWords: WordRows = {}
