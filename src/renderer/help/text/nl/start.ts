import type { ChapterText } from '../helpText.ts'

export const start: ChapterText = {
  title: 'De eerste keer',
  intro:
    'Als er nog niets open is, wijst de app drie wegen naar binnen: begin je eigen organisatie, kijk rond in een voorbeeld, of ga verder met werk dat er al is.',
  picture: 'De drie wegen naar binnen',
  sections: {
    'start.own': [
      'Begin met je eigen organisatie',
      'Een naam is genoeg. Je kunt hem later veranderen, en al het andere kan wachten.',
      'Op het eerste scherm, onder {first.startOwn}.',
      [
        'Typ de naam van je organisatie.',
        'Druk op {first.start}. De startpagina van je organisatie gaat open.',
        'Druk op {org.newBoard} om de eerste weergave te tekenen, of op {picker.newScope} om de delen aan te maken.',
      ],
      'Je typt “Vennmark Water”, drukt op {first.start} en tekent de vijf applicaties waar iedereen naar vraagt.',
    ],
    'start.example': [
      'Rondkijken in het voorbeeld',
      'Het voorbeeld is een compleet waterbedrijf, met borden, besluiten, plannen en zorgen. Verander er gerust van alles aan: er wordt niets van bewaard, en je eigen werk blijft erbuiten.',
      'Op het eerste scherm, of later in het menu {frame.help} onder {menu.visitExample}.',
      [
        'Druk op {first.openExample}.',
        'Open links in de boom een scope, en dan een van zijn weergaven.',
        'Druk in de balk bovenaan op {example.leave} als je genoeg hebt gezien.',
      ],
      'Open Customers, dan Metering, en dan het bord “Metering today”. Druk op de kaart “Meter register” en lees wat ervan bekend is.',
    ],
    'start.carryOn': [
      'Verder met eerder werk',
      'Open een bestand dat jij of iemand anders heeft opgeslagen, of ga naar de plek waar je team zijn werk bewaart.',
      'Op het eerste scherm, onder {first.carryOn}.',
      [
        'Druk op {menu.open} voor een bestand dat met deze app is opgeslagen.',
        'Of kies de plek waar het werk staat, zoals een map of een server.',
      ],
      'Een collega stuurt je een werkbestand. Je opent het, en ziet dezelfde borden als zij.',
    ],
    'start.keepExample': [
      'Het voorbeeld bewaren',
      'Je kunt een kopie van het voorbeeld houden om in te oefenen, ook naast je eigen werk.',
      'In de balk bovenaan, terwijl je in het voorbeeld rondkijkt.',
      [
        'Druk op {example.keep}, of op {example.keepCopy} als er al werk in je organisatie staat.',
        'Naast eigen werk krijgt de kopie een eigen scope.',
      ],
      'Een trainer bewaart het voorbeeld en laat een groep erin werken.',
    ],
  },
}
