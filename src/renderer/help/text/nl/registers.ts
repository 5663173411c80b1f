import type { ChapterText } from '../helpText.ts'

export const registers: ChapterText = {
  title: 'Lijsten van de hele organisatie',
  intro:
    'Het register noemt elke applicatie, elke dienst en elk platform van alle scopes, elk één keer. Niemand hoeft het bij te houden: het wordt gelezen uit wat de scopes zeggen.',
  picture: 'Het register van applicaties',
  sections: {
    'register.open': [
      'Alle applicaties zien',
      'Bij elke applicatie zie je welke scope die bewaart, de levensfase, de eigenaar, en of de controles iets hebben gevonden.',
      '{frame.applications}, onder {frame.acrossOrganisation} in de scopeboom.',
      [
        'Druk op een rij om er ernaast over te lezen.',
        'Druk op {register.openOnBoard} om de applicatie tussen haar buren te zien.',
      ],
      'Hoeveel applicaties hebben we? Vierentachtig, en vijf ervan hebben geen eigenaar.',
    ],
    'register.tabs': [
      'Alle diensten en platforms zien',
      'De andere twee lijsten vertellen wat applicaties gebruiken, waar ze op draaien, en wie het onderhoudt.',
      '{register.tabServices} en {register.tabPlatforms}, boven de lijst.',
      [],
      'Twee diensten worden door andere teams gebruikt, maar niemand heeft ze als gedeeld gemarkeerd.',
    ],
    'register.list': [
      'Een lijst filteren, groeperen en sorteren',
      'Elke lange lijst in de app werkt zo. Wat je kiest, wordt voor je onthouden.',
      '{kit.filter.filter}, {kit.filter.groupOn} en {kit.filter.view}, boven de lijst. Druk op de kop van een kolom om te sorteren.',
      [],
      'Groepeer op eigenaar en filter op {lifecycle.retiring}: elk team ziet wat het moet vervangen.',
    ],
  },
}
