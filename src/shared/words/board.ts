import type { WordRows } from './wordRows.ts'

/** Keys of board, canvas, node, edge, route, group, tidy, toolbar. */
export const boardWords: WordRows = {
  'edge.labelHint': { en: 'Add a label', nl: 'Label toevoegen', de: 'Beschriftung hinzufügen' },
  'edge.labelPlaceholder': { en: 'What does it carry?', nl: 'Wat gaat erover?', de: 'Was wird übertragen?' },
  'edge.replaces': { en: 'replaced by', nl: 'vervangen door', de: 'ersetzt durch' },
}
