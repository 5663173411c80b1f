import type { ChapterText } from '../helpText.ts'

export const observations: ChapterText = {
  title: 'Van wat je ziet naar wat helpt',
  intro:
    'Schrijf op wat misgaat, of juist goed. Vraag waarom tot het vragen ophoudt, stel voor wat de grondoorzaak wegneemt, probeer het uit, en kijk of het hielp.',
  picture: 'Wat er gezien is, waarom het gebeurt, en wat er een eind aan maakt',
  worked: {
    title: 'één probleem, van begin tot eind',
    steps: [
      'Druk op {observation.new} en schrijf wat je zag: **Na een verhuizing hangen er twee meters op één adres**.',
      'Open de observatie en druk op {observation.actAskWhy}. Omdat een wissel uit twee records bestaat die niemand samenvoegt. En waarom is dat?',
      'Ligt er niets meer achter, druk dan op {observation.thisIsRoot}.',
      'Open de grondoorzaak onder {observation.stageWhy}, en druk op {observation.actSolution}: één record per wissel.',
    ],
  },
  sections: {
    'obs-record': [
      'Opschrijven wat je ziet',
      'Een paar woorden zijn genoeg, zoals je het een collega zou vertellen. Oorzaken en oplossingen komen later.',
      '{observation.new}, op de pagina {common.observations}.',
      [
        'Zeg in een paar woorden wat er gezien is, waar, door wie, en wie het raakt.',
        'Is er al zoiets bekend, dan toont het formulier dat: tel het nog een keer in plaats van het opnieuw te schrijven.',
        'Druk op {observation.formRecord}.',
      ],
      '“Medewerkers houden een eigen lijst bij van onbereikbare meters.” Al maanden gezien door de medewerkers van Metering.',
    ],
    'obs-ask-why': [
      'Vragen waarom het gebeurt',
      'Elk antwoord is een oorzaak. Vraag door, en je komt van wat pijn doet bij wat moet veranderen.',
      '{observation.actAskWhy}, bij een observatie of een oorzaak; alle oorzaken staan onder {observation.stageWhy}.',
      [
        'Schrijf de oorzaak, of kies er een die al bekend is.',
        'Druk op {observation.ladderAddDeeper} om te zoeken wat erachter ligt, of op {observation.ladderStop}.',
      ],
      'Waarom houden medewerkers een eigen lijst bij? Omdat ze in het register niet kunnen zetten wat ze weten.',
    ],
    'obs-root': [
      'De grondoorzaak vinden',
      'Een grondoorzaak is waar het vragen ophoudt: er ligt niets achter. Oplossingen maak je voor grondoorzaken, niet voor wat alleen pijn doet.',
      '{observation.thisIsRoot}, bij een oorzaak.',
      [
        'Zeg met {observation.actVerify} hoe je weet dat de oorzaak klopt.',
        'Druk op {observation.thisIsRoot}.',
      ],
      'Het register is gebouwd voor één meter per plek, voor altijd. Vier observaties komen daarop uit.',
    ],
    'obs-map': [
      'Zien hoe alles samenhangt',
      'De kaart toont elke keten van links naar rechts: wat er gezien is, de oorzaken, de grondoorzaak en de oplossingen. De zwaarste ketens staan bovenaan.',
      '{observation.stageWhy}, getoond als {observation.lensMap}.',
      ['Druk op een kaart om die te lezen.', 'Sleep van de rand naar een andere kaart om ze te koppelen.'],
      'Vijf problemen van drie teams komen uit op dezelfde grondoorzaak. Daar begin je.',
    ],
    'sol-propose': [
      'Een oplossing voorstellen',
      'Een oplossing begint als een idee dat een grondoorzaak zou wegnemen. Bij de oplossing staat wat ze nodig heeft om verder te kunnen.',
      '{observation.actSolution}, bij een grondoorzaak; alle oplossingen staan onder {observation.stageSolve}.',
      [
        'Zeg in een paar woorden wat er zou veranderen.',
        'Schat wat het kost en wat het oplevert.',
        'Schrijf op wat er eerder geprobeerd is, en waarom het nu wel werkt.',
      ],
      'Een wissel wordt één record, met beide meters en de foto.',
    ],
    'sol-map': [
      'De oplossingen op de kaart zien',
      'De kaart toont welke grondoorzaken een oplossing hebben, en welke er nog op wachten.',
      '{observation.stageSolve}, getoond als {observation.lensMap}.',
      [],
      'De ene grondoorzaak heeft drie oplossingen, de andere geen.',
    ],
    'sol-test': [
      'Het eerst uitproberen',
      'Een experiment test een oplossing in het klein. Zeg vooraf wat zou aantonen dat ze niet werkt.',
      '{solution.planExperiment}, bij een oplossing.',
      [
        'Zeg waar, door wie en tot wanneer.',
        'Druk op {solution.actStart} als het begint.',
        'Zeg aan het eind wat eruit kwam: {solution.actConfirm}, {solution.actRefute} of {solution.actInconclusive}.',
      ],
      'Een sticker met het nummer op elke nieuwe meter: in één district geprobeerd, en na een maand weerlegd.',
    ],
    'sol-decide': [
      'Van een oplossing een besluit en een plan maken',
      'De app schrijft een eerste besluit uit wat je weet: de oorzaken, de opties en de uitkomst van de experimenten.',
      '{solution.proposeDecision}, bij een oplossing.',
      [
        'Laat het besluit accepteren.',
        'Druk op {solution.startPlan} om te zeggen wie het bouwt, en wanneer.',
      ],
      'Het experiment is bevestigd. Het besluit heeft twee handtekeningen nodig, en geen nieuwe tekst.',
    ],
    'obs-results': [
      'Zien of het hielp',
      'Is een oplossing gebouwd, dan let de app op wat ze had moeten stoppen, en zegt het als iemand dat toch weer ziet.',
      '{observation.stageResults}, op de pagina {common.observations}.',
      [],
      'In mei gebouwd. In juli zag iemand weer twee meters op één adres: vraag waarom het terugkwam.',
    ],
    'obs-archive': [
      'Een observatie archiveren',
      'Ze verdwijnt uit de lijsten en houdt de verbanden. Je kunt de observatie terughalen.',
      '{observation.actArchive}, in het menu van een observatie.',
      [],
      'Het kantoor is verhuisd, dus de tochtige hal telt niet meer.',
    ],
    'obs-below': [
      'Zien wat de scopes eronder zien',
      'Hun records staan dan naast die van jou, en blijven waar ze zijn.',
      '{observation.scopesBelowOn}, op de pagina {common.observations}.',
      [],
      'Het hoofd van Customers ziet wat alle vier de teams hebben opgeschreven.',
    ],
    'obs-merge': [
      'Samenvoegen wat hetzelfde zegt',
      'Eén blijft; de andere leiden erheen. Jij kiest welke woorden blijven, en ziet wat er met de koppelingen gebeurt.',
      '{observation.actMerge}, of vink een paar rijen van de lijst aan.',
      [],
      'Drie mensen schreven dezelfde late import op. Nu is het één observatie, drie keer gezien.',
    ],
    'obs-move': [
      'Een observatie verplaatsen naar waar ze hoort',
      'Ze krijgt een nummer in de andere scope, en hier blijft een notitie die zegt waar ze heen ging.',
      '{observation.actMove}, in het menu van een observatie.',
      [],
      'Je zag het in Billing, maar alleen Metering kan er iets aan doen.',
    ],
    'obs-seen': [
      'Tellen dat het weer gezien is',
      'Hoe vaak iets gezien wordt, zegt wat je het eerst moet aanpakken.',
      '{observation.seenAgain}, bij een observatie.',
      [],
      'De nachtelijke import stond weer stil. Dat is de zevende keer.',
    ],
  },
  background: [
    {
      title: 'Wat waartoe leidt',
      text: `| Record | Zegt | Leidt tot |
| --- | --- | --- |
| **{observation.kindObservation}** | wat iemand zag | oorzaken |
| **{observation.kindCause}** | waarom het gebeurt | diepere oorzaken |
| **{observation.rootCause}** | waar het vragen ophoudt | oplossingen |
| **{solution.kindSolution}** | wat het zou wegnemen | experimenten, een besluit, een plan |

Een oorzaak van een scope kan achter observaties van de scopes eronder liggen. Zo zien teams dat hun probleem niet alleen van hen is.`,
    },
  ],
}
