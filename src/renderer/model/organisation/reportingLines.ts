import { readOnce } from '#shared/readOnce.ts'
import { LINE_KINDS } from '#shared/vocabulary.ts'

import type { Assignment } from '../kinds/assignment.ts'
import { type Position, positionKey, runningIn } from '../kinds/holders.ts'
import { runsOn, unitOn } from '../kinds/inForce.ts'
import type { Organisation, UnitElement } from '../kinds/organisation.ts'
import { readOnceADay, recordsById } from '../kinds/remembered.ts'
import { type LineKind, type LineTarget, type SaidLine, type UnitLine } from '../kinds/reportingLine.ts'
import type { Role } from '../kinds/role.ts'
import type { UnitType } from '../kinds/unitType.ts'
import { grouped } from '../lists/grouped.ts'
import { organisationOn } from './organisationOn.ts'
import { kindOfUnitLine } from './ownLines.ts'
import { hasReportingLines, lineSaidOf } from './saidLines.ts'
import { slotsOf, typeOfUnit } from './slots.ts'
import { unitsAbove } from './units.ts'

/** A line as it holds on a day for the holders of a role in a unit, or for one of them. */
export type ReportingLine = LineSource & LineLanding

interface LineSource {
  readonly unitId: string
  readonly roleId: string
  readonly kind: LineKind
  readonly source: 'unit' | 'type' | 'role' | 'person'
  /** Said below the operating model: by the unit or by the holder. */
  readonly override: boolean
  /** Only on a holder's own line. */
  readonly assignmentId?: string
  readonly from?: string
  readonly until?: string
  /** The role reported to. */
  readonly reportsTo?: string
  readonly within?: true
}

type LineLanding =
  | { readonly state: 'lands'; readonly to: Position }
  | { readonly state: 'dangling' }
  /** Several units could be meant. */
  | { readonly state: 'ambiguous'; readonly candidates: readonly string[] }
  /** No line: the holders report as the units nest. */
  | { readonly state: 'nesting' }

export type LandingLine = ReportingLine & { readonly state: 'lands' }

const DANGLING: LineLanding = { state: 'dangling' }
const NESTING: LineLanding = { state: 'nesting' }

/** What every line of a day is worked out from. */
interface DayReading {
  readonly organisation: Organisation
  /** The units that stand on the day, by id. */
  readonly there: ReadonlyMap<string, UnitElement>
  /** The units there whose slots hold a role, by role. */
  readonly holding: ReadonlyMap<string, ReadonlySet<string>>
  /** What the operating model says of a role that is in force, in units of a type. */
  linesByModel(role: string, type: UnitType | undefined): readonly ModelLine[]
}

/** Without a role to report to it takes a line of the role away. */
type ModelLine = Omit<LineSource, 'unitId' | 'roleId'>

/** Every line on the day, those of positions first. */
export function everyLineOn(organisation: Organisation, day: string): readonly ReportingLine[] {
  return [...reportingLinesOn(organisation, day), ...personLinesOn(organisation, day)]
}

export function reportingLinesOn(organisation: Organisation, day: string): readonly ReportingLine[] {
  return linesOver(organisationOn(organisation, day), day)
}

export function personLinesOn(organisation: Organisation, day: string): readonly ReportingLine[] {
  return personLinesOver(organisationOn(organisation, day), day)
}

/** The lines of positions, for an organisation that is laid on the day: one of each kind at most. */
const linesOver = readOnceADay((organisation: Organisation, day): readonly ReportingLine[] => {
  if (!hasReportingLines(organisation)) return []
  const reading = readingOf(organisation, day)
  return [...reading.there.values()].flatMap((unit) => linesOfUnit(reading, unit, day))
})

/** The lines that holders have for themselves, for an organisation that is laid on the day. */
const personLinesOver = readOnceADay((organisation: Organisation, day): readonly ReportingLine[] => {
  const own = organisation.assignments.filter(({ reportsTo = [] }) => reportsTo.length > 0)
  if (own.length === 0) return []

  const { there } = readingOf(organisation, day)
  const roles = recordsById(organisation.roles)
  return own.flatMap((assignment) => {
    const role = roles.get(assignment.roleId)
    const isHeld = there.has(assignment.unitId) && role && runsOn(role, day) && runsOn(assignment, day)
    return isHeld ? ownLinesOf(assignment, day, there) : []
  })
})

function ownLinesOf(
  { id: assignmentId, unitId, roleId, reportsTo = [] }: Assignment,
  day: string,
  there: DayReading['there'],
): ReportingLine[] {
  return LINE_KINDS.flatMap((kind) => {
    const line = reportsTo.find((each) => each.kind === kind && runsOn(each, day))
    if (!line) return []
    const said = { source: 'person', override: true, assignmentId, reportsTo: line.to.role } as const
    return [{ unitId, roleId, kind, ...said, ...datedOf(line), ...targetLanding(line.to, there) }]
  })
}

const readingOf = readOnceADay((organisation: Organisation, day): DayReading => {
  const { units, unitTypes, roles } = organisation
  const there = new Map(units.filter((unit) => unitOn(unit, day)).map((unit) => [unit.id, unit]))
  const holding = new Map<string, Set<string>>()
  for (const unit of there.values()) {
    for (const { role } of slotsOf(unit, typeOfUnit(unitTypes, unit))) {
      const units = holding.get(role) ?? new Set()
      holding.set(role, units.add(unit.id))
    }
  }

  const known = new Map<string, readonly ModelLine[]>()
  return {
    organisation,
    there,
    holding,
    linesByModel(roleId, type) {
      const key = positionKey(type?.id ?? '', roleId)
      const role = recordsById(roles).get(roleId)
      const lines = known.get(key) ?? (role ? modelLines(role, type, day) : [])
      known.set(key, lines)
      return lines
    },
  }
})

