import { parentScope, ROOT_SCOPE, scopePathLabel } from '../kinds/scopePaths.ts'
import { type NamedScope, SCOPE_TRAIL_SEPARATOR, scopesByPath } from './scopeTrail.ts'

interface Naming {
  /** What the organisation is called where it has no name. */
  readonly organisation: string
  /** Names the scope above first, which tells apart what is called alike. */
  readonly withParent?: boolean
}

/** What a scope is called on the screen, also one without a name or one that is not listed. */
export function scopeDisplayName(
  path: string,
  scopes: readonly NamedScope[],
  { organisation, withParent = false }: Naming,
): string {
  const nameOf = (each: string) =>
    scopesByPath(scopes).get(each)?.name.trim() || (each === ROOT_SCOPE ? organisation : scopePathLabel(each))
  const above = withParent ? parentScope(path) : undefined
  return above ? [above, path].map(nameOf).join(SCOPE_TRAIL_SEPARATOR) : nameOf(path)
}
