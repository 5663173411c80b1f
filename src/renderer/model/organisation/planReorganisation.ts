import { runsOn, unitLastDay } from '../kinds/inForce.ts'
import type { Organisation } from '../kinds/organisation.ts'
import { recordsById } from '../kinds/remembered.ts'
import type { Responsibility } from '../kinds/responsibility.ts'
import { addDays, dayBefore, isDay } from '../kinds/storedDays.ts'
import type { Transition, UnitMove } from '../kinds/transition.ts'
import { accountabilityGaps } from './duties.ts'
import { organisationOn } from './organisationOn.ts'
import { isUnit, unitsBelow } from './units.ts'

/** What a plan does to the organisation. */
export interface Reorganisation {
  /** The days on which anything changes, the first one first. */
  readonly days: readonly string[]
  readonly introduces: readonly { readonly unitId: string; readonly on?: string }[]
  readonly retires: readonly UnitEnd[]
  readonly moves: readonly UnitMove[]
  /** The roles that end with one of its changes. */
  readonly roles: readonly RoleEnd[]
}

export interface UnitEnd {
  readonly unitId: string
  readonly lastDay: string
}

export interface RoleEnd {
  readonly roleId: string
  readonly lastDay: string
}

export interface BeforeAndAfter {
  readonly before: string
  readonly after: string
}

export function planReorganisation(
  { elements, moves = [] }: Pick<Transition, 'elements' | 'moves'>,
  { units, roles }: Pick<Organisation, 'roles' | 'units'>,
): Reorganisation {
  const planned = elements.flatMap(({ elementId, role }) => {
    const unit = recordsById(units).get(elementId)
    return unit && isUnit(unit) ? [{ unit, role }] : []
  })
  const introduces = planned
    .filter(({ role }) => role === 'introduces')
    .map(({ unit: { id, lifecycleDates } }) => {
      const on = lifecycleDates?.live
      return isDay(on) ? { unitId: id, on } : { unitId: id }
    })
  const retires = planned.flatMap(({ unit, role }) => {
    const lastDay = unitLastDay(unit)
    return role === 'retires' && lastDay !== undefined ? [{ unitId: unit.id, lastDay }] : []
  })
  const dated = moves.filter(({ on }) => isDay(on))
  const days = new Set([
    ...introduces.flatMap(({ on }) => on ?? []),
    ...retires.map(({ lastDay }) => addDays(lastDay, 1)),
    ...dated.map(({ on }) => on),
  ])
  return {
    days: [...days].toSorted(),
    introduces,
    retires,
    moves: dated,
    roles: roles.flatMap(({ id, until }) =>
      isDay(until) && days.has(addDays(until, 1)) ? [{ roleId: id, lastDay: until }] : [],
    ),
  }
}

/** The days to hold against each other; nothing where the plan says none. */
export function beforeAndAfter({ days }: Pick<Reorganisation, 'days'>): BeforeAndAfter | undefined {
  const [first] = days
  const after = days.at(-1)
  return first === undefined || after === undefined ? undefined : { before: dayBefore(first), after }
}

/** The units that are made or moved, each with all that stand below it on the day. */
export function reorganisedUnits(
  organisation: Organisation,
  { introduces, moves }: Reorganisation,
  day: string,
): readonly string[] {
  const { units } = organisationOn(organisation, day)
  const changed = [...introduces, ...moves].flatMap(({ unitId }) => [unitId, ...unitsBelow(units, unitId)])
  return [...new Set(changed)]
}

/** The responsibilities for which one role is accountable before, and no longer after. */
export function lostAccountability(
  responsibilities: readonly Responsibility[],
  { roles }: Pick<Organisation, 'roles'>,
  { before, after }: BeforeAndAfter,
): readonly Responsibility[] {
  const gapsOn = (day: string) => {
    const inForce = roles.filter((role) => runsOn(role, day))
    return new Set(accountabilityGaps(responsibilities, inForce).map(({ responsibility }) => responsibility))
  }
  const open = gapsOn(before)
  return [...gapsOn(after)].filter((responsibility) => !open.has(responsibility))
}
