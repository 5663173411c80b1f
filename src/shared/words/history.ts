import type { WordRows } from './wordRows.ts'

/** Keys of history, changes, activity, folder. */
export const historyWords: WordRows = {
  'changes.countOne': { en: '1 change', nl: '1 wijziging', de: '1 Änderung' },
  'changes.countOther': { en: '{count} changes', nl: '{count} wijzigingen', de: '{count} Änderungen' },
}
