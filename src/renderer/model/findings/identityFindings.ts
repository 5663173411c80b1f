import type { Finding } from '../checks/finding.ts'
import { provable } from '../checks/provable.ts'
import { recordsById } from '../kinds/remembered.ts'
import { ROOT_SCOPE } from '../kinds/scopePaths.ts'
import type { IndexEntry } from '../treeIndex/indexEntry.ts'
import { applicationOf, sourcesTo, type TreeIndex } from '../treeIndex/treeIndex.ts'

/** Where scopes do not agree on what an element is, or on who defines it. */
export function identityFindings(index: TreeIndex, entries = index.entries()): readonly Finding[] {
  return provable(
    entries.flatMap((entry) => findingsOn(index, entry)),
    index.unread(),
  )
}

function findingsOn(index: TreeIndex, entry: IndexEntry): readonly Finding[] {
  const { id, name, master, conflict = [], kindClash = [], stale } = entry
  const amongOthers = (key: Finding['key'], paths: readonly string[]) =>
    paths.map((scope) => ({ key, scope, id, name, scopes: paths.filter((path) => path !== scope) }))
  return [
    ...amongOthers('check.conflict', conflict),
    ...amongOthers('check.kindClash', kindClash),
    ...stale.map((scope) => ({
      key: 'check.drift' as const,
      scope,
      id,
      name,
      ...(master !== undefined && { scopes: [master] }),
    })),
    ...(master === undefined
      ? entry.drawnIn.map((scope) => ({ key: 'check.dangling' as const, scope, id, name }))
      : findingsOnMaster(index, entry, master)),
  ]
}

function findingsOnMaster(
  index: TreeIndex,
  { id, name, kind, parentId, shared }: IndexEntry,
  scope: string,
): readonly Finding[] {
  if (kind === 'function') {
    return isProposed(index, scope, parentId) ? [{ key: 'check.proposal', scope, id, name }] : []
  }
  if (kind !== 'platformService' || shared) return []

  const { outside } = offeredBeyond(index, id)
  if (outside.length === 0) return []
  return [
    {
      key: 'check.offeredNotShared',
      scope,
      id,
      name,
      fields: outside.map((application) => application.id),
      detail: outside.map((application) => application.name).join(', '),
    },
  ]
}

/** A scope proposes a function where it puts one of its own under a function that another scope defines. */
function isProposed(index: TreeIndex, scope: string, parentId: string | undefined): boolean {
  if (scope === ROOT_SCOPE || parentId === undefined) return false
  return index.lookup(parentId)?.drawnIn.includes(scope) ?? false
}

interface OfferedBeyond {
  /** The units that look after the service. */
  readonly maintainers: readonly string[]
  /** The applications of other units that use it. */
  readonly outside: readonly { readonly id: string; readonly name: string; readonly partyId: string }[]
}

function offeredBeyond(index: TreeIndex, serviceId: string): OfferedBeyond {
  const maintainers = sourcesTo(index, serviceId, 'assigned')
  if (maintainers.length === 0) return { maintainers, outside: [] }

  const using = sourcesTo(index, serviceId, 'uses').flatMap((id) => applicationOf(index, id) ?? [])
  const applications = recordsById(using)
  return {
    maintainers,
    outside: [...applications.values()].flatMap(({ id, name, partyId }) =>
      partyId !== undefined && !maintainers.includes(partyId) ? [{ id, name, partyId }] : [],
    ),
  }
}
