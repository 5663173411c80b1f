import { type LearningPath, type OpeningPlace, STAY } from './learningPath.ts'

const AN_OBSERVATION: OpeningPlace = {
  at: 'observation',
  page: 'observations',
  tab: 'register',
  else: { at: 'yours', page: 'observations', tab: 'register' },
}
const ANALYSIS = { page: 'observations', tab: 'analysis' } as const
const SOLUTIONS = { page: 'observations', tab: 'solutions' } as const

/** From what was seen to what is tried out about it. */
export const CAUSES: LearningPath = {
  id: 'causes',
  name: { en: 'Find out why', nl: 'Zoek uit waarom', de: 'Herausfinden, warum' },
  badge: { en: 'Root finder', nl: 'Speurneus', de: 'Ursachenforscher' },
  can: [
    {
      en: 'You ask on until you reach what lies at the root.',
      nl: 'Je vraagt door tot je bij de grondoorzaak bent.',
      de: 'Sie fragen weiter, bis Sie zur Grundursache kommen.',
    },
    {
      en: 'You try a solution out before everybody has to live with it.',
      nl: 'Je probeert een oplossing uit voordat iedereen ermee moet leven.',
      de: 'Sie erproben eine Lösung, bevor alle damit leben müssen.',
    },
  ],
  steps: [
    {
      kind: 'explain',
      opens: AN_OBSERVATION,
      says: {
        title: {
          en: 'Do not repair too early',
          nl: 'Repareer niet te vroeg',
          de: 'Nicht zu früh reparieren',
        },
        why: {
          en: 'Whoever repairs what they see often meets it again next month.',
          nl: 'Wie repareert wat hij ziet, komt het de volgende maand vaak weer tegen.',
          de: 'Wer repariert, was zu sehen ist, begegnet dem oft im nächsten Monat wieder.',
        },
        more: {
          en: 'So first ask why it happens, and why that is so.',
          nl: 'Vraag daarom eerst waarom het gebeurt, en waarom dat zo is.',
          de: 'Fragen Sie deshalb zuerst, warum es geschieht, und warum das so ist.',
        },
      },
    },
    {
      kind: 'show',
      anchor: 'observations.tabAnalysis',
      opens: AN_OBSERVATION,
      says: {
        title: { en: 'Go to the reasons', nl: 'Ga naar de redenen', de: 'Zu den Gründen gehen' },
        why: {
          en: 'What was seen and why it happens are kept apart.',
          nl: 'Wat er te zien was en waarom het gebeurt, staan los van elkaar.',
          de: 'Was zu sehen war und warum es geschieht, stehen getrennt.',
        },
        act: {
          en: 'Open “{say:observation.stageWhy}”.',
          nl: 'Open “{say:observation.stageWhy}”.',
          de: 'Öffnen Sie „{say:observation.stageWhy}“.',
        },
        where: {
          en: 'It is one of the tabs of this page.',
          nl: 'Het is een van de tabbladen van deze pagina.',
          de: 'Das ist einer der Reiter dieser Seite.',
        },
      },
    },
    {
      kind: 'do',
      anchor: ['observation.cause', 'observations.new'],
      does: { made: 'cause' },
      names: 'cause',
      opens: {
        at: 'observation',
        ...ANALYSIS,
        id: 'record',
        else: { at: 'yours', ...ANALYSIS, say: 'alt' },
      },
      says: {
        title: { en: 'Ask why', nl: 'Vraag waarom', de: 'Nach dem Grund fragen' },
        why: {
          en: 'Your best guess is enough; others can check it.',
          nl: 'Je beste vermoeden is genoeg; anderen kunnen het nagaan.',
          de: 'Ihre beste Vermutung genügt; andere können sie überprüfen.',
        },
        act: {
          en: 'Press “{say:observation.actAskWhy}” and write down a cause.',
          nl: 'Druk op “{say:observation.actAskWhy}” en schrijf een oorzaak op.',
          de: 'Drücken Sie auf „{say:observation.actAskWhy}“ und schreiben Sie eine Ursache auf.',
        },
        alt: {
          en: 'Write down an observation first, then press “{say:observation.actAskWhy}” on it.',
          nl: 'Leg eerst een observatie vast en druk daar dan op “{say:observation.actAskWhy}”.',
          de: 'Halten Sie zuerst eine Beobachtung fest und drücken Sie dort auf „{say:observation.actAskWhy}“.',
        },
        where: {
          en: 'It stands with the observation that you have opened.',
          nl: 'Het staat bij de observatie die je hebt geopend.',
          de: 'Das steht bei der Beobachtung, die Sie geöffnet haben.',
        },
      },
    },
    {
      kind: 'do',
      anchor: 'cause.root',
      does: { said: 'root' },
      names: 'rootCause',
      opens: { at: 'cause', ...ANALYSIS, id: 'record', else: { at: 'yours', ...ANALYSIS, say: 'alt' } },
      says: {
        title: {
          en: 'Say where the asking ends',
          nl: 'Zeg waar het vragen ophoudt',
          de: 'Sagen, wo das Fragen endet',
        },
        why: {
          en: 'A root cause is one that you can change, with nothing of yours behind it.',
          nl: 'Een grondoorzaak is er een die je kunt veranderen, met niets van jullie erachter.',
          de: 'Eine Grundursache können Sie ändern, und dahinter liegt nichts mehr bei Ihnen.',
        },
        act: {
          en: 'Press “{say:observation.thisIsRoot}”.',
          nl: 'Druk op “{say:observation.thisIsRoot}”.',
          de: 'Drücken Sie auf „{say:observation.thisIsRoot}“.',
        },
        alt: {
          en: 'Open a cause, then press “{say:observation.thisIsRoot}”.',
          nl: 'Open een oorzaak en druk dan op “{say:observation.thisIsRoot}”.',
          de: 'Öffnen Sie eine Ursache und drücken Sie dann auf „{say:observation.thisIsRoot}“.',
        },
        where: {
          en: 'It stands with the cause that you have opened.',
          nl: 'Het staat bij de oorzaak die je hebt geopend.',
          de: 'Das steht bei der Ursache, die Sie geöffnet haben.',
        },
      },
    },
    {
      kind: 'show',
      anchor: 'observations.tabSolutions',
      opens: {
        at: 'rootCause',
        ...ANALYSIS,
        id: 'record',
        else: { at: 'cause', ...ANALYSIS, id: 'record', else: { at: 'yours', ...ANALYSIS } },
      },
      says: {
        title: { en: 'Now the solutions', nl: 'Nu de oplossingen', de: 'Jetzt die Lösungen' },
        why: {
          en: 'Only now do you know what a solution has to change.',
          nl: 'Pas nu weet je wat een oplossing moet veranderen.',
          de: 'Erst jetzt wissen Sie, was eine Lösung ändern muss.',
        },
        act: {
          en: 'Open “{say:observation.stageSolve}”.',
          nl: 'Open “{say:observation.stageSolve}”.',
          de: 'Öffnen Sie „{say:observation.stageSolve}“.',
        },
        where: {
          en: 'It is one of the tabs of this page.',
          nl: 'Het is een van de tabbladen van deze pagina.',
          de: 'Das ist einer der Reiter dieser Seite.',
        },
      },
    },
    {
      kind: 'do',
      anchor: 'solutions.new',
      does: { made: 'solution' },
      names: 'solution',
      opens: {
        at: 'rootCause',
        ...SOLUTIONS,
        id: 'record',
        else: { at: 'yours', ...SOLUTIONS, say: 'alt' },
      },
      says: {
        title: { en: 'Propose something', nl: 'Stel iets voor', de: 'Etwas vorschlagen' },
        why: {
          en: 'Propose the smallest thing that would help.',
          nl: 'Stel het kleinste voor dat zou helpen.',
          de: 'Schlagen Sie das Kleinste vor, das helfen würde.',
        },
        act: {
          en: 'Press “{say:observation.actSolution}” and say it in a few words.',
          nl: 'Druk op “{say:observation.actSolution}” en zeg het in een paar woorden.',
          de: 'Drücken Sie auf „{say:observation.actSolution}“ und sagen Sie es in wenigen Worten.',
        },
        alt: {
          en: 'Open a root cause, then press “{say:observation.actSolution}”.',
          nl: 'Open een grondoorzaak en druk dan op “{say:observation.actSolution}”.',
          de: 'Öffnen Sie eine Grundursache und drücken Sie dann auf „{say:observation.actSolution}“.',
        },
        where: {
          en: 'It stands with the root cause that you have opened.',
          nl: 'Het staat bij de grondoorzaak die je hebt geopend.',
          de: 'Das steht bei der Grundursache, die Sie geöffnet haben.',
        },
      },
    },
    {
      kind: 'do',
      anchor: ['solution.planExperiment', 'solution.move'],
      does: { made: 'experiment' },
      opens: {
        at: 'shapedSolution',
        ...SOLUTIONS,
        id: 'record',
        else: { at: 'solution', ...SOLUTIONS, id: 'record', say: 'alt' },
      },
      says: {
        title: { en: 'Try it out first', nl: 'Probeer het eerst uit', de: 'Zuerst ausprobieren' },
        why: {
          en: 'An experiment tells in weeks what an argument does not settle in months.',
          nl: 'Een experiment vertelt in weken wat een discussie in maanden niet beslist.',
          de: 'Ein Experiment zeigt in Wochen, was eine Diskussion in Monaten nicht klärt.',
        },
        act: {
          en: 'Press “{say:solution.actExperiment}” and say what you expect to see.',
          nl: 'Druk op “{say:solution.actExperiment}” en zeg wat je verwacht te zien.',
          de: 'Drücken Sie auf „{say:solution.actExperiment}“ und sagen Sie, was Sie zu sehen erwarten.',
        },
        alt: {
          en: 'Move your solution on, then press “{say:solution.actExperiment}”.',
          nl: 'Breng je oplossing verder en druk dan op “{say:solution.actExperiment}”.',
          de: 'Bringen Sie Ihre Lösung weiter und drücken Sie dann auf „{say:solution.actExperiment}“.',
        },
        where: {
          en: 'It stands with the solution that you have opened.',
          nl: 'Het staat bij de oplossing die je hebt geopend.',
          de: 'Das steht bei der Lösung, die Sie geöffnet haben.',
        },
      },
    },
    {
      kind: 'recap',
      opens: STAY,
      says: {
        why: {
          en: 'From something seen you came to its root, and to a way of finding out what helps.',
          nl: 'Van iets wat opviel kwam je bij de grondoorzaak, en bij een manier om te ontdekken wat helpt.',
          de: 'Von etwas Gesehenem kamen Sie zur Grundursache und zu einem Weg, herauszufinden, was hilft.',
        },
      },
    },
  ],
}
