import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'
import type { AgentAnswer } from '#shared/agentTools/agentAnswer.ts'

import { type CallArguments, type Calls, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { planNamed } from '../writes/planNamed.ts'
import { createPlan } from './createPlan.ts'
import { milestoneCalls } from './milestoneCalls.ts'
import { moveUnit } from './moveUnit.ts'
import { portInterfaces, unportInterface } from './portInterfaces.ts'
import { replaceApplication } from './replaceApplication.ts'
import { updatePlan } from './updatePlan.ts'

export const planCalls = {
  ...milestoneCalls,
  'plan.create': { change: createPlan },
  'plan.move': { change: moveUnit },
  'plan.port': { change: portInterfaces },
  'plan.remove': { change: removePlan },
  'plan.replace': { change: replaceApplication },
  'plan.unport': { change: unportInterface },
  'plan.update': { change: updatePlan },
} satisfies Calls

function removePlan({ id }: CallArguments<'plan.remove'>, { model }: WriteView): Prepared | AgentAnswer {
  const plan = planNamed(id, model)
  if ('refusal' in plan) return plan
  const said = { id: plan.id, label: transitionLabel(plan), title: plan.title, removed: true }
  return prepared(plainCommands('transitions').remove(plan.id), said)
}
