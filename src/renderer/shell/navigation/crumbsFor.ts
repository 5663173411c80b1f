import { ancestorScopes, ROOT_SCOPE, scopePathLabel } from '#renderer/model/kinds/scopePaths.ts'
import type { Translate } from '#shared/words/interpolate.ts'

type Named = { readonly path: string; readonly name: string }

/** The scopes above one, the organisation first, as a trail leads to it. */
export function crumbsFor(at: string, scopes: readonly Named[], s: Translate): readonly Named[] {
  const names = new Map(scopes.map(({ path, name }) => [path, name.trim()]))
  return ancestorScopes(at)
    .toReversed()
    .map((path) => ({
      path,
      name: names.get(path) || (path === ROOT_SCOPE ? s('common.organisation') : scopePathLabel(path)),
    }))
}
