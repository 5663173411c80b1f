import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import {
  PLAN_ROLES,
  type PlannedElement,
  type PlanRole,
  type Transition,
} from '#renderer/model/kinds/transition.ts'
import { elementsWithRole } from '#renderer/model/plans/planElements.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { decisionNamed } from '../writes/decisionNamed.ts'
import { wrong } from '../writes/wrong.ts'

type Asked = Omit<CallArguments<'plan.update'>, 'id' | 'status' | 'title'>
type Window = Pick<Transition, 'from' | 'to'>

/** When the work runs, of a plan new or held. Null and the empty text leave an end open. */
export function windowPatch(args: Asked, held: Window = {}): Patch<Window> | AgentRefusal {
  const said = (['from', 'to'] as const).filter((end) => args[end] !== undefined)
  const bad = said.find((end) => args[end] && !isDay(args[end]))
  if (bad) return wrong(`${bad} must be yyyy-mm-dd`)
  const patch: Patch<Window> = Object.fromEntries(said.map((end) => [end, args[end] || undefined]))
  const { from, to } = { ...held, ...patch }
  return said.length > 0 && from && to && to < from ? wrong('to must not be before from') : patch
}

/** All that the plan names, once any role is said; a role that is not said keeps what it has. */
export function elementsArgument(
  args: Asked,
  elements: readonly PlannedElement[],
  { model }: Pick<WriteView, 'model'>,
): readonly PlannedElement[] | AgentRefusal | undefined {
  if (PLAN_ROLES.every((role) => !args[role])) return undefined
  const unknown = PLAN_ROLES.flatMap((role) => args[role] ?? []).find((id) => !model.elements.has(id))
  if (unknown !== undefined) return refused('agent.unknownId', `element ${unknown}`)

  const roles = new Map<string, PlanRole>()
  for (const role of PLAN_ROLES) {
    for (const id of args[role] ?? elementsWithRole({ elements }, role)) {
      const other = roles.get(id) ?? role
      if (other !== role) return wrong(`${id} cannot be both ${other} and ${role}`)
      roles.set(id, role)
    }
  }
  return Array.from(roles, ([elementId, role]) => ({ elementId, role }))
}

/** The decisions that a plan rests on, which hold here and may be kept above; nothing where they are not said. */
export function decisionsArgument(
  { decisionIds }: Asked,
  view: Pick<WriteView, 'ancestorDecisions' | 'model'>,
): readonly string[] | AgentRefusal | undefined {
  if (!decisionIds) return undefined
  const ids = new Set<string>()
  for (const said of decisionIds) {
    const decision = decisionNamed(said, view)
    if ('refusal' in decision) return decision
    ids.add(decision.id)
  }
  return [...ids]
}
