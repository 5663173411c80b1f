import type { Assignment } from '../kinds/assignment.ts'
import { asNamed, type Canonical, personOf, runningIn, shareOf } from '../kinds/holders.ts'
import { endedBy, runsOn, unitEnded, unitLastDay, unitOn } from '../kinds/inForce.ts'
import type { Organisation, UnitElement } from '../kinds/organisation.ts'
import { recordsById } from '../kinds/remembered.ts'
import type { Slot } from '../kinds/reportingLine.ts'
import { isDay } from '../kinds/storedDays.ts'
import type { UnitType } from '../kinds/unitType.ts'
import { holdersBySlot } from './holdersBySlot.ts'
import { loadsOn, overAllOfTheirTime } from './loads.ts'
import { organisationOn } from './organisationOn.ts'
import { compareUnits, unitTypeRank } from './ownOrder.ts'
import { isServable } from './servedScopes.ts'
import { slotsOn, typeOfUnit } from './slots.ts'
import { isUnit, loopsAt, unitsAbove, unitsBelow } from './units.ts'

/** The organisation as a tree of units, with who holds what on one day. */
export interface OrgChart {
  readonly roots: readonly ChartUnit[]
  readonly units: number
  /** Each person once, however many places they hold. */
  readonly people: number
}

export interface ChartUnit {
  readonly id: string
  readonly name: string
  readonly unitTypeId?: string
  /** Never the organisation itself. */
  readonly serves: readonly string[]
  readonly slots: readonly ChartSlot[]
  /** Whoever holds a role for which the unit has no slot now. */
  readonly others: readonly OtherHolder[]
  readonly children: readonly ChartUnit[]
  readonly ended: boolean
  readonly begins?: string
  /** The last day. */
  readonly ends?: string
}

export interface ChartSlot {
  readonly roleId: string
  readonly min: number
  readonly max?: number
  readonly holders: readonly ChartHolder[]
  /** How many people the slot still asks for. */
  readonly vacant: number
  readonly room: boolean
  /** The unit's own, and not its type's. */
  readonly extra: boolean
}

export interface ChartHolder {
  /** The entry of the register that now stands for the person. */
  readonly person: string
  readonly assignment: Assignment
  readonly share: number
  /** How much of their time they give on the day in all their places, where 1 is all of it. */
  readonly load: number
  readonly overloaded: boolean
}

export interface OtherHolder extends ChartHolder {
  readonly endedRole: boolean
  /** The type of the unit has no place for the role. */
  readonly exception: boolean
}

interface ChartOptions {
  /** Shows this unit alone, with what lies under it. */
  readonly root?: string
  /** The units to begin with; what lies under them comes along. */
  readonly include?: (unit: UnitElement) => boolean
  readonly canonical?: Canonical
}

interface Reading {
  readonly day: string
  /** Laid on the day. */
  readonly organisation: Organisation
  readonly loads: ReadonlyMap<string, number>
  readonly canonical: Canonical
  readonly children: ReadonlyMap<string, readonly UnitElement[]>
}

export function orgChart(organisation: Organisation, day: string, options: ChartOptions = {}): OrgChart {
  const { canonical = asNamed } = options
  const laid = organisationOn(organisation, day)
  const { roots, children } = treeOf(
    laid.units,
    shownUnits(laid, day, options),
    compareUnits(unitTypeRank(laid.unitTypes)),
  )
  const reading = {
    day,
    organisation: laid,
    loads: loadsOn(laid.assignments, day, canonical),
    canonical,
    children,
  }
  const drawn = roots.map((unit) => chartUnit(unit, reading))
  const all = everyUnit(drawn)
  const people = new Set(all.flatMap((unit) => holdersOf(unit).map(({ person }) => person)))
  return { roots: drawn, units: all.length, people: people.size }
}

/** A unit that has ended stays for as long as somebody holds a place in it. */
function shownUnits(
  { units, assignments }: Organisation,
  day: string,
  { root, include }: ChartOptions,
): ReadonlySet<string> {
  const isSeed = (unit: UnitElement) => (root === undefined ? (include?.(unit) ?? true) : unit.id === root)
  const chosen = new Set<string>()
  for (const unit of units) {
    if (chosen.has(unit.id) || !isUnit(unit) || !isSeed(unit)) continue
    for (const id of [unit.id, ...unitsBelow(units, unit.id)]) chosen.add(id)
  }
  const peopled = new Set(
    assignments.filter((assignment) => runsOn(assignment, day)).map(({ unitId }) => unitId),
  )
  const isShown = (unit: UnitElement) =>
    chosen.has(unit.id) &&
    isUnit(unit) &&
    (unitOn(unit, day) || (unitEnded(unit, day) && peopled.has(unit.id)))
  return new Set(units.filter(isShown).map(({ id }) => id))
}

