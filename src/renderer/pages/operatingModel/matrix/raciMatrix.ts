import type { Responsibility } from '#renderer/model/kinds/responsibility.ts'
import type { Role } from '#renderer/model/kinds/role.ts'

import type { OperatingLook } from '../look.ts'
import type { OperatingModel } from '../operatingModel.ts'
import { hasPart, markOf, matrixOf, needOf } from './matrixRows.ts'
import type { MatrixView } from './matrixView.ts'

export interface RaciGridModel {
  readonly columns: readonly Role[]
  /** The roles without a part in the rows shown. */
  readonly folded: readonly Role[]
  readonly rows: readonly RaciRow[]
  /** A heading stands over each group. */
  readonly headings: boolean
}

interface RaciRow {
  readonly responsibility: Responsibility
  readonly group: string
}

interface GridAsked {
  readonly look: OperatingLook
  readonly view: MatrixView
  /** The roles of the unit that is looked at. */
  readonly unitRoles?: readonly string[] | undefined
  /** The roles that stay though they have no part. */
  readonly added: readonly string[]
}

/** The part of the matrix that is on the screen. */
export function raciGrid(
  model: Pick<OperatingModel, 'responsibilities' | 'roles'>,
  { look, view, unitRoles, added }: GridAsked,
): RaciGridModel {
  const { roles, groups } = matrixOf(model, view)
  const asked = unitRoles ? roles.filter(({ id }) => unitRoles.includes(id)) : roles
  const kept = groups
    .flatMap(({ group, responsibilities }) =>
      responsibilities.map((responsibility) => ({ responsibility, group })),
    )
    .filter(({ responsibility: { id } }) => !unitRoles || hasPart(asked, id))
    .filter(({ responsibility: { id } }) => {
      const marks = asked.map((role) => markOf(role, id))
      return view.marks.length === 0 || view.marks.some((mark) => marks.includes(mark))
    })
  const rows = lookedAt(kept, { model, look, isUnit: unitRoles !== undefined })

  const isPicked = roles.some(({ id }) => view.roles.includes(id))
  const shown = new Set(added)
  const columns = asked.filter(
    (role) => isPicked || shown.has(role.id) || rows.some((row) => hasPart([role], row.responsibility.id)),
  )
  const isOneGroup = look.part !== undefined || look.row !== undefined || !unitRoles
  return {
    columns,
    folded: asked.filter((role) => !columns.includes(role)),
    rows,
    headings: look.whole === true || look.needs === true || !isOneGroup,
  }
}

interface LookedAt {
  readonly model: Pick<OperatingModel, 'roles'>
  readonly look: OperatingLook
  readonly isUnit: boolean
}

function lookedAt(rows: readonly RaciRow[], { model, look, isUnit }: LookedAt): readonly RaciRow[] {
  const { needs, row, whole, part } = look
  if (needs) return rows.filter(({ responsibility }) => needOf(model.roles, responsibility.id) !== undefined)
  if (row !== undefined) return rows.filter(({ responsibility }) => responsibility.id === row)
  if (whole) return rows
  if (part !== undefined) return rows.filter(({ group }) => group === part)
  return isUnit ? rows : rows.filter(({ group }) => group === rows[0]?.group)
}
