import { scopeDisplayName } from '#renderer/model/scopes/scopeNames.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** Names the scopes of a listing on the screen. */
export function namesOfScopes(tree: ScopeSummary, s: Translate): (path: string) => string {
  const scopes = flattenScopes(tree)
  return (path) => scopeDisplayName(path, scopes, s('common.organisation'))
}
