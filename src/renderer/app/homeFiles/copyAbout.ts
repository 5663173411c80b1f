import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

/** What a copy of the organisation holds, in words. The open scope may have more views than were listed. */
export function copyAbout(
  tree: ScopeSummary,
  s: Translate,
  open?: { readonly path: string; readonly views: number },
): { readonly name: string; readonly holds: string } {
  const scopes = flattenScopes(tree)
  const views = scopes.reduce(
    (total, { path, diagrams }) => total + (open?.path === path ? open.views : diagrams),
    0,
  )
  return {
    name: tree.name.trim() || s('common.organisation'),
    holds: s('seal.holds', {
      scopes: plural(s, { one: 'org.scopesOne', other: 'org.scopesOther' }, scopes.length),
      views: plural(s, { one: 'seal.viewsOne', other: 'seal.viewsOther' }, views),
    }),
  }
}
