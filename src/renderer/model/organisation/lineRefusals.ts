/*
 * Decides whether a change to reporting lines would make somebody report to their own place or
 * close a loop, and words the answer. Each check looks for a line to itself first, then builds the
 * organisation as it would be and compares its loops with those of the organisation before. Loops
 * that were there already therefore do not block a change. An answer of undefined means that no
 * reason against the change was found.
 */
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import { formatDay } from '../days/dayWords.ts'
import type { Assignment } from '../kinds/assignment.ts'
import { personOf } from '../kinds/holders.ts'
import type { Organisation } from '../kinds/organisation.ts'
import { recordsById } from '../kinds/remembered.ts'
import type { HolderLine, SaidLine, Slot, UnitLine } from '../kinds/reportingLine.ts'
import { isDay } from '../kinds/storedDays.ts'
import { unitLinesWith } from './ownLines.ts'
import { chainKey, type ReportingLoop, reportingLoops } from './reportingLoops.ts'

/** Why a reporting line may not be written. */
export type LineRefusal =
  | { readonly refusal: 'reportingLine.self' }
  /** With the first day on which the loop would be there. */
  | { readonly refusal: 'reportingLine.loop'; readonly chain: ReportingLoop; readonly day: string }

const SELF: LineRefusal = { refusal: 'reportingLine.self' }

/** The first loop that a change makes, on the day or on that from which its line holds. */
function loopMadeBy(
  before: Organisation,
  after: Organisation,
  day: string,
  from?: string,
): LineRefusal | undefined {
  // A line that starts after the day is tried on both days, the earlier first, as the change may
  // also replace lines that hold already. With a start on or before the day, or none, the day
  // alone is tried.
  for (const each of isDay(from) && from > day ? [day, from] : [day]) {
    const chain = newLoop(before, after, each)
    if (chain) return { refusal: 'reportingLine.loop', chain, day: each }
  }
  return undefined
}

/**
 * Loops are matched by chainKey, since the two calls build separate chains that would not be equal
 * as objects.
 */
export function newLoop(before: Organisation, after: Organisation, day: string): ReportingLoop | undefined {
  const held = new Set(reportingLoops(before, day).map(chainKey))
  return reportingLoops(after, day).find((loop) => !held.has(chainKey(loop)))
}

export function refuseUnitLine(
  organisation: Organisation,
  unitId: string,
  line: UnitLine,
  day: string,
): LineRefusal | undefined {
  // This comes before the look at the kind, so a dotted line to itself is refused as well.
  if (line.to?.unit === unitId && line.to.role === line.role) return SELF
  // Only a solid line with a target is tried for loops.
  if (!line.to || line.kind !== 'solid') return undefined

  const lines = unitLinesWith(recordsById(organisation.units).get(unitId)?.reportingLines, line)
  return loopMadeBy(organisation, withUnitLines(organisation, unitId, lines), day, line.from)
}

export function refuseRoleLines(
  organisation: Organisation,
  roleId: string,
  said: readonly SaidLine[],
  day: string,
): LineRefusal | undefined {
  if (saysItself(said, roleId)) return SELF
  return refuseSaid(organisation, withRoleLines(organisation, roleId, said), day, said)
}

/** `slots` are all slots of the type as they would be, `said` the lines of the one that changes. */
export function refuseSlotLine(
  organisation: Organisation,
  typeId: string,
  slots: readonly Slot[],
  day: string,
  said: readonly SaidLine[],
  roleId: string,
): LineRefusal | undefined {
  // The lines in said serve this check and give the days to try; the loop itself is sought in
  // slots, so both must tell of the same change.
  if (saysItself(said, roleId)) return SELF
  const unitTypes = changed(organisation.unitTypes, typeId, (type) => ({ ...type, slots }))
  return refuseSaid(organisation, { ...organisation, unitTypes }, day, said)
}

/**
 * The same role without within is not refused here; it is left to the search for loops.
 */
const saysItself = (said: readonly SaidLine[], roleId: string) =>
  said.some(({ within, role }) => within && role === roleId)

function refuseSaid(
  before: Organisation,
  after: Organisation,
  day: string,
  said: readonly SaidLine[],
): LineRefusal | undefined {
  // When no solid line with a role remains, firstLoop has no line to go through and the change
  // passes without a search.
  const deciding = said.filter(({ kind, role }) => kind === 'solid' && role !== undefined)
  return firstLoop(before, after, day, deciding)
}

