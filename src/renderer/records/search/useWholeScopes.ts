import { useEffect, useMemo, useState } from 'react'

import type { IndexedModel } from '#renderer/model/repositories/indexedModel.ts'
import { readScopeKnown } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import type { SearchedModel } from '#renderer/model/search/recordIndex.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'
import { readOnce } from '#shared/readOnce.ts'

export interface SearchedScope {
  readonly path: string
  readonly model: SearchedModel
}

interface ListedScope {
  readonly path: string
  readonly id: string | undefined
  readonly updatedAt: string | undefined
  readonly indexed: IndexedModel | undefined
}

interface ReadScope extends Pick<ListedScope, 'indexed' | 'updatedAt'> {
  readonly model: SearchedModel | undefined
}

/** By path, as they were last read of a source: whoever searches again waits only for what has changed since. */
const READ = new WeakMap<ScopeRepository, ReadonlyMap<string, ReadScope>>()

const NONE: ReadonlyMap<string, ReadScope> = new Map<string, never>()

/**
 * Every scope of the organisation with all its views, decisions and texts, which the index leaves out. Each scope
 * answers with what the index has of it until it has been read.
 */
export function useWholeScopes(): readonly SearchedScope[] {
  const { diagnostics, repositories } = useShell()
  const { organisation, tree } = useParts()
  const { scopes } = repositories
  const [read, setRead] = useState(() => READ.get(scopes) ?? NONE)

  const listed = useMemo(() => {
    const models = new Map(tree.models.map(({ path, model }) => [path, model]))
    return flattenScopes(organisation.tree).map(({ path, id, updatedAt }): ListedScope => ({
      path,
      id,
      updatedAt,
      indexed: models.get(path),
    }))
  }, [organisation.tree, tree.models])

  useEffect(() => {
    let isWanted = true
    void readChanged(scopes, listed, READ.get(scopes) ?? NONE).then(({ now, cause }) => {
      READ.set(scopes, now)
      if (isWanted) setRead(now)
      if (cause === undefined) return
      // The next search reads it again, and this one goes on without its texts.
      const message = 'a scope could not be read for the search'
      diagnostics.report({ level: 'error', where: 'paletteViews', message, cause })
    })
    return () => {
      isWanted = false
    }
  }, [scopes, listed, diagnostics])

  return useMemo(
    () =>
      listed.flatMap(({ path, indexed }) => {
        const model = read.get(path)?.model ?? (indexed && withoutComments(indexed))
        return model ? [{ path, model }] : []
      }),
    [listed, read],
  )
}

async function readChanged(
  scopes: ScopeRepository,
  listed: readonly ListedScope[],
  before: ReadonlyMap<string, ReadScope>,
): Promise<{ readonly now: ReadonlyMap<string, ReadScope>; readonly cause?: unknown }> {
  // All are asked for at once: waiting for each scope in turn takes several times as long.
  const answers = await Promise.allSettled(
    listed.map(async ({ path, id, updatedAt, indexed }): Promise<[string, ReadScope]> => {
      const known = before.get(path)
      if (known && known.indexed === indexed && known.updatedAt === updatedAt) return [path, known]
      const scope = await readScopeKnown(scopes, path, id)
      return [path, { updatedAt, indexed, model: scope?.model }]
    }),
  )
  const failed = answers.find((answer) => answer.status === 'rejected')
  const now = new Map(answers.flatMap((answer) => (answer.status === 'fulfilled' ? [answer.value] : [])))
  return failed ? { now, cause: failed.reason } : { now }
}

/** The index keeps of a comment only what it is about. */
const withoutComments = readOnce(({ comments: _comments, ...model }: IndexedModel): SearchedModel => model)
