import { ancestorScopes, ROOT_SCOPE, scopePathLabel } from '#renderer/model/kinds/scopePaths.ts'
import { bareScope } from '#renderer/model/scopes/scopeSummary.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { recordIn, recordOf } from '#shared/files/jsonRecord.ts'
import { SCOPE_FORMAT_VERSION, WORKING_FILE_TYPE } from '#shared/files/scopeFormatVersion.ts'
import { byId } from '#shared/order.ts'

import { SCOPE_FILE } from '../../folderFormat/layout.ts'
import { isOlderHeader, OLDER_GROUP_FILE, OLDER_SCOPE_FILE } from '../../folderFormat/olderHeader.ts'
import { folderAt, textAt } from '../handles/folderFiles.ts'
import type { FileSystemScopeStore } from '../scopes/folderScopeStore.ts'

export interface Upgraded {
  readonly upgraded: number
  readonly created: number
  /** Why scopes stayed as they were, by their paths. */
  readonly failed: ReadonlyMap<string, unknown>
  /** Whether the folder was recorded as it stood before. */
  readonly recorded: 'nothing to record' | 'taken' | 'unavailable'
  /** Files that said more than could be read, and were copied before they were written anew. */
  readonly setAside: readonly string[]
}

const NOTHING_UPGRADED: Upgraded = {
  upgraded: 0,
  created: 0,
  failed: new Map(),
  recorded: 'nothing to record',
  setAside: [],
}

/** Writes the scopes that an earlier version left in today's format, and gives every scope one above it. */
export async function upgradeFolder(
  store: FileSystemScopeStore,
  {
    record = async () => false,
    rootName,
  }: {
    /** Answers whether a snapshot was made. */
    readonly record?: (() => Promise<boolean>) | undefined
    /** How the organisation was called before it had a header of its own. */
    readonly rootName: () => Promise<string | undefined>
  },
): Promise<Upgraded> {
  const outdated = await store.outdated()
  if (outdated.length === 0 || !(await isSigned(store))) return NOTHING_UPGRADED

  const isRecorded = await record().catch(() => false)
  let upgraded = 0
  const failed = new Map<string, unknown>()
  const setAside: string[] = []
  for (const path of outdated) {
    try {
      const scope = await store.load(path)
      if (!scope) throw new Error('the scope did not read')
      setAside.push(...(await store.saveTogether([{ scope, expects: scope.revision, upgrades: true }])))
      upgraded += 1
    } catch (cause) {
      failed.set(path, cause)
    }
  }
  const created = await nameTheFolders(store, failed, await rootName().catch(() => undefined))
  return { upgraded, created, failed, recorded: isRecorded ? 'taken' : 'unavailable', setAside }
}

/**
 * Whether an earlier version has written here. Other tools have files of these names too, also beside scopes of today:
 * theirs stay as they are until somebody edits them here.
 */
async function isSigned(store: FileSystemScopeStore): Promise<boolean> {
  const { headers } = await store.headers(false)
  return headers.some(({ text }) => {
    const { type, version, formatVersion } = recordOf(recordIn(text))
    const isEarlier = typeof version === 'number' && version < SCOPE_FORMAT_VERSION
    return (type === WORKING_FILE_TYPE && isEarlier) || formatVersion !== undefined
  })
}

/** Earlier versions had folders without a header between the organisation and its scopes. Answers how many it named. */
async function nameTheFolders(
  store: FileSystemScopeStore,
  failed: Map<string, unknown>,
  rootName = '',
): Promise<number> {
  const listed = await store.list()
  const known = new Set(flattenScopes(listed).map(({ path }) => path))
  const missing = new Set([...known].flatMap(ancestorScopes).filter((path) => !known.has(path)))
  if (listed.unnamed) missing.add(ROOT_SCOPE)

  let created = 0
  for (const path of [...missing].toSorted(byId)) {
    const isRoot = path === ROOT_SCOPE
    const name = isRoot ? rootName.trim() || listed.name : scopePathLabel(path)
    try {
      if (await holdsHeader(store, path)) continue
      const scope = {
        ...bareScope(path, name),
        kind: isRoot ? ('organisation' as const) : ('domain' as const),
      }
      await store.saveTogether([{ scope, isNew: true }])
      created += 1
    } catch (cause) {
      failed.set(path, cause)
    }
  }
  return created
}

/** Whether a folder holds a scope, be it one whose header is damaged. */
async function holdsHeader({ root }: FileSystemScopeStore, path: string): Promise<boolean> {
  const folder = await folderAt(root, path)
  if (!folder) return false
  if ((await textAt(folder, SCOPE_FILE)) !== undefined) return true
  for (const name of [OLDER_SCOPE_FILE, OLDER_GROUP_FILE]) {
    const text = await textAt(folder, name)
    if (text !== undefined && (isOlderHeader(name, text) || !recordIn(text))) return true
  }
  return false
}
