import { type Said, type Step, type StepWords, YOURS } from './learningPath.ts'

/** The lists that each scope keeps: the card that leads to one, and what its title is called. */
const LISTS = {
  decisions: { anchor: 'org.card.decisions', title: 'adr.title' },
  observations: { anchor: 'org.card.observations', title: 'observation.title' },
  roadmap: { anchor: 'org.card.roadmap', title: 'common.roadmap' },
} as const

/** Leads to such a list. Why to go there, each path says for itself. */
export function openList(page: keyof typeof LISTS, says: Pick<StepWords, 'title' | 'why'>): Step {
  const { anchor, title } = LISTS[page]
  return {
    kind: 'show',
    anchor,
    page,
    opens: YOURS,
    says: {
      ...says,
      act: {
        en: `Open “{say:${title}}”.`,
        nl: `Open “{say:${title}}”.`,
        de: `Öffnen Sie „{say:${title}}“.`,
      },
      where: {
        en: 'It stands on the scope’s home, and in the bar over it.',
        nl: 'Dit staat op de startpagina van de scope, en in de balk erboven.',
        de: 'Das steht auf der Startseite des Bereichs und in der Leiste darüber.',
      },
    },
  }
}

export const AT_NEW_DECISION: Said = {
  en: '“{say:adr.new}” stands at the top of this page.',
  nl: '“{say:adr.new}” staat bovenaan deze pagina.',
  de: '„{say:adr.new}“ steht oben auf dieser Seite.',
}

/** Of a step that points at the findings under a roadmap, of which there may be none. */
export const ROADMAP_FINDINGS = {
  act: {
    en: 'Press what the checks say under the roadmap.',
    nl: 'Druk op wat de controles onder de roadmap zeggen.',
    de: 'Drücken Sie auf das, was die Prüfungen unter der Roadmap sagen.',
  },
  where: {
    en: 'The findings stand under the roadmap.',
    nl: 'De bevindingen staan onder de roadmap.',
    de: 'Die Befunde stehen unter der Roadmap.',
  },
  empty: {
    en: 'Nothing has a date here yet, so nothing can be out of step.',
    nl: 'Hier heeft nog niets een datum, dus kan er niets uit de pas lopen.',
    de: 'Hier hat noch nichts ein Datum, also kann auch nichts aus dem Takt sein.',
  },
} as const satisfies StepWords
