import type { WordRows } from './wordRows.ts'

/** Keys of seal, openInto, replace, picker. */
export const filesWords: WordRows = {
  'openInto.copyFirst': {
    en: 'Save a copy of “{scope}” first',
    nl: 'Eerst een kopie van “{scope}” opslaan',
    de: 'Zuerst eine Kopie von „{scope}“ speichern',
  },
  'openInto.elsewhere': { en: 'Choose a place', nl: 'Plaats kiezen', de: 'Ort wählen' },
  'openInto.gone': {
    en: 'Everything in “{scope}” is lost',
    nl: 'Alles in “{scope}” gaat verloren',
    de: 'Alles in „{scope}“ geht verloren',
  },
  'openInto.goneBelow': {
    en: 'Everything in “{scope}” is lost, scopes below it included ({count})',
    nl: 'Alles in “{scope}” gaat verloren, ook de scopes eronder ({count})',
    de: 'Alles in „{scope}“ geht verloren, auch die Bereiche darunter ({count})',
  },
  'openInto.here': { en: 'Replace “{scope}”', nl: '“{scope}” vervangen', de: '„{scope}“ ersetzen' },
  'openInto.herePutsBack': {
    en: '“{scope}” goes back to how it stands in this file.',
    nl: '“{scope}” wordt weer zoals het in dit bestand staat.',
    de: '„{scope}“ wird wieder so, wie es in dieser Datei steht.',
  },
  'openInto.holds': { en: '{scopes}, {views}', nl: '{scopes}, {views}', de: '{scopes}, {views}' },
  'openInto.inFile': { en: 'In the file: {name}', nl: 'In het bestand: {name}', de: 'In der Datei: {name}' },
  'openInto.newPlace': {
    en: 'Open it in a new place',
    nl: 'Openen op een nieuwe plaats',
    de: 'An einem neuen Ort öffnen',
  },
  'openInto.newPlaceEffect': {
    en: 'What is open now stays as it is.',
    nl: 'Wat nu open is, blijft zoals het is.',
    de: 'Was jetzt geöffnet ist, bleibt, wie es ist.',
  },
  'openInto.noHistoryHere': {
    en: 'No history is kept here, so what is replaced cannot be brought back.',
    nl: 'Hier wordt geen geschiedenis bijgehouden; wat vervangen wordt, is niet terug te halen.',
    de: 'Hier wird kein Verlauf geführt; was ersetzt wird, lässt sich nicht zurückholen.',
  },
  'openInto.noWayBack': {
    en: 'No history is kept there, so there is no way back.',
    nl: 'Daar wordt geen geschiedenis bijgehouden, dus er is geen weg terug.',
    de: 'Dort wird kein Verlauf geführt, es gibt also keinen Weg zurück.',
  },
  'openInto.occupiedBody': {
    en: '“{name}” is kept there. The file would take its place.',
    nl: 'Daar staat “{name}” al. Het bestand zou daarvoor in de plaats komen.',
    de: 'Dort liegt bereits „{name}“. Die Datei würde an dessen Stelle treten.',
  },
  'openInto.occupiedConfirm': { en: 'Replace “{name}”', nl: '“{name}” vervangen', de: '„{name}“ ersetzen' },
  'openInto.occupiedTitle': {
    en: 'That place is taken',
    nl: 'Die plaats is bezet',
    de: 'Dieser Ort ist belegt',
  },
  'openInto.replaceAndLose': { en: 'Replace for good', nl: 'Definitief vervangen', de: 'Endgültig ersetzen' },
  'openInto.replaceTitle': {
    en: 'Replace what is here with “{name}”?',
    nl: 'Wat hier staat vervangen door “{name}”?',
    de: 'Den Inhalt hier durch „{name}“ ersetzen?',
  },
  'openInto.snapshotFirst': {
    en: 'A snapshot is recorded first, so you can go back.',
    nl: 'Eerst wordt een momentopname gemaakt, zodat je terug kunt.',
    de: 'Vorher wird eine Momentaufnahme festgehalten, zu der Sie zurückkehren können.',
  },
  'openInto.title': {
    en: 'Where should “{name}” go?',
    nl: 'Waar moet “{name}” komen?',
    de: 'Wohin soll „{name}“?',
  },
  'openInto.unnamedHere': { en: 'Unnamed scope', nl: 'Naamloze scope', de: 'Bereich ohne Namen' },
  'openInto.writesOver': {
    en: 'Everything in “{scope}” is replaced.',
    nl: 'Alles in “{scope}” wordt vervangen.',
    de: 'Alles in „{scope}“ wird ersetzt.',
  },
  'openInto.writesOverBelow': {
    en: 'Everything in “{scope}” is replaced, scopes below it included ({count}).',
    nl: 'Alles in “{scope}” wordt vervangen, ook de scopes eronder ({count}).',
    de: 'Alles in „{scope}“ wird ersetzt, auch die Bereiche darunter ({count}).',
  },
  'picker.changed': { en: 'changed {when}', nl: 'gewijzigd {when}', de: 'geändert {when}' },
  'picker.deleteBodyBrowser': {
    en: 'It goes from this browser with everything below it, its history included. There is no other copy unless you saved one.',
    nl: 'Het verdwijnt uit deze browser met alles eronder, ook de geschiedenis. Er is geen andere kopie, tenzij je er een hebt opgeslagen.',
    de: 'Es verschwindet aus diesem Browser mit allem darunter, auch dem Verlauf. Eine andere Kopie gibt es nur, wenn Sie eine gespeichert haben.',
  },
  'picker.listFailed': {
    en: 'The scopes could not be listed. Check the place where your work is kept, and try again.',
    nl: 'De scopes konden niet worden opgehaald. Controleer de plek waar je werk staat en probeer het opnieuw.',
    de: 'Die Bereiche konnten nicht aufgelistet werden. Prüfen Sie den Ort, an dem Ihre Arbeit liegt, und versuchen Sie es erneut.',
  },
  'picker.loadFailed': {
    en: 'That scope could not be opened.',
    nl: 'Die scope kon niet worden geopend.',
    de: 'Dieser Bereich konnte nicht geöffnet werden.',
  },
  'picker.never': { en: 'never changed', nl: 'nooit gewijzigd', de: 'nie geändert' },
  'picker.orderName': { en: 'Name', nl: 'Naam', de: 'Name' },
  'picker.orderUpdated': { en: 'Last changed', nl: 'Laatst gewijzigd', de: 'Zuletzt geändert' },
  'seal.confirmDownload': { en: 'Download copy', nl: 'Kopie downloaden', de: 'Kopie herunterladen' },
  'seal.confirmEnter': { en: 'Open', nl: 'Openen', de: 'Öffnen' },
  'seal.confirmSet': { en: 'Save copy', nl: 'Kopie opslaan', de: 'Kopie speichern' },
  'seal.enterBody': {
    en: 'This file opens only with the password that was chosen when it was saved.',
    nl: 'Dit bestand gaat alleen open met het wachtwoord dat bij het opslaan is gekozen.',
    de: 'Diese Datei öffnet sich nur mit dem Passwort, das beim Speichern gewählt wurde.',
  },
  'seal.enterTitle': { en: 'Password for {name}', nl: 'Wachtwoord voor {name}', de: 'Passwort für {name}' },
  'seal.holds': { en: '{scopes} and {views}', nl: '{scopes} en {views}', de: '{scopes} und {views}' },
  'seal.mismatch': {
    en: 'The two passwords differ.',
    nl: 'De twee wachtwoorden verschillen.',
    de: 'Die beiden Passwörter stimmen nicht überein.',
  },
  'seal.password': { en: 'Password', nl: 'Wachtwoord', de: 'Passwort' },
  'seal.people': { en: 'People in the copy', nl: 'Mensen in de kopie', de: 'Personen in der Kopie' },
  'seal.peopleNamed': { en: 'With their names', nl: 'Met hun naam', de: 'Mit Namen' },
  'seal.peopleWithout': { en: 'Without their names', nl: 'Zonder hun naam', de: 'Ohne Namen' },
  'seal.peopleWithoutHint': {
    en: 'For a copy that others will read.',
    nl: 'Voor een kopie die anderen gaan lezen.',
    de: 'Für eine Kopie, die andere lesen werden.',
  },
  'seal.repeat': { en: 'Repeat the password', nl: 'Wachtwoord herhalen', de: 'Passwort wiederholen' },
  'seal.setBody': {
    en: 'The copy holds {holds}.',
    nl: 'De kopie bevat {holds}.',
    de: 'Die Kopie enthält {holds}.',
  },
  'seal.setTitle': {
    en: 'Save a copy of {name}',
    nl: 'Een kopie van {name} opslaan',
    de: 'Eine Kopie speichern: {name}',
  },
  'seal.setWarning': {
    en: 'Without this password nobody can open the copy, and it cannot be looked up anywhere.',
    nl: 'Zonder dit wachtwoord kan niemand de kopie openen, en het is nergens terug te vinden.',
    de: 'Ohne dieses Passwort kann niemand die Kopie öffnen, und es lässt sich nirgends nachschlagen.',
  },
  'seal.thisFile': { en: 'this file', nl: 'dit bestand', de: 'diese Datei' },
  'seal.viewsOne': { en: '1 view', nl: '1 weergave', de: '1 Ansicht' },
  'seal.viewsOther': { en: '{count} views', nl: '{count} weergaven', de: '{count} Ansichten' },
  'seal.withoutNames': {
    en: 'Roles and assignments stay in the copy; nobody’s name does.',
    nl: 'Rollen en toewijzingen blijven in de kopie; namen van mensen niet.',
    de: 'Rollen und Zuordnungen bleiben in der Kopie, die Namen der Personen nicht.',
  },
  'seal.wrong': {
    en: 'This password does not open the file. Try again.',
    nl: 'Dit wachtwoord opent het bestand niet. Probeer het opnieuw.',
    de: 'Dieses Passwort öffnet die Datei nicht. Versuchen Sie es erneut.',
  },
}
