import type { WordRows } from '#shared/words/wordRows.ts'

export const settleWords: WordRows = {
  'hosted.activity.keptOver': {
    en: 'Kept their own version of {name}',
    nl: 'Hield de eigen versie van {name}',
    de: 'Eigene Version von {name} behalten',
  },
  'hosted.field.aspects': {
    en: 'Aspects',
    nl: 'Aspecten',
    de: 'Aspekte',
  },
  'hosted.field.lifecycleDates': {
    en: 'Days of the lifecycle',
    nl: 'Dagen van de levensfase',
    de: 'Tage der Lebensphase',
  },
  'hosted.field.other': {
    en: 'Other details',
    nl: 'Andere gegevens',
    de: 'Weitere Angaben',
  },
  'hosted.field.ratings': {
    en: 'Ratings',
    nl: 'Beoordelingen',
    de: 'Bewertungen',
  },
  'hosted.field.scopes': {
    en: 'Scopes',
    nl: 'Scopes',
    de: 'Bereiche',
  },
  'hosted.field.text': { en: 'Text', nl: 'Tekst', de: 'Text' },
  'hosted.settle.andMore': {
    en: '{name} and {more} more',
    nl: '{name} en nog {more}',
    de: '{name} und noch {more}',
  },
  'hosted.settle.buildsOn': {
    en: 'Your change builds on another one that was waiting for your choice. Keep this one too, or drop it.',
    nl: 'Je wijziging bouwt voort op een andere, die op je keuze wachtte. Houd deze ook, of gooi die weg.',
    de: 'Ihre Änderung baut auf einer anderen auf, die auf Ihre Wahl gewartet hat. Behalten Sie auch diese, oder verwerfen Sie sie.',
  },
  'hosted.settle.change': { en: 'Change', nl: 'Wijziging', de: 'Änderung' },
  'hosted.settle.chooseEach': {
    en: 'Choose a side in each row, or keep one side whole.',
    nl: 'Kies in elke rij een kant, of houd één kant in zijn geheel.',
    de: 'Wählen Sie in jeder Zeile eine Seite, oder behalten Sie eine Seite ganz.',
  },
  'hosted.settle.consequence': {
    en: 'Until you choose, what {who} wrote stands.',
    nl: 'Tot je kiest, staat er wat {who} schreef.',
    de: 'Bis Sie wählen, gilt, was {who} schrieb.',
  },
  'hosted.settle.drawing': {
    en: '{who} changed {name} before your change arrived. Which drawing do you want to keep?',
    nl: '{who} heeft {name} gewijzigd voordat jouw wijziging aankwam. Welke tekening wil je houden?',
    de: '{who} hat {name} geändert, bevor Ihre Änderung ankam. Welche Zeichnung möchten Sie behalten?',
  },
  'hosted.settle.drop': {
    en: 'Drop my change',
    nl: 'Mijn wijziging weggooien',
    de: 'Meine Änderung verwerfen',
  },
  'hosted.settle.elsewhere': {
    en: 'Nothing is to be settled here.',
    nl: 'Hier valt niets af te handelen.',
    de: 'Hier ist nichts zu klären.',
  },
  'hosted.settle.givenUp': {
    en: 'What you wrote was not kept.',
    nl: 'Wat je schreef, is niet bewaard.',
    de: 'Was Sie geschrieben haben, wurde nicht übernommen.',
  },
  'hosted.settle.gone': {
    en: '{who} has removed what your change was about, so it cannot stand.',
    nl: '{who} heeft verwijderd waar je wijziging over ging, dus ze kan niet blijven staan.',
    de: '{who} hat entfernt, worum es in Ihrer Änderung ging. Sie kann daher nicht gelten.',
  },
  'hosted.settle.goneNamed': {
    en: '{who} has removed {name}, so your change to it cannot stand.',
    nl: '{who} heeft {name} verwijderd, dus je wijziging daaraan kan niet blijven staan.',
    de: '{who} hat {name} entfernt. Ihre Änderung daran kann daher nicht gelten.',
  },
  'hosted.settle.goneNobody': {
    en: 'What your change was about is no longer there, so it cannot stand.',
    nl: 'Waar je wijziging over ging, is er niet meer, dus ze kan niet blijven staan.',
    de: 'Worum es in Ihrer Änderung ging, gibt es nicht mehr. Sie kann daher nicht gelten.',
  },
  'hosted.settle.items.one': {
    en: '1 item',
    nl: '1 onderdeel',
    de: '1 Eintrag',
  },
  'hosted.settle.items.other': {
    en: '{count} items',
    nl: '{count} onderdelen',
    de: '{count} Einträge',
  },
  'hosted.settle.keepChosen': {
    en: 'Keep what I chose',
    nl: 'Houd wat ik koos',
    de: 'Gewähltes behalten',
  },
  'hosted.settle.keepTheirs': {
    en: 'Keep {who}’s',
    nl: 'Die van {who} houden',
    de: 'Version von {who} behalten',
  },
  'hosted.settle.keepYours': {
    en: 'Keep mine',
    nl: 'Die van mij houden',
    de: 'Meine behalten',
  },
  'hosted.settle.alone': {
    en: 'Change not taken',
    nl: 'Wijziging niet aangenomen',
    de: 'Änderung nicht angenommen',
  },
  'hosted.settle.kind': {
    en: 'Two changes meet',
    nl: 'Twee wijzigingen treffen elkaar',
    de: 'Zwei Änderungen treffen sich',
  },
  'hosted.settle.later': {
    en: 'Later',
    nl: 'Later',
    de: 'Später',
  },
  'hosted.settle.lost': {
    en: 'The server cannot show what was changed here before your change arrived. Keep yours, or drop it.',
    nl: 'De server kan niet tonen wat hier is gewijzigd voordat jouw wijziging aankwam. Houd jouw wijziging, of gooi die weg.',
    de: 'Der Server kann nicht zeigen, was hier geändert wurde, bevor Ihre Änderung ankam. Behalten Sie Ihre, oder verwerfen Sie sie.',
  },
  'hosted.settle.mayAgain': {
    en: 'Your change could not be made before, but it can be now. Keep it, or drop it.',
    nl: 'Je wijziging kon eerder niet, maar nu wel. Houd je wijziging, of gooi die weg.',
    de: 'Ihre Änderung war zuvor nicht möglich, jetzt ist sie es. Behalten Sie sie, oder verwerfen Sie sie.',
  },
  'hosted.settle.mixed': {
    en: 'Yours holds in: {mine}. As {who} wrote it stays: {theirs}.',
    nl: 'Die van jou blijft in: {mine}. Zoals {who} het schreef, blijft: {theirs}.',
    de: 'Ihre gilt bei: {mine}. Wie {who} es schrieb, bleibt: {theirs}.',
  },
  'hosted.settle.moved': {
    en: '{who} moved {name} too, before your change arrived. Which place holds?',
    nl: '{who} heeft {name} ook verplaatst, voordat jouw wijziging aankwam. Welke plek blijft?',
    de: '{who} hat {name} ebenfalls verschoben, bevor Ihre Änderung ankam. Welcher Platz gilt?',
  },
  'hosted.settle.next': {
    en: 'Next',
    nl: 'Volgende',
    de: 'Nächste',
  },
  'hosted.settle.no': {
    en: 'no',
    nl: 'nee',
    de: 'nein',
  },
  'hosted.settle.notOnServer': {
    en: 'not on the server yet',
    nl: 'nog niet op de server',
    de: 'noch nicht auf dem Server',
  },
  'hosted.settle.notSet': {
    en: 'not set',
    nl: 'niet ingevuld',
    de: 'nicht angegeben',
  },
  'hosted.settle.of': {
    en: '{at} of {total}',
    nl: '{at} van {total}',
    de: '{at} von {total}',
  },
  'hosted.settle.notTaken': {
    en: 'The server did not take your change. Keep it to try once more, or drop it.',
    nl: 'De server heeft je wijziging niet aangenomen. Houd die om het nog eens te proberen, of gooi die weg.',
    de: 'Der Server hat Ihre Änderung nicht angenommen. Behalten Sie sie, um es noch einmal zu versuchen, oder verwerfen Sie sie.',
  },
  'hosted.settle.onServer': {
    en: 'on the server',
    nl: 'op de server',
    de: 'auf dem Server',
  },
  'hosted.settle.onlyDiffers': {
    en: 'Everything else about {name} is the same on both sides.',
    nl: 'Al het andere van {name} is aan beide kanten gelijk.',
    de: 'Alles andere an {name} ist auf beiden Seiten gleich.',
  },
  'hosted.settle.placeOf': {
    en: 'Where {who} put it',
    nl: 'Waar {who} het neerzette',
    de: 'Wohin {who} es gesetzt hat',
  },
  'hosted.settle.previous': {
    en: 'Previous',
    nl: 'Vorige',
    de: 'Vorherige',
  },
  'hosted.settle.sentence': {
    en: '{who} changed {name} before your change arrived. Which words hold?',
    nl: '{who} heeft {name} gewijzigd voordat jouw wijziging aankwam. Welke woorden blijven?',
    de: '{who} hat {name} geändert, bevor Ihre Änderung ankam. Welche Worte gelten?',
  },
  'hosted.settle.shapes': {
    en: 'You choose between the shapes that you both changed. What else either of you drew stays.',
    nl: 'Je kiest tussen de vormen die jullie allebei hebben gewijzigd. Wat jullie verder tekenden, blijft.',
    de: 'Sie wählen zwischen den Formen, die Sie beide geändert haben. Was Sie beide sonst gezeichnet haben, bleibt.',
  },
  'hosted.settle.somebody': {
    en: 'Somebody',
    nl: 'Iemand',
    de: 'Jemand',
  },
  'hosted.settle.stuck': {
    en: 'Your version could not be put back, so it cannot stand. The other version is on the server.',
    nl: 'Je versie kon niet worden teruggezet en kan dus niet blijven staan. De andere versie staat op de server.',
    de: 'Ihre Version ließ sich nicht zurücksetzen und kann daher nicht gelten. Die andere Version liegt auf dem Server.',
  },
  'hosted.settle.whoAt': {
    en: '{who} · {time}',
    nl: '{who} · {time}',
    de: '{who} · {time}',
  },
  'hosted.settle.whole': {
    en: 'These two cannot be joined: one of them holds as a whole.',
    nl: 'Deze twee zijn niet samen te voegen: één ervan blijft in zijn geheel.',
    de: 'Diese beiden lassen sich nicht verbinden: Eine gilt als Ganzes.',
  },
  'hosted.settle.yes': {
    en: 'yes',
    nl: 'ja',
    de: 'ja',
  },
  'hosted.settle.you': {
    en: 'You',
    nl: 'Jij',
    de: 'Sie',
  },
  'hosted.settle.yourPlace': {
    en: 'Where you put it',
    nl: 'Waar jij het neerzette',
    de: 'Wohin Sie es gesetzt haben',
  },
}
