import type { Assignment } from '../kinds/assignment.ts'
import { endedBy, runsOn } from '../kinds/inForce.ts'
import type { Organisation, UnitElement } from '../kinds/organisation.ts'
import { recordsById } from '../kinds/remembered.ts'
import type { Slot } from '../kinds/reportingLine.ts'
import { addDays } from '../kinds/storedDays.ts'
import type { UnitType } from '../kinds/unitType.ts'
import { isUnit } from './units.ts'

/** What a unit has room for: the slots of its type, then those of its own. */
export function slotsOf({ extraSlots = [] }: UnitElement, type?: UnitType): readonly Slot[] {
  return type ? [...type.slots, ...extraSlots] : extraSlots
}

/** Those of a day: a type or a role that has ended asks for nobody. */
export function slotsOn(
  { roles, unitTypes }: Pick<Organisation, 'roles' | 'unitTypes'>,
  unit: UnitElement,
  day: string,
): readonly Slot[] {
  const type = typeOfUnit(unitTypes, unit)
  if (type && !runsOn(type, day)) return []
  return slotsOf(unit, type).filter((slot) => {
    const role = recordsById(roles).get(slot.role)
    return role !== undefined && runsOn(role, day)
  })
}

export function typeOfUnit(
  types: readonly UnitType[],
  { unitTypeId }: Pick<UnitElement, 'unitTypeId'>,
): UnitType | undefined {
  return unitTypeId === undefined ? undefined : recordsById(types).get(unitTypeId)
}

function holdsRole(slots: readonly Slot[], roleId: string): boolean {
  return slots.some(({ role }) => role === roleId)
}

/** How many people a slot is for, in figures: “2”, “1–3” or “1+”. */
export function slotRange({ min, max }: Pick<Slot, 'min' | 'max'>): string {
  if (max === undefined) return `${min}+`
  return min === max ? String(min) : `${min}–${max}`
}

export function typesHolding(types: readonly UnitType[], roleId: string): UnitType[] {
  return types.filter(({ slots }) => holdsRole(slots, roleId))
}

/** Whether somebody holds a role for which their unit has no slot. */
export function isExceptionPlacement(
  { units, unitTypes }: Pick<Organisation, 'units' | 'unitTypes'>,
  { unitId, roleId }: Pick<Assignment, 'unitId' | 'roleId'>,
): boolean {
  const unit = recordsById(units).get(unitId)
  if (!unit || !isUnit(unit)) return false
  const type = typeOfUnit(unitTypes, unit)
  return type !== undefined && !holdsRole(slotsOf(unit, type), roleId)
}

/** Who loses their place when a unit type's slot for a role ends on that day. */
export function heldThroughType(
  { units, assignments }: Pick<Organisation, 'units' | 'assignments'>,
  unitTypeId: string,
  roleId: string,
  lastDay: string,
): Assignment[] {
  const provided = new Set(
    units
      .filter((unit) => unit.unitTypeId === unitTypeId && !holdsRole(slotsOf(unit), roleId))
      .map(({ id }) => id),
  )
  const dayAfter = addDays(lastDay, 1)
  return assignments.filter(
    (assignment) =>
      assignment.roleId === roleId && provided.has(assignment.unitId) && !endedBy(assignment, dayAfter),
  )
}
