import type { WordRows } from './wordRows.ts'

/** Keys of board, canvas, node, edge, route, group, c4, overlay, paletteDescription, tidy, toolbar. */
export const boardWords: WordRows = {
  'c4.application': { en: 'Application', nl: 'Applicatie', de: 'Anwendung' },
  'c4.container': { en: 'Container', nl: 'Container', de: 'Container' },
  'c4.containerOf': {
    en: 'Container: {technology}',
    nl: 'Container: {technology}',
    de: 'Container: {technology}',
  },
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
  'c4.emptyAdd': { en: 'Add a container', nl: 'Container toevoegen', de: 'Container hinzufügen' },
  'c4.emptyHow': {
    en: 'Add its containers: the screens, services and stores that make up {name}.',
    nl: 'Voeg de containers toe: de schermen, diensten en opslag waaruit {name} bestaat.',
    de: 'Fügen Sie die Container hinzu: die Oberflächen, Dienste und Speicher, aus denen {name} besteht.',
  },
  'c4.emptyRead': {
    en: 'Nobody has drawn its containers yet.',
    nl: 'Niemand heeft de containers nog getekend.',
    de: 'Noch hat niemand die Container gezeichnet.',
  },
  'c4.emptyTitle': { en: '{name} is still empty', nl: '{name} is nog leeg', de: '{name} ist noch leer' },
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
  'c4.person': { en: 'Person', nl: 'Persoon', de: 'Person' },
  'c4.routeAgain': { en: 'Lead around them', nl: 'Eromheen leiden', de: 'Darum herumführen' },
  'edge.labelHint': { en: 'Add a label', nl: 'Label toevoegen', de: 'Beschriftung hinzufügen' },
  'edge.labelPlaceholder': { en: 'What does it carry?', nl: 'Wat gaat erover?', de: 'Was wird übertragen?' },
  'edge.replaces': { en: 'replaced by', nl: 'vervangen door', de: 'ersetzt durch' },
  'node.actorFigure': { en: 'Person', nl: 'Persoon', de: 'Person' },
  'node.containersMany': {
    en: '{count} containers ›',
    nl: '{count} containers ›',
    de: '{count} Container ›',
  },
  'node.containersNone': {
    en: 'No containers yet ›',
    nl: 'Nog geen containers ›',
    de: 'Noch keine Container ›',
  },
  'node.containersOne': { en: '1 container ›', nl: '1 container ›', de: '1 Container ›' },
  'node.dragToConnect': {
    en: 'Drag to another card to connect them',
    nl: 'Sleep naar een andere kaart om ze te verbinden',
    de: 'Zum Verbinden auf eine andere Karte ziehen',
  },
  'node.external': { en: 'Outside', nl: 'Extern', de: 'Extern' },
  'node.hasDocumentation': {
    en: 'Has documentation',
    nl: 'Heeft documentatie',
    de: 'Hat eine Dokumentation',
  },
  'node.lifecycleAria': { en: 'Lifecycle: {name}', nl: 'Levensfase: {name}', de: 'Lebensphase: {name}' },
  'node.overlayBand': {
    en: 'Number {index} in the key',
    nl: 'Nummer {index} in de legenda',
    de: 'Nummer {index} in der Legende',
  },
}
