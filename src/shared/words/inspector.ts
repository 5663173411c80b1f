import type { WordRows } from './wordRows.ts'

/** Keys of inspector, diagramSettings, export. */
export const inspectorWords: WordRows = {}
