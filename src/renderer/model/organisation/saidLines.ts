import { LINE_KINDS } from '#shared/vocabulary.ts'

import type { Organisation } from '../kinds/organisation.ts'
import { type LineKind, type SaidLine, type Slot } from '../kinds/reportingLine.ts'
import type { Role } from '../kinds/role.ts'
import type { UnitType } from '../kinds/unitType.ts'

type LineToRole = SaidLine & { readonly role: string }

export type HeldLine = LineToRole & { readonly source: 'type' | 'role' }

/** A line that names a role, with whoever says it. */
export type LineInto = {
  readonly line: LineToRole
  /** The role whose holders report. */
  readonly from: string
} & ({ readonly source: 'role' } | { readonly source: 'type'; readonly typeId: string })

const namesRole = (line: SaidLine): line is LineToRole => line.role !== undefined

/** What a role or a slot says of whom its holders report to; a single line may stand without its list. */
export function linesSaid(said?: SaidLine | readonly SaidLine[]): readonly SaidLine[] {
  if (said === undefined) return []
  return 'kind' in said ? [said] : said
}

/** The line of a kind that the first of these says. */
export function lineSaidOf(
  kind: LineKind,
  ...sayers: readonly (Pick<Slot, 'reportsTo'> | undefined)[]
): SaidLine | undefined {
  return sayers.flatMap((sayer) => linesSaid(sayer?.reportsTo)).find((line) => line.kind === kind)
}

/** What the operating model says of a role in a unit type: to which role it reports, where to any. */
export function lineByModel(
  type: Pick<UnitType, 'slots'> | undefined,
  role: Pick<Role, 'reportsTo'> | undefined,
  roleId: string,
  kind: LineKind,
): LineToRole | undefined {
  const slots = type?.slots.filter((slot) => slot.role === roleId) ?? []
  const line = lineSaidOf(kind, ...slots, role)
  return line && namesRole(line) ? line : undefined
}

export function hasReportingLines({ units, unitTypes, roles, assignments }: Organisation): boolean {
  const saysLines = ({ reportsTo }: Pick<Slot, 'reportsTo'>) => linesSaid(reportsTo).length > 0
  return (
    roles.some(saysLines) ||
    unitTypes.some(({ slots }) => slots.some(saysLines)) ||
    units.some(({ reportingLines = [] }) => reportingLines.length > 0) ||
    assignments.some(({ reportsTo = [] }) => reportsTo.length > 0)
  )
}

/** The lines in force for a slot: of each kind its own, else that of its role. */
export function linesHolding(slot: Slot, role?: Pick<Role, 'reportsTo'>): HeldLine[] {
  return LINE_KINDS.flatMap((kind) => {
    const own = lineSaidOf(kind, slot)
    const line = own ?? lineSaidOf(kind, role)
    return line && namesRole(line) ? [{ ...line, source: own ? ('type' as const) : ('role' as const) }] : []
  })
}

/** Every line that names the role, those of roles first. */
export function linesInto(types: readonly UnitType[], roles: readonly Role[], role: string): LineInto[] {
  const linesTo = (said?: readonly SaidLine[]) =>
    linesSaid(said)
      .filter(namesRole)
      .filter((line) => line.role === role)
  return [
    ...roles.flatMap(({ id, reportsTo }) =>
      linesTo(reportsTo).map((line) => ({ line, from: id, source: 'role' as const })),
    ),
    ...types.flatMap(({ id, slots }) =>
      slots.flatMap((slot) =>
        linesTo(slot.reportsTo).map((line) => ({
          line,
          from: slot.role,
          source: 'type' as const,
          typeId: id,
        })),
      ),
    ),
  ]
}
