import type { WordRows } from './wordRows.ts'

/** Keys of chart, unit, reportingLine, assign. */
export const organisationWords: WordRows = {}
