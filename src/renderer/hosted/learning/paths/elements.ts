import { type LearningPath, type OpeningPlace, STAY } from './learningPath.ts'

const BOARD: OpeningPlace = { at: 'board', page: 'board', id: 'view' }
const MADE: OpeningPlace = {
  at: 'element',
  page: 'board',
  id: 'view',
  select: true,
  else: { ...BOARD, say: 'alt' },
}
const BOARD_HOME: OpeningPlace = { at: 'board', else: { at: 'yours', say: 'alt' } }

/** Drawing on a board. */
export const ELEMENTS: LearningPath = {
  id: 'elements',
  name: { en: 'Draw a landscape', nl: 'Teken een landschap', de: 'Eine Landschaft zeichnen' },
  badge: { en: 'Landscaper', nl: 'Landschapstekenaar', de: 'Landschaftszeichner' },
  can: [
    {
      en: 'You draw applications and what flows between them.',
      nl: 'Je tekent applicaties en wat ze uitwisselen.',
      de: 'Sie zeichnen Anwendungen und was sie austauschen.',
    },
    {
      en: 'You use what others have described already.',
      nl: 'Je gebruikt wat anderen al hebben beschreven.',
      de: 'Sie verwenden, was andere schon beschrieben haben.',
    },
  ],
  steps: [
    {
      kind: 'explain',
      opens: BOARD_HOME,
      says: {
        title: {
          en: 'What a landscape is made of',
          nl: 'Waar een landschap uit bestaat',
          de: 'Woraus eine Landschaft besteht',
        },
        why: {
          en: 'A landscape consists of elements, such as applications and people, and of what flows between them.',
          nl: 'Een landschap bestaat uit elementen, zoals applicaties en mensen, en uit wat ze uitwisselen.',
          de: 'Eine Landschaft besteht aus Elementen, etwa Anwendungen und Personen, und aus dem, was sie austauschen.',
        },
        more: {
          en: 'You practise where only you can see it.',
          nl: 'Je oefent waar alleen jij het ziet.',
          de: 'Sie üben dort, wo nur Sie es sehen.',
        },
        alt: {
          en: 'A landscape shows applications, people and what flows between them. First you need one to draw on.',
          nl: 'Een landschap toont applicaties, mensen en wat ze uitwisselen. Eerst heb je er een nodig om op te tekenen.',
          de: 'Eine Landschaft zeigt Anwendungen, Personen und was sie austauschen. Zuerst brauchen Sie eine zum Zeichnen.',
        },
      },
    },
    {
      kind: 'show',
      anchor: 'org.boards',
      page: 'board',
      at: 'below',
      opens: BOARD_HOME,
      says: {
        title: { en: 'Open the landscape', nl: 'Open het landschap', de: 'Die Landschaft öffnen' },
        why: {
          en: 'You draw on a board.',
          nl: 'Je tekent op een bord.',
          de: 'Gezeichnet wird auf einem Board.',
        },
        act: {
          en: 'Open it from the views.',
          nl: 'Open het bij de weergaven.',
          de: 'Öffnen Sie es unter den Ansichten.',
        },
        alt: {
          en: 'Press “{say:frame.newView}” and make a landscape.',
          nl: 'Druk op “{say:frame.newView}” en maak een landschap.',
          de: 'Drücken Sie auf „{say:frame.newView}“ und legen Sie eine Landschaft an.',
        },
        where: {
          en: 'The views stand at the top of the scope’s home.',
          nl: 'De weergaven staan bovenaan de startpagina van de scope.',
          de: 'Die Ansichten stehen oben auf der Startseite des Bereichs.',
        },
      },
    },
    {
      kind: 'show',
      anchor: 'board.palette',
      opens: BOARD,
      says: {
        title: {
          en: 'See what can be drawn',
          nl: 'Zie wat je kunt tekenen',
          de: 'Sehen, was man zeichnen kann',
        },
        why: {
          en: 'Each kind of element has its own form on the board.',
          nl: 'Elke soort element heeft een eigen vorm op het bord.',
          de: 'Jede Art von Element hat auf dem Board ihre eigene Form.',
        },
        act: { en: 'Open “{say:bar.add}”.', nl: 'Open “{say:bar.add}”.', de: 'Öffnen Sie „{say:bar.add}“.' },
        where: {
          en: '“{say:bar.add}” stands in the bar over the board.',
          nl: '“{say:bar.add}” staat in de balk boven het bord.',
          de: '„{say:bar.add}“ steht in der Leiste über dem Board.',
        },
      },
    },
    {
      kind: 'do',
      anchor: 'board.palette',
      does: { made: 'element' },
      names: 'element',
      opens: BOARD,
      says: {
        title: { en: 'Draw an application', nl: 'Teken een applicatie', de: 'Eine Anwendung zeichnen' },
        why: {
          en: 'Start with something that you work with every day.',
          nl: 'Begin met iets waarmee je elke dag werkt.',
          de: 'Beginnen Sie mit etwas, womit Sie jeden Tag arbeiten.',
        },
        act: {
          en: 'Choose an application under “{say:bar.add}” and type its name.',
          nl: 'Kies een applicatie onder “{say:bar.add}” en typ de naam.',
          de: 'Wählen Sie unter „{say:bar.add}“ eine Anwendung und tippen Sie ihren Namen.',
        },
        where: {
          en: '“{say:bar.add}” stands in the bar over the board.',
          nl: '“{say:bar.add}” staat in de balk boven het bord.',
          de: '„{say:bar.add}“ steht in der Leiste über dem Board.',
        },
      },
    },
    {
      kind: 'do',
      anchor: 'board.canvas',
      does: { made: 'relation', relationType: ['flow'] },
      opens: MADE,
      says: {
        title: {
          en: 'Say what flows',
          nl: 'Zeg wat er wordt uitgewisseld',
          de: 'Sagen, was ausgetauscht wird',
        },
        why: {
          en: 'A line tells that one application gives something to another.',
          nl: 'Een lijn vertelt dat de ene applicatie iets aan de andere geeft.',
          de: 'Eine Linie sagt, dass eine Anwendung einer anderen etwas gibt.',
        },
        act: {
          en: 'Draw a line from the edge of your card to another card.',
          nl: 'Trek een lijn van de rand van je kaart naar een andere kaart.',
          de: 'Ziehen Sie eine Linie vom Rand Ihrer Karte zu einer anderen Karte.',
        },
        more: {
          en: 'Draw a second card first where yours stands alone.',
          nl: 'Teken eerst een tweede kaart als die van jou alleen staat.',
          de: 'Zeichnen Sie zuerst eine zweite Karte, wenn Ihre allein steht.',
        },
        alt: {
          en: 'Draw a line from the edge of one card to another.',
          nl: 'Trek een lijn van de rand van de ene kaart naar een andere.',
          de: 'Ziehen Sie eine Linie vom Rand einer Karte zu einer anderen.',
        },
        where: {
          en: 'The cards stand on the board.',
          nl: 'De kaarten staan op het bord.',
          de: 'Die Karten stehen auf dem Board.',
        },
      },
    },
    {
      kind: 'show',
      anchor: 'board.inspector',
      opens: MADE,
      says: {
        title: { en: 'Describe it', nl: 'Beschrijf het', de: 'Die Anwendung beschreiben' },
        why: {
          en: 'A name alone says little to somebody new.',
          nl: 'Alleen een naam zegt weinig tegen iemand die nieuw is.',
          de: 'Ein Name allein sagt wenig, wenn jemand neu ist.',
        },
        act: {
          en: 'Press a field in the panel beside the board, such as “{say:field.lifecycle}”.',
          nl: 'Druk op een veld in het paneel naast het bord, zoals “{say:field.lifecycle}”.',
          de: 'Drücken Sie im Panel neben dem Board auf eine Angabe, etwa „{say:field.lifecycle}“.',
        },
        alt: {
          en: 'Choose a card, then press a field in the panel beside the board.',
          nl: 'Kies een kaart en druk dan op een veld in het paneel naast het bord.',
          de: 'Wählen Sie eine Karte und drücken Sie dann im Panel neben dem Board auf eine Angabe.',
        },
        where: {
          en: 'The panel opens at the right once a card is chosen.',
          nl: 'Het paneel opent rechts zodra je een kaart kiest.',
          de: 'Es öffnet sich rechts, sobald eine Karte gewählt ist.',
        },
      },
    },
    {
      kind: 'show',
      anchor: 'board.library',
      opens: BOARD,
      says: {
        title: { en: 'Use what is there', nl: 'Gebruik wat er al is', de: 'Verwenden, was schon da ist' },
        why: {
          en: 'An application that stands on many landscapes is described once.',
          nl: 'Een applicatie die op veel landschappen staat, is één keer beschreven.',
          de: 'Eine Anwendung, die auf vielen Landschaften steht, ist einmal beschrieben.',
        },
        act: {
          en: 'Look under “{say:bar.add}” for what others have made, before you draw it anew.',
          nl: 'Kijk onder “{say:bar.add}” wat anderen hebben gemaakt, voor je het opnieuw tekent.',
          de: 'Sehen Sie unter „{say:bar.add}“ nach, was andere angelegt haben, bevor Sie es neu zeichnen.',
        },
        where: {
          en: 'It stands under “{say:bar.add}”, in the bar over the board.',
          nl: 'Het staat onder “{say:bar.add}”, in de balk boven het bord.',
          de: 'Das steht unter „{say:bar.add}“, in der Leiste über dem Board.',
        },
      },
    },
    {
      kind: 'recap',
      opens: STAY,
      says: {
        why: {
          en: 'You have drawn an application and what flows from it. Everybody who uses it can now build on yours.',
          nl: 'Je hebt een applicatie getekend en wat ze doorgeeft. Wie die applicatie gebruikt, kan nu op jouw werk verder.',
          de: 'Sie haben eine Anwendung gezeichnet und was sie weitergibt. Wer sie nutzt, kann jetzt darauf aufbauen.',
        },
      },
    },
  ],
}
