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

/** The lines in force for a slot: of each kind its own, else that of its role. */
export function linesHolding(slot: Slot, role?: Pick<Role, 'reportsTo'>): HeldLine[] {
  return LINE_KINDS.flatMap((kind) => {
    const own = slot.reportsTo?.find((line) => line.kind === kind)
    const line = own ?? role?.reportsTo?.find((each) => each.kind === kind)
    return line && namesRole(line) ? [{ ...line, source: own ? ('type' as const) : ('role' as const) }] : []
  })
}

/** Every line that names the role, those of roles first. */
export function linesInto(types: readonly UnitType[], roles: readonly Role[], role: string): LineInto[] {
  const linesTo = (lines: readonly SaidLine[] = []) =>
    lines.filter(namesRole).filter((line) => line.role === role)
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
