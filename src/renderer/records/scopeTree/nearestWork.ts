import { ancestorScopes } from '#renderer/model/kinds/scopePaths.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'

import { type HeldCounts, totalOf, type TreeHoldings } from './holdings.ts'
import { within } from './treeRows.ts'

export interface NearWork {
  readonly path: string
  readonly name: string
  /** Where it stands as seen from the scope. */
  readonly stands: 'above' | 'below' | 'beside'
  /** What it holds itself. */
  readonly held: HeldCounts
}

const MOST = 3

/** For a scope that holds nothing: where work is, the nearest first. */
export function nearestWork(
  tree: ScopeSummary,
  at: string,
  holdings: Pick<TreeHoldings, 'own'>,
): readonly NearWork[] {
  const scopes = new Map(flattenScopes(tree).map((scope) => [scope.path, scope]))
  const here = scopes.get(at)
  if (!here) return []

  const holding = (found: readonly ScopeSummary[], stands: NearWork['stands']): NearWork[] =>
    found.flatMap(({ path, name }) => {
      const held = holdings.own(path)
      return totalOf(held) > 0 ? [{ path, name, stands, held }] : []
    })
  const above = ancestorScopes(at).flatMap((path) => scopes.get(path) ?? [])
  const beside = above.flatMap(({ children }) =>
    children.filter(({ path }) => !within(at, [path])).flatMap(flattenScopes),
  )
  return [
    ...holding(flattenScopes(here).slice(1), 'below'),
    ...holding(beside, 'beside'),
    ...holding(above, 'above'),
  ].slice(0, MOST)
}
