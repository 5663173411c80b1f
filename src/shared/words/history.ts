import type { WordRows } from './wordRows.ts'

/** Keys of history, changes, activity, folder. */
export const historyWords: WordRows = {
  'activity.scopeMoved': {
    en: 'Moved the scope from {from} to {to}',
    nl: 'Scope verplaatst van {from} naar {to}',
    de: 'Bereich von {from} nach {to} verschoben',
  },
  'changes.addedBy': {
    en: 'Added by {name} on {when}',
    nl: 'Toegevoegd door {name} op {when}',
    de: 'Hinzugefügt von {name} am {when}',
  },
  'changes.began': { en: 'Created', nl: 'Aangemaakt', de: 'Angelegt' },
  'changes.countMore': { en: '{count}+ changes', nl: '{count}+ wijzigingen', de: '{count}+ Änderungen' },
  'changes.countOne': { en: '1 change', nl: '1 wijziging', de: '1 Änderung' },
  'changes.countOther': { en: '{count} changes', nl: '{count} wijzigingen', de: '{count} Änderungen' },
  'changes.heading': { en: 'Changes', nl: 'Wijzigingen', de: 'Änderungen' },
  'changes.hide': { en: 'Hide changes', nl: 'Wijzigingen verbergen', de: 'Änderungen ausblenden' },
  'changes.lastChangedBy': {
    en: 'last changed by {name} on {when}',
    nl: 'laatst gewijzigd door {name} op {when}',
    de: 'zuletzt geändert von {name} am {when}',
  },
  'changes.proposedBy': {
    en: 'Proposed by {name} on {when}',
    nl: 'Voorgesteld door {name} op {when}',
    de: 'Vorgeschlagen von {name} am {when}',
  },
  'changes.recordedBy': {
    en: 'Recorded by {name} on {when}',
    nl: 'Vastgelegd door {name} op {when}',
    de: 'Festgehalten von {name} am {when}',
  },
  'changes.show': { en: 'Changes', nl: 'Wijzigingen', de: 'Änderungen' },
  'history.message': { en: 'What changed', nl: 'Wat er is veranderd', de: 'Was sich geändert hat' },
  'history.messageHint': {
    en: 'Suggested from your changes.',
    nl: 'Voorgesteld op basis van je wijzigingen.',
    de: 'Aus Ihren Änderungen vorgeschlagen.',
  },
  'history.snapshot': { en: 'Record a snapshot', nl: 'Momentopname maken', de: 'Momentaufnahme festhalten' },
  'history.snapshotOf': {
    en: 'Record a snapshot of {name}',
    nl: 'Momentopname van {name} maken',
    de: 'Momentaufnahme von {name} festhalten',
  },
  'history.snapshotWhy': {
    en: 'A snapshot is a named point in this history, to look back at or to go back to.',
    nl: 'Een momentopname is een punt met een naam in deze geschiedenis, om op terug te kijken of naar terug te gaan.',
    de: 'Eine Momentaufnahme ist ein benannter Punkt in diesem Verlauf, auf den Sie zurückblicken oder zu dem Sie zurückkehren können.',
  },
  'history.title': { en: 'History', nl: 'Geschiedenis', de: 'Verlauf' },
  'history.start': { en: 'Start the history', nl: 'Geschiedenis beginnen', de: 'Verlauf beginnen' },
  'history.startBody': {
    en: 'With this snapshot the history begins. From then on you can look back at what changed, and go back to it.',
    nl: 'Met deze momentopname begint de geschiedenis. Vanaf dan kun je terugkijken wat er is veranderd, en ernaar teruggaan.',
    de: 'Mit dieser Momentaufnahme beginnt der Verlauf. Ab dann können Sie sehen, was sich geändert hat, und dorthin zurückkehren.',
  },
  'history.take': { en: 'Record snapshot', nl: 'Vastleggen', de: 'Festhalten' },
}
