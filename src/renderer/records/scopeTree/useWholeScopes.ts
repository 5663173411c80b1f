import { useEffect, useMemo, useState } from 'react'

import { isWithinScope } from '#renderer/model/kinds/scopePaths.ts'
import type { IndexedModel } from '#renderer/model/repositories/indexedModel.ts'
import { readScopeKnown, type ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { flattenScopes, isListed } from '#renderer/model/treeIndex/scopeTree.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

interface ListedScope {
  readonly path: string
  readonly id: string | undefined
  /** With the index, what tells that a scope has changed. */
  readonly updatedAt: string | undefined
  readonly indexed: IndexedModel | undefined
}

interface ReadScope extends Pick<ListedScope, 'indexed' | 'updatedAt'> {
  readonly whole: ScopeSnapshot | undefined
}

type ReadScopes = ReadonlyMap<string, ReadScope>

/** By path, as they were last read of a source: whoever asks again waits only for what has changed since. */
const READ = new WeakMap<ScopeRepository, ReadScopes>()

const NONE: ReadScopes = new Map<string, never>()

export interface WholeScopes {
  /** By path, what has been read so far. */
  readonly read: ReadScopes
  /** Each scope has been asked for once; those that would not read are missing. */
  readonly isRead: boolean
}

/**
 * The scopes of a home with all their views, decisions and texts, which the index leaves out, each read again once it
 * has changed. None are read without a home, and where they are more than `most`.
 */
export function useWholeScopes(home: string | undefined, most = Infinity): WholeScopes {
  const { diagnostics, repositories } = useShell()
  const { organisation, tree } = useParts()
  const { scopes } = repositories
  const [held, hold] = useState<{ readonly home?: string; readonly read: ReadScopes }>(() => ({
    read: READ.get(scopes) ?? NONE,
  }))

  const listed = useMemo(() => {
    if (home === undefined || !isListed(organisation.tree)) return undefined
    const models = new Map(tree.models.map(({ path, model }) => [path, model]))
    const within = flattenScopes(organisation.tree).filter(({ path }) => isWithinScope(path, home))
    if (within.length > most) return []
    return within.map(({ path, id, updatedAt }): ListedScope => ({
      path,
      id,
      updatedAt,
      indexed: models.get(path),
    }))
  }, [home, most, organisation.tree, tree.models])

  useEffect(() => {
    if (home === undefined || !listed) return undefined
    let isWanted = true
    void readChanged(scopes, listed, READ.get(scopes) ?? NONE).then(({ now, cause }) => {
      READ.set(scopes, new Map([...(READ.get(scopes) ?? NONE), ...now]))
      if (isWanted) hold({ home, read: now })
      if (cause === undefined) return
      // Whoever asks next reads it again, and this one goes on without it.
      diagnostics.report({ level: 'error', where: 'wholeScopes', message: 'a scope would not read', cause })
    })
    return () => {
      isWanted = false
    }
  }, [home, scopes, listed, diagnostics])

  return home === undefined ? { read: NONE, isRead: true } : { read: held.read, isRead: held.home === home }
}

async function readChanged(
  scopes: ScopeRepository,
  listed: readonly ListedScope[],
  before: ReadScopes,
): Promise<{ readonly now: ReadScopes; readonly cause?: unknown }> {
  // All are asked for at once: waiting for each scope in turn takes several times as long.
  const answers = await Promise.allSettled(
    listed.map(async ({ path, id, updatedAt, indexed }): Promise<[string, ReadScope]> => {
      const known = before.get(path)
      if (known && known.indexed === indexed && known.updatedAt === updatedAt) return [path, known]
      return [path, { updatedAt, indexed, whole: await readScopeKnown(scopes, path, id) }]
    }),
  )
  const failed = answers.find((answer) => answer.status === 'rejected')
  const now = new Map(answers.flatMap((answer) => (answer.status === 'fulfilled' ? [answer.value] : [])))
  return failed ? { now, cause: failed.reason } : { now }
}
