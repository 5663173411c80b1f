import type { LineKind, SaidLine, Slot } from '#renderer/model/kinds/reportingLine.ts'
import type { Role } from '#renderer/model/kinds/role.ts'
import { lineSaidOf } from '#renderer/model/organisation/saidLines.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { nameIn } from '../operatingModel.ts'

export const LINE_WORD = {
  solid: 'operating.lineSolid',
  dotted: 'operating.lineDotted',
} as const satisfies Readonly<Record<LineKind, string>>

/** Whom a line leads to. */
export function lineWords(line: SaidLine | undefined, roles: readonly Role[], t: Translate): string {
  return line?.role === undefined
    ? t('operating.byNesting')
    : t('operating.toRole', { role: nameIn(roles, line.role) })
}

/** The line of a kind that holds for a slot, and whether the slot departs with it from its role. */
export function slotReading(slot: Slot, role: Pick<Role, 'reportsTo'> | undefined, kind: LineKind) {
  const own = lineSaidOf(kind, slot)
  const inherited = lineSaidOf(kind, role)
  return {
    line: own ?? inherited,
    own: own !== undefined && (own.role !== inherited?.role || own.within !== inherited?.within),
  }
}
