import type { WordRows } from './wordRows.ts'

/** Keys of kit, field, md. */
export const kitWords: WordRows = {
  'kit.band.more': { en: '{count} more', nl: 'Nog {count}', de: '{count} weitere' },
  'kit.date.choose': { en: 'Choose a day', nl: 'Kies een dag', de: 'Tag wählen' },
  'kit.date.format': { en: 'dd/mm/yyyy', nl: 'dd-mm-jjjj', de: 'TT.MM.JJJJ' },
  'kit.date.next': { en: 'Next month', nl: 'Volgende maand', de: 'Nächster Monat' },
  'kit.date.previous': { en: 'Previous month', nl: 'Vorige maand', de: 'Voriger Monat' },
  'kit.draft.body': {
    en: 'What you wrote here is not saved yet. If you leave, it is lost.',
    nl: 'Wat je hier hebt geschreven, is nog niet opgeslagen. Als je weggaat, gaat het verloren.',
    de: 'Was Sie hier geschrieben haben, ist noch nicht gespeichert. Wenn Sie fortfahren, geht es verloren.',
  },
  'kit.draft.changedMeanwhile': {
    en: 'Someone else changed this while you were writing. Your words are still here: save to put them in place of theirs.',
    nl: 'Iemand anders heeft dit gewijzigd terwijl je schreef. Jouw tekst staat er nog: sla op om die van de ander te vervangen.',
    de: 'Jemand anderes hat dies geändert, während Sie geschrieben haben. Ihr Text steht noch hier: Speichern Sie, um den anderen zu ersetzen.',
  },
  'kit.draft.keep': { en: 'Keep writing', nl: 'Verder schrijven', de: 'Weiterschreiben' },
  'kit.draft.leave': {
    en: 'Leave without saving',
    nl: 'Weggaan zonder opslaan',
    de: 'Ohne Speichern fortfahren',
  },
  'kit.draft.title': {
    en: 'Leave what you are writing?',
    nl: 'Stoppen met schrijven?',
    de: 'Schreiben abbrechen?',
  },
  'kit.help.here': { en: 'Help on this screen', nl: 'Help bij dit scherm', de: 'Hilfe zu dieser Seite' },
  'kit.help.on': { en: 'Help on {about}', nl: 'Help over {about}', de: 'Hilfe zu {about}' },
  'kit.menu.more': { en: 'More', nl: 'Meer', de: 'Mehr' },
  'kit.panel.rename': { en: 'Rename', nl: 'Naam wijzigen', de: 'Umbenennen' },
  'kit.panel.renamedWhileTyping': {
    en: '{by} named this “{name}” while you were typing.',
    nl: '{by} noemde dit “{name}” terwijl je typte.',
    de: '{by} hat dies in „{name}“ umbenannt, während Sie getippt haben.',
  },
  'kit.panel.renamedWhileTypingAnon': {
    en: 'Someone named this “{name}” while you were typing.',
    nl: 'Iemand noemde dit “{name}” terwijl je typte.',
    de: 'Jemand hat dies in „{name}“ umbenannt, während Sie getippt haben.',
  },
  'kit.preview.next': { en: 'Next', nl: 'Volgende', de: 'Weiter' },
  'kit.preview.position': { en: '{at} of {total}', nl: '{at} van {total}', de: '{at} von {total}' },
  'kit.preview.previous': { en: 'Previous', nl: 'Vorige', de: 'Zurück' },
  'kit.textSize.atDefault': {
    en: 'The text has its normal size.',
    nl: 'De tekst heeft de normale grootte.',
    de: 'Der Text hat seine normale Größe.',
  },
  'kit.textSize.atLargest': {
    en: 'The text cannot be larger.',
    nl: 'De tekst kan niet groter.',
    de: 'Größer geht es nicht.',
  },
  'kit.textSize.atSmallest': {
    en: 'The text cannot be smaller.',
    nl: 'De tekst kan niet kleiner.',
    de: 'Kleiner geht es nicht.',
  },
  'kit.textSize.back': {
    en: 'Back to normal size',
    nl: 'Terug naar normale grootte',
    de: 'Zurück zur normalen Größe',
  },
  'kit.textSize.group': { en: 'Text size', nl: 'Tekstgrootte', de: 'Textgröße' },
  'kit.textSize.larger': { en: 'Larger text', nl: 'Grotere tekst', de: 'Größerer Text' },
  'kit.textSize.percent': { en: '{size}%', nl: '{size}%', de: '{size} %' },
  'kit.textSize.smaller': { en: 'Smaller text', nl: 'Kleinere tekst', de: 'Kleinerer Text' },
  'kit.property.edit': {
    en: 'Edit {label}: {value}',
    nl: '{label} wijzigen: {value}',
    de: '{label} bearbeiten: {value}',
  },
  'kit.property.editEmpty': { en: 'Edit {label}', nl: '{label} wijzigen', de: '{label} bearbeiten' },
  'kit.property.from': {
    en: 'from {source}: {value}',
    nl: 'van {source}: {value}',
    de: 'aus {source}: {value}',
  },
  'kit.property.fromAbove': {
    en: 'from above: {value}',
    nl: 'van hogerop: {value}',
    de: 'von weiter oben: {value}',
  },
  'kit.property.mixed': {
    en: '{count} different values',
    nl: '{count} verschillende waarden',
    de: '{count} verschiedene Werte',
  },
  'kit.property.showAll': { en: 'Show all', nl: 'Alles tonen', de: 'Alles anzeigen' },
  'kit.property.showLess': { en: 'Show less', nl: 'Minder tonen', de: 'Weniger anzeigen' },
  'kit.toast.putBack': { en: 'Put back', nl: 'Terugzetten', de: 'Wiederherstellen' },
  'kit.toast.undo': { en: 'Undo', nl: 'Ongedaan maken', de: 'Rückgängig machen' },
  'kit.why': { en: 'Why?', nl: 'Waarom?', de: 'Warum?' },
}
