import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

import { HELD_KINDS, type HeldCounts } from './holdings.ts'

const HELD_WORDS: { readonly [Kind in keyof HeldCounts]: { readonly one: string; readonly other: string } } =
  {
    views: { one: 'org.heldViewOne', other: 'org.heldViewOther' },
    observations: { one: 'org.heldObservationOne', other: 'org.heldObservationOther' },
    causes: { one: 'org.heldCauseOne', other: 'org.heldCauseOther' },
    solutions: { one: 'org.heldSolutionOne', other: 'org.heldSolutionOther' },
    decisions: { one: 'org.heldDecisionOne', other: 'org.heldDecisionOther' },
    plans: { one: 'org.heldPlanOne', other: 'org.heldPlanOther' },
    principles: { one: 'org.heldPrincipleOne', other: 'org.heldPrincipleOther' },
  }

/** Such as "3 views, 1 decision"; empty where nothing is held. */
export function heldInWords(held: HeldCounts, s: Translate): string {
  return HELD_KINDS.filter((kind) => held[kind] > 0)
    .map((kind) => plural(s, HELD_WORDS[kind], held[kind]))
    .join(', ')
}
