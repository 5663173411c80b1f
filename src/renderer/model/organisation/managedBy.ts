import { asNamed, type Canonical, holdersAt, type Position, personOf, positionKey } from '../kinds/holders.ts'
import { runsOn, unitOn } from '../kinds/inForce.ts'
import type { Organisation } from '../kinds/organisation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { managingRoles } from './managers.ts'
import { organisationOn } from './organisationOn.ts'
import { type LandingLine, personalSolid, solidLines } from './reportingLines.ts'
import { unitsBelow } from './units.ts'

/** What somebody manages on a day. */
export interface Managing {
  /** The units in which they hold a managing role. */
  readonly held: readonly string[]
  /** Those, with every unit that comes with them, in the order reached. */
  readonly units: readonly string[]
  /** The units among them that lie below another, or were reached by a line. */
  readonly below: readonly string[]
  /** Positions in these units that report to somebody else. */
  readonly elsewhere: readonly Position[]
  /** Positions that report to the person, or to somebody whom they manage, by a line. */
  readonly lines: readonly Position[]
  /** Those of them whose unit says so itself. */
  readonly overrides: readonly Position[]
  /** The assignments whose holders report so by a line of their own. */
  readonly holders: readonly string[]
  /** The assignments whose holders report to somebody else by a line of their own. */
  readonly away: readonly string[]
}

export function managedBy(
  organisation: Organisation,
  person: string,
  day: string,
  canonical: Canonical = asNamed,
): Managing {
  const laid = organisationOn(organisation, day)
  const { assignments } = laid
  const managing = managingRoles(laid, day)
  const positionLines = solidLines(laid, day)
  const holderLines = personalSolid(laid, day)

  const mine = assignmentsOf(laid, person, day, canonical)
  const myAssignments = new Set(mine.map(({ id }) => id))
  const myPositions = new Set(mine.map(keyOf))
  const held = [...new Set(mine.filter(({ roleId }) => managing.has(roleId)).map(({ unitId }) => unitId))]

  const units = new Set<string>()
  const below = new Set<string>()
  const reach = (unitId: string) => {
    if (units.has(unitId)) return
    units.add(unitId)
    for (const id of unitsBelow(laid.units, unitId)) {
      units.add(id)
      below.add(id)
    }
  }
  for (const unitId of held) reach(unitId)

  const taken = new Map<string, LandingLine>()
  const isReached = (target: Position) => {
    const key = keyOf(target)
    const holders = holdersAt(assignments, target, day)
    const stays = target.person === undefined && holders.length === 0
    if (target.person === undefined && myPositions.has(key)) return true
    if (holders.some(({ id }) => myAssignments.has(id) || taken.has(id))) return true
    const isPositionReached = taken.has(key) || (units.has(target.unitId) && !positionLines.has(key))
    return isPositionReached && (stays || holders.some(({ id }) => !holderLines.has(id)))
  }

  // A line may lead to somebody who is reached only by a later one, so all are tried until none is left to take.
  let waiting = [...positionLines, ...holderLines].filter(([key]) => !myAssignments.has(key))
  for (let before = Infinity; waiting.length < before;) {
    before = waiting.length
    waiting = waiting.filter(([key, line]) => {
      if (!isReached(line.to)) return true
      taken.set(key, line)
      if (managing.has(line.roleId)) {
        reach(line.unitId)
        below.add(line.unitId)
      }
      return false
    })
  }

  const linesTaken = [...taken.values()]
  const toPosition = ({ unitId, roleId }: LandingLine): Position => ({ unitId, roleId })
  const byPosition = linesTaken.filter((line) => line.source !== 'person' && !myPositions.has(keyOf(line)))
  const left = waiting.map(([, line]) => line)
  return {
    held,
    units: [...units],
    below: [...below],
    elsewhere: left.filter((line) => line.source !== 'person' && units.has(line.unitId)).map(toPosition),
    lines: byPosition.map(toPosition),
    overrides: byPosition.filter(({ override }) => override).map(toPosition),
    holders: linesTaken.flatMap(({ assignmentId = [] }) => assignmentId),
    away: left.flatMap(({ assignmentId = [] }) => assignmentId),
  }
}

const keyOf = ({ unitId, roleId }: Pick<Position, 'unitId' | 'roleId'>) => positionKey(unitId, roleId)

function assignmentsOf(
  { units, assignments }: Organisation,
  person: string,
  day: string,
  canonical: Canonical,
) {
  const asked = canonical(person)
  return assignments.filter((assignment) => {
    const unit = recordsById(units).get(assignment.unitId)
    return canonical(personOf(assignment)) === asked && runsOn(assignment, day) && unit && unitOn(unit, day)
  })
}
