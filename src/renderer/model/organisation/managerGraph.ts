import { type Position, personOf, positionKey, runningIn } from '../kinds/holders.ts'
import { unitOn } from '../kinds/inForce.ts'
import type { Organisation } from '../kinds/organisation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { grouped } from '../lists/grouped.ts'
import type { Links } from './cycles.ts'
import { managingRoles } from './managers.ts'
import { personalSolid, solidLines } from './reportingLines.ts'
import { slotsOf, typeOfUnit } from './slots.ts'
import { unitsAbove } from './units.ts'

/**
 * Who is managed by whom on a day, between the positions that manage anybody: only these can stand in a loop.
 * A position with a person stands for that holder alone.
 */
export interface ManagerGraph {
  readonly positions: ReadonlyMap<string, Position>
  readonly next: Links
  /** The positions from which a solid line leads. */
  readonly reporting: ReadonlySet<string>
}

/** For an organisation that is laid on the day. */
export function managerGraph(organisation: Organisation, day: string): ManagerGraph {
  const lines = solidLines(organisation, day)
  const ownLines = [...personalSolid(organisation, day).values()]
  const ownAt = grouped(ownLines, ({ unitId, roleId }) => [positionKey(unitId, roleId)])
  const holders = recordsById(organisation.assignments)
  const ownFrom = ({ unitId, roleId, person }: Position) => {
    const own = ownAt.get(positionKey(unitId, roleId)) ?? []
    if (person === undefined) return own
    return own.filter(({ assignmentId = '' }) => personOf(holders.get(assignmentId)!) === person)
  }

  const targets = [...lines.values(), ...ownLines].map(({ to }) => to)
  const managers = managersIn(organisation, day, new Set(targets.map(({ unitId }) => unitId)))
  const nesting = managersByNesting(organisation, managers)
  const managing = managingRoles(organisation, day)
  const byDefault = ({ unitId, roleId }: Position): readonly string[] => {
    const line = lines.get(positionKey(unitId, roleId))
    if (line) return [keyOf(line.to)]
    const { above, all } = nesting(unitId)
    return managing.has(roleId) ? above : all
  }

  const positions = new Map([...managers.values()].flat().map((position) => [keyOf(position), position]))
  for (const target of targets) if (!positions.has(keyOf(target))) positions.set(keyOf(target), target)

  const next = new Map<string, readonly string[]>()
  for (const [key, position] of positions) {
    const own = ownFrom(position).map(({ to }) => keyOf(to))
    const isAway = position.person !== undefined && own.length > 0
    const others = isAway ? [] : byDefault(position)
    next.set(key, own.length === 0 ? others : [...new Set([...others, ...own])])
  }
  return { positions, next, reporting: new Set([...lines.keys(), ...ownAt.keys()]) }
}

const keyOf = ({ unitId, roleId, person }: Position) => positionKey(unitId, roleId, person)

/** The managing positions of the units that stand, where a line leads or other units are below. */
function managersIn(
  organisation: Organisation,
  day: string,
  ledTo: ReadonlySet<string>,
): ReadonlyMap<string, readonly Position[]> {
  const { units, unitTypes, assignments } = organisation
  const managing = managingRoles(organisation, day)
  const parents = new Set(units.map(({ parentId }) => parentId))
  return new Map(
    units
      .filter((unit) => unitOn(unit, day) && (parents.has(unit.id) || ledTo.has(unit.id)))
      .map((unit) => {
        const bySlot = slotsOf(unit, typeOfUnit(unitTypes, unit)).map(({ role }) => role)
        const byHolder = runningIn(assignments, unit.id, day).map(({ roleId }) => roleId)
        const held = [...new Set([...bySlot, ...byHolder])].filter((roleId) => managing.has(roleId))
        return [unit.id, held.map((roleId) => ({ unitId: unit.id, roleId }))]
      }),
  )
}

/** The managers above a unit, and with its own: lists that all roles of the unit share. */
function managersByNesting({ units }: Organisation, managers: ReadonlyMap<string, readonly Position[]>) {
  const keysIn = new Map(Array.from(managers, ([unitId, positions]) => [unitId, positions.map(keyOf)]))
  const known = new Map<string, { readonly above: readonly string[]; readonly all: readonly string[] }>()
  return (unitId: string) => {
    const held = known.get(unitId)
    if (held) return held

    const above = unitsAbove(units, unitId).flatMap((id) => keysIn.get(id) ?? [])
    const nesting = { above, all: [...(keysIn.get(unitId) ?? []), ...above] }
    known.set(unitId, nesting)
    return nesting
  }
}
