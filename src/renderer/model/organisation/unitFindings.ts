import type { Assignment } from '../kinds/assignment.ts'
import { asNamed, type Canonical, personOf } from '../kinds/holders.ts'
import { endedBy, runsOn, unitEnded, unitOn } from '../kinds/inForce.ts'
import type { Organisation, UnitElement } from '../kinds/organisation.ts'
import { recordsById } from '../kinds/remembered.ts'
import type { Role } from '../kinds/role.ts'
import { isDay } from '../kinds/storedDays.ts'
import type { UnitType } from '../kinds/unitType.ts'
import { grouped } from '../lists/grouped.ts'
import { holdersBySlot } from './holdersBySlot.ts'
import { loadsOn, overAllOfTheirTime } from './loads.ts'
import { organisationOn } from './organisationOn.ts'
import { slotsOf, typeOfUnit } from './slots.ts'
import { mayHaveParent, parentTypeOf } from './unitTypePlaces.ts'

/** Something in which the organisation does not fit its operating model. */
export type UnitFinding =
  | SlotFinding
  | EndedFinding
  | Overload
  | {
      readonly kind: 'endedType'
      readonly unitId: string
      readonly unitTypeId: string
      readonly until: string
    }
  /** Without a parent's type the unit sits at the top. */
  | { readonly kind: 'misplaced'; readonly unitId: string; readonly parentType?: string }
  | { readonly kind: 'spans'; readonly unitId: string; readonly serves: number }
  | { readonly kind: 'overLimit'; readonly unitId: string; readonly owns: number; readonly limit: number }

type SlotFinding = { readonly unitId: string; readonly roleId: string; readonly held: number } & (
  | { readonly kind: 'vacant'; readonly min: number }
  | { readonly kind: 'overMax'; readonly max: number }
)

type EndedFinding = { readonly unitId: string; readonly assignment: Assignment } & (
  | { readonly kind: 'orphaned' | 'endedUnit' }
  | { readonly kind: 'endedRole'; readonly roleId: string }
)

interface Overload {
  readonly kind: 'overloaded'
  readonly person: string
  /** Above 1, which is all of their time. */
  readonly load: number
  readonly assignments: readonly Assignment[]
}

interface Asked {
  /** How many applications a unit owns on a day. */
  owns?(unitId: string, day: string): number
  readonly canonical?: Canonical
}

export function unitFindings(organisation: Organisation, day: string, asked: Asked = {}): UnitFinding[] {
  const laid = organisationOn(organisation, day)
  const { units, assignments } = laid
  const roles = recordsById(laid.roles)
  return [
    ...units.flatMap((unit) => findingsOfUnit(laid, unit, day, asked)),
    ...endedFindings(assignments, recordsById(units), roles, day),
    ...overloads(assignments, day, asked.canonical),
  ]
}

function findingsOfUnit(
  laid: Organisation,
  unit: UnitElement,
  day: string,
  { owns: ownedBy }: Asked,
): UnitFinding[] {
  const type = typeOfUnit(laid.unitTypes, unit)
  if (!type || !unitOn(unit, day)) return []

  const unitId = unit.id
  const { until, limit } = type
  const parentType = parentTypeOf(laid.units, unit)
  const serves = (unit.scopes ?? []).filter((path) => path !== '').length
  const owns = ownedBy?.(unitId, day) ?? 0
  const findings: (UnitFinding | false)[] = [
    isDay(until) && endedBy(type, day) && { kind: 'endedType', unitId, unitTypeId: type.id, until },
    ...(runsOn(type, day) ? slotFindings(laid, unit, type, recordsById(laid.roles), day) : []),
    !mayHaveParent(type, parentType) && {
      kind: 'misplaced',
      unitId,
      ...(parentType !== undefined && { parentType }),
    },
    serves > 1 && !type.spans && { kind: 'spans', unitId, serves },
    limit !== undefined && owns > limit && { kind: 'overLimit', unitId, owns, limit },
  ]
  return findings.filter((finding) => finding !== false)
}

function slotFindings(
  { assignments }: Pick<Organisation, 'assignments'>,
  unit: UnitElement,
  type: UnitType,
  roles: ReadonlyMap<string, Role>,
  day: string,
): SlotFinding[] {
  const slots = slotsOf(unit, type)
  const holders = holdersBySlot(slots, unit.id, assignments, day)
  return slots.flatMap(({ role: roleId, min, max }, at): SlotFinding[] => {
    const role = roles.get(roleId)
    if (!role || !runsOn(role, day)) return []

    const held = holders[at]!.length
    const place = { unitId: unit.id, roleId, held }
    return [
      ...(held < min ? [{ kind: 'vacant' as const, ...place, min }] : []),
      ...(max !== undefined && held > max ? [{ kind: 'overMax' as const, ...place, max }] : []),
    ]
  })
}

function endedFindings(
  assignments: readonly Assignment[],
  units: ReadonlyMap<string, UnitElement>,
  roles: ReadonlyMap<string, Role>,
  day: string,
): EndedFinding[] {
  return assignments.flatMap((assignment): EndedFinding[] => {
    const { unitId, roleId } = assignment
    const unit = units.get(unitId)
    if (!unit) return [{ kind: 'orphaned', unitId, assignment }]
    if (!runsOn(assignment, day)) return []
    if (unitEnded(unit, day)) return [{ kind: 'endedUnit', unitId, assignment }]

    // An organisation without roles has no operating model yet, so nothing is amiss.
    const role = roles.get(roleId)
    const isOver = role ? endedBy(role, day) : roles.size > 0
    return isOver ? [{ kind: 'endedRole', unitId, roleId, assignment }] : []
  })
}

function overloads(
  assignments: readonly Assignment[],
  day: string,
  canonical: Canonical = asNamed,
): Overload[] {
  const loads = loadsOn(assignments, day, canonical)
  const running = assignments.filter((assignment) => runsOn(assignment, day))
  return Array.from(
    grouped(running, (assignment) => [canonical(personOf(assignment))]),
    ([person, held]): Overload => ({
      kind: 'overloaded',
      person,
      load: loads.get(person) ?? 0,
      assignments: held,
    }),
  ).filter(({ load }) => overAllOfTheirTime(load))
}
