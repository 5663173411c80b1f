import { type LearningPath, STAY, YOURS } from './learningPath.ts'
import { openList } from './sharedSteps.ts'

const LIST = { at: 'yours', page: 'observations', tab: 'register' } as const

/** Writing down what people notice. */
export const OBSERVATIONS: LearningPath = {
  id: 'observations',
  name: { en: 'Write down what you notice', nl: 'Leg vast wat je opvalt', de: 'Festhalten, was auffällt' },
  badge: { en: 'Observer', nl: 'Waarnemer', de: 'Beobachter' },
  can: [
    {
      en: 'You write down what goes well or badly, before it is forgotten.',
      nl: 'Je legt vast wat goed of slecht gaat, voordat het vergeten is.',
      de: 'Sie halten fest, was gut oder schlecht läuft, bevor es vergessen ist.',
    },
    {
      en: 'You join what two people have seen separately.',
      nl: 'Je voegt samen wat twee mensen los van elkaar zagen.',
      de: 'Sie führen zusammen, was zwei Personen getrennt gesehen haben.',
    },
  ],
  steps: [
    {
      kind: 'explain',
      opens: YOURS,
      says: {
        title: {
          en: 'Start from what people see',
          nl: 'Begin bij wat mensen zien',
          de: 'Mit dem beginnen, was Menschen sehen',
        },
        why: {
          en: 'A good change begins with something that somebody has noticed.',
          nl: 'Een goede verandering begint bij iets wat iemand is opgevallen.',
          de: 'Eine gute Veränderung beginnt mit etwas, das jemandem aufgefallen ist.',
        },
        more: {
          en: 'An observation only says what was seen. Why it happens comes later.',
          nl: 'Een observatie zegt alleen wat er te zien was. Waarom het gebeurt, komt later.',
          de: 'Eine Beobachtung sagt nur, was zu sehen war. Warum es geschieht, kommt später.',
        },
      },
    },
    openList('observations', {
      title: { en: 'Open the observations', nl: 'Open de observaties', de: 'Die Beobachtungen öffnen' },
      why: {
        en: 'Each scope keeps its own.',
        nl: 'Elke scope heeft zijn eigen observaties.',
        de: 'Jeder Bereich hat seine eigenen.',
      },
    }),
    {
      kind: 'show',
      anchor: 'observations.row',
      arriveIfAbsent: 'observations',
      opens: LIST,
      says: {
        title: {
          en: 'Read what others saw',
          nl: 'Lees wat anderen zagen',
          de: 'Lesen, was andere gesehen haben',
        },
        why: {
          en: 'Somebody may have noticed the same as you.',
          nl: 'Misschien viel iemand hetzelfde op als jou.',
          de: 'Vielleicht ist jemandem dasselbe aufgefallen wie Ihnen.',
        },
        act: { en: 'Press one of them.', nl: 'Druk op een ervan.', de: 'Drücken Sie auf eine davon.' },
        where: {
          en: 'They are listed on this page.',
          nl: 'Ze staan in de lijst op deze pagina.',
          de: 'Sie stehen in der Liste auf dieser Seite.',
        },
        empty: {
          en: 'Nobody has written any down here yet. You will be the first.',
          nl: 'Nog niemand heeft er hier een vastgelegd. Jij wordt de eerste.',
          de: 'Hier hat noch niemand eine festgehalten. Sie sind die oder der Erste.',
        },
      },
    },
    {
      kind: 'do',
      anchor: 'observations.new',
      does: { made: 'observation' },
      names: 'observation',
      opens: LIST,
      says: {
        title: { en: 'Write down one of yours', nl: 'Leg er zelf een vast', de: 'Eine eigene festhalten' },
        why: {
          en: 'Think of something that cost you time this week, or that went surprisingly well.',
          nl: 'Denk aan iets wat je deze week tijd kostte, of verrassend goed ging.',
          de: 'Denken Sie an etwas, das Sie diese Woche Zeit gekostet hat oder überraschend gut lief.',
        },
        act: {
          en: 'Press “{say:observation.new}” and say what was seen, where, by whom, and who is affected.',
          nl: 'Druk op “{say:observation.new}” en zeg wat er gezien is, waar, door wie, en wie het raakt.',
          de: 'Drücken Sie auf „{say:observation.new}“ und sagen Sie, was gesehen wurde, wo, von wem, und wen es betrifft.',
        },
        where: {
          en: 'The button stands at the top of this page.',
          nl: 'De knop staat bovenaan deze pagina.',
          de: 'Der Knopf steht oben auf dieser Seite.',
        },
      },
    },
    {
      kind: 'show',
      anchor: 'observation.merge',
      opens: { at: 'observation', page: 'observations', tab: 'register', id: 'record' },
      says: {
        title: {
          en: 'Two that say the same',
          nl: 'Twee die hetzelfde zeggen',
          de: 'Zwei, die dasselbe sagen',
        },
        why: {
          en: 'What several people have seen weighs more when it stands in one place.',
          nl: 'Wat meer mensen zagen, weegt zwaarder als het op één plek staat.',
          de: 'Was mehrere gesehen haben, wiegt mehr, wenn es an einer Stelle steht.',
        },
        act: {
          en: 'See what “{say:observation.actMerge}” offers. You need not finish it.',
          nl: 'Kijk wat “{say:observation.actMerge}” aanbiedt. Je hoeft het niet af te maken.',
          de: 'Sehen Sie, was „{say:observation.actMerge}“ anbietet. Sie müssen es nicht abschließen.',
        },
        where: {
          en: 'It stands under the three dots, “{say:kit.menu.more}”, once an observation is open.',
          nl: 'Het staat onder de drie puntjes, “{say:kit.menu.more}”, zodra een observatie open is.',
          de: 'Das steht unter den drei Punkten, „{say:kit.menu.more}“, sobald eine Beobachtung offen ist.',
        },
      },
    },
    {
      kind: 'recap',
      opens: STAY,
      says: {
        why: {
          en: 'What you noticed now stands where others can take it further.',
          nl: 'Wat je opviel, staat nu waar anderen ermee verder kunnen.',
          de: 'Was Ihnen auffiel, steht jetzt dort, wo andere daran weiterarbeiten können.',
        },
      },
    },
  ],
}
