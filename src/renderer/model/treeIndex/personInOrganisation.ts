import { readOnce } from '#shared/readOnce.ts'

import type { Assignment } from '../kinds/assignment.ts'
import { holdersAt, personOf, positionKey } from '../kinds/holders.ts'
import { runsOn } from '../kinds/inForce.ts'
import { recordsById } from '../kinds/remembered.ts'
import type { LineKind } from '../kinds/reportingLine.ts'
import { grouped } from '../lists/grouped.ts'
import { type Manager, managersOfHolder, nearestManager, viaOf } from '../organisation/managers.ts'
import { type LandingLine, linesOfHolder, type ReportingLine } from '../organisation/reportingLines.ts'
import { isExceptionPlacement } from '../organisation/slots.ts'
import { unitNames } from '../organisation/unitNames.ts'
import type { TreeIndex } from './treeIndex.ts'

type Index = Pick<TreeIndex, 'assignments' | 'lookup' | 'organisation' | 'units'>

/** A role that somebody holds, in the words of a list. */
export interface HeldAssignment extends Pick<
  Assignment,
  'id' | 'unitId' | 'share' | 'from' | 'until' | 'acting'
> {
  readonly scope: string
  readonly unit: string
  readonly role: string
  readonly reportsTo?: readonly HeldLine[]
  /** The unit has no slot for the role. */
  readonly exception?: true
}

interface HeldLine {
  readonly kind: LineKind
  readonly role: string
  readonly unit: string
  /** Where the line is to one holder alone. */
  readonly person?: string
  readonly override?: true
}

/** Somebody to whom a person reports, or who reports to them. */
export interface ReportingEntry {
  readonly person: string
  readonly role: string
  readonly unit: string
  readonly unitId: string
  /** The scope that keeps the unit. */
  readonly scope?: string
  readonly via: Manager['via']
  /** By a dotted line. */
  readonly functional?: true
}

const lands = (line: ReportingLine): line is LandingLine => line.state === 'lands'

/** Everything that a person holds or held. `ids` are all ids that lead to them; lines are told for a day only. */
export function heldAssignments(
  index: Index,
  ids: ReadonlySet<string>,
  day?: string,
): readonly HeldAssignment[] {
  const organisation = index.organisation()
  const { unitName, roleName } = namesIn(index)
  const lineOf = ({ kind, to, override }: LandingLine): HeldLine => ({
    kind,
    role: roleName(to.roleId),
    unit: unitName(to.unitId),
    ...(to.person !== undefined && { person: to.person }),
    ...(override && { override }),
  })
  const held = byPerson(index.assignments())
  return [...ids]
    .flatMap((id) => held.get(id) ?? [])
    .toSorted((one, other) => one.at - other.at)
    .map(({ scope, assignment }) => {
      const { id, unitId, roleId, share, from, until, acting } = assignment
      const lines = day === undefined ? [] : linesOfHolder(organisation, assignment, day).filter(lands)
      return {
        id,
        scope,
        unit: unitName(unitId),
        unitId,
        role: roleName(roleId),
        ...(share !== undefined && { share }),
        ...(from !== undefined && { from }),
        ...(until !== undefined && { until }),
        ...(acting && { acting }),
        ...(lines.length > 0 && { reportsTo: lines.map(lineOf) }),
        ...(isExceptionPlacement(organisation, assignment) && { exception: true }),
      }
    })
}

/** Lists ask it for one person after another. */
const byPerson = readOnce((assignments: ReturnType<Index['assignments']>) =>
  grouped(
    assignments.map((row, at) => ({ ...row, at })),
    ({ assignment }) => [personOf(assignment)],
  ),
)

/** To whom a person reports on a day, and who reports to them. */
export function reportingOf(
  index: Index,
  ids: ReadonlySet<string>,
  day: string,
): { readonly reportsTo: readonly ReportingEntry[]; readonly manages: readonly ReportingEntry[] } {
  const organisation = index.organisation()
  const running = organisation.assignments.filter(
    (assignment) => runsOn(assignment, day) && personOf(assignment) !== '',
  )
  const isOwn = (assignment: Assignment) => ids.has(personOf(assignment))
  const own = running.filter(isOwn)
  const ownPositions = new Set(own.map(({ unitId, roleId }) => positionKey(unitId, roleId)))
  const entryOf = entriesIn(index)
  const dottedLines = (assignment: Assignment) =>
    linesOfHolder(organisation, assignment, day)
      .filter(({ kind }) => kind === 'dotted')
      .filter(lands)

  const reportsTo = own.flatMap((assignment) => [
    ...managersOfHolder(organisation, assignment, day)
      .filter((manager) => !isOwn(manager.assignment))
      .map((manager) => entryOf(manager.assignment, manager.via)),
    ...dottedLines(assignment).flatMap((line) =>
      holdersAt(running, line.to, day)
        .filter((holder) => !isOwn(holder))
        .map((holder) => entryOf(holder, viaOf(line), true)),
    ),
  ])

  const manages = running
    .filter((assignment) => !isOwn(assignment))
    .flatMap((assignment) => {
      const nearest = nearestManager(organisation, assignment, day)
      const isManaged = nearest && ownPositions.has(positionKey(nearest.unitId, nearest.roleId))
      const dotted = dottedLines(assignment).find((line) => holdersAt(own, line.to, day).length > 0)
      return [
        ...(isManaged ? [entryOf(assignment, nearest.via)] : []),
        ...(dotted ? [entryOf(assignment, viaOf(dotted), true)] : []),
      ]
    })
  return { reportsTo: eachOnce(reportsTo), manages: eachOnce(manages) }
}

function namesIn(index: Index) {
  const { roles, units } = index.organisation()
  return {
    unitName: (id: string) => unitNames(units).get(id) ?? index.lookup(id)?.name ?? id,
    roleName: (id: string) => recordsById(roles).get(id)?.name ?? id,
  }
}

function entriesIn(index: Index) {
  const { unitName, roleName } = namesIn(index)
  const scopes = new Map(index.units().map(({ unit, scope }) => [unit.id, scope]))
  return (assignment: Assignment, via: Manager['via'], isFunctional = false): ReportingEntry => {
    const { unitId, roleId } = assignment
    const scope = scopes.get(unitId)
    return {
      person: personOf(assignment),
      role: roleName(roleId),
      unit: unitName(unitId),
      unitId,
      ...(scope !== undefined && { scope }),
      via,
      ...(isFunctional && { functional: true }),
    }
  }
}

/** Two ways to one person in one place are told as the first of them. */
function eachOnce(entries: readonly ReportingEntry[]): readonly ReportingEntry[] {
  const met = new Set<string>()
  return entries.filter(({ person, role, unitId, functional }) => {
    const key = JSON.stringify([person, role, unitId, functional])
    const isNew = !met.has(key)
    met.add(key)
    return isNew
  })
}
