import { useCallback, useMemo, useState } from 'react'

import { toggled } from '#renderer/model/lists/toggled.ts'
import type { ListedScopes } from '#renderer/model/repositories/readScopes.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'

import { useLatest } from '../places/useLatest.ts'

export interface ScopeFolds {
  /** The paths of the folded scopes. */
  readonly collapsed: ReadonlySet<string>
  readonly toggleCollapsed: (path: string) => void
  readonly openAll: () => void
  readonly foldAll: () => void
}

const NONE: ReadonlySet<string> = new Set()

/** Every scope is folded until it is opened, so one that is added later comes folded too, and one that did not read. */
export function useScopeFolds(tree: ListedScopes): ScopeFolds {
  const [unfolded, setUnfolded] = useState(NONE)
  const paths = useMemo(
    () => [...flattenScopes(tree).map(({ path }) => path), ...(tree.unreadable ?? [])],
    [tree],
  )
  const latest = useLatest(paths)

  const collapsed = useMemo(() => new Set(paths.filter((path) => !unfolded.has(path))), [paths, unfolded])
  const toggleCollapsed = useCallback((path: string) => setUnfolded((set) => toggled(set, path)), [])
  const openAll = useCallback(() => setUnfolded(new Set(latest.current)), [latest])
  const foldAll = useCallback(() => setUnfolded(NONE), [])
  return useMemo(
    () => ({ collapsed, toggleCollapsed, openAll, foldAll }),
    [collapsed, toggleCollapsed, openAll, foldAll],
  )
}
