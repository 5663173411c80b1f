import type { Responsibility } from '#renderer/model/kinds/responsibility.ts'
import type { Role } from '#renderer/model/kinds/role.ts'
import { accountableFor, dutyOf, raciOf, responsibilityGroups } from '#renderer/model/organisation/duties.ts'
import { inOwnOrder } from '#renderer/model/organisation/ownOrder.ts'
import { byName } from '#shared/order.ts'

import { groupOf } from '../edits/fieldEdits.ts'
import type { OperatingModel } from '../operatingModel.ts'
import type { DutyMark, MatrixView } from './matrixView.ts'

type Lists = Pick<OperatingModel, 'responsibilities' | 'roles'>

export interface MatrixGroup {
  /** The empty text is those without a group. */
  readonly group: string
  readonly responsibilities: readonly Responsibility[]
}

export interface MatrixPart extends MatrixGroup {
  /** How many of them need exactly one accountable role. */
  readonly needing: number
}

/** How many roles are accountable, where that is not exactly one. */
export function needOf(roles: readonly Role[], responsibility: string): number | undefined {
  const count = accountableFor(roles, responsibility).length
  return count === 1 ? undefined : count
}

export function rowsNeeding({ roles, responsibilities }: Lists): Responsibility[] {
  return responsibilities.filter(({ id }) => needOf(roles, id) !== undefined)
}

/** The names of the groups in order, and the empty text last where something has no group. */
export function groupsOf(responsibilities: readonly Responsibility[]): string[] {
  const groups = new Set(responsibilities.map(groupOf))
  const named = [...groups].filter(Boolean).toSorted(byName)
  return groups.has('') ? [...named, ''] : named
}

/** The roles and groups that a view shows. What it picks and is gone counts as not picked. */
export function matrixOf(
  { roles: held, responsibilities }: Lists,
  view: MatrixView,
): { readonly roles: readonly Role[]; readonly groups: readonly MatrixGroup[] } {
  const picked = held.filter(({ id }) => view.roles.includes(id))
  const pickedGroups = groupsOf(responsibilities).filter((group) => view.groups.includes(group))
  const roles = inOwnOrder(picked.length > 0 ? picked : held)
  const rows = inOwnOrder(responsibilities)
    .filter((each) => pickedGroups.length === 0 || pickedGroups.includes(groupOf(each)))
    .filter(({ id }) => picked.length === 0 || hasPart(roles, id))
  const groups = responsibilityGroups(rows)
  if (view.order === 'own') return { roles, groups }

  const heading = ({ short, name }: Role) => short ?? name
  return {
    roles: roles.toSorted((one, other) => byName(heading(one), heading(other))),
    groups: groups
      .map((each) => ({
        ...each,
        responsibilities: each.responsibilities.toSorted((one, other) => byName(one.name, other.name)),
      }))
      .toSorted(
        (one, other) =>
          Number(one.group === '') - Number(other.group === '') || byName(one.group, other.group),
      ),
  }
}

export function hasPart(roles: readonly Role[], responsibility: string): boolean {
  return roles.some((role) => raciOf(role, responsibility) !== undefined)
}

export function markOf(role: Role, responsibility: string): DutyMark | undefined {
  const duty = dutyOf(role, responsibility)
  return duty && (duty.certainty ?? 'unsaid')
}

/** All groups with their rows; with a unit's roles only the rows in which one of these has a part. */
export function raciParts(
  { roles, responsibilities }: Lists,
  unitRoles: readonly string[] | undefined,
): MatrixPart[] {
  const asked = unitRoles && roles.filter(({ id }) => unitRoles.includes(id))
  return responsibilityGroups(inOwnOrder(responsibilities)).map(({ group, responsibilities: all }) => {
    const rows = asked ? all.filter(({ id }) => hasPart(asked, id)) : all
    const needing = rows.filter(({ id }) => needOf(roles, id) !== undefined).length
    return { group, responsibilities: rows, needing }
  })
}
