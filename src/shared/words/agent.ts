import type { WordRows } from './wordRows.ts'

export const agentWords: WordRows = {}
