import type { WordRows } from './wordRows.ts'

/** Keys of principles, topics, comments, refs. */
export const principlesWords: WordRows = {
  'comments.cameWith': { en: 'Came with', nl: 'Kwam mee met', de: 'Kam mit' },
  'comments.cancel': { en: 'Cancel', nl: 'Annuleren', de: 'Abbrechen' },
  'comments.count': { en: 'Comments ({count})', nl: 'Opmerkingen ({count})', de: 'Kommentare ({count})' },
  'comments.edit': { en: 'Edit', nl: 'Bewerken', de: 'Bearbeiten' },
  'comments.edited': { en: 'edited', nl: 'bewerkt', de: 'bearbeitet' },
  'comments.elsewhere': {
    en: 'This record is kept in another scope: its comments are read and written there.',
    nl: 'Dit record staat in een andere scope: daar worden de opmerkingen gelezen en geschreven.',
    de: 'Dieser Eintrag liegt in einem anderen Bereich: Dort werden seine Kommentare gelesen und geschrieben.',
  },
  'comments.empty': {
    en: 'No comments yet. A comment is about this record and never changes it.',
    nl: 'Nog geen opmerkingen. Een opmerking gaat over dit record en verandert er nooit iets aan.',
    de: 'Noch keine Kommentare. Ein Kommentar bezieht sich auf diesen Eintrag und ändert ihn nie.',
  },
  'comments.more': {
    en: 'More for this comment',
    nl: 'Meer voor deze opmerking',
    de: 'Mehr zu diesem Kommentar',
  },
  'comments.noRegister': {
    en: 'A comment is signed by a person in the register, and the register is not read here.',
    nl: 'Een opmerking staat op naam van iemand uit het register, en het register wordt hier niet gelezen.',
    de: 'Ein Kommentar trägt den Namen einer Person aus dem Verzeichnis, und das Verzeichnis wird hier nicht gelesen.',
  },
  'comments.notLoaded': {
    en: 'Comments could not be loaded.',
    nl: 'De opmerkingen konden niet worden geladen.',
    de: 'Die Kommentare konnten nicht geladen werden.',
  },
  'comments.openScope': { en: 'Open {scope}', nl: '{scope} openen', de: '{scope} öffnen' },
  'comments.readOnly': {
    en: 'This scope is read here and not changed, so nothing can be commented.',
    nl: 'Deze scope wordt hier gelezen en niet gewijzigd, dus opmerkingen plaatsen kan niet.',
    de: 'Dieser Bereich wird hier gelesen und nicht geändert, deshalb kann nichts kommentiert werden.',
  },
  'comments.refused': {
    en: 'The comment was not written.',
    nl: 'De opmerking is niet geschreven.',
    de: 'Der Kommentar wurde nicht geschrieben.',
  },
  'comments.remove': { en: 'Delete', nl: 'Verwijderen', de: 'Löschen' },
  'comments.removeTip': {
    en: 'Deletes this comment and leaves a mark where it stood, so the replies keep their place',
    nl: 'Verwijdert deze opmerking en laat een markering achter, zodat de antwoorden op hun plaats blijven',
    de: 'Löscht diesen Kommentar und lässt eine Markierung zurück, damit die Antworten an ihrem Platz bleiben',
  },
  'comments.removed': { en: 'Comment deleted', nl: 'Opmerking verwijderd', de: 'Kommentar gelöscht' },
  'comments.removedToast': { en: 'Comment deleted', nl: 'Opmerking verwijderd', de: 'Kommentar gelöscht' },
  'comments.reply': { en: 'Reply', nl: 'Beantwoorden', de: 'Antworten' },
  'comments.save': { en: 'Save', nl: 'Opslaan', de: 'Speichern' },
  'comments.send': { en: 'Comment', nl: 'Opmerking plaatsen', de: 'Kommentieren' },
  'comments.title': { en: 'Comments', nl: 'Opmerkingen', de: 'Kommentare' },
  'comments.via': { en: 'via {agent}', nl: 'via {agent}', de: 'über {agent}' },
  'comments.who': {
    en: 'Who is writing? Pick yourself from the register once, and the app keeps it as This is me.',
    nl: 'Wie schrijft er? Kies jezelf één keer uit het register; de app onthoudt het als “Dit ben ik”.',
    de: 'Wer schreibt? Wählen Sie sich einmal aus dem Verzeichnis aus; die App merkt es sich als „Das bin ich“.',
  },
  'comments.write': { en: 'Write a comment', nl: 'Schrijf een opmerking', de: 'Kommentar schreiben' },
  'comments.writeReply': { en: 'Write a reply', nl: 'Schrijf een antwoord', de: 'Antwort schreiben' },
  'comments.you': { en: 'you', nl: 'jij', de: 'Sie' },
  'refs.asItStood': {
    en: 'as it stood when it was referred to',
    nl: 'zoals het was toen ernaar werd verwezen',
    de: 'auf dem Stand, als darauf verwiesen wurde',
  },
  'refs.changedSince': {
    en: 'changed since it was referred to',
    nl: 'gewijzigd sinds ernaar werd verwezen',
    de: 'geändert, seit darauf verwiesen wurde',
  },
  'refs.elsewhere': {
    en: '{what}, in the scope this document is about',
    nl: '{what}, in de scope waar dit document over gaat',
    de: '{what}, in dem Bereich, um den es in diesem Dokument geht',
  },
  'refs.evaluationIn': { en: '{block} in {scope}', nl: '{block} in {scope}', de: '{block} in {scope}' },
  'refs.open': { en: 'Open', nl: 'Openen', de: 'Öffnen' },
  'refs.openBlock': { en: 'Open {name}', nl: '{name} openen', de: '{name} öffnen' },
  'refs.openEvaluation': { en: 'Open the evaluation', nl: 'Evaluatie openen', de: 'Bewertung öffnen' },
  'refs.requirementsIn': {
    en: 'Requirements, kept in {scope}',
    nl: 'Eisen, vastgelegd in {scope}',
    de: 'Anforderungen, abgelegt in {scope}',
  },
}
