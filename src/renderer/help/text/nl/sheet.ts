import type { ChapterText } from '../helpText.ts'

export const sheet: ChapterText = {
  title: 'Opschrijven wat jullie doen',
  intro:
    'Een blad toont alles wat een scope moet kunnen, wie het ook doet en waarmee ook. Schrijf het als namen, kijk wat het dekt, of lees het als poster.',
  picture: 'Een blad: de klantreis bovenaan, de gebieden eronder',
  worked: {
    title: 'van een leeg blad naar twaalf capabilities',
    steps: [
      'Maak een blad met {frame.newView}, en kies {sheet.reading.names}.',
      'Noem een gebied: **Klanten helpen**. Druk op {key:Enter} en noem de eerste capability: **Telefoon beantwoorden**.',
      'Typ door. {key:Enter} begint de volgende, {key:Tab} een die in de vorige ligt.',
      'Kies {sheet.reading.coverage} om te zien wat nog door niets wordt gedekt.',
    ],
  },
  sections: {
    'sheet.names': [
      'Capabilities noemen en ordenen',
      'Schrijf op wat jullie doen, zo snel als je kunt typen. Een gebied bevat groeperingen, en die bevatten capabilities.',
      '{sheet.reading.names}, in de balk van een blad.',
      [
        'Druk op het plusje bij een gebied, en typ een naam.',
        'Druk op {key:Enter} voor de volgende, of op {key:Tab} voor een die erin ligt.',
        'Sleep een rij naar een andere plek.',
      ],
      'In “Verbruik meten” schrijf je: meters onderhouden, standen opnemen, fouten vinden.',
      '{key:F2} hernoemt, {key:Escape} stopt',
    ],
    'sheet.select': [
      'Zeggen wie het doet, en waarmee',
      'Bij elke capability kun je zeggen welke applicaties die ondersteunen, en welke eenheid ervoor instaat. Met alleen een eenheid doen mensen het met de hand. Onder {sheet.ratings} zeg je hoe zwaar ze telt, en hoe goed jullie erin zijn.',
      'Het paneel aan de zijkant, met een capability gekozen.',
      [],
      '“Answer calls” wordt ondersteund door Contact desk, en het Contact team staat ervoor in.',
    ],
    'sheet.colour': [
      'Het blad kleuren met een vraag',
      'Zie wat elke capability dekt, wie ervoor instaat, of hoe goed jullie erin zijn. De legenda telt mee.',
      '{kit.colour}, in de balk van een blad.',
      [],
      'Rood is wat door niets wordt gedekt. Het blijkt één heel gebied te zijn.',
    ],
    'sheet.journey': [
      'Een klantreis tekenen',
      'Boven de gebieden kan een blad een klantreis tonen: de fasen en stappen die iemand doorloopt, met een baan voor elk die meedoet.',
      '{sheet.newJourney}, boven de namen van een blad. Is er al een, dan klapt {sheet.journey} in de balk hem open.',
      ['Noem de fasen.', 'Voeg een stap toe in een fase, en zeg wie hem zet.'],
      'Verhuizen, water krijgen, je verbruik zien, de rekening betalen.',
    ],
    'sheet.domains': [
      'Een functie aan een domein overdragen',
      'Een scope kan wat hij moet doen overdragen aan een scope eronder, die het dan op een eigen blad oppakt.',
      '{sheet.handedTo}, in het paneel aan de zijkant.',
      [],
      'De organisatie draagt “Keep the meters” over aan Metering. Daar staat het als opgepakt.',
    ],
    'map.open': [
      'Gaten en dubbelingen vinden',
      'Een functiekaart zet wat jullie doen tegenover jullie applicaties. Lege rijen zijn gaten, rijen met veel tekens zijn dubbelingen.',
      '{sheet.reading.coverage}, in de balk van een blad, of een weergave van het type {org.newBoardMap}.',
      [
        'Kies welke functies je wilt zien: alle, de gaten of de dubbelingen.',
        'Kies een cel, en druk op {key:Space} om te zeggen dat de applicatie de functie ondersteunt. Dezelfde toets neemt het terug.',
      ],
      'Drie applicaties versturen brieven. Moeten ze dat alle drie?',
    ],
    'sheet.find': [
      'Een naam op het blad vinden',
      'Typ een deel van een naam, en loop langs wat er gevonden is.',
      '{sheet.findWord}, in de balk van een blad.',
      [],
      'De poster heeft negentig tegels, en je zoekt “factuur”.',
    ],
    'sheet.stakeholders': [
      'Tonen voor wie jullie het doen',
      'Belanghebbenden zijn degenen voor wie jullie werken of aan wie jullie je verantwoorden: klanten, overheden, partners. Ze staan in groepen naast de gebieden.',
      '{sheet.stakeholders}, in de balk boven de namen.',
      ['Voeg een groep toe, en daarin de belanghebbenden.'],
      'Huishoudens, elf gemeenten en de inspectie.',
    ],
    'sheet.settings': [
      'Een blad instellen',
      'Kies welke gebieden en banen een blad tekent, in welke volgorde, en of het de belanghebbenden toont.',
      '{sheet.settings}, in het menu aan het eind van de balk.',
      [],
      'Voor één divisie maak je een blad met alleen haar twee gebieden.',
    ],
  },
  background: [
    {
      title: 'Gebieden, groeperingen, capabilities en stappen',
      text: `- Een **gebied** is een groot deel van wat jullie doen.
- Een **groepering** bevat capabilities die bij elkaar horen.
- Een **capability** is iets wat jullie kunnen. Ze zegt niets over wie het doet of waarmee, en blijft dus waar als de organisatie verandert.
- Een **stap** staat in een klantreis, en vertelt in welke volgorde iemand jullie tegenkomt.`,
    },
  ],
}
