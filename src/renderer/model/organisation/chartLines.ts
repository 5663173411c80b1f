import type { Assignment } from '../kinds/assignment.ts'
import { holdersAt, holdersOn, type Position, personOf, positionKey } from '../kinds/holders.ts'
import { runsOn } from '../kinds/inForce.ts'
import type { Organisation } from '../kinds/organisation.ts'
import { readOnceADay } from '../kinds/remembered.ts'
import type { LineKind } from '../kinds/reportingLine.ts'
import { type ChartUnit, everyUnit, type OrgChart } from './chartReading.ts'
import { managingRoles, nearestManager } from './managers.ts'
import {
  everyLineOn,
  type LandingLine,
  linesOfHolder,
  personLinesOn,
  type ReportingLine,
} from './reportingLines.ts'
import { reportingLoops } from './reportingLoops.ts'
import { isExceptionPlacement } from './slots.ts'

/** A reporting line as a chart draws it between its boxes. */
export interface ChartLine {
  readonly key: string
  readonly kind: LineKind
  /** “into” for those that lead to the holder picked. */
  readonly direction: 'into' | 'up'
  /** Whoever says it in place of the operating model. */
  readonly override?: 'person' | 'unit'
  readonly from: LineEnd
  readonly to: LineEnd
  readonly leaves: Position
  readonly tone: 'loop' | 'plain' | 'vacant'
  /** Both ends lie in one box. */
  readonly within: boolean
}

export interface LineEnd {
  readonly unitId: string
  /** Absent where the box stands for a unit folded away in it. */
  readonly roleId?: string
  /** The assignments at which it ends; without any named, everybody in the role. */
  readonly holders?: readonly string[]
}

interface Drawn {
  readonly organisation: Organisation
  readonly chart: OrgChart
  readonly day: string
  readonly folded: ReadonlySet<string>
}

/** The lines by which the holder of an assignment reports, and those by which others report to them. */
export function holderLines(drawn: Drawn, picked: Assignment): readonly ChartLine[] {
  const { organisation, day } = drawn
  const draw = drawingOf(drawn)
  const there = { unitId: picked.unitId, roleId: picked.roleId, holders: [picked.id] }
  const up = linesOfHolder(organisation, picked, day)
    .filter(lands)
    .flatMap((line) => draw(line, 'up', there, landingOf(organisation, line, day)))
  const into = linesInto(organisation, picked, day).flatMap((line) => {
    const holders = goingBy(organisation, line, day).filter(({ id }) => id !== picked.id)
    const isVacant = holdersOn(organisation.assignments, line.unitId, line.roleId, day).length === 0
    // Where everybody in the role has a line of their own, this one holds for nobody.
    return holders.length > 0 || isVacant ? draw(line, 'into', leaving(line, holders), there) : []
  })
  return [...up, ...into]
}

export function chartWideLines(drawn: Drawn, which: 'dotted' | 'exceptions'): readonly ChartLine[] {
  const { organisation, day } = drawn
  const draw = drawingOf(drawn)
  return everyLineOn(organisation, day)
    .filter(lands)
    .filter(({ kind, override }) => (which === 'dotted' ? kind === 'dotted' : override))
    .flatMap((line) =>
      draw(line, 'up', leaving(line, goingBy(organisation, line, day)), landingOf(organisation, line, day)),
    )
}

/** The assignments whose holders report to this one’s, by a line or as the units nest, each once. */
export function reportsInto(
  organisation: Organisation,
  picked: Assignment,
  day: string,
): readonly Assignment[] {
  const byLine = linesInto(organisation, picked, day).flatMap((line) => goingBy(organisation, line, day))
  const reporting = new Set([...managedAt(organisation, picked, day), ...byLine])
  return [...reporting].filter(({ id }) => id !== picked.id)
}

function managedAt(organisation: Organisation, picked: Assignment, day: string): readonly Assignment[] {
  const { unitId, roleId } = picked
  if (!managingRoles(organisation, day).has(roleId)) return []
  return organisation.assignments.filter((assignment) => {
    const nearest = runsOn(assignment, day) && nearestManager(organisation, assignment, day)
    if (!nearest || nearest.unitId !== unitId || nearest.roleId !== roleId) return false
    // A line may lead to one of several who share the role.
    const solid = linesOfHolder(organisation, assignment, day)
      .filter(lands)
      .find(({ kind }) => kind === 'solid')
    return solid?.to.person === undefined || solid.to.person === personOf(picked)
  })
}

/** What departs from the operating model on a chart. */
export type ChartException =
  | { readonly kind: 'line'; readonly key: string; readonly unitId: string; readonly line: LandingLine }
  | {
      readonly kind: 'placement'
      readonly key: string
      readonly unitId: string
      readonly assignment: Assignment
    }

