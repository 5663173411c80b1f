import { ROOT_SCOPE, scopePathLabel } from '#renderer/model/kinds/scopePaths.ts'
import { matchesQuery } from '#renderer/model/lists/searchStems.ts'
import type { ListedScopes } from '#renderer/model/repositories/readScopes.ts'
import { linkHolds } from '#renderer/model/scopes/relevantTo.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { flattenScopes, scopeTree } from '#renderer/model/treeIndex/scopeTree.ts'

/** The paths of the scopes that a find text names, and of those to which a topic of that name matters today. */
export function scopesFound(tree: ScopeSummary, asked: string, today: string): ReadonlySet<string> {
  const scopes = flattenScopes(tree).filter(({ path }) => path !== ROOT_SCOPE)
  const named = scopes.filter(({ name }) => matchesQuery(asked, [name]))
  const related = named.flatMap(({ relevantTo = [] }) => relevantTo.filter((link) => linkHolds(link, today)))
  const paths = new Set([...named, ...related].map(({ path }) => path))
  return new Set(scopes.map(({ path }) => path).filter((path) => paths.has(path)))
}

/** The tree with a bare row for each scope that is there and would not read. */
export function withUnread(tree: ListedScopes): { tree: ScopeSummary; unread: ReadonlySet<string> } {
  const unread = (tree.unreadable ?? []).filter((path) => path !== ROOT_SCOPE)
  const rows = unread.map((path) => ({ path, name: scopePathLabel(path), diagrams: 0, children: [] }))
  return {
    tree: unread.length > 0 ? scopeTree([...flattenScopes(tree), ...rows]) : tree,
    unread: new Set(unread),
  }
}
