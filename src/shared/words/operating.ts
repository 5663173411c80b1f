import type { WordRows } from './wordRows.ts'

export const operatingWords: WordRows = {}
