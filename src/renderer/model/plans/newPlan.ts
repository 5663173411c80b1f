import type { Translate } from '#shared/words/interpolate.ts'

import type { Transition } from '../kinds/transition.ts'
import { planBodyTemplate } from './planBodyTemplate.ts'
import { nextPlanNumber } from './planStatus.ts'

/** A plan that somebody has only just thought of. */
export function newPlan(
  said: Pick<Transition, 'id' | 'title'> & Partial<Pick<Transition, 'decisions'>>,
  plans: readonly Pick<Transition, 'number'>[],
  t: Translate,
): Transition {
  return {
    number: nextPlanNumber(plans),
    status: 'draft',
    elements: [],
    decisions: [],
    milestones: [],
    body: planBodyTemplate(t),
    ...said,
  }
}
