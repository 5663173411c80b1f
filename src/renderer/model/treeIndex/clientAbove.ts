import { ancestorScopes } from '../kinds/scopePaths.ts'
import type { ScopeSummary } from '../scopes/scopeSummary.ts'
import { scopeAt } from './scopeTree.ts'

/** For whom a scope works that names no client itself: the client, else the name, of the nearest scope above with one. */
export function clientAbove(tree: ScopeSummary, path: string): string | undefined {
  for (const above of ancestorScopes(path)) {
    const scope = scopeAt(tree, above)
    const said = scope?.client?.trim() || scope?.name.trim()
    if (said) return said
  }
  return undefined
}
