import { ROOT_SCOPE, scopePathLabel } from '#renderer/model/kinds/scopePaths.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { scopesByPath } from '#renderer/model/scopes/scopeTrail.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** What a scope is called on the screen, also one without a name or one that is not listed. */
export function namesOfScopes(tree: ScopeSummary, s: Translate): (path: string) => string {
  const scopes = scopesByPath(flattenScopes(tree))
  return (path) =>
    scopes.get(path)?.name.trim() || (path === ROOT_SCOPE ? s('common.organisation') : scopePathLabel(path))
}