/** Each unit under the nearest one above it that is shown. A loop is opened at its first unit. */
function treeOf(
  units: readonly UnitElement[],
  shown: ReadonlySet<string>,
  compare: (one: UnitElement, other: UnitElement) => number,
) {
  const ordered = units.filter(({ id }) => shown.has(id)).toSorted(compare)
  const parentOf = new Map(
    ordered.map(({ id }) => [id, unitsAbove(units, id).find((above) => shown.has(above))]),
  )
  const children = new Map<string, UnitElement[]>(ordered.map(({ id }) => [id, []]))
  for (const unit of ordered) children.get(parentOf.get(unit.id) ?? '')?.push(unit)

  const reached = new Set<string>()
  const reach = (id: string) => {
    for (const left = [id]; left.length > 0;) {
      const next = left.pop()!
      if (reached.has(next)) continue
      reached.add(next)
      left.push(...children.get(next)!.map((child) => child.id))
    }
  }
  const isTop = ({ id }: UnitElement) => parentOf.get(id) === undefined
  for (const { id } of ordered.filter(isTop)) reach(id)

  const opened = new Set<UnitElement>()
  for (const unit of ordered) {
    if (reached.has(unit.id) || !loopsAt(units, unit.id)) continue
    opened.add(unit)
    const parent = parentOf.get(unit.id)!
    children.set(
      parent,
      children.get(parent)!.filter((child) => child !== unit),
    )
    reach(unit.id)
  }
  return { roots: ordered.filter((unit) => isTop(unit) || opened.has(unit)), children }
}

function chartUnit(unit: UnitElement, reading: Reading): ChartUnit {
  const { day, organisation, children } = reading
  const { id, name, unitTypeId, scopes = [], lifecycleDates } = unit
  const type = typeOfUnit(organisation.unitTypes, unit)
  const begins = lifecycleDates?.live
  const ends = unitLastDay(unit)
  const slots = slotsOn(organisation, unit, day)
  return {
    id,
    name,
    ...(unitTypeId !== undefined && { unitTypeId }),
    serves: scopes.filter(isServable),
    slots: chartSlots(unit, type, slots, reading),
    others: otherHolders(unit, type, slots, reading),
    children: children.get(id)!.map((child) => chartUnit(child, reading)),
    ended: unitEnded(unit, day),
    ...(isDay(begins) && { begins }),
    ...(ends !== undefined && { ends }),
  }
}

function chartSlots(
  { id }: UnitElement,
  type: UnitType | undefined,
  slots: readonly Slot[],
  reading: Reading,
): readonly ChartSlot[] {
  const ofType = new Set(type?.slots.map(({ role }) => role))
  const dealt = holdersBySlot(slots, id, reading.organisation.assignments, reading.day)
  return slots.map(({ role: roleId, min, max }, at) => {
    const holders = dealt[at]!.map((assignment) => chartHolder(assignment, reading))
    return {
      roleId,
      min,
      ...(max !== undefined && { max }),
      holders,
      vacant: Math.max(0, min - holders.length),
      room: max === undefined || holders.length < max,
      extra: !ofType.has(roleId),
    }
  })
}

function otherHolders(
  { id }: UnitElement,
  type: UnitType | undefined,
  slots: readonly Slot[],
  reading: Reading,
): readonly OtherHolder[] {
  const { day, organisation } = reading
  const held = new Set(slots.map(({ role }) => role))
  const isTypeOn = type !== undefined && runsOn(type, day)
  return runningIn(organisation.assignments, id, day)
    .filter(({ roleId }) => !held.has(roleId))
    .map((assignment) => {
      const role = recordsById(organisation.roles).get(assignment.roleId)
      const endedRole = role !== undefined && endedBy(role, day)
      const exception = isTypeOn && role !== undefined && !endedRole
      return { ...chartHolder(assignment, reading), endedRole, exception }
    })
}

function chartHolder(assignment: Assignment, { canonical, loads }: Reading): ChartHolder {
  const person = canonical(personOf(assignment))
  const load = loads.get(person) ?? 0
  return { person, assignment, share: shareOf(assignment), load, overloaded: overAllOfTheirTime(load) }
}

/** Each unit before those below it. */
export function everyUnit(units: readonly ChartUnit[]): readonly ChartUnit[] {
  const met: ChartUnit[] = []
  const left = units.toReversed()
  for (let next = left.pop(); next; next = left.pop()) {
    met.push(next)
    left.push(...next.children.toReversed())
  }
  return met
}

export function holdersOf({ slots, others }: ChartUnit): readonly ChartHolder[] {
  return [...slots.flatMap(({ holders }) => holders), ...others]
}

/** The units in which somebody holds a place, in the order of the chart. */
export function unitsHolding({ roots }: OrgChart, person: string): readonly string[] {
  return everyUnit(roots)
    .filter((unit) => holdersOf(unit).some((holder) => holder.person === person))
    .map(({ id }) => id)
}

export function vacanciesIn(units: readonly ChartUnit[]): number {
  return everyUnit(units).reduce(
    (sum, { slots }) => slots.reduce((soFar, { vacant }) => soFar + vacant, sum),
    0,
  )
}

/** The way down to a unit, which ends with the unit itself; nothing for one that is not there. */
export function wayTo(units: readonly ChartUnit[], id: string): readonly ChartUnit[] {
  for (const unit of units) {
    if (unit.id === id) return [unit]
    const below = wayTo(unit.children, id)
    if (below.length > 0) return [unit, ...below]
  }
  return []
}
