import type { WordRows } from './wordRows.ts'

export const peopleWords: WordRows = {}
