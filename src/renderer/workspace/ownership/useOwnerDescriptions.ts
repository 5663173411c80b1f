import { useCallback, useState } from 'react'

import { isStandIn } from '#renderer/model/elements/standIns.ts'
import { type ListedScopes, readScopeKnown } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import type { IndexEntry } from '#renderer/model/treeIndex/indexEntry.ts'
import { scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'

/** What the scope that defines an element says of it; nothing while that is being read. */
export type DescriptionOf = (entry: Pick<IndexEntry, 'id' | 'master'>) => string | undefined

/** By the path of a scope, then by element. */
type Descriptions = ReadonlyMap<string, ReadonlyMap<string, string>>

/**
 * The descriptions of elements that the open scope only draws. A scope is read once somebody looks at an element of it:
 * the top of an organisation may draw some of every other scope.
 */
export function useOwnerDescriptions(scopes: ScopeRepository, tree: ListedScopes): DescriptionOf {
  const [read, setRead] = useState<Descriptions>(new Map())
  const listing = useLatest(tree)
  const [ask] = useState(() =>
    askingTogether(
      (path) => scopeAt(listing.current, path)?.updatedAt,
      async (paths) => {
        const described = await Promise.all(
          paths.map(async (path) => {
            const id = scopeAt(listing.current, path)?.id
            return [path, await describedIn(scopes, path, id).catch(() => undefined)] as const
          }),
        )
        const come = described.flatMap(([path, said]) => (said ? [[path, said] as const] : []))
        if (come.length > 0) setRead((before) => new Map([...before, ...come]))
        return described.flatMap(([path, said]) => (said ? [] : path))
      },
    ),
  )

  return useCallback(
    ({ id, master }) => {
      if (master === undefined) return undefined
      ask(master)
      return read.get(master)?.get(id)
    },
    [ask, read],
  )
}

/**
 * Reads all that is asked for during one drawing at once, and nothing again that was not written since. `read` answers
 * what could not be read, for which the next drawing asks again.
 */
function askingTogether(
  writtenAt: (path: string) => string | undefined,
  read: (paths: readonly string[]) => Promise<readonly string[]>,
) {
  const asked = new Map<string, string | undefined>()
  let waiting: string[] = []
  return (path: string) => {
    const at = writtenAt(path)
    if (asked.has(path) && asked.get(path) === at) return
    asked.set(path, at)
    if (waiting.push(path) > 1) return
    queueMicrotask(() => {
      void read(waiting).then((failed) => failed.forEach((each) => asked.delete(each)))
      waiting = []
    })
  }
}

async function describedIn(
  scopes: ScopeRepository,
  path: string,
  id: string | undefined,
): Promise<ReadonlyMap<string, string>> {
  const kept = await readScopeKnown(scopes, path, id)
  return new Map(
    kept?.model.elements.flatMap((element) =>
      !isStandIn(element) && element.description ? [[element.id, element.description] as const] : [],
    ),
  )
}
