import type { ChapterText } from '../helpText.ts'

export const checks: ChapterText = {
  title: 'Vinden wat niet klopt',
  intro:
    'De app vergelijkt wat de scopes zeggen, en meldt waar iets ontbreekt, verouderd is of elkaar tegenspreekt. Elke bevinding zegt waarom die telt en hoe je die oplost.',
  sections: {
    'checks.open': [
      'Zien wat er gevonden is',
      'De bevindingen staan op gewicht: wat moet worden opgelost, waar je naar moet kijken, en wat alleen goed is om te weten.',
      '{frame.checks}, onder {frame.acrossOrganisation} in de scopeboom, of op de startpagina van een scope.',
      ['Kies de scope waar jij voor instaat.', 'Druk op een regel om te zien waar het speelt.'],
      'Drie bevindingen moeten worden opgelost. Twee ervan gaan over een platform dat te vroeg verdwijnt.',
    ],
    'checks.pick': [
      'Een bevinding oplossen',
      'De eerste knop brengt je naar het veld dat moet veranderen, of maakt de wijziging meteen.',
      'De pagina {frame.checks}, met een bevinding open.',
      ['Lees onder {check.list.how} wat helpt.', 'Druk op de eerste knop.', 'Ga verder met de volgende.'],
      '“Applicatie zonder eigenaar”: druk op {check.action.setOwner}, en kies de eenheid.',
    ],
    'checks.accepted': [
      'Een bevinding als bewust zo markeren',
      'Soms horen dingen zo te zijn. Zeg waarom, en de bevinding verdwijnt uit de lijst. Dat kun je terugnemen.',
      '{check.mark.open}, bij een bevinding. Wat moet worden opgelost, kun je niet markeren.',
      ['Schrijf de reden.', 'Druk op {check.mark.confirm}.'],
      'De reservepomp heeft geen opvolger, want niemand heeft er straks een nodig.',
    ],
  },
}
