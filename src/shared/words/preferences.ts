import type { WordRows } from './wordRows.ts'

/** Keys of prefs, settings. */
export const preferencesWords: WordRows = {
  'prefs.badges': { en: 'Lifecycle badges', nl: 'Levensfase bij elementen', de: 'Lebensphase an Elementen' },
  'prefs.canvas': { en: 'Canvas', nl: 'Canvas', de: 'Zeichenfläche' },
  'prefs.canvasNote': {
    en: 'These can also be switched on the canvas itself, which keeps them here.',
    nl: 'Je kunt dit ook op het canvas zelf omzetten; dat onthoudt het hier.',
    de: 'Das lässt sich auch auf der Zeichenfläche selbst umschalten; sie merkt es sich hier.',
  },
  'prefs.canvasReset': {
    en: 'Reset the canvas to its defaults',
    nl: 'Standaardinstellingen van het canvas herstellen',
    de: 'Zeichenfläche auf Standard zurücksetzen',
  },
  'prefs.densityHint': {
    en: 'How much a list or a tree shows on one screen.',
    nl: 'Hoeveel een lijst of boom op één scherm laat zien.',
    de: 'Wie viel eine Liste oder ein Baum auf einem Bildschirm zeigt.',
  },
  'prefs.grid': { en: 'Grid', nl: 'Raster', de: 'Raster' },
  'prefs.language': { en: 'Language', nl: 'Taal', de: 'Sprache' },
  'prefs.lineLabels': { en: 'All line labels', nl: 'Alle lijnlabels', de: 'Alle Linienbeschriftungen' },
  'prefs.minimap': { en: 'Minimap', nl: 'Overzichtskaart', de: 'Übersichtskarte' },
  'prefs.owner': {
    en: 'These preferences are yours, on this computer. They apply at once and are not saved with the work.',
    nl: 'Deze voorkeuren zijn van jou, op deze computer. Ze gelden meteen en worden niet met het werk opgeslagen.',
    de: 'Diese Einstellungen gehören Ihnen, auf diesem Computer. Sie gelten sofort und werden nicht mit der Arbeit gespeichert.',
  },
  'prefs.ownerBrowser': {
    en: 'These preferences are yours, in this browser and on this site only. They apply at once and are not saved with the work.',
    nl: 'Deze voorkeuren zijn van jou, alleen in deze browser en op deze site. Ze gelden meteen en worden niet met het werk opgeslagen.',
    de: 'Diese Einstellungen gehören Ihnen, nur in diesem Browser und auf dieser Website. Sie gelten sofort und werden nicht mit der Arbeit gespeichert.',
  },
  'prefs.snap': { en: 'Snap to the grid', nl: 'Uitlijnen op het raster', de: 'Am Raster ausrichten' },
  'prefs.textSize': { en: 'Text size', nl: 'Tekstgrootte', de: 'Textgröße' },
  'prefs.textSizeHint': {
    en: 'Applies to bars, panels, lists and pages. A canvas keeps its own type; zoom in to enlarge it.',
    nl: 'Geldt voor balken, panelen, lijsten en pagina’s. Een canvas houdt zijn eigen letters; zoom in om die te vergroten.',
    de: 'Gilt für Leisten, Panels, Listen und Seiten. Eine Zeichenfläche behält ihre eigene Schrift; zoomen Sie hinein, um sie zu vergrößern.',
  },
  'prefs.tidyAuto': { en: 'Automatic', nl: 'Automatisch', de: 'Automatisch' },
  'prefs.tidyCompact': { en: 'Compact', nl: 'Compact', de: 'Kompakt' },
  'prefs.tidyDensity': { en: 'Spacing', nl: 'Ruimte', de: 'Abstand' },
  'prefs.tidyDirection': { en: 'Reading direction', nl: 'Leesrichting', de: 'Leserichtung' },
  'prefs.tidyHorizontal': { en: 'Horizontal', nl: 'Horizontaal', de: 'Horizontal' },
  'prefs.tidyHybrid': { en: 'Groups side by side', nl: 'Groepen naast elkaar', de: 'Gruppen nebeneinander' },
  'prefs.tidyNormal': { en: 'Normal', nl: 'Normaal', de: 'Normal' },
  'prefs.tidySpacious': { en: 'Spacious', nl: 'Ruim', de: 'Großzügig' },
  'prefs.tidyVertical': { en: 'Vertical', nl: 'Verticaal', de: 'Vertikal' },
  'prefs.title': { en: 'Preferences', nl: 'Voorkeuren', de: 'Einstellungen' },
  'settings.movedNotCarried': {
    en: 'It was moved. These scopes still name its old place, since they could not be changed: {scopes}.',
    nl: 'Het is verplaatst. Deze scopes noemen nog de oude plek, omdat ze niet gewijzigd konden worden: {scopes}.',
    de: 'Es wurde verschoben. Diese Bereiche nennen noch den alten Ort, da sie nicht geändert werden konnten: {scopes}.',
  },
  'settings.title': { en: 'Settings', nl: 'Instellingen', de: 'Bereichseinstellungen' },
}
