import { useState } from 'react'

import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { flattenScopes, scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'

interface ScopeUp {
  readonly here: ScopeSummary
  /** Another for each scope. One that a colleague files elsewhere keeps its own, and so what is typed in its fields. */
  readonly mark: number
}

/** The scope whose settings are up. */
export function useScopeUp(tree: ScopeSummary, path: string): ScopeUp {
  const there = scopeAt(tree, path)
  const [last, setLast] = useState({ path, id: there?.id, mark: 0 })
  const isHere = path === last.path
  // The tree tells of the move a moment before the place follows.
  const moved =
    there || !isHere || last.id === undefined
      ? undefined
      : flattenScopes(tree).find(({ id }) => id === last.id)
  const here = there ?? moved ?? tree
  const { id } = here
  const isSame = isHere || (id !== undefined && id === last.id)
  const mark = isSame ? last.mark : last.mark + 1
  if (!isHere || id !== last.id) setLast({ path, id, mark })
  return { here, mark }
}
