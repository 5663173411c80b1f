import { isScopeBelow } from '../kinds/scopePaths.ts'
import type { TreeIndex } from '../treeIndex/treeIndex.ts'

/** By function, the scopes below one that have taken it up. */
export function takenUpBelow(index: TreeIndex, scope: string): ReadonlyMap<string, readonly string[]> {
  return new Map(
    index.entries().flatMap(({ id, kind, drawnIn }) => {
      const below = kind === 'function' ? drawnIn.filter((path) => isScopeBelow(path, scope)) : []
      return below.length > 0 ? [[id, below] as const] : []
    }),
  )
}
