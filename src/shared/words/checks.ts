import type { WordRows } from './wordRows.ts'

export const checksWords: WordRows = {}
