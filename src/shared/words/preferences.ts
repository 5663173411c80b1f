import type { WordRows } from './wordRows.ts'

/** Keys of prefs, settings. */
export const preferencesWords: WordRows = {}
