import type { ListReaders } from '#renderer/kit/list/listView.ts'
import type { Role } from '#renderer/model/kinds/role.ts'
import { lineSaidOf } from '#renderer/model/organisation/saidLines.ts'
import { typesHolding } from '#renderer/model/organisation/slots.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { letterCounts } from '../matrix/dutyWords.ts'
import { nameIn, type OperatingModel } from '../operatingModel.ts'
import { lineWords } from '../readerParts/lineWords.ts'

/** A role as the list shows it. */
export interface RoleRow {
  readonly id: string
  readonly name: string
  readonly role: Role
  readonly isHeld: boolean
  readonly held: string
  readonly line: string
  readonly part: string
}

export function roleRows({ roles, unitTypes }: OperatingModel, t: Translate): RoleRow[] {
  return roles.map((role) => {
    const types = typesHolding(unitTypes, role.id).map(({ name }) => name)
    return {
      id: role.id,
      name: role.name,
      role,
      isHeld: types.length > 0,
      held: types.join(', ') || t('operating.inNoType'),
      line: linesOf(role, roles, t),
      part: letterCounts(role.duties) || t('operating.noPartYet'),
    }
  })
}

/** Whom the holders of a role report to, in a few words. */
function linesOf(role: Role, roles: readonly Role[], t: Translate): string {
  const main = lineWords(lineSaidOf('solid', role), roles, t)
  const dotted = lineSaidOf('dotted', role)?.role
  return dotted === undefined ? main : t('operating.andFunctional', { main, role: nameIn(roles, dotted) })
}

export const ROLE_READERS: ListReaders<RoleRow> = {
  words: ({ name, role: { short = '' }, held, line }) => [name, short, held, line],
  filterBy: {
    part: ({ role }) => (role.duties.length > 0 ? 'has' : 'none'),
    held: ({ isHeld }) => (isHeld ? 'held' : 'nowhere'),
  },
  sortBy: {
    '': ({ name }) => name,
    held: ({ held }) => held,
    line: ({ line }) => line,
    part: ({ role }) => role.duties.length,
  },
}
