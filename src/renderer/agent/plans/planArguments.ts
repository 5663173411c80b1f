import { PLAN_ROLES, type PlannedElement, type PlanRole } from '#renderer/model/kinds/transition.ts'
import { elementsWithRole } from '#renderer/model/plans/planElements.ts'
import type { AgentRefusal } from '#shared/agentTools/agentAnswer.ts'

import type { CallArguments } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { decisionNamed } from '../writes/decisionNamed.ts'
import { elementNotHere } from '../writes/elementNotHere.ts'
import { wrong } from '../writes/wrong.ts'

type Asked = Omit<CallArguments<'plan.update'>, 'id' | 'status' | 'title'>

/** All that the plan names, once any role is said; a role that is not said keeps what it has. */
export function elementsArgument(
  args: Asked,
  elements: readonly PlannedElement[],
  view: Pick<WriteView, 'model' | 'scope' | 'tree'>,
): readonly PlannedElement[] | AgentRefusal | undefined {
  if (PLAN_ROLES.every((role) => !args[role])) return undefined
  const { model } = view
  const unknown = PLAN_ROLES.flatMap((role) => args[role] ?? []).find((id) => !model.elements.has(id))
  if (unknown !== undefined) return elementNotHere(unknown, view)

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
