import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { typeFollowing } from '#renderer/model/organisation/typeFollowing.ts'
import { refusalKey } from '#renderer/model/repositories/writeInScope.ts'
import type { OrganisationAt } from '#renderer/model/treeIndex/organisationAt.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useWritesAcross } from '#renderer/session/acrossScopes/writesAcross.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { asRefused } from '#renderer/shell/writing/asRefused.ts'

/** Lets a scope take the type of a unit that now serves it. Whether that lands or not, the unit serves it. */
export function useFollowType(at: OrganisationAt, day: string) {
  const { t } = useStrings()
  const nameOfScope = useScopeNames()
  const { typeScope } = useWritesAcross()
  const { failed, toasts } = useParts().services

  return async (path: string, unitTypeId: string | undefined): Promise<void> => {
    const { organisation, scopeTypes, unitAt } = at
    const serving = { organisation, scopeTypes, filedIn: (id: string) => unitAt(id)?.scope }
    const followed = typeFollowing(serving, path, unitTypeId, day)
    if (followed === undefined) return
    const written = await typeScope(path, followed).catch(asRefused(failed, 'organisation.followType'))
    const refused = refusalKey(written)
    if (refused === undefined) return
    const type = recordsById(organisation.unitTypes).get(followed)?.name ?? followed
    toasts.notify(`${t('org.typeNotFollowed', { scope: nameOfScope(path), type })} ${t(refused)}`, 'warning')
  }
}
