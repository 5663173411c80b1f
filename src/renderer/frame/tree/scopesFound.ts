import { ROOT_SCOPE, scopePathLabel } from '#renderer/model/kinds/scopePaths.ts'
import { matchesQuery } from '#renderer/model/lists/searchStems.ts'
import type { ListedScopes } from '#renderer/model/repositories/readScopes.ts'
import { linkHolds } from '#renderer/model/scopes/relevantTo.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { flattenScopes, type ScopeOrder, scopeTree, sortScopes } from '#renderer/model/treeIndex/scopeTree.ts'

/** The paths of the scopes that a find text names, and of those to which a topic of that name matters today. */
export function scopesFound(tree: ScopeSummary, asked: string, today: string): ReadonlySet<string> {
  const scopes = flattenScopes(tree).filter(({ path }) => path !== ROOT_SCOPE)
  const named = scopes.filter(({ name }) => matchesQuery(asked, [name]))
  const related = named.flatMap(({ relevantTo = [] }) => relevantTo.filter((link) => linkHolds(link, today)))
  const paths = new Set([...named, ...related].map(({ path }) => path))
  return new Set(scopes.map(({ path }) => path).filter((path) => paths.has(path)))
}

/**
 * The tree in order, with a bare row for each scope that is there and would not read. It says no name and no day to sort
 * by, and comes after the others beside it.
 */
export function withUnread(
  tree: ListedScopes,
  order?: ScopeOrder,
): { tree: ScopeSummary; unread: ReadonlySet<string> } {
  const unread = new Set((tree.unreadable ?? []).filter((path) => path !== ROOT_SCOPE))
  const rows = [...unread].map((path) => ({ path, name: scopePathLabel(path), diagrams: 0, children: [] }))
  const whole = rows.length > 0 ? scopeTree([...flattenScopes(tree), ...rows]) : tree
  const unreadLast = (scopes: readonly ScopeSummary[]): ScopeSummary[] =>
    scopes
      .map((scope) => ({ ...scope, children: unreadLast(scope.children) }))
      .toSorted((one, other) => Number(unread.has(one.path)) - Number(unread.has(other.path)))
  return { tree: { ...whole, children: unreadLast(sortScopes(whole.children, order)) }, unread }
}
