/*
 * Finds who stands above a unit, a role in it or a single holder on a given day. The organisation
 * is first laid on that day; then a walk starts at the holder's own solid line, or else at the
 * line of the role, or else climbs the units from the one asked about. The walk consists of steps
 * that list managers and answer further steps. They share one map of managers and one set of what
 * has been followed, which is what ends circles. The order of the steps decides the order of the
 * result.
 */
import type { Assignment } from '../kinds/assignment.ts'
import { holdersAt, holdersOn, type Position, personOf, positionKey, runningIn } from '../kinds/holders.ts'
import { runsOn, unitOn } from '../kinds/inForce.ts'
import type { Organisation } from '../kinds/organisation.ts'
import { readOnceADay, recordsById } from '../kinds/remembered.ts'
import { organisationOn } from './organisationOn.ts'
import { type LandingLine, personalSolid, type ReportingLine, solidLines } from './reportingLines.ts'
import { unitsAbove } from './units.ts'

export interface Manager {
  /** By their id in the register. */
  readonly person: string
  /**
   * Unit and role are those that the manager holds, not those that were asked about.
   */
  readonly unitId: string
  readonly roleId: string
  readonly assignment: Assignment
  /**
   * The way by which the manager was found first; a later way to the same assignment does not
   * change it.
   */
  readonly via: 'nesting' | 'line' | 'override'
}

/** Who is asked about: a unit, a role in it, or one holder of that role. */
interface Managed {
  readonly unitId: string
  readonly roleId?: string
  readonly assignmentId?: string
}

/**
 * The climb begins at the unit itself, so its own managing holders are among the answers.
 */
export function managersOf(organisation: Organisation, unitId: string, day: string): Manager[] {
  return managersFrom(organisationOn(organisation, day), day, { unitId })
}

export function managersOfHolder(
  organisation: Organisation,
  { id, unitId, roleId }: Assignment,
  day: string,
): Manager[] {
  return managersFrom(organisationOn(organisation, day), day, { unitId, roleId, assignmentId: id })
}

/** The first one above somebody who is not themselves in another role. */
export function nearestManager(
  organisation: Organisation,
  assignment: Assignment,
  day: string,
): Manager | undefined {
  // Only the assignment asked about is left out of the list, so the same person can turn up in it
  // by another one; hence persons are compared here.
  const self = personOf(assignment)
  return managersOfHolder(organisation, assignment, day).find(({ person }) => person !== self)
}

/** The roles in force whose holders manage. */
export const managingRoles = readOnceADay(
  ({ roles }: Pick<Organisation, 'roles'>, day): ReadonlySet<string> =>
    new Set(roles.filter((role) => role.manages && runsOn(role, day)).map(({ id }) => id)),
)

export function viaOf({ override }: Pick<ReportingLine, 'override'>): 'line' | 'override' {
  return override ? 'override' : 'line'
}

/** Answers the steps that it leads to. */
type Step = () => readonly Step[]

/** Everybody above, in the order found and so the nearest first; for an organisation that is laid on the day. */
function managersFrom(organisation: Organisation, day: string, from: Managed): Manager[] {
  const { units, assignments } = organisation
  const managing = managingRoles(organisation, day)
  const lines = solidLines(organisation, day)
  const ownLines = personalSolid(organisation, day)

  // Keyed by the id of the assignment, so somebody who manages in two roles is listed twice. The
  // map keeps the order of insertion, which becomes the order of the result.
  const managers = new Map<string, Manager>()
  const list = (holders: readonly Assignment[], via: Manager['via']) => {
    for (const assignment of holders) {
      const { id, unitId, roleId } = assignment
      if (id === from.assignmentId || managers.has(id)) continue
      managers.set(id, { person: personOf(assignment), unitId, roleId, assignment, via })
    }
  }

  // Holds three sorts of key: a position, a position with a person, and the id of an assignment
  // with a line of its own.
  const followed = new Set<string>()
  const once =
    (key: string, step: Step): Step =>
    () => {
      // Checked when the step runs and not when it is made, since the same step may wait in the
      // list more than once.
      if (followed.has(key)) return []
      followed.add(key)
      return step()
    }

  const followLine =
    (line: LandingLine): Step =>
    () => {
      const holders = holdersAt(assignments, line.to, day)
      list(holders, viaOf(line))
      // The key with a person differs from that of the position, so following one named holder
      // does not keep the other holders from being followed later.
      if (line.to.person === undefined) return [followPosition(line.to)]
      const { unitId, roleId, person } = line.to
      return [once(positionKey(unitId, roleId, person), () => followHolders(line.to, holders))]
    }

  const followPosition = (position: Position): Step =>
    once(positionKey(position.unitId, position.roleId), () => {
      // A position without holders passes the walk on to its default, so a vacancy does not cut
      // off those above it.
      const holders = holdersOn(assignments, position.unitId, position.roleId, day)
      return holders.length === 0 ? [followDefault(position)] : followHolders(position, holders)
    })

  // Own lines go first. The default is added as soon as one holder has no own line: with two
  // holders of whom one has a line, both ways are taken.
  const followHolders = (position: Position, holders: readonly Assignment[]): readonly Step[] => [
    ...holders.flatMap(followOwnLine),
    ...(holders.some(({ id }) => !ownLines.has(id)) ? [followDefault(position)] : []),
  ]

  const followOwnLine = ({ id }: Assignment): readonly Step[] => {
    const line = ownLines.get(id)
    return line ? [once(id, followLine(line))] : []
  }

  // Without a line for the role the climb starts at the unit of the position: from desk it takes
  // desk, sales and then board.
  const followDefault = ({ unitId, roleId }: Managed): Step => {
    const line = roleId === undefined ? undefined : lines.get(positionKey(unitId, roleId))
    return line ? followLine(line) : climb([unitId, ...unitsAbove(units, unitId)])
  }

  const climb =
    (unitIds: readonly string[], at = 0): Step =>
    () => {
      const unitId = unitIds[at]
      if (unitId === undefined) return []
      const above = climb(unitIds, at + 1)
      const unit = recordsById(units).get(unitId)
      // A unit that does not stand on the day is passed over, and the climb goes on above it.
      if (!unit || !unitOn(unit, day)) return [above]

      const holders = runningIn(assignments, unitId, day).filter(({ roleId }) => managing.has(roleId))
      list(holders, 'nesting')
      // Just the roles with a line are followed as positions; the others would climb these same
      // units again, which the last step does anyway.
      const reporting = [...new Set(holders.map(({ roleId }) => roleId))].filter((roleId) =>
        lines.has(positionKey(unitId, roleId)),
      )
      const positions = reporting.map((roleId) => followPosition({ unitId, roleId }))
      return [...holders.flatMap(followOwnLine), ...positions, above]
    }

  const own = from.assignmentId === undefined ? undefined : ownLines.get(from.assignmentId)
  // The default of this position is about to be followed, so a circle that returns to it can end
  // there.
  if (!own && from.roleId !== undefined) followed.add(positionKey(from.unitId, from.roleId))

  // The steps wait in a list of their own, since a long chain of units would exhaust the stack.
  const left: Step[] = [own ? followLine(own) : followDefault(from)]
  // The last step in the list runs next. Steps are therefore added in reverse: of the answer a, b,
  // first a runs with everything it leads to, and then b.
  for (let step = left.pop(); step; step = left.pop()) left.push(...step().toReversed())
  return [...managers.values()]
}
