import { useState } from 'react'

import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { flattenScopes, scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'

interface SettingsScope {
  readonly here: ScopeSummary
  /** Another for each scope. One that a colleague files elsewhere keeps its own, and so what is typed in its fields. */
  readonly mark: number
}

/** The scope whose settings are up. */
export function useSettingsScope(tree: ScopeSummary, path: string): SettingsScope {
  const [last, setLast] = useState({ path, id: scopeAt(tree, path)?.id, mark: 0 })
  const isHere = path === last.path
  const isLast = ({ id }: ScopeSummary) => id !== undefined && id === last.id
  // The tree tells of the move a moment before the place follows.
  const here = scopeAt(tree, path) ?? (isHere ? flattenScopes(tree).find(isLast) : undefined) ?? tree
  const mark = isHere || isLast(here) ? last.mark : last.mark + 1
  if (!isHere || here.id !== last.id) setLast({ path, id: here.id, mark })
  return { here, mark }
}
