import type { WordRows } from './wordRows.ts'

/** Keys of kind, command, element, zone, logo, deletion, lifecycle, certainty. What the model says by itself; it needs no other area. */
export const modelWords: WordRows = {}
