import type { Organisation } from './organisation.ts'
import { LINE_KINDS, type SaidLine, type Slot } from './reportingLine.ts'
import type { Role } from './role.ts'
import type { UnitType } from './unitType.ts'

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
    const own = linesSaid(slot.reportsTo).find((line) => line.kind === kind)
    const line = own ?? linesSaid(role?.reportsTo).find((each) => each.kind === kind)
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
