import { ROOT_SCOPE, scopePathLabel } from '../kinds/scopePaths.ts'
import { type NamedScope, scopesByPath } from './scopeTrail.ts'

/** What a scope is called on the screen, also one without a name or one that is not listed. */
export function scopeDisplayName(
  path: string,
  scopes: readonly NamedScope[],
  /** What the organisation is called where it has no name. */
  organisation: string,
): string {
  const name = scopesByPath(scopes).get(path)?.name.trim()
  return name || (path === ROOT_SCOPE ? organisation : scopePathLabel(path))
}