export function chartExceptions(
  organisation: Organisation,
  { roots }: OrgChart,
  day: string,
): readonly ChartException[] {
  const units = everyUnit(roots)
  const drawn = new Set(units.map(({ id }) => id))
  const lines = everyLineOn(organisation, day)
    .filter(lands)
    .filter(({ override, unitId }) => override && drawn.has(unitId))
  return [
    ...lines.map((line) => ({
      kind: 'line' as const,
      key: `line/${keyOf(line)}`,
      unitId: line.unitId,
      line,
    })),
    ...units.flatMap(({ id: unitId, others }) =>
      others
        .filter(({ exception, assignment }) => exception && isExceptionPlacement(organisation, assignment))
        .map(({ assignment }) => ({
          kind: 'placement' as const,
          key: `placement/${assignment.id}`,
          unitId,
          assignment,
        })),
    ),
  ]
}

const lands = (line: ReportingLine): line is LandingLine => line.state === 'lands'

const keyOf = ({ unitId, roleId, kind, assignmentId = '' }: ReportingLine) =>
  [unitId, roleId, kind, assignmentId].join('/')

function linesInto(
  organisation: Organisation,
  { unitId, roleId, person }: Assignment,
  day: string,
): readonly LandingLine[] {
  return everyLineOn(organisation, day)
    .filter(lands)
    .filter(({ to }) => to.unitId === unitId && to.roleId === roleId)
    .filter(({ to }) => to.person === undefined || to.person === personOf({ person }))
}

/** Whoever reports by a line: one holder by their own, else all in the role who have none of that kind. */
function goingBy(organisation: Organisation, line: LandingLine, day: string): readonly Assignment[] {
  const { unitId, roleId, kind, assignmentId } = line
  const { assignments } = organisation
  if (assignmentId !== undefined) return assignments.filter(({ id }) => id === assignmentId)
  const away = ownKinds(organisation, day)
  return holdersOn(assignments, unitId, roleId, day).filter(({ id }) => !away.has(`${kind} ${id}`))
}

const ownKinds = readOnceADay(
  (organisation: Organisation, day): ReadonlySet<string> =>
    new Set(personLinesOn(organisation, day).map(({ kind, assignmentId = '' }) => `${kind} ${assignmentId}`)),
)

const leaving = ({ unitId, roleId }: LandingLine, holders: readonly Assignment[]) => ({
  unitId,
  roleId,
  holders: holders.map(({ id }) => id),
})

function landingOf({ assignments }: Organisation, { to }: LandingLine, day: string) {
  const { unitId, roleId, person } = to
  const holders = person === undefined ? undefined : holdersAt(assignments, to, day).map(({ id }) => id)
  return { unitId, roleId, ...(holders && { holders }) }
}

type OpenEnd = LineEnd & { readonly roleId: string }

/** How lines lie between the boxes that are drawn; one whose ends are folded into one box is left out. */
function drawingOf({ organisation, chart, day, folded }: Drawn) {
  const boxOf = boxesShown(chart.roots, folded)
  const looping = new Set(
    reportingLoops(organisation, day).flatMap((loop) =>
      loop.map(({ unitId, roleId }) => positionKey(unitId, roleId)),
    ),
  )
  const toneOf = ({ kind, unitId, roleId, to }: LandingLine) => {
    if (kind === 'solid' && looping.has(positionKey(unitId, roleId))) return 'loop'
    return holdersAt(organisation.assignments, to, day).length === 0 ? 'vacant' : 'plain'
  }
  const endOf = (end: OpenEnd): LineEnd | undefined => {
    const unitId = boxOf.get(end.unitId)
    if (unitId === undefined) return undefined
    return unitId === end.unitId ? end : { unitId }
  }

  return (
    line: LandingLine,
    direction: ChartLine['direction'],
    leaves: OpenEnd,
    arrives: OpenEnd,
  ): ChartLine[] => {
    const [from, to] = [endOf(leaves), endOf(arrives)]
    if (!from || !to) return []
    const within = from.unitId === to.unitId
    if (within && (from.roleId === undefined || to.roleId === undefined)) return []
    const { kind, unitId, roleId, override, source } = line
    return [
      {
        key: `${direction}/${keyOf(line)}`,
        kind,
        direction,
        ...(override && { override: source === 'person' ? ('person' as const) : ('unit' as const) }),
        from,
        to,
        leaves: { unitId, roleId },
        tone: toneOf(line),
        within,
      },
    ]
  }
}

/** For each unit of a chart the one whose box shows it: itself, or the outermost one folded over it. */
function boxesShown(roots: readonly ChartUnit[], folded: ReadonlySet<string>): ReadonlyMap<string, string> {
  const boxes = new Map<string, string>()
  const show = (units: readonly ChartUnit[], over?: string) => {
    for (const { id, children } of units) {
      boxes.set(id, over ?? id)
      show(children, over ?? (folded.has(id) ? id : undefined))
    }
  }
  show(roots)
  return boxes
}
