import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

/** What a copy of the organisation holds, in words. The open scope may have more views than were listed, or be listed no more. */
export function copyAbout(
  tree: ScopeSummary,
  s: Translate,
  open?: { readonly path: string; readonly views: number },
): { readonly name: string; readonly holds: string } {
  const viewsAt = new Map(flattenScopes(tree).map(({ path, diagrams }) => [path, diagrams]))
  if (open) viewsAt.set(open.path, open.views)
  const views = [...viewsAt.values()].reduce((total, count) => total + count, 0)
  return {
    name: tree.name.trim() || s('common.organisation'),
    holds: s('seal.holds', {
      scopes: plural(s, { one: 'org.scopesOne', other: 'org.scopesOther' }, viewsAt.size),
      views: plural(s, { one: 'seal.viewsOne', other: 'seal.viewsOther' }, views),
    }),
  }
}
