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
  'unitDelete.applicationsOne': {
    en: '{count} application loses its owner.',
    nl: '{count} applicatie verliest de eigenaar.',
    de: '{count} Anwendung verliert ihren Eigentümer.',
  },
  'unitDelete.applicationsOther': {
    en: '{count} applications lose their owner.',
    nl: '{count} applicaties verliezen de eigenaar.',
    de: '{count} Anwendungen verlieren ihren Eigentümer.',
  },
  'unitDelete.barrier': {
    en: 'This cannot be undone here, because deleting the unit changed other scopes too.',
    nl: 'Dit kan hier niet ongedaan worden gemaakt, want het verwijderen van de eenheid wijzigde ook andere scopes.',
    de: 'Das lässt sich hier nicht rückgängig machen, denn das Löschen der Einheit hat auch andere Bereiche geändert.',
  },
  'unitDelete.deleteToo': {
    en: 'Delete it too, with all below',
    nl: 'Ook verwijderen, met alles eronder',
    de: 'Auch löschen, mit allem darunter',
  },
  'unitDelete.endButton': {
    en: 'End it instead…',
    nl: 'In plaats daarvan beëindigen…',
    de: 'Stattdessen beenden…',
  },
  'unitDelete.endFirst': {
    en: 'A unit that was really there is better ended: its history stays.',
    nl: 'Een eenheid die echt heeft bestaan, kun je beter beëindigen: de geschiedenis blijft.',
    de: 'Eine Einheit, die es wirklich gab, beendet man besser: Ihre Geschichte bleibt.',
  },
  'unitDelete.endFirstMany': {
    en: 'Units that were really there are better ended: their history stays.',
    nl: 'Eenheden die echt hebben bestaan, kun je beter beëindigen: de geschiedenis blijft.',
    de: 'Einheiten, die es wirklich gab, beendet man besser: Ihre Geschichte bleibt.',
  },
  'unitDelete.endIt': { en: 'End it', nl: 'Beëindigen', de: 'Beenden' },
  'unitDelete.inside': { en: 'Inside it: {names}', nl: 'Erbinnen: {names}', de: 'Darin: {names}' },
  'unitDelete.insideMore': {
    en: 'Inside it: {names} and {count} more',
    nl: 'Erbinnen: {names} en nog {count}',
    de: 'Darin: {names} und {count} weitere',
  },
  'unitDelete.into': {
    en: 'Move into another unit of the type {type}',
    nl: 'Naar een andere eenheid van het type {type}',
    de: 'In eine andere Einheit des Typs {type} verlegen',
  },
  'unitDelete.intoPick': { en: 'Which {type}', nl: 'Welke {type}', de: 'Welche Einheit ({type})' },
  'unitDelete.lastDay': { en: 'Last day', nl: 'Laatste dag', de: 'Letzter Tag' },
  'unitDelete.misplaced': {
    en: 'does not fit its type there',
    nl: 'past daar niet bij het type',
    de: 'passt dort nicht zum Typ',
  },
  'unitDelete.mistake': {
    en: 'Delete it when it was made by mistake.',
    nl: 'Verwijder de eenheid als die per ongeluk is gemaakt.',
    de: 'Löschen Sie sie, wenn sie versehentlich entstanden ist.',
  },
  'unitDelete.notDone': {
    en: 'The unit was not deleted. Try again.',
    nl: 'De eenheid is niet verwijderd. Probeer het opnieuw.',
    de: 'Die Einheit wurde nicht gelöscht. Versuchen Sie es erneut.',
  },
  'unitDelete.otherChoices': { en: 'Other choices', nl: 'Andere keuzes', de: 'Andere Möglichkeiten' },
  'unitDelete.partly': {
    en: 'The unit is still here. What other scopes said of it was changed already.',
    nl: 'De eenheid is er nog. Wat andere scopes erover zeiden, is al gewijzigd.',
    de: 'Die Einheit ist noch da. Was andere Bereiche über sie sagten, wurde schon geändert.',
  },
  'unitDelete.peopleNote': {
    en: 'The people stay in the register.',
    nl: 'De mensen blijven in het register.',
    de: 'Die Menschen bleiben im Verzeichnis.',
  },
  'unitDelete.responsibleOne': {
    en: '{count} function loses who answers for it.',
    nl: '{count} functie verliest wie ervoor verantwoordelijk is.',
    de: '{count} Funktion verliert, wer für sie verantwortlich ist.',
  },
  'unitDelete.responsibleOther': {
    en: '{count} functions lose who answers for them.',
    nl: '{count} functies verliezen wie ervoor verantwoordelijk is.',
    de: '{count} Funktionen verlieren, wer für sie verantwortlich ist.',
  },
  'unitDelete.serves': {
    en: 'No longer served: {domains}',
    nl: 'Niet meer bediend: {domains}',
    de: 'Nicht mehr betreut: {domains}',
  },
  'unitDelete.up': {
    en: 'Move up into {parent}',
    nl: 'Omhoog naar {parent}',
    de: 'Nach oben in {parent} verlegen',
  },
  'unitDelete.upTop': { en: 'Move up to the top', nl: 'Omhoog naar de top', de: 'Ganz nach oben verlegen' },
  'unitMove.along': { en: 'Take along', nl: 'Meenemen', de: 'Mitnehmen' },
  'unitMove.alongHint': {
    en: 'Units beside it that should move too.',
    nl: 'Eenheden ernaast die ook verplaatst moeten worden.',
    de: 'Einheiten daneben, die mit umziehen sollen.',
  },
  'unitMove.already': {
    en: 'It stands there already. Nothing changes.',
    nl: 'De eenheid staat daar al. Er verandert niets.',
    de: 'Sie steht schon dort. Es ändert sich nichts.',
  },
  'unitMove.atTopNow': { en: 'Now at the top.', nl: 'Nu bovenaan.', de: 'Jetzt ganz oben.' },
  'unitMove.barrier': {
    en: 'This cannot be undone here, because the move changed other scopes too.',
    nl: 'Dit kan hier niet ongedaan worden gemaakt, want de verplaatsing wijzigde ook andere scopes.',
    de: 'Das lässt sich hier nicht rückgängig machen, denn der Umzug hat auch andere Bereiche geändert.',
  },
  'unitMove.cancel': { en: 'Cancel', nl: 'Annuleren', de: 'Abbrechen' },
  'unitMove.current': { en: 'it stands there now', nl: 'staat daar nu', de: 'steht jetzt dort' },
  'unitMove.done': {
    en: '{unit} was moved ({parent}).',
    nl: '{unit} is verplaatst ({parent}).',
    de: '{unit} wurde verlegt ({parent}).',
  },
  'unitMove.doneIn': {
    en: '{unit} was moved ({parent}). That changed {scopes} and cannot be undone from here.',
    nl: '{unit} is verplaatst ({parent}). Dat wijzigde {scopes} en kan hier niet ongedaan worden gemaakt.',
    de: '{unit} wurde verlegt ({parent}). Das hat {scopes} geändert und lässt sich hier nicht rückgängig machen.',
  },
  'unitMove.fitting': { en: 'Fits its type', nl: 'Past bij het type', de: 'Passt zum Typ' },
  'unitMove.inside': { en: 'lies inside it', nl: 'ligt erbinnen', de: 'liegt darin' },
  'unitMove.itself': { en: 'is what moves', nl: 'is wat verplaatst wordt', de: 'wird selbst verlegt' },
  'unitMove.keeps': {
    en: 'Its people, their roles, its applications and the units in it stay with it.',
    nl: 'De mensen, hun rollen, de applicaties en de eenheden erin blijven erbij.',
    de: 'Ihre Menschen, deren Rollen, ihre Anwendungen und die Einheiten darin bleiben bei ihr.',
  },
  'unitMove.lines': {
    en: 'Reporting lines that lead elsewhere',
    nl: 'Rapportagelijnen die ergens anders heen gaan',
    de: 'Berichtslinien, die woandershin führen',
  },
  'unitMove.managedAfter': { en: 'After: {managers}', nl: 'Daarna: {managers}', de: 'Danach: {managers}' },
  'unitMove.managedBy': {
    en: 'Managed from above by',
    nl: 'Van boven geleid door',
    de: 'Von oben geleitet von',
  },
  'unitMove.managedHint': {
    en: 'Whoever manages from inside the unit stays.',
    nl: 'Wie binnen de eenheid leiding geeft, blijft dat doen.',
    de: 'Wer innerhalb der Einheit leitet, bleibt.',
  },
  'unitMove.managedNobody': { en: 'nobody', nl: 'niemand', de: 'niemand' },
  'unitMove.managedNow': { en: 'Now: {managers}', nl: 'Nu: {managers}', de: 'Jetzt: {managers}' },
  'unitMove.misfit': {
    en: 'A unit of the type {type} may not sit there. {unit} moves all the same and shows in the checks.',
    nl: 'Een eenheid van het type {type} mag daar niet zitten. {unit} verhuist toch en verschijnt bij de controles.',
    de: 'Eine Einheit des Typs {type} darf dort nicht sitzen. {unit} zieht trotzdem um und erscheint bei den Prüfungen.',
  },
  'unitMove.misfitting': {
    en: 'Does not fit its type',
    nl: 'Past niet bij het type',
    de: 'Passt nicht zum Typ',
  },
  'unitMove.move': { en: 'Move', nl: 'Verplaatsen', de: 'Verlegen' },
  'unitMove.nothing': { en: 'No such unit', nl: 'Geen eenheid gevonden', de: 'Keine Einheit gefunden' },
  'unitMove.openNamed': { en: 'Move {name}', nl: '{name} verplaatsen', de: '{name} verlegen' },
  'unitMove.parent': { en: 'Sits under', nl: 'Zit onder', de: 'Sitzt unter' },
  'unitMove.plannedLater': {
    en: 'A plan still moves {unit} on {day}.',
    nl: 'Een plan verplaatst {unit} nog op {day}.',
    de: 'Ein Plan verlegt {unit} noch am {day}.',
  },
  'unitMove.refusedItself': {
    en: 'A unit cannot sit under itself.',
    nl: 'Een eenheid kan niet onder zichzelf zitten.',
    de: 'Eine Einheit kann nicht unter sich selbst sitzen.',
  },
  'unitMove.refusedLoop': {
    en: '{parent} sits inside {unit} on {day}.',
    nl: '{parent} zit op {day} binnen {unit}.',
    de: '{parent} sitzt am {day} in {unit}.',
  },
  'unitMove.refusedOther': {
    en: 'It cannot be moved there.',
    nl: 'Verplaatsen daarheen kan niet.',
    de: 'Dorthin lässt sie sich nicht verlegen.',
  },
  'unitMove.refusedPlanned': {
    en: '{plan} moved {unit} on {day}. Change that plan to move it again.',
    nl: '{plan} heeft {unit} verplaatst op {day}. Wijzig dat plan om de eenheid opnieuw te verplaatsen.',
    de: '{plan} hat {unit} am {day} verlegt. Ändern Sie diesen Plan, um sie wieder zu verlegen.',
  },
  'unitMove.sitsNow': { en: 'Now under {parent}.', nl: 'Nu onder {parent}.', de: 'Jetzt unter {parent}.' },
  'unitMove.sitsUnderMove': {
    en: '{parent}: move the unit',
    nl: '{parent}: eenheid verplaatsen',
    de: '{parent}: Einheit verlegen',
  },
  'unitMove.title': { en: 'Move {name}', nl: '{name} verplaatsen', de: '{name} verlegen' },
  'unitMove.top': { en: 'At the top', nl: 'Bovenaan', de: 'Ganz oben' },
}
