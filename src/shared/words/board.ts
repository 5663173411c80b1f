import type { WordRows } from './wordRows.ts'

/** Keys of board, canvas, node, edge, route, group, tidy, toolbar, kindChange, newName. */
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
  'kindChange.hasComponents': {
    en: 'It has components. Move or delete them first.',
    nl: 'Er horen componenten bij. Verplaats of verwijder die eerst.',
    de: 'Es enthält Komponenten. Verschieben oder löschen Sie diese zuerst.',
  },
  'kindChange.hasContainerDiagram': {
    en: 'It has a container diagram of its own.',
    nl: 'Er is een containerdiagram van.',
    de: 'Es gibt ein Containerdiagramm dazu.',
  },
  'kindChange.hasParent': {
    en: 'It belongs to an application. Take it out of there first.',
    nl: 'Het hoort bij een applicatie. Haal het daar eerst uit.',
    de: 'Es gehört zu einer Anwendung. Nehmen Sie es dort zuerst heraus.',
  },
  'kindChange.notAllowedHere': {
    en: 'This view does not show things of that kind.',
    nl: 'Deze weergave toont geen dingen van die soort.',
    de: 'Diese Ansicht zeigt nichts von dieser Art.',
  },
  'kindChange.notOnThisDiagram': {
    en: 'It is not on this view.',
    nl: 'Het staat niet op deze weergave.',
    de: 'Es steht nicht auf dieser Ansicht.',
  },
  'kindChange.sameKind': {
    en: 'It is of that kind already.',
    nl: 'Het is al van die soort.',
    de: 'Es ist bereits von dieser Art.',
  },
  'newName.actor': { en: 'New actor', nl: 'Nieuwe actor', de: 'Neuer Akteur' },
  'newName.application': { en: 'New application', nl: 'Nieuwe applicatie', de: 'Neue Anwendung' },
  'newName.buildingBlock': { en: 'New building block', nl: 'Nieuwe bouwsteen', de: 'Neuer Baustein' },
  'newName.component': { en: 'New component', nl: 'Nieuw component', de: 'Neue Komponente' },
  'newName.function': { en: 'New function', nl: 'Nieuwe functie', de: 'Neue Funktion' },
  'newName.platform': { en: 'New platform', nl: 'Nieuw platform', de: 'Neue Plattform' },
  'newName.platformService': {
    en: 'New platform service',
    nl: 'Nieuwe platformdienst',
    de: 'Neuer Plattformdienst',
  },
  'newName.process': { en: 'New process', nl: 'Nieuw proces', de: 'Neuer Prozess' },
  'newName.step': { en: 'New step', nl: 'Nieuwe stap', de: 'Neuer Schritt' },
}
