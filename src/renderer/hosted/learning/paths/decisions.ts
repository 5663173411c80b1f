import { type LearningPath, STAY, YOURS } from './learningPath.ts'
import { AT_NEW_DECISION, openList } from './sharedSteps.ts'

const LIST = { at: 'yours', page: 'decisions' } as const

/** Writing a decision, and asking others about it. */
export const DECISIONS: LearningPath = {
  id: 'decisions',
  name: { en: 'Write a decision', nl: 'Schrijf een besluit', de: 'Eine Entscheidung schreiben' },
  badge: { en: 'Decider', nl: 'Beslisser', de: 'Entscheider' },
  can: [
    {
      en: 'You find out why something was chosen.',
      nl: 'Je vindt terug waarom iets is gekozen.',
      de: 'Sie finden heraus, warum etwas gewählt wurde.',
    },
    {
      en: 'You write a decision and ask others what they think of it.',
      nl: 'Je schrijft een besluit en vraagt anderen wat ze ervan vinden.',
      de: 'Sie schreiben eine Entscheidung und fragen andere nach ihrer Meinung.',
    },
  ],
  steps: [
    {
      kind: 'explain',
      opens: YOURS,
      says: {
        title: {
          en: 'Why decisions are written',
          nl: 'Waarom je besluiten opschrijft',
          de: 'Warum man Entscheidungen aufschreibt',
        },
        why: {
          en: 'In a year somebody will ask why it was done like this.',
          nl: 'Over een jaar vraagt iemand waarom het zo is gedaan.',
          de: 'In einem Jahr fragt jemand, warum es so gemacht wurde.',
        },
        more: {
          en: 'A decision keeps the question, the options and the reason together.',
          nl: 'Een besluit houdt de vraag, de opties en de reden bij elkaar.',
          de: 'Eine Entscheidung hält die Frage, die Optionen und den Grund zusammen.',
        },
      },
    },
    openList('decisions', {
      title: { en: 'Open the decisions', nl: 'Open de besluiten', de: 'Die Entscheidungen öffnen' },
      why: {
        en: 'They stand in the scope for which they hold.',
        nl: 'Ze staan in de scope waarvoor ze gelden.',
        de: 'Sie stehen in dem Bereich, für den sie gelten.',
      },
    }),
    {
      kind: 'show',
      anchor: 'decisions.row',
      arriveIfAbsent: 'decisions',
      opens: LIST,
      says: {
        title: { en: 'Read one', nl: 'Lees er een', de: 'Eine lesen' },
        why: {
          en: 'A short one that you understand shows how to write your own.',
          nl: 'Een kort besluit dat je begrijpt, laat zien hoe je er zelf een schrijft.',
          de: 'Eine kurze, die Sie verstehen, zeigt, wie Sie selbst eine schreiben.',
        },
        act: {
          en: 'Press one in the list.',
          nl: 'Druk op een ervan in de lijst.',
          de: 'Drücken Sie in der Liste auf eine.',
        },
        where: {
          en: 'They are listed on this page.',
          nl: 'Ze staan in de lijst op deze pagina.',
          de: 'Sie stehen in der Liste auf dieser Seite.',
        },
        empty: {
          en: 'There are none here yet. You will write the first.',
          nl: 'Er zijn er hier nog geen. Jij schrijft het eerste.',
          de: 'Hier gibt es noch keine. Sie schreiben die erste.',
        },
      },
    },
    {
      kind: 'do',
      anchor: 'decisions.new',
      does: { made: 'decision' },
      names: 'decision',
      opens: LIST,
      says: {
        title: { en: 'Write your own', nl: 'Schrijf er zelf een', de: 'Eine eigene schreiben' },
        why: {
          en: 'Take something that was decided lately, however small.',
          nl: 'Neem iets wat pas is besloten, hoe klein ook.',
          de: 'Nehmen Sie etwas, das kürzlich entschieden wurde, und sei es noch so klein.',
        },
        act: {
          en: 'Press “{say:adr.new}”, give it a title, press “{say:adr.create}”, and then “{say:kit.focused.save}”.',
          nl: 'Druk op “{say:adr.new}”, geef het een titel, druk op “{say:adr.create}”, en dan op “{say:kit.focused.save}”.',
          de: 'Drücken Sie auf „{say:adr.new}“, geben Sie ihr einen Titel, drücken Sie auf „{say:adr.create}“, und dann auf „{say:kit.focused.save}“.',
        },
        where: AT_NEW_DECISION,
      },
    },
    {
      kind: 'do',
      anchor: 'decision.move',
      does: { command: 'decision.update', sets: 'status', to: 'reviewing' },
      opens: { at: 'decision', page: 'decisions', id: 'record', else: { ...LIST, say: 'alt' } },
      says: {
        title: {
          en: 'Ask what others think',
          nl: 'Vraag wat anderen vinden',
          de: 'Andere nach ihrer Meinung fragen',
        },
        why: {
          en: 'A decision is better once somebody has tried to object to it.',
          nl: 'Een besluit is beter als iemand er iets tegen in heeft kunnen brengen.',
          de: 'Eine Entscheidung ist besser, wenn jemand Einwände erheben konnte.',
        },
        act: {
          en: 'Press “{say:adr.verbReview}”.',
          nl: 'Druk op “{say:adr.verbReview}”.',
          de: 'Drücken Sie auf „{say:adr.verbReview}“.',
        },
        alt: {
          en: 'Open a decision that is only proposed, and move it on to “{say:adr.statusReviewing}”.',
          nl: 'Open een besluit dat alleen is voorgesteld, en zet het op “{say:adr.statusReviewing}”.',
          de: 'Öffnen Sie eine Entscheidung, die nur vorgeschlagen ist, und setzen Sie sie auf „{say:adr.statusReviewing}“.',
        },
        where: {
          en: 'It stands with the decision that you have opened.',
          nl: 'Het staat bij het besluit dat je hebt geopend.',
          de: 'Das steht bei der Entscheidung, die Sie geöffnet haben.',
        },
      },
    },
    {
      kind: 'recap',
      opens: STAY,
      says: {
        why: {
          en: 'Whoever asks why can now read it, and your colleagues can say what they think.',
          nl: 'Wie vraagt waarom, kan het nu lezen, en je collega’s kunnen zeggen wat ze ervan vinden.',
          de: 'Wer nach dem Grund fragt, kann ihn jetzt lesen, und andere können ihre Meinung dazu sagen.',
        },
      },
    },
  ],
}
