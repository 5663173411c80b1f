import type { WordRows } from './wordRows.ts'

export const sheetsWords: WordRows = {}
