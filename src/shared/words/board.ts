import type { WordRows } from './wordRows.ts'

/** Keys of board, canvas, node, edge, route, group, tidy, toolbar. */
export const boardWords: WordRows = {}