export function refusePersonLines(
  organisation: Organisation,
  assignment: Assignment,
  lines: readonly HolderLine[],
  day: string,
): LineRefusal | undefined {
  // A line to the role as a whole includes its holder, so it counts as their own place; one to
  // another named holder of the same role does not.
  const isOwnPlace = ({ to: { unit, role, person } }: HolderLine) =>
    unit === assignment.unitId &&
    role === assignment.roleId &&
    (person === undefined || person === personOf(assignment))
  if (lines.some(isOwnPlace)) return SELF

  const solid = lines.filter(({ kind }) => kind === 'solid')
  if (solid.length === 0) return undefined
  const { assignments } = organisation
  const isNew = !recordsById(assignments).has(assignment.id)
  // An assignment not yet recorded is added first, because withAssignmentLines only changes
  // records that exist. It then stands on both sides of the comparison, so that only the lines
  // make the difference.
  const before = isNew ? { ...organisation, assignments: [...assignments, assignment] } : organisation
  return firstLoop(before, withAssignmentLines(before, assignment.id, lines), day, solid)
}

/** Lines of their own go with somebody into another role, and may close a loop from there. */
export function refuseNewPlace(
  organisation: Organisation,
  { id, roleId, reportsTo = [] }: Assignment,
  next: Assignment,
  day: string,
): LineRefusal | undefined {
  // Only a change of role by somebody with lines of their own needs the check.
  if (next.roleId === roleId || reportsTo.length === 0) return undefined
  const assignments = changed(organisation.assignments, id, () => next)
  return refusePersonLines({ ...organisation, assignments }, next, reportsTo, day)
}

/**
 * Each line may start on another day, so the whole change is tried once per line; the first
 * refusal in the order of the lines wins.
 */
function firstLoop(
  before: Organisation,
  after: Organisation,
  day: string,
  lines: readonly Pick<SaidLine, 'from'>[],
): LineRefusal | undefined {
  for (const { from } of lines) {
    const refusal = loopMadeBy(before, after, day, from)
    if (refusal) return refusal
  }
  return undefined
}

function withUnitLines(organisation: Organisation, unitId: string, lines: readonly UnitLine[]): Organisation {
  // The old list is taken out before the new one is put in, so an empty list leaves the unit
  // without the field instead of keeping the old lines. Roles and assignments are treated alike
  // below.
  const units = changed(organisation.units, unitId, ({ reportingLines: _before, ...unit }) => ({
    ...unit,
    ...(lines.length > 0 && { reportingLines: lines }),
  }))
  return { ...organisation, units }
}

function withRoleLines(organisation: Organisation, roleId: string, said: readonly SaidLine[]): Organisation {
  const roles = changed(organisation.roles, roleId, ({ reportsTo: _before, ...role }) => ({
    ...role,
    ...(said.length > 0 && { reportsTo: said }),
  }))
  return { ...organisation, roles }
}

function withAssignmentLines(
  organisation: Organisation,
  assignmentId: string,
  lines: readonly HolderLine[],
): Organisation {
  const assignments = changed(organisation.assignments, assignmentId, ({ reportsTo: _before, ...held }) => ({
    ...held,
    ...(lines.length > 0 && { reportsTo: lines }),
  }))
  return { ...organisation, assignments }
}

/**
 * Returns a new list in which the other records stay the same objects. An unknown id changes
 * nothing and raises no error.
 */
function changed<R extends { readonly id: string }>(
  records: readonly R[],
  id: string,
  change: (record: R) => R,
): readonly R[] {
  return records.map((record) => (record.id === id ? change(record) : record))
}

export function lineRefusalWords(
  refused: LineRefusal,
  organisation: Pick<Organisation, 'roles' | 'units'>,
  t: Translate,
  language: Language,
): string {
  if (refused.refusal === 'reportingLine.self') return t('reportingLine.self')
  const chain = loopWords(refused.chain, organisation, t)
  return t('reportingLine.loop', { chain, day: formatDay(refused.day, language) })
}

/** From the first position back to it. */
export function loopWords(
  loop: ReportingLoop,
  { roles, units }: Pick<Organisation, 'roles' | 'units'>,
  t: Translate,
): string {
  // A role or unit that is no longer recorded is shown by its id.
  const positions = loop.map(({ roleId, unitId }) =>
    t('reportingLine.position', {
      role: recordsById(roles).get(roleId)?.name ?? roleId,
      unit: recordsById(units).get(unitId)?.name ?? unitId,
    }),
  )
  // The first position is repeated at the end: A and B become A → B → A. Taking it with slice adds
  // nothing when the loop is empty.
  return [...positions, ...positions.slice(0, 1)].join(' → ')
}
