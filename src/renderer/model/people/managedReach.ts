import { apply } from '../allCommands/applyCommand.ts'
import type { Command } from '../commands/command.ts'
import { isStandIn } from '../elements/standIns.ts'
import type { Assignment } from '../kinds/assignment.ts'
import { asNamed, type Canonical, type Position, personOf, positionKey } from '../kinds/holders.ts'
import { runsOn } from '../kinds/inForce.ts'
import type { Organisation } from '../kinds/organisation.ts'
import { assignmentsOf, type Model } from '../kinds/workingModel.ts'
import { managedBy } from '../organisation/managedBy.ts'
import { managingRoles } from '../organisation/managers.ts'
import { organisationOn } from '../organisation/organisationOn.ts'

/** Whose roles a manager may change in scopes that they can otherwise only read. Positions stand by their key. */
export interface ManagedReach {
  /** The units in which the person holds a managing role. */
  readonly held: readonly string[]
  readonly units: ReadonlySet<string>
  /** Units in which the managers too are theirs. */
  readonly below: ReadonlySet<string>
  /** Positions in these units that report to somebody else. */
  readonly elsewhere: ReadonlySet<string>
  /** Positions that report to the person by a line. */
  readonly lines: ReadonlySet<string>
  readonly overrides: ReadonlySet<string>
  /** The assignments whose holders report to the person by a line of their own. */
  readonly holders: ReadonlySet<string>
  /** Those whose holders report to somebody else so. */
  readonly away: ReadonlySet<string>
  /** The roles that manage. */
  readonly managing: ReadonlySet<string>
}

/** Nothing for somebody who manages nobody. */
export function managedReach(
  organisation: Organisation,
  person: string,
  day: string,
  canonical: Canonical = asNamed,
): ManagedReach | undefined {
  const { held, units, below, elsewhere, lines, overrides, holders, away } = managedBy(
    organisation,
    person,
    day,
    canonical,
  )
  if (units.length + lines.length + holders.length === 0) return undefined
  const keys = (positions: readonly Position[]) =>
    new Set(positions.map(({ unitId, roleId }) => positionKey(unitId, roleId)))
  return {
    held,
    units: new Set(units),
    below: new Set(below),
    elsewhere: keys(elsewhere),
    lines: keys(lines),
    overrides: keys(overrides),
    holders: new Set(holders),
    away: new Set(away),
    managing: managingRoles(organisationOn(organisation, day), day),
  }
}

/**
 * Whether a manager may change who holds a role in a unit, or one of its assignments. In a unit that they manage
 * themselves, the managers are not theirs.
 */
export function mayChangeIn(
  reach: ManagedReach | undefined,
  unitId: string,
  roleId: string,
  assignmentId?: string,
): boolean {
  if (!reach) return false
  if (assignmentId !== undefined) {
    if (reach.holders.has(assignmentId)) return true
    if (reach.away.has(assignmentId)) return false
  }
  const key = positionKey(unitId, roleId)
  if (reach.lines.has(key)) return true
  if (reach.elsewhere.has(key)) return false
  return reach.below.has(unitId) || (reach.units.has(unitId) && !reach.managing.has(roleId))
}

const isWithin = (reach: ManagedReach, { id, unitId, roleId }: Assignment) =>
  mayChangeIn(reach, unitId, roleId, id)

/** Whether all of these people hold something that the manager reaches. */
export function holdsAllIn(
  { assignments }: Pick<Organisation, 'assignments'>,
  reach: ManagedReach,
  people: readonly string[],
  day: string,
  canonical: Canonical = asNamed,
): boolean {
  const reached = new Set(
    assignments
      .filter((assignment) => runsOn(assignment, day) && isWithin(reach, assignment))
      .map((assignment) => canonical(personOf(assignment))),
  )
  return people.length > 0 && people.every((person) => reached.has(canonical(person)))
}

/** Whether commands change nothing but the roles of a manager's own people, and keep these in units of the scope. */
export function onlyPeopleIn(model: Model, commands: readonly Command[], reach: ManagedReach): boolean {
  const each = commands.flatMap(flattened)
  let now = model
  const isTheirs = (assignment: Assignment | undefined) => !assignment || isWithin(reach, assignment)
  return (
    each.length > 0 &&
    each.every((command) => {
      const id = assignmentIn(command)
      if (id === undefined) return false
      const before = assignmentsOf(now).get(id)
      const answer = apply(now, command, { guarded: true })
      if (!answer.ok) return false
      now = answer.model
      const after = assignmentsOf(now).get(id)
      const unit = after && now.elements.get(after.unitId)
      const isKeptHere = !after || (unit !== undefined && !isStandIn(unit))
      return isTheirs(before) && isTheirs(after) && isKeptHere
    })
  )
}

function flattened(command: Command): readonly Command[] {
  const { type, commands } = command
  return type === 'transaction' && Array.isArray(commands)
    ? (commands as readonly Command[]).flatMap(flattened)
    : [command]
}

/** The id of the assignment that a command is about. One that adds may carry another id, which it does not read. */
function assignmentIn({ type, id, assignment }: Command): string | undefined {
  if (!type.startsWith('assignment.')) return undefined
  const about = type === 'assignment.add' ? (assignment as Assignment | undefined)?.id : id
  return typeof about === 'string' ? about : undefined
}
