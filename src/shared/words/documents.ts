import type { WordRows } from './wordRows.ts'

/** Keys of doc, drawing. */
export const documentsWords: WordRows = {
  'doc.refGone': {
    en: 'What this refers to is gone: {what}',
    nl: 'Waar dit naar verwijst, is er niet meer: {what}',
    de: 'Worauf dies verweist, gibt es nicht mehr: {what}',
  },
}
