import { grouped } from '../lists/grouped.ts'
import type { Links } from './cycles.ts'
import { type Position, positionKey, runningIn } from './holders.ts'
import { roleOn, unitOn } from './inForce.ts'
import { managingRoles } from './managers.ts'
import type { Organisation } from './organisation.ts'
import { recordsById } from './remembered.ts'
import { type LandingLine, personalSolid, solidLines } from './reportingLines.ts'
import { slotsOf, typeOfUnit } from './slots.ts'
import { unitsAbove } from './units.ts'

/** Who is managed by whom between positions on a day. A position with a person stands for that holder alone. */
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
    return own.filter(({ assignmentId = '' }) => holders.get(assignmentId)?.person.person === person)
  }

  const held = rolesHeldIn(organisation, day)
  const nesting = managersByNesting(organisation, day, held)
  const managing = managingRoles(organisation, day)
  const byDefault = ({ unitId, roleId }: Position): readonly string[] => {
    const line = lines.get(positionKey(unitId, roleId))
    if (line) return [keyOf(line.to)]
    const { inside, above } = nesting(unitId)
    return managing.has(roleId) ? above : [...inside, ...above]
  }

  const positions = positionsIn(held, [...lines.values(), ...ownLines])
  const next = new Map<string, readonly string[]>()
  for (const [key, position] of positions) {
    const targets = ownFrom(position).map(({ to }) => keyOf(to))
    const isAway = position.person !== undefined && targets.length > 0
    next.set(key, isAway ? targets : [...new Set([...byDefault(position), ...targets])])
  }
  return { positions, next, reporting: new Set([...lines.keys(), ...ownAt.keys()]) }
}

const keyOf = ({ unitId, roleId, person }: Position) => positionKey(unitId, roleId, person)

/** The roles in force that each unit there has room for or somebody in, by unit. */
function rolesHeldIn(
  { units, unitTypes, roles, assignments }: Organisation,
  day: string,
): ReadonlyMap<string, readonly string[]> {
  const known = recordsById(roles)
  const isInForce = (roleId: string) => {
    const role = known.get(roleId)
    return role !== undefined && roleOn(role, day)
  }
  return new Map(
    units
      .filter((unit) => unitOn(unit, day))
      .map((unit) => {
        const bySlot = slotsOf(unit, typeOfUnit(unitTypes, unit)).map(({ role }) => role)
        const byHolder = runningIn(assignments, unit.id, day).map(({ roleId }) => roleId)
        return [unit.id, [...new Set([...bySlot, ...byHolder])].filter(isInForce)]
      }),
  )
}

function positionsIn(
  held: ReadonlyMap<string, readonly string[]>,
  lines: readonly LandingLine[],
): ReadonlyMap<string, Position> {
  const positions = new Map<string, Position>()
  const add = (position: Position) => {
    const key = keyOf(position)
    if (!positions.has(key)) positions.set(key, position)
  }
  for (const [unitId, roleIds] of held) for (const roleId of roleIds) add({ unitId, roleId })
  for (const { unitId, roleId, to } of lines) {
    add({ unitId, roleId })
    add(to)
  }
  return positions
}

/** The managing positions in a unit and above it, worked out once for all roles of the unit. */
function managersByNesting(
  organisation: Organisation,
  day: string,
  held: ReadonlyMap<string, readonly string[]>,
) {
  const managing = managingRoles(organisation, day)
  const managersIn = new Map(
    Array.from(held, ([unitId, roleIds]) => [
      unitId,
      roleIds.filter((roleId) => managing.has(roleId)).map((roleId) => positionKey(unitId, roleId)),
    ]),
  )
  const known = new Map<string, { readonly inside: readonly string[]; readonly above: readonly string[] }>()
  return (unitId: string) => {
    const managers = known.get(unitId) ?? {
      inside: managersIn.get(unitId) ?? [],
      above: unitsAbove(organisation.units, unitId).flatMap((id) => managersIn.get(id) ?? []),
    }
    known.set(unitId, managers)
    return managers
  }
}
