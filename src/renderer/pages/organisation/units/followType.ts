import { typeFollowing } from '#renderer/model/organisation/typeFollowing.ts'
import type { OrganisationAt } from '#renderer/model/treeIndex/organisationAt.ts'
import type { WritesAcross } from '#renderer/session/acrossScopes/writesAcross.ts'

interface Following extends Pick<WritesAcross, 'typeScope'> {
  readonly at: OrganisationAt
  readonly day: string
}

/** Lets a scope take the type of a unit that now serves it. Whether that lands or not, the unit serves it. */
export async function followType(
  { at, typeScope, day }: Following,
  path: string,
  unitTypeId: string | undefined,
): Promise<void> {
  const { organisation, scopeTypes, unitAt } = at
  const serving = { organisation, scopeTypes, filedIn: (id: string) => unitAt(id)?.scope }
  const followed = typeFollowing(serving, path, unitTypeId, day)
  if (followed !== undefined) await typeScope(path, followed).catch(() => undefined)
}
