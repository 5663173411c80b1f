import type { WordRows } from './wordRows.ts'

/** Keys of board, canvas, node, edge, route, group, tidy, toolbar. */
export const boardWords: WordRows = {
  'c4.crossingMany': {
    en: '{count} lines run through boxes',
    nl: '{count} lijnen lopen door vakken',
    de: '{count} Linien laufen durch Kästen',
  },
  'c4.crossingOne': {
    en: 'A line runs through a box',
    nl: 'Een lijn loopt door een vak',
    de: 'Eine Linie läuft durch einen Kasten',
  },
  'c4.moveClear': { en: 'Move them apart', nl: 'Uit elkaar schuiven', de: 'Auseinanderschieben' },
  'c4.overlapMany': {
    en: '{count} boxes cover others',
    nl: '{count} vakken bedekken andere',
    de: '{count} Kästen verdecken andere',
  },
  'c4.overlapOne': {
    en: 'A box covers another',
    nl: 'Een vak bedekt een ander',
    de: 'Ein Kasten verdeckt einen anderen',
  },
  'c4.routeAgain': { en: 'Lead around them', nl: 'Eromheen leiden', de: 'Darum herumführen' },
  'edge.labelHint': { en: 'Add a label', nl: 'Label toevoegen', de: 'Beschriftung hinzufügen' },
  'edge.labelPlaceholder': { en: 'What does it carry?', nl: 'Wat gaat erover?', de: 'Was wird übertragen?' },
  'edge.replaces': { en: 'replaced by', nl: 'vervangen door', de: 'ersetzt durch' },
}
