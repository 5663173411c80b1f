import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { typeOfUnit } from '#renderer/model/organisation/slots.ts'
import { mayChangeIn } from '#renderer/model/people/managedReach.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useUnitViews } from '#renderer/session/useUnitViews.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import type { UnitShown } from './unitContext.ts'
import type { UnitSectionProps } from './UnitSection.tsx'

/** What every block of the section asks, and who may change what. */
export function useUnitFacts(
  { element, readOnly, day: asked, ...given }: UnitSectionProps,
  assign: UnitShown['assign'],
): UnitShown {
  const { people, todayDay } = useParts()
  const { dispatch } = useScopeSession()
  const here = useUnitViews()
  const { organisation } = here.at
  const isKeptHere = !isStandIn(element)
  // A stand-in itself says nothing of what makes it a unit.
  const unit = isKeptHere ? element : { ...recordsById(organisation.units).get(element.id), ...element }
  const day = asked ?? todayDay
  return {
    ...given,
    unit,
    here,
    organisation,
    type: typeOfUnit(organisation.unitTypes, unit),
    day,
    isLooking: day !== todayDay,
    editable: isKeptHere && !readOnly,
    mayStaff: (roleId, assignmentId) =>
      isKeptHere &&
      people.people !== undefined &&
      (!readOnly || mayChangeIn(people.manages, element.id, roleId, assignmentId)),
    assign,
    update: (patch: Patch<Element>) => dispatch({ type: 'element.update', id: element.id, patch }),
    roleName: (id) => recordsById(organisation.roles).get(id)?.name ?? id,
  }
}
