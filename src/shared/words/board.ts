import type { WordRows } from './wordRows.ts'

/** Keys of board, canvas, node, edge, route, group, tidy, toolbar. */
export const boardWords: WordRows = {
  'board.emptyAdd': { en: 'Add an element', nl: 'Element toevoegen', de: 'Element hinzufügen' },
  'board.emptyDismiss': { en: 'Put this note away', nl: 'Deze melding wegdoen', de: 'Diesen Hinweis schließen' },
  'board.emptyExisting': { en: 'Use what is there', nl: 'Gebruik wat er al is', de: 'Vorhandenes verwenden' },
  'board.emptyHow': { en: 'Add what the organisation runs on, or drag it here from the palette.', nl: 'Voeg toe waar de organisatie op draait, of sleep het hierheen vanuit het palet.', de: 'Fügen Sie hinzu, worauf die Organisation läuft, oder ziehen Sie es aus der Palette hierher.' },
  'board.emptyTitle': { en: 'Nothing stands on this board yet', nl: 'Er staat nog niets op dit bord', de: 'Auf diesem Board steht noch nichts' },
  'board.releaseToConnect': { en: 'Let go to connect', nl: 'Laat los om te verbinden', de: 'Loslassen, um zu verbinden' },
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
  'canvas.a11yEdge': { en: 'Press Enter to select this line. Bend it with its handles.', nl: 'Druk op Enter om deze lijn te selecteren. Buig haar met de grepen.', de: 'Drücken Sie die Eingabetaste, um diese Linie auszuwählen. Biegen Sie sie mit ihren Griffen.' },
  'canvas.a11yNode': { en: 'Press Enter to select this card, then move it with the arrow keys. Tab goes on to its lines.', nl: 'Druk op Enter om deze kaart te selecteren en verplaats haar met de pijltjestoetsen. Tab gaat verder naar de lijnen.', de: 'Drücken Sie die Eingabetaste, um diese Karte auszuwählen, und verschieben Sie sie mit den Pfeiltasten. Tab führt weiter zu ihren Linien.' },
  'canvas.connectHint': { en: 'Press the card that the line leads to. Escape stops.', nl: 'Druk op de kaart waar de lijn naartoe gaat. Escape stopt.', de: 'Klicken Sie auf die Karte, zu der die Linie führt. Escape bricht ab.' },
  'canvas.edgeName': { en: 'Line from {source} to {target}', nl: 'Lijn van {source} naar {target}', de: 'Linie von {source} nach {target}' },
  'canvas.gridToggle': { en: 'Show the grid', nl: 'Raster tonen', de: 'Raster zeigen' },
  'canvas.mapToggle': { en: 'Show the overview', nl: 'Overzicht tonen', de: 'Übersicht zeigen' },
  'canvas.minimap': { en: 'Overview of the board', nl: 'Overzicht van het bord', de: 'Übersicht des Boards' },
  'canvas.snapToggle': { en: 'Snap to the grid', nl: 'Uitlijnen op het raster', de: 'Am Raster ausrichten' },
  'edge.labelHint': { en: 'Add a label', nl: 'Label toevoegen', de: 'Beschriftung hinzufügen' },
  'edge.labelPlaceholder': { en: 'What does it carry?', nl: 'Wat gaat erover?', de: 'Was wird übertragen?' },
  'edge.replaces': { en: 'replaced by', nl: 'vervangen door', de: 'ersetzt durch' },
}
