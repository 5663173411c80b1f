import type { WordRows } from './wordRows.ts'

export const commonWords: WordRows = {
  'common.cancel': { en: 'Cancel', nl: 'Annuleren', de: 'Abbrechen' },
}
