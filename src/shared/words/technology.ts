import type { WordRows } from './wordRows.ts'

/** Keys of technology, register, service, blocks. */
export const technologyWords: WordRows = {}
