import { isStandIn } from '#renderer/model/elements/standIns.ts'
import { wouldCycle } from '#renderer/model/elements/wouldCycle.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { storedForm } from '#renderer/model/kinds/workingModel.ts'
import { placeRefusal, type PlaceRefusal } from '#renderer/model/organisation/unitMove.ts'
import { isUnit } from '#renderer/model/organisation/units.ts'
import { transitionLabel } from '#renderer/model/plans/planStatus.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import { organisationSeenHere } from '../writes/organisationSeenHere.ts'
import type { FieldReader } from './fieldReader.ts'

/** A unit that this scope defines. */
export function isUnitKeptHere(element: Element): boolean {
  return isUnit(element) && !isStandIn(element)
}

/** What contains the element. A unit may sit in any unit of the organisation, and is moved as in the chart. */
export const parentPatch: FieldReader = ({ parentId: said }, held, view) => {
  const parentId = said || undefined
  if (said === undefined) return {}
  const isThere = parentId === held.parentId

  if (isUnitKeptHere(held)) {
    const { organisation } = organisationSeenHere(view)
    const refusal = placeRefusal({ organisation, unitIds: [held.id], parentId, day: view.today })
    if (refusal) return moveRefused(refusal, parentId)
    if (isThere) return {}
    const isUnitThere = organisation.units.some(({ id }) => id === parentId)
    // Its old place among its siblings says nothing in the new unit.
    if (parentId === undefined || isUnitThere) return { parentId, order: undefined }
  }
  if (isThere) return {}
  if (parentId === undefined) return { parentId }
  if (!view.model.elements.has(parentId)) return refused('agent.unknownId', `element ${parentId}`)
  return wouldCycle(storedForm(view.model).elements, held.id, parentId)
    ? refused('agent.badArguments', `"parentId" ${parentId} would make a loop`)
    : { parentId }
}

function moveRefused(refusal: PlaceRefusal, parentId: string | undefined): AgentRefusal {
  const { unitId } = refusal
  switch (refusal.reason) {
    case 'itself':
      return refused('agent.badArguments', 'a unit cannot sit under itself')
    case 'loop':
      return refused(
        'agent.badArguments',
        `"parentId" ${parentId} sits inside ${unitId} on ${refusal.day}: the move would make a loop`,
      )
    case 'planned': {
      const { plan, on } = refusal
      return refused(
        'agent.badArguments',
        `${unitId} stands where ${transitionLabel(plan)} moved it on ${on}: change or remove that move (plan.move)`,
      )
    }
  }
}
