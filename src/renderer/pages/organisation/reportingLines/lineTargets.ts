import type { GroupedPickerOption } from '#renderer/kit/fields/pickerList.tsx'
import { type Canonical, personOf, runningIn } from '#renderer/model/kinds/holders.ts'
import type { Organisation, UnitElement } from '#renderer/model/kinds/organisation.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { organisationOn, unitsOn } from '#renderer/model/organisation/organisationOn.ts'
import type { RolePlace } from '#renderer/model/organisation/peopleToMove.ts'
import { slotsOf, typeOfUnit } from '#renderer/model/organisation/slots.ts'
import { unitsAbove } from '#renderer/model/organisation/units.ts'
import { byName } from '#shared/order.ts'

/** The names of the units above, from the top, then its own. */
export function unitPath(units: readonly UnitElement[], unitId: string): string {
  const byUnit = recordsById(units)
  return [...unitsAbove(units, unitId).toReversed(), unitId]
    .map((id) => byUnit.get(id)?.name || id)
    .join(' / ')
}

/** The roles of a unit's slots, then those that somebody holds there besides. */
export function rolesIn(
  { assignments, unitTypes }: Organisation,
  unit: UnitElement,
  day: string,
): readonly string[] {
  const bySlot = slotsOf(unit, typeOfUnit(unitTypes, unit)).map(({ role }) => role)
  return [...new Set([...bySlot, ...runningIn(assignments, unit.id, day).map(({ roleId }) => roleId)])]
}

/** The units of the day by their ways from the top, the one that asks first. */
export function targetUnits(
  organisation: Organisation,
  day: string,
  own: { readonly unitId: string; label(path: string): string },
): readonly GroupedPickerOption[] {
  const { units } = organisationOn(organisation, day)
  const options = unitsOn(organisation, day)
    .map(({ id }) => ({ id, label: unitPath(units, id) }))
    .toSorted((one, other) => byName(one.label, other.label))
  return [
    ...options
      .filter(({ id }) => id === own.unitId)
      .map((each) => ({ ...each, label: own.label(each.label) })),
    ...options.filter(({ id }) => id !== own.unitId),
  ]
}

/** A place with its holder, by the id that the assignment names: lines are read against that. */
export interface HeldPlace extends RolePlace {
  readonly person: string
}

/** Who holds something on the day, each with their places. */
export function placesByPerson(
  organisation: Organisation,
  day: string,
  canonical: Canonical,
): ReadonlyMap<string, readonly HeldPlace[]> {
  const places = new Map<string, HeldPlace[]>()
  for (const { id } of unitsOn(organisation, day)) {
    for (const assignment of runningIn(organisation.assignments, id, day)) {
      const { unitId, roleId } = assignment
      const person = personOf(assignment)
      const held = places.get(canonical(person)) ?? []
      const isNew = !held.some((place) => place.unitId === unitId && place.roleId === roleId)
      if (isNew) places.set(canonical(person), [...held, { unitId, roleId, person }])
    }
  }
  return places
}
