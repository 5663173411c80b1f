import { type LearningPath, STAY, YOURS } from './learningPath.ts'
import { openList, ROADMAP_FINDINGS } from './sharedSteps.ts'

const ROADMAP_PAGE = { at: 'yours', page: 'roadmap' } as const

/** Planning what changes, and when. */
export const ROADMAP: LearningPath = {
  id: 'roadmap',
  name: { en: 'Plan a change', nl: 'Plan een verandering', de: 'Eine Veränderung planen' },
  badge: { en: 'Planner', nl: 'Planner', de: 'Planer' },
  can: [
    {
      en: 'You see what is going to change, and when.',
      nl: 'Je ziet wat er gaat veranderen, en wanneer.',
      de: 'Sie sehen, was sich ändern wird, und wann.',
    },
    {
      en: 'You write a plan that says what it changes.',
      nl: 'Je schrijft een plan dat zegt wat het verandert.',
      de: 'Sie schreiben einen Plan, der sagt, was er ändert.',
    },
  ],
  steps: [
    {
      kind: 'explain',
      opens: YOURS,
      says: {
        title: { en: 'The landscape moves', nl: 'Het landschap beweegt', de: 'Die Landschaft bewegt sich' },
        why: {
          en: 'Applications come and go, and what depends on them has to come along.',
          nl: 'Applicaties komen en gaan, en wat ervan afhangt, moet mee.',
          de: 'Anwendungen kommen und gehen, und was von ihnen abhängt, muss mit.',
        },
        more: {
          en: 'A plan says what changes, by when, and what it rests on.',
          nl: 'Een plan zegt wat er verandert, wanneer, en waar het op steunt.',
          de: 'Ein Plan sagt, was sich ändert, bis wann, und worauf er beruht.',
        },
      },
    },
    openList('roadmap', {
      title: { en: 'Open the roadmap', nl: 'Open de roadmap', de: 'Die Roadmap öffnen' },
      why: {
        en: 'It lays all plans of the scope along one line of time.',
        nl: 'Hij legt alle plannen van de scope langs één tijdlijn.',
        de: 'Sie legt alle Pläne des Bereichs an eine Zeitachse.',
      },
    }),
    {
      kind: 'show',
      anchor: 'roadmap.findings',
      arriveIfAbsent: 'roadmap',
      opens: ROADMAP_PAGE,
      says: {
        title: { en: 'See what does not fit', nl: 'Zie wat niet past', de: 'Sehen, was nicht passt' },
        why: {
          en: 'The roadmap notices when something stops while others still need it.',
          nl: 'De roadmap merkt het als iets stopt terwijl anderen het nog nodig hebben.',
          de: 'Die Roadmap bemerkt, wenn etwas endet, das andere noch brauchen.',
        },
        ...ROADMAP_FINDINGS,
      },
    },
    {
      kind: 'do',
      anchor: 'roadmap.newPlan',
      does: { made: 'transition' },
      names: 'plan',
      opens: ROADMAP_PAGE,
      says: {
        title: { en: 'Write a plan', nl: 'Schrijf een plan', de: 'Einen Plan schreiben' },
        why: {
          en: 'It may be small: one application that is replaced will do.',
          nl: 'Het mag klein zijn: één applicatie die wordt vervangen, is genoeg.',
          de: 'Er darf klein sein: Eine Anwendung, die ersetzt wird, genügt.',
        },
        act: {
          en: 'Press “{say:roadmap.newPlan}” and give the plan a name.',
          nl: 'Druk op “{say:roadmap.newPlan}” en geef het plan een naam.',
          de: 'Drücken Sie auf „{say:roadmap.newPlan}“ und geben Sie dem Plan einen Namen.',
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
      anchor: 'plan.addElement',
      opens: { at: 'plan', page: 'plan', id: 'record', else: { ...ROADMAP_PAGE, say: 'alt' } },
      says: {
        title: { en: 'Say what it changes', nl: 'Zeg wat het verandert', de: 'Sagen, was er ändert' },
        why: {
          en: 'A plan that names what it touches warns everybody who depends on it.',
          nl: 'Een plan dat noemt wat het raakt, waarschuwt iedereen die ervan afhangt.',
          de: 'Ein Plan, der nennt, was er berührt, warnt alle, die davon abhängen.',
        },
        act: {
          en: 'Press the button that adds an element to it.',
          nl: 'Druk op de knop die er een element aan toevoegt.',
          de: 'Drücken Sie auf den Knopf, der ihm ein Element hinzufügt.',
        },
        alt: {
          en: 'Open a plan, then press the button that adds an element to it.',
          nl: 'Open een plan en druk dan op de knop die er een element aan toevoegt.',
          de: 'Öffnen Sie einen Plan und drücken Sie dann auf den Knopf, der ihm ein Element hinzufügt.',
        },
        where: {
          en: 'It stands in the plan, with what it changes.',
          nl: 'Hij staat in het plan, bij wat het verandert.',
          de: 'Er steht im Plan, bei dem, was der Plan ändert.',
        },
      },
    },
    {
      kind: 'recap',
      opens: STAY,
      says: {
        why: {
          en: 'Your plan stands on the roadmap, where others see in time what comes their way.',
          nl: 'Je plan staat op de roadmap, waar anderen op tijd zien wat eraan komt.',
          de: 'Ihr Plan steht auf der Roadmap, wo andere rechtzeitig sehen, was auf sie zukommt.',
        },
      },
    },
  ],
}
