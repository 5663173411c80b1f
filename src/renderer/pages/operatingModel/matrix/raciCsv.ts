import type { Role } from '#renderer/model/kinds/role.ts'
import { dutyOf, raciSaid } from '#renderer/model/organisation/duties.ts'
import { csvLines } from '#renderer/model/tables/csvCell.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { OperatingLook } from '../look.ts'
import { needOf } from './matrixRows.ts'
import type { RaciGridModel } from './raciMatrix.ts'

/** The matrix as a table, with the roles that are folded on the screen last. */
export function raciCsv(
  { columns, folded, rows }: RaciGridModel,
  /** All roles of the model: they decide who is accountable. */
  roles: readonly Role[],
  t: Translate,
): string {
  const shown = [...columns, ...folded]
  const letter = (role: Role, id: string) => {
    const duty = dutyOf(role, id)
    return duty ? raciSaid(duty) : ''
  }
  return csvLines([
    [
      t('operating.groupWord'),
      t('operating.responsibility'),
      ...shown.map(({ name }) => name),
      t('operating.needs'),
    ],
    ...rows.map(({ group, responsibility: { id, name } }) => [
      group || t('operating.noGroup'),
      name,
      ...shown.map((role) => letter(role, id)),
      needWords(needOf(roles, id), t),
    ]),
  ])
}

/** What keeps a responsibility from having exactly one accountable role; the empty text for nothing. */
export function needWords(need: number | undefined, t: Translate): string {
  if (need === undefined) return ''
  return need === 0 ? t('operating.needNone') : t('operating.needMany', { count: need })
}

/** Called after what it shows: the organisation, a unit or a group. */
export function exportName({ whole, part }: OperatingLook, unit: string | undefined): string {
  const shown = whole ? 'organisation' : (unit ?? part ?? 'view')
  return `raci-${shown.replaceAll(/[^\p{L}\p{N}]+/gu, '-').toLowerCase()}.csv`
}
