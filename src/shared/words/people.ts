import type { WordRows } from './wordRows.ts'

export const peopleWords: WordRows = {
  'people.add': { en: 'Add a person', nl: 'Persoon toevoegen', de: 'Person hinzufügen' },
  'people.addAnyway': {
    en: 'Add as somebody else',
    nl: 'Toevoegen als iemand anders',
    de: 'Als andere Person hinzufügen',
  },
  'people.addAnywayNote': {
    en: 'If it is somebody else, add them all the same.',
    nl: 'Is het iemand anders, voeg die dan gewoon toe.',
    de: 'Ist es jemand anders, fügen Sie die Person trotzdem hinzu.',
  },
  'people.addDone': { en: '{name} was added.', nl: '{name} is toegevoegd.', de: '{name} wurde hinzugefügt.' },
  'people.addFirst': {
    en: 'Add this person first, or cancel.',
    nl: 'Voeg deze persoon eerst toe, of annuleer.',
    de: 'Fügen Sie diese Person zuerst hinzu, oder brechen Sie ab.',
  },
  'people.addSave': { en: 'Add', nl: 'Toevoegen', de: 'Hinzufügen' },
  'people.badDay': {
    en: 'Give the day as a date that exists.',
    nl: 'Geef de dag op als een bestaande datum.',
    de: 'Geben Sie den Tag als gültiges Datum an.',
  },
  'people.badDistinct': {
    en: 'Only two different people can be told apart.',
    nl: 'Alleen twee verschillende personen kun je uit elkaar houden.',
    de: 'Nur zwei verschiedene Personen lassen sich auseinanderhalten.',
  },
  'people.badEmail': {
    en: 'This is not an e-mail address.',
    nl: 'Dit is geen e-mailadres.',
    de: 'Das ist keine E-Mail-Adresse.',
  },
  'people.badMerge': {
    en: 'These two cannot be merged: it takes two different people whose names are still known.',
    nl: 'Deze twee kun je niet samenvoegen: daarvoor zijn twee verschillende personen nodig van wie de naam nog bekend is.',
    de: 'Diese beiden lassen sich nicht zusammenführen: Dafür braucht es zwei verschiedene Personen, deren Namen noch bekannt sind.',
  },
  'people.cancel': { en: 'Cancel', nl: 'Annuleren', de: 'Abbrechen' },
  'people.email': { en: 'E-mail', nl: 'E-mail', de: 'E-Mail' },
  'people.emailWithheld': { en: 'e-mail not shown', nl: 'e-mail niet getoond', de: 'E-Mail nicht angezeigt' },
  'people.failed': {
    en: 'The register was not changed: {message}',
    nl: 'Het register is niet gewijzigd: {message}',
    de: 'Das Verzeichnis wurde nicht geändert: {message}',
  },
  'people.forgotten': {
    en: 'This person’s name was forgotten, so nothing about them can be changed.',
    nl: 'De naam van deze persoon is vergeten; er valt niets meer aan te wijzigen.',
    de: 'Der Name dieser Person wurde vergessen; an ihr lässt sich nichts mehr ändern.',
  },
  'people.former': {
    en: 'Former colleague {code}',
    nl: 'Oud-collega {code}',
    de: 'Ausgeschiedene Person {code}',
  },
  'people.formerUnknown': {
    en: 'Former colleague',
    nl: 'Oud-collega',
    de: 'Ausgeschiedene Person',
  },
  'people.isItOne': {
    en: 'Is it one of these?',
    nl: 'Is het een van hen?',
    de: 'Ist es eine dieser Personen?',
  },
  'people.kind': { en: 'Works here as', nl: 'Werkt hier als', de: 'Arbeitet hier als' },
  'people.kindExternal': { en: 'External', nl: 'Extern', de: 'Extern' },
  'people.kindInternal': { en: 'Internal', nl: 'Intern', de: 'Intern' },
  'people.leaveBarrier': {
    en: 'This came with a change in the register of people. Take it back there, and it is undone here as well.',
    nl: 'Dit kwam mee met een wijziging in het personenregister. Draai die daar terug, dan wordt het ook hier ongedaan gemaakt.',
    de: 'Dies kam mit einer Änderung im Personenverzeichnis. Nehmen Sie sie dort zurück, dann wird sie auch hier rückgängig gemacht.',
  },
  'people.mergeAsks': {
    en: 'One of the two has left and the other has not. Say whether this person is still here.',
    nl: 'Een van de twee is vertrokken en de ander niet. Geef aan of deze persoon er nog is.',
    de: 'Eine der beiden Personen ist ausgeschieden, die andere nicht. Geben Sie an, ob diese Person noch da ist.',
  },
  'people.merged': {
    en: 'This person was merged into another entry. Use that one.',
    nl: 'Deze persoon is samengevoegd met een andere vermelding. Gebruik die.',
    de: 'Diese Person wurde mit einem anderen Eintrag zusammengeführt. Verwenden Sie diesen.',
  },
  'people.name': { en: 'Name', nl: 'Naam', de: 'Name' },
  'people.nameRequired': {
    en: 'A person needs a name.',
    nl: 'Een persoon heeft een naam nodig.',
    de: 'Eine Person braucht einen Namen.',
  },
  'people.newPerson': {
    en: 'Add a new person',
    nl: 'Nieuwe persoon toevoegen',
    de: 'Neue Person hinzufügen',
  },
  'people.noEmail': { en: 'no e-mail', nl: 'geen e-mail', de: 'keine E-Mail' },
  'people.noOneLike': {
    en: 'Nobody in the register is called like this.',
    nl: 'Niemand in het register heet zo.',
    de: 'Niemand im Verzeichnis heißt so.',
  },
  'people.notAStep': {
    en: 'The register changes at once, and undo does not take it back.',
    nl: 'Het register verandert meteen; ongedaan maken draait dat niet terug.',
    de: 'Das Verzeichnis ändert sich sofort; Rückgängig nimmt das nicht zurück.',
  },
  'people.notActive': {
    en: 'This person has already left.',
    nl: 'Deze persoon is al vertrokken.',
    de: 'Diese Person ist bereits ausgeschieden.',
  },
  'people.notForgotten': {
    en: 'Only a person whose name was forgotten can be removed.',
    nl: 'Alleen een persoon van wie de naam is vergeten, kun je verwijderen.',
    de: 'Nur eine Person, deren Name vergessen wurde, lässt sich entfernen.',
  },
  'people.notLeft': {
    en: 'This person has not left.',
    nl: 'Deze persoon is niet vertrokken.',
    de: 'Diese Person ist nicht ausgeschieden.',
  },
  'people.readOnly': {
    en: 'You may read the list of people here, and not change it.',
    nl: 'Je mag de personenlijst hier lezen, maar niet wijzigen.',
    de: 'Sie dürfen die Personenliste hier lesen, aber nicht ändern.',
  },
  'people.roleIn': { en: '{role} in {unit}', nl: '{role} bij {unit}', de: '{role} in {unit}' },
  'people.rolesMore': { en: 'and {count} more', nl: 'en nog {count}', de: 'und noch {count}' },
  'people.rolesNone': { en: 'no role now', nl: 'nu geen rol', de: 'derzeit keine Rolle' },
  'people.search': { en: 'Find a person', nl: 'Zoek een persoon', de: 'Person suchen' },
  'people.searchEmpty': {
    en: 'Nobody found for “{query}”.',
    nl: 'Niemand gevonden voor “{query}”.',
    de: 'Niemand gefunden für „{query}“.',
  },
  'people.signFamilyAndInitial': {
    en: 'same family name and initial',
    nl: 'zelfde achternaam en voorletter',
    de: 'gleicher Nachname und Anfangsbuchstabe',
  },
  'people.signNearName': { en: 'almost the same name', nl: 'bijna dezelfde naam', de: 'fast derselbe Name' },
  'people.signSameEmail': { en: 'same e-mail', nl: 'zelfde e-mail', de: 'gleiche E-Mail' },
  'people.signSameName': { en: 'same name', nl: 'zelfde naam', de: 'gleicher Name' },
  'people.unknown': {
    en: 'This person is not in the register.',
    nl: 'Deze persoon staat niet in het register.',
    de: 'Diese Person steht nicht im Verzeichnis.',
  },
  'people.unwritable': {
    en: 'The list of people in this folder cannot be read here, so it is left as it is. Mend .brackwyn-architecture/people.json, or use the newest version of the app.',
    nl: 'De personenlijst in deze map is hier niet te lezen en blijft dus zoals hij is. Herstel .brackwyn-architecture/people.json, of gebruik de nieuwste versie van de app.',
    de: 'Die Personenliste in diesem Ordner lässt sich hier nicht lesen und bleibt deshalb, wie sie ist. Reparieren Sie .brackwyn-architecture/people.json, oder nutzen Sie die neueste Version der App.',
  },
  'people.useThis': { en: 'Use this one', nl: 'Deze gebruiken', de: 'Diese verwenden' },
  'people.withheld': {
    en: 'Name withheld ({code})',
    nl: 'Naam niet getoond ({code})',
    de: 'Name nicht angezeigt ({code})',
  },
  'people.you': { en: 'you', nl: 'jij', de: 'Sie' },
}
