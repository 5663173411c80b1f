import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { ancestorScopes, ROOT_SCOPE, scopePathLabel } from '#renderer/model/scopes/scopePaths.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { ScopeAncestry } from '../parts/navigation.ts'

type Named = { readonly path: string; readonly name: string }

/** The scopes above one, the organisation first, as a trail leads to it. */
export function crumbsFor(at: string, scopes: readonly Named[], s: Translate): ScopeAncestry['crumbs'] {
  const names = new Map(scopes.map(({ path, name }) => [path, name.trim()]))
  return ancestorScopes(at)
    .toReversed()
    .map((path) => ({
      path,
      name: names.get(path) || (path === ROOT_SCOPE ? s('common.organisation') : scopePathLabel(path)),
    }))
}

/** What the organisation is called for those who work in a scope; the scopes above it are given nearest first. */
export function groupNameOf(above: readonly Pick<ScopeSnapshot, 'model' | 'path'>[]): string {
  return above.map(({ model }) => model.name.trim()).findLast((name) => name !== '') ?? ''
}

/** For whom a scope's work is done: said by itself, or else by the nearest scope above that says so. */
export function groupClientOf(open: ScopeSnapshot, above: readonly ScopeSnapshot[]): string {
  const clients = [open, ...above].map(({ client }) => client?.trim())
  return clients.find(Boolean) ?? (groupNameOf(above) || open.model.name)
}
