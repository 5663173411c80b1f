import type { Transition } from '#renderer/model/kinds/transition.ts'
import { type Model, transitionList } from '#renderer/model/kinds/workingModel.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'
import type { AgentRefusal } from '#shared/agentTools/agentAnswer.ts'

import { recordNamed } from './recordNamed.ts'

/** A plan of the scope, by its id or by its label. */
export function planNamed(said: string | null, model: Model): Transition | AgentRefusal {
  const plans = transitionList(model)
  return recordNamed(
    'plan',
    said,
    (id) => plans.find((plan) => plan.id === id) ?? plans.find((plan) => transitionLabel(plan) === id),
  )
}
