import type { Assignment } from '../kinds/assignment.ts'
import { runningIn } from '../kinds/holders.ts'
import { endedBy, runsOn, unitOn } from '../kinds/inForce.ts'
import type { Organisation, UnitElement } from '../kinds/organisation.ts'
import { recordsById } from '../kinds/remembered.ts'
import type { Role } from '../kinds/role.ts'
import { addDays, isDay } from '../kinds/storedDays.ts'
import type { UnitType } from '../kinds/unitType.ts'
import { unitsOn } from './organisationOn.ts'
import type { RoleEnd, UnitEnd } from './planReorganisation.ts'
import { heldThroughType, slotsOf, typeOfUnit } from './slots.ts'

/** A role in a unit, where somebody may be placed. */
export interface RolePlace {
  readonly unitId: string
  readonly roleId: string
}

/** An assignment that has to end, since the unit, the role or the slot under it does. */
export interface PeopleMove {
  readonly assignment: Assignment
  readonly lastDay: string
  readonly unitEnds: boolean
  readonly roleEnds: boolean
  readonly slotEnds?: true
  /** Where the person may go next. */
  readonly suggestion?: RolePlace
}

export function samePlace(one: RolePlace | undefined, other: RolePlace | undefined): boolean {
  return one !== undefined && one.unitId === other?.unitId && one.roleId === other.roleId
}

/** Who has to leave their place when units and roles end, in the order of the organisation. */
export function peopleToMove(
  organisation: Organisation,
  { units = [], roles = [] }: { readonly units?: readonly UnitEnd[]; readonly roles?: readonly RoleEnd[] },
): PeopleMove[] {
  const unitEnd = new Map(units.map(({ unitId, lastDay }) => [unitId, lastDay]))
  const roleEnd = new Map(roles.map(({ roleId, lastDay }) => [roleId, lastDay]))
  return organisation.assignments.flatMap((assignment) => {
    const ends = [unitEnd.get(assignment.unitId), roleEnd.get(assignment.roleId)]
    const [lastDay] = ends.filter(isDay).toSorted()
    if (lastDay === undefined || endedBy(assignment, addDays(lastDay, 1))) return []

    const [unitEnds, roleEnds] = ends.map((day) => day === lastDay) as [boolean, boolean]
    const suggestion = nextPlace(organisation, assignment, { unitEnds, roleEnds }, addDays(lastDay, 1))
    return [{ assignment, lastDay, unitEnds, roleEnds, ...(suggestion && { suggestion }) }]
  })
}

/** The place that takes over: what stays of the old one, and the successor of what ends. */
function nextPlace(
  { units, roles }: Organisation,
  { unitId, roleId }: RolePlace,
  { unitEnds, roleEnds }: Pick<PeopleMove, 'roleEnds' | 'unitEnds'>,
  day: string,
): RolePlace | undefined {
  const nextUnit = unitEnds ? recordsById(units).get(unitId)?.successorId : unitId
  if (nextUnit === undefined || !recordsById(units).has(nextUnit)) return undefined
  if (!roleEnds) return { unitId: nextUnit, roleId }

  const successors = successorsOf(roles, roleId)
  const next = successors.find((role) => runsOn(role, day)) ?? successors[0]
  return next && { unitId: nextUnit, roleId: next.id }
}

function successorsOf(roles: readonly Role[], roleId: string): readonly Role[] {
  const byRole = recordsById(roles)
  return (byRole.get(roleId)?.successors ?? []).flatMap((id) => byRole.get(id) ?? [])
}

export function roleEnding({ id, until }: Role): readonly RoleEnd[] {
  return until === undefined ? [] : [{ roleId: id, lastDay: until }]
}

/** Who loses their place when the slot of a unit type for a role ends. */
export function slotEnding(
  organisation: Organisation,
  typeId: string,
  roleId: string,
  lastDay: string,
): PeopleMove[] {
  const after = withoutSlot(organisation, typeId, roleId)
  const successors = successorsOf(organisation.roles, roleId)
  return heldThroughType(organisation, typeId, roleId, lastDay).map((assignment) => {
    const open = placesIn(after, [assignment.unitId], addDays(lastDay, 1))
    const next = successors.find(({ id }) => open.some((place) => place.roleId === id))
    return {
      assignment,
      lastDay,
      unitEnds: false,
      roleEnds: false,
      slotEnds: true,
      ...(next && { suggestion: { unitId: assignment.unitId, roleId: next.id } }),
    }
  })
}

/** The organisation as it would be without the slots of a unit type for a role. */
export function withoutSlot(organisation: Organisation, typeId: string, roleId: string): Organisation {
  const unitTypes = organisation.unitTypes.map((type) =>
    type.id === typeId ? { ...type, slots: type.slots.filter(({ role }) => role !== roleId) } : type,
  )
  return { ...organisation, unitTypes }
}

/** The roles that the units have a slot for on the day. */
export function placesIn(
  { units, unitTypes, roles }: Pick<Organisation, 'roles' | 'units' | 'unitTypes'>,
  unitIds: readonly string[],
  day: string,
): readonly RolePlace[] {
  return [...new Set(unitIds)].flatMap((unitId) => {
    const unit = recordsById(units).get(unitId)
    if (!unit || !unitOn(unit, day)) return []
    const inForce = slotsOf(unit, typeOfUnit(unitTypes, unit)).filter((slot) => {
      const role = recordsById(roles).get(slot.role)
      return role && runsOn(role, day)
    })
    return [...new Set(inForce.map(({ role }) => role))].map((roleId) => ({ unitId, roleId }))
  })
}

/** The units that stand on when their type has ended, with whoever holds a role there. */
export function unitsOfEndedType(
  organisation: Organisation,
  { id, until }: Pick<UnitType, 'id' | 'until'>,
): readonly { readonly unit: UnitElement; readonly holders: readonly Assignment[] }[] {
  if (!isDay(until)) return []
  const day = addDays(until, 1)
  return unitsOn(organisation, day)
    .filter(({ unitTypeId }) => unitTypeId === id)
    .map((unit) => ({ unit, holders: runningIn(organisation.assignments, unit.id, day) }))
}
