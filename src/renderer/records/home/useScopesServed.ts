import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { type ServedByAccess, useServedBy } from '#renderer/records/scopeFields/useServedBy.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

/** Which units look after the scopes of the organisation, and the ways to change that. */
export function useScopesServed(): ServedByAccess {
  const { scopes } = useShell().repositories
  const { moves, services, todayDay, tree, writable, writes } = useParts()
  const { s, toasts, failed } = services
  return useServedBy({
    index: tree.index,
    scopes,
    writable,
    onTreeChanged: writes.treeChanged,
    notify: toasts.notify,
    failed,
    onOpen: (scope, id) => moves.go({ scope, page: 'element', id }),
    today: todayDay,
    s,
    nameOfScope: useScopeNames(),
  })
}
