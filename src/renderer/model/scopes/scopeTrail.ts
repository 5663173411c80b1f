import { readOnce } from '#shared/readOnce.ts'

import { ancestorScopes, ROOT_SCOPE } from '../kinds/scopePaths.ts'

/** A scope as a list names it; a name or a client of blanks is none. */
export interface NamedScope {
  readonly path: string
  readonly name: string
  readonly client?: string | undefined
}

type Named = ReadonlyMap<string, NamedScope>

/** Callers ask it for every scope that they name. */
export const scopesByPath = readOnce(
  (scopes: readonly NamedScope[]): Named => new Map(scopes.map((scope) => [scope.path, scope])),
)

/** The scope and those above it, the nearest first, as far as they are listed. */
function chain(path: string, scopes: Named): readonly NamedScope[] {
  return [path, ...ancestorScopes(path)].flatMap((each) => scopes.get(each) ?? [])
}

function above(path: string, scopes: Named): readonly NamedScope[] {
  return ancestorScopes(path).flatMap((each) => scopes.get(each) ?? [])
}

/** What the organisation is called as seen from a scope below it. */
export function organisationLabel(path: string, scopes: Named): string {
  return nameOfHighest(above(path, scopes))
}

function nameOfHighest(scopes: readonly NamedScope[]): string {
  return scopes.map(({ name }) => name.trim()).findLast((name) => name !== '') ?? ''
}

/** For whom a scope works: said by itself, or else by the nearest scope above that says so. */
export function scopeClient(path: string, scopes: Named): string {
  const listed = chain(path, scopes)
  const client = listed.map((scope) => scope.client?.trim()).find(Boolean)
  return client ?? (organisationLabel(path, scopes) || (listed[0]?.name.trim() ?? ''))
}

export const SCOPE_TRAIL_SEPARATOR = ' › '

/** The names that lead to a scope, without the organisation's. */
export function scopeTrail(path: string, name: (path: string) => string): string {
  const aboveIt = ancestorScopes(path).filter((each) => each !== ROOT_SCOPE)
  return [...aboveIt.toReversed(), path].map(name).join(SCOPE_TRAIL_SEPARATOR)
}
