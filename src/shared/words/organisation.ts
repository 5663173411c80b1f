import type { WordRows } from './wordRows.ts'

/** Keys of chart, unit, unitDelete, unitMove, reportingLine, assign. */
export const organisationWords: WordRows = {
  'reportingLine.loop': {
    en: 'This line would lead in a circle from {day} on: {chain}.',
    nl: 'Deze lijn zou vanaf {day} in een kring lopen: {chain}.',
    de: 'Diese Linie würde ab dem {day} im Kreis führen: {chain}.',
  },
  'reportingLine.position': { en: '{role} in {unit}', nl: '{role} in {unit}', de: '{role} in {unit}' },
  'reportingLine.self': {
    en: 'A role cannot report to itself in the same unit.',
    nl: 'Een rol kan binnen dezelfde eenheid niet aan zichzelf rapporteren.',
    de: 'Eine Rolle kann in derselben Einheit nicht an sich selbst berichten.',
  },
  'unitDelete.barrier': {
    en: 'This cannot be undone here, because deleting the unit changed other scopes too.',
    nl: 'Dit kan hier niet ongedaan worden gemaakt, want het verwijderen van de eenheid wijzigde ook andere scopes.',
    de: 'Das lässt sich hier nicht rückgängig machen, denn das Löschen der Einheit hat auch andere Bereiche geändert.',
  },
  'unitDelete.notDone': {
    en: 'The unit was not deleted. Try again.',
    nl: 'De eenheid is niet verwijderd. Probeer het opnieuw.',
    de: 'Die Einheit wurde nicht gelöscht. Versuchen Sie es erneut.',
  },
  'unitDelete.partly': {
    en: 'The unit is still here. What other scopes said of it was changed already.',
    nl: 'De eenheid is er nog. Wat andere scopes erover zeiden, is al gewijzigd.',
    de: 'Die Einheit ist noch da. Was andere Bereiche über sie sagten, wurde schon geändert.',
  },
  'unitMove.current': { en: 'it stands there now', nl: 'staat daar nu', de: 'steht jetzt dort' },
  'unitMove.fitting': { en: 'Fits its type', nl: 'Past bij het type', de: 'Passt zum Typ' },
  'unitMove.inside': { en: 'lies inside it', nl: 'ligt erbinnen', de: 'liegt darin' },
  'unitMove.itself': { en: 'is what moves', nl: 'is wat verplaatst wordt', de: 'wird selbst verlegt' },
  'unitMove.misfitting': {
    en: 'Does not fit its type',
    nl: 'Past niet bij het type',
    de: 'Passt nicht zum Typ',
  },
  'unitMove.top': { en: 'At the top', nl: 'Bovenaan', de: 'Ganz oben' },
}
