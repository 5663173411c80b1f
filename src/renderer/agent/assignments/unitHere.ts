import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { isUnit } from '#renderer/model/organisation/units.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import type { WriteView } from '../session/toolView.ts'
import { elementNotHere } from '../writes/elementNotHere.ts'
import { operatingModelSeen } from '../writes/operatingModelSeen.ts'
import { scopeSaid } from '../writes/scopeSaid.ts'

/** The unit that a call names: its people and its lines are said in the scope that keeps it. */
export function unitHere(unitId: string | null, view: WriteView, saidThere: string): Element | AgentRefusal {
  const unit = view.model.elements.get(unitId ?? '')
  if (!unit) return elementNotHere(unitId, view)
  if (isStandIn(unit)) {
    return refused('agent.scopeNotOpen', `${unitId} is kept in ${scopeSaid(unit.ref!)}; ${saidThere}`)
  }
  return isUnit(unit)
    ? unit
    : refused(
        'agent.badArguments',
        `"unitId" ${unitId} is not a unit: give the actor a unitTypeId first (element.update)`,
      )
}

/** While the organisation does not read, no role can be called unknown. */
export function roleRefusal(roleId: string | null, view: WriteView): AgentRefusal | undefined {
  const roles = operatingModelSeen(view)?.roles
  const isKnown = roleId !== null && (!roles || roles.some(({ id }) => id === roleId))
  return isKnown ? undefined : refused('agent.unknownId', `role ${roleId}`)
}