/** The type speaks before the role, each kind by itself. */
function modelLines(role: Role, type: UnitType | undefined, day: string): ModelLine[] {
  const slots = type && runsOn(type, day) ? type.slots.filter((slot) => slot.role === role.id) : []
  return LINE_KINDS.flatMap((kind): ModelLine[] => {
    // A slot's line hides that of the role also on the days on which it does not run.
    const bySlot = lineSaidOf(kind, ...slots)
    const byRole = lineSaidOf(kind, role)
    const said = bySlot ?? byRole
    if (!said || !runsOn(said, day)) return []

    const line = { kind, source: bySlot ? 'type' : 'role', override: false, ...datedOf(said) } as const
    const { role: reportsTo, within } = said
    if (reportsTo !== undefined) return [{ ...line, reportsTo, ...(within && { within }) }]
    return bySlot && byRole?.role !== undefined ? [line] : []
  })
}

function linesOfUnit(reading: DayReading, unit: UnitElement, day: string): ReportingLine[] {
  const { organisation, there } = reading
  const { unitTypes, assignments } = organisation
  const roles = recordsById(organisation.roles)
  const type = typeOfUnit(unitTypes, unit)
  const own = (unit.reportingLines ?? []).filter((line) => runsOn(line, day))
  const named = new Set([
    ...slotsOf(unit, type).map(({ role }) => role),
    ...own.map(({ role }) => role),
    ...runningIn(assignments, unit.id, day).map(({ roleId }) => roleId),
  ])
  return [...named].flatMap((roleId) => {
    const role = roles.get(roleId)
    if (!role || !runsOn(role, day)) return []

    const byModel = reading.linesByModel(roleId, type)
    return LINE_KINDS.flatMap((kind): ReportingLine[] => {
      const ownLine = own.find((line) => line.role === roleId && kindOfUnitLine(line) === kind)
      if (ownLine) return [ownLineOf(unit.id, ownLine, there)]
      const line = byModel.find((each) => each.kind === kind)
      return line ? [{ ...line, unitId: unit.id, roleId, ...landing(reading, unit.id, roleId, line) }] : []
    })
  })
}

function ownLineOf(unitId: string, line: UnitLine, there: DayReading['there']): ReportingLine {
  const { role: roleId, to } = line
  const said = { source: 'unit', override: true, kind: kindOfUnitLine(line), ...datedOf(line) } as const
  const lands = to ? { reportsTo: to.role, ...targetLanding(to, there) } : NESTING
  return { unitId, roleId, ...said, ...lands }
}

/** Where a line of the operating model lands. It reads slots, not holders: a vacant position is landed at too. */
function landing(
  { organisation, holding }: DayReading,
  unitId: string,
  roleId: string,
  { reportsTo: target, within }: ModelLine,
): LineLanding {
  if (target === undefined) return NESTING
  const holdingIt = holding.get(target) ?? new Set<string>()
  const landsIn = (id: string): LineLanding => ({ state: 'lands', to: { unitId: id, roleId: target } })
  if (within) return holdingIt.has(unitId) && target !== roleId ? landsIn(unitId) : DANGLING

  const above = unitsAbove(organisation.units, unitId).find((id) => holdingIt.has(id))
  if (above !== undefined) return landsIn(above)

  const candidates = [...holdingIt].filter((id) => target !== roleId || id !== unitId)
  const [only] = candidates
  if (only === undefined) return DANGLING
  return candidates.length === 1 ? landsIn(only) : { state: 'ambiguous', candidates }
}

function targetLanding({ unit, role, person }: LineTarget, there: DayReading['there']): LineLanding {
  if (!there.has(unit)) return DANGLING
  return { state: 'lands', to: { unitId: unit, roleId: role, ...(person !== undefined && { person }) } }
}

function datedOf({ from, until }: Pick<SaidLine, 'from' | 'until'>) {
  return { ...(from !== undefined && { from }), ...(until !== undefined && { until }) }
}

/** The lines that hold for one holder: of each kind their own, else that of their position. */
export function linesOfHolder(
  organisation: Organisation,
  { id, unitId, roleId }: Assignment,
  day: string,
): ReportingLine[] {
  const own = byHolder(personLinesOn(organisation, day)).get(id) ?? []
  const ofPosition = byPosition(reportingLinesOn(organisation, day)).get(positionKey(unitId, roleId)) ?? []
  return LINE_KINDS.flatMap((kind) => [...own, ...ofPosition].find((line) => line.kind === kind) ?? [])
}

const byPosition = linesBy(({ unitId, roleId }) => positionKey(unitId, roleId))
const byHolder = linesBy(({ assignmentId = '' }) => assignmentId)

function linesBy(keyOf: (line: ReportingLine) => string) {
  return readOnce((lines: readonly ReportingLine[]) => grouped(lines, (line) => [keyOf(line)]))
}

const isSolidAndLands = (line: ReportingLine): line is LandingLine =>
  line.kind === 'solid' && line.state === 'lands'

/** The solid lines that land, by position; for an organisation that is laid on the day. */
export const solidLines = readOnceADay(
  (organisation: Organisation, day): ReadonlyMap<string, LandingLine> =>
    new Map(
      linesOver(organisation, day)
        .filter(isSolidAndLands)
        .map((line) => [positionKey(line.unitId, line.roleId), line]),
    ),
)

/** The holders' own solid lines that land, by assignment; for an organisation that is laid on the day. */
export const personalSolid = readOnceADay(
  (organisation: Organisation, day): ReadonlyMap<string, LandingLine> =>
    new Map(
      personLinesOver(organisation, day)
        .filter(isSolidAndLands)
        .map((line) => [line.assignmentId!, line]),
    ),
)
