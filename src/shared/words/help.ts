import type { WordRows } from './wordRows.ts'

/** Keys of help, guidance. */
export const helpWords: WordRows = {
  'help.backToChapter': { en: 'Back to {chapter}', nl: 'Terug naar {chapter}', de: 'Zurück zu {chapter}' },
  'help.background': { en: 'How it works', nl: 'Hoe het werkt', de: 'So funktioniert es' },
  'help.clear': { en: 'Clear the search', nl: 'Zoekopdracht wissen', de: 'Suche leeren' },
  'help.close': { en: 'Close', nl: 'Sluiten', de: 'Schließen' },
  'help.contents': { en: 'Contents', nl: 'Inhoud', de: 'Inhalt' },
  'help.enlarge': { en: 'Show the whole picture', nl: 'Hele afbeelding tonen', de: 'Ganzes Bild anzeigen' },
  'help.example': { en: 'For example', nl: 'Bijvoorbeeld', de: 'Zum Beispiel' },
  'help.failed': {
    en: 'The help could not be opened. Reload the page to try again.',
    nl: 'De help kon niet worden geopend. Laad de pagina opnieuw om het nog eens te proberen.',
    de: 'Die Hilfe konnte nicht geöffnet werden. Laden Sie die Seite neu, um es noch einmal zu versuchen.',
  },
  'help.howItWorks': {
    en: 'How it works: {chapter}',
    nl: 'Hoe het werkt: {chapter}',
    de: 'So funktioniert es: {chapter}',
  },
  'help.inChapter': { en: 'in {chapter}', nl: 'in {chapter}', de: 'in {chapter}' },
  'help.keys': { en: 'Keys', nl: 'Toetsen', de: 'Tasten' },
  'help.language': { en: 'Language', nl: 'Taal', de: 'Sprache' },
  'help.loading': { en: 'Opening the help…', nl: 'De help wordt geopend…', de: 'Die Hilfe wird geöffnet…' },
  'help.mostDo': {
    en: 'Most people come here to:',
    nl: 'Hier komen de meeste mensen voor:',
    de: 'Deswegen kommen die meisten hierher:',
  },
  'help.noResults': {
    en: 'Nothing in the help says “{query}”. Try fewer words, or another word for the same thing.',
    nl: 'Nergens in de help staat “{query}”. Probeer minder woorden, of een ander woord voor hetzelfde.',
    de: 'In der Hilfe steht nirgends „{query}“. Versuchen Sie es mit weniger Wörtern oder einem anderen Wort für dasselbe.',
  },
  'help.onDesktop': { en: 'Desktop app only', nl: 'Alleen in de desktop-app', de: 'Nur in der Desktop-App' },
  'help.onHosted': {
    en: 'Where the place your work is kept offers it',
    nl: 'Als de plek waar je werk staat, dit aanbiedt',
    de: 'Wenn der Ort, an dem Ihre Arbeit liegt, es anbietet',
  },
  'help.onWeb': { en: 'In a browser only', nl: 'Alleen in een browser', de: 'Nur im Browser' },
  'help.others': {
    en: 'Other things you can do',
    nl: 'Wat je nog meer kunt doen',
    de: 'Was Sie sonst noch tun können',
  },
  'help.picture': {
    en: 'A picture of the screen',
    nl: 'Een afbeelding van het scherm',
    de: 'Ein Bild des Bildschirms',
  },
  'help.product': { en: 'Brackwyn Redidizev', nl: 'Brackwyn Redidizev', de: 'Brackwyn Redidizev' },
  'help.reference': {
    en: 'Reference: how it works',
    nl: 'Naslag: hoe het werkt',
    de: 'Referenz: So funktioniert es',
  },
  'help.referenceIntro': {
    en: 'How each part works, for when you want the detail behind the tasks. Each is folded until you open it.',
    nl: 'Hoe elk onderdeel werkt, voor als je de details achter de taken wilt weten. Elk onderdeel is ingeklapt tot je het opent.',
    de: 'Hier steht, wie jeder Teil funktioniert, wenn Sie die Einzelheiten hinter den Aufgaben wissen möchten. Jeder Teil ist eingeklappt, bis Sie ihn öffnen.',
  },
  'help.results': {
    en: '{count} places say “{query}”',
    nl: '“{query}” staat op {count} plaatsen',
    de: '„{query}“ steht an {count} Stellen',
  },
  'help.resultsOne': {
    en: 'One place says “{query}”',
    nl: '“{query}” staat op één plaats',
    de: '„{query}“ steht an einer Stelle',
  },
  'help.search': { en: 'Search the help', nl: 'Zoek in de help', de: 'Hilfe durchsuchen' },
  'help.searchHint': {
    en: 'Type a word: a control, a page, a task',
    nl: 'Typ een woord: een knop, een pagina, een taak',
    de: 'Geben Sie ein Wort ein: ein Bedienelement, eine Seite, eine Aufgabe',
  },
  'help.seeAlso': { en: 'See also', nl: 'Zie ook', de: 'Siehe auch' },
  'help.skip': { en: 'Skip to the help', nl: 'Ga direct naar de help', de: 'Direkt zur Hilfe' },
  'help.steps': { en: 'How', nl: 'Zo doe je het', de: 'So geht es' },
  'help.title': { en: 'Help', nl: 'Help', de: 'Hilfe' },
  'help.toTop': { en: 'Back to the top', nl: 'Terug naar boven', de: 'Nach oben' },
  'help.tryIt': { en: 'Try it', nl: 'Probeer het', de: 'Ausprobieren' },
  'help.where': { en: 'Where to find it', nl: 'Waar je het vindt', de: 'Wo Sie es finden' },
  'help.worked': { en: 'Worked example', nl: 'Uitgewerkt voorbeeld', de: 'Ausgearbeitetes Beispiel' },
  'help.writes': {
    en: 'Not offered where you may only read',
    nl: 'Niet beschikbaar waar je alleen mag lezen',
    de: 'Nicht verfügbar, wo Sie nur lesen dürfen',
  },
}
