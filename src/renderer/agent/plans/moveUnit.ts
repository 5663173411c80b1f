import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { Transition, UnitMove } from '#renderer/model/kinds/transition.ts'
import { makesLoop } from '#renderer/model/organisation/organisationOn.ts'
import type { OrganisationMove } from '#renderer/model/organisation/unitMoves.ts'
import { movesWith } from '#renderer/model/plans/planDays.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'
import { type AgentAnswer, refused } from '#shared/agentTools/agentAnswer.ts'

import { type CallArguments, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { organisationSeenHere } from '../writes/organisationSeenHere.ts'
import { planNamed } from '../writes/planNamed.ts'
import { wrong } from '../writes/wrong.ts'

/** Lets a plan put a unit of any scope under another one, from a day on. */
export function moveUnit(
  { planId, unitId, parentId, on, remove }: CallArguments<'plan.move'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const plan = planNamed(planId, view.model)
  if ('refusal' in plan) return plan
  const { organisation } = organisationSeenHere(view)
  const isKnown = (id: string) => organisation.units.some((unit) => unit.id === id)
  if (unitId === null || !isKnown(unitId)) {
    const hint = 'an actor with a unit type (elements.list, assignments.list)'
    return refused('agent.unknownId', `unit ${unitId}: ${hint}`)
  }
  if (remove) {
    const isMoved = plan.moves?.some((move) => move.unitId === unitId)
    return isMoved
      ? withMoves(plan, movesWith(plan.moves, unitId))
      : refused('agent.unknownId', `a move of ${unitId} on plan ${transitionLabel(plan)}`)
  }

  if (!isDay(on)) return wrong('"on" must be yyyy-mm-dd')
  if (parentId === unitId) return wrong('a unit cannot sit under itself')
  if (parentId && !isKnown(parentId)) return refused('agent.unknownId', `unit ${parentId}`)
  const move = { ...(parentId && { parentId }), on }
  const isReplaced = (each: OrganisationMove) => each.plan.id === plan.id && each.unitId === unitId
  const moves = organisation.moves?.filter((each) => !isReplaced(each))
  if (makesLoop({ units: organisation.units, moves: moves ?? [] }, { unitId, ...move })) {
    return wrong(
      `${parentId} sits below ${unitId} on ${on}, or on a later day the plans' moves reach: the move would make a loop`,
    )
  }
  return withMoves(plan, movesWith(plan.moves, unitId, move))
}

function withMoves(plan: Transition, moves: readonly UnitMove[] | undefined): Prepared {
  return prepared(plainCommands('transitions').update(plan.id, { moves }), {
    planId: plan.id,
    label: transitionLabel(plan),
    moves: moves ?? [],
  })
}
