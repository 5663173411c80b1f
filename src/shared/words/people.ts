import type { WordRows } from './wordRows.ts'

export const peopleWords: WordRows = {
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
  'people.forgotten': {
    en: 'This person’s name was forgotten, so nothing about them can be changed.',
    nl: 'De naam van deze persoon is vergeten; er valt niets meer aan te wijzigen.',
    de: 'Der Name dieser Person wurde vergessen; an ihr lässt sich nichts mehr ändern.',
  },
  'people.former': {
    en: 'Former person {code}',
    nl: 'Voormalig persoon {code}',
    de: 'Frühere Person {code}',
  },
  'people.formerUnknown': {
    en: 'Former person',
    nl: 'Voormalig persoon',
    de: 'Frühere Person',
  },
  'people.leaveBarrier': {
    en: 'This came with a change in the register of people. Take it back there, and it is undone here as well.',
    nl: 'Dit kwam mee met een wijziging in het register van personen. Draai die daar terug, dan wordt het ook hier ongedaan gemaakt.',
    de: 'Dies kam mit einer Änderung im Verzeichnis der Personen. Nehmen Sie sie dort zurück, dann wird sie auch hier rückgängig gemacht.',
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
  'people.nameRequired': {
    en: 'A person needs a name.',
    nl: 'Een persoon heeft een naam nodig.',
    de: 'Eine Person braucht einen Namen.',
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
  'people.unknown': {
    en: 'This person is not in the register.',
    nl: 'Deze persoon staat niet in het register.',
    de: 'Diese Person steht nicht im Verzeichnis.',
  },
  'people.unwritable': {
    en: 'The list of people in this folder cannot be read here, so it is left as it is.',
    nl: 'De personenlijst in deze map is hier niet te lezen en blijft dus zoals hij is.',
    de: 'Die Personenliste in diesem Ordner lässt sich hier nicht lesen und bleibt deshalb, wie sie ist.',
  },
  'people.withheld': {
    en: 'Name withheld ({code})',
    nl: 'Naam niet getoond ({code})',
    de: 'Name nicht angezeigt ({code})',
  },
}
