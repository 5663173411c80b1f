import { type LearningPath, STAY, YOURS } from './learningPath.ts'
import { AT_NEW_DECISION, openList } from './sharedSteps.ts'

const LIST = { at: 'yours', page: 'decisions' } as const

/** A short one, for servers that show what a path is. */
export const EXAMPLE: LearningPath = {
  id: 'example',
  name: { en: 'A first decision', nl: 'Een eerste besluit', de: 'Eine erste Entscheidung' },
  badge: { en: 'First steps', nl: 'Eerste stappen', de: 'Erste Schritte' },
  can: [
    {
      en: 'You find the plans and decisions of a scope.',
      nl: 'Je vindt de plannen en besluiten van een scope.',
      de: 'Sie finden die Pläne und Entscheidungen eines Bereichs.',
    },
  ],
  steps: [
    {
      kind: 'explain',
      opens: YOURS,
      says: {
        title: {
          en: 'What is planned, and what was decided',
          nl: 'Wat er gepland is, en wat er is besloten',
          de: 'Was geplant ist und was entschieden wurde',
        },
        why: {
          en: 'A scope keeps its plans and its decisions side by side.',
          nl: 'Een scope houdt plannen en besluiten naast elkaar.',
          de: 'Ein Bereich führt seine Pläne und Entscheidungen nebeneinander.',
        },
      },
    },
    openList('roadmap', {
      title: { en: 'See the plans', nl: 'Bekijk de plannen', de: 'Die Pläne ansehen' },
      why: {
        en: 'They say what is going to change.',
        nl: 'Ze zeggen wat er gaat veranderen.',
        de: 'Sie sagen, was sich ändern wird.',
      },
    }),
    openList('decisions', {
      title: { en: 'See the decisions', nl: 'Bekijk de besluiten', de: 'Die Entscheidungen ansehen' },
      why: {
        en: 'They say why something is as it is.',
        nl: 'Ze zeggen waarom iets is zoals het is.',
        de: 'Sie sagen, warum etwas so ist, wie es ist.',
      },
    }),
    {
      kind: 'show',
      anchor: 'decisions.new',
      opens: LIST,
      says: {
        title: { en: 'Where one begins', nl: 'Waar er een begint', de: 'Wo eine beginnt' },
        why: {
          en: 'Everybody who may write here can propose one.',
          nl: 'Wie hier mag schrijven, kan er een voorstellen.',
          de: 'Wer hier schreiben darf, kann eine vorschlagen.',
        },
        act: {
          en: 'Press “{say:adr.new}”.',
          nl: 'Druk op “{say:adr.new}”.',
          de: 'Drücken Sie auf „{say:adr.new}“.',
        },
        where: AT_NEW_DECISION,
      },
    },
    {
      kind: 'do',
      does: { made: 'decision' },
      names: 'decision',
      opens: LIST,
      says: {
        title: { en: 'Give it a title', nl: 'Geef het een titel', de: 'Ihr einen Titel geben' },
        why: {
          en: 'The title says what is decided.',
          nl: 'De titel zegt wat er besloten wordt.',
          de: 'Der Titel sagt, was entschieden wird.',
        },
        act: {
          en: 'Write it, then press “{say:adr.create}”.',
          nl: 'Schrijf hem op en druk dan op “{say:adr.create}”.',
          de: 'Schreiben Sie ihn und drücken Sie dann auf „{say:adr.create}“.',
        },
      },
    },
    {
      kind: 'recap',
      opens: STAY,
      says: {
        why: {
          en: 'You have written a decision. That is how every path works: look, do, go on.',
          nl: 'Je hebt een besluit geschreven. Zo werkt elk pad: kijken, doen, verder.',
          de: 'Sie haben eine Entscheidung geschrieben. So geht jeder Pfad: schauen, tun, weiter.',
        },
      },
    },
  ],
}
