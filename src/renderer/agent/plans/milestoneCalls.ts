import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { Milestone, Transition } from '#renderer/model/kinds/transition.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'
import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'
import { byId } from '#shared/order.ts'

import { nameArgument } from '../calls/argumentReaders.ts'
import { type CallArguments, type Calls, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { planNamed } from '../writes/planNamed.ts'
import { wrong } from '../writes/wrong.ts'

export const milestoneCalls = {
  'milestone.add': { change: addMilestone },
  'milestone.remove': { change: removeMilestone },
  'milestone.update': { change: updateMilestone },
} satisfies Calls

const BAD_DAY = wrong('date must be yyyy-mm-dd')

function addMilestone(
  { planId, date, ...said }: CallArguments<'milestone.add'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const plan = planNamed(planId, view.model)
  if ('refusal' in plan) return plan
  const name = nameArgument(said.name)
  if (typeof name !== 'string') return name
  if (!isDay(date)) return BAD_DAY
  return nameTaken(plan, name) ?? withMilestones(plan, [...plan.milestones, { date, name }])
}

function updateMilestone(
  { planId, name, date, newName }: CallArguments<'milestone.update'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const found = milestoneNamed({ planId, name }, view)
  if ('refusal' in found) return found
  const { plan, milestone } = found
  if (date && !isDay(date)) return BAD_DAY
  const next = { date: date || milestone.date, name: newName?.trim() || milestone.name }
  const others = plan.milestones.filter((each) => each !== milestone)
  return (
    nameTaken({ ...plan, milestones: others }, next.name) ??
    withMilestones(
      plan,
      plan.milestones.map((each) => (each === milestone ? next : each)),
    )
  )
}

function removeMilestone(asked: CallArguments<'milestone.remove'>, view: WriteView): Prepared | AgentAnswer {
  const found = milestoneNamed(asked, view)
  if ('refusal' in found) return found
  const { plan, milestone } = found
  return withMilestones(
    plan,
    plan.milestones.filter((each) => each !== milestone),
  )
}

function milestoneNamed(
  { planId, name: said }: CallArguments<'milestone.remove'>,
  { model }: WriteView,
): { readonly plan: Transition; readonly milestone: Milestone } | AgentRefusal {
  const plan = planNamed(planId, model)
  if ('refusal' in plan) return plan
  const name = nameArgument(said)
  if (typeof name !== 'string') return name
  const milestone = plan.milestones.find((each) => each.name === name)
  return milestone
    ? { plan, milestone }
    : refused('agent.unknownId', `milestone ${name} of plan ${transitionLabel(plan)}`)
}

function nameTaken(plan: Transition, name: string): AgentRefusal | undefined {
  return plan.milestones.some((milestone) => milestone.name === name)
    ? wrong(`plan ${transitionLabel(plan)} already has a milestone called ${name}`)
    : undefined
}

function withMilestones(plan: Transition, said: readonly Milestone[]): Prepared {
  const milestones = said.toSorted((one, other) => byId(one.date, other.date))
  return prepared(plainCommands('transitions').update(plan.id, { milestones }), {
    planId: plan.id,
    label: transitionLabel(plan),
    milestones,
  })
}
