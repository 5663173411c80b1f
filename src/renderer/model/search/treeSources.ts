import { ancestorScopes } from '../kinds/scopePaths.ts'
import type { SearchSource } from './ranking.ts'
import type { SearchedModel } from './recordIndex.ts'
import { type SearchKind, TREE_WIDE_KINDS } from './searchedRecords.ts'

interface SearchedScope {
  readonly path: string
  readonly model: SearchedModel
}

interface TreeGiven {
  /** Where the person is: its records come first, copies of others too. */
  readonly here: SearchedScope
  readonly scopes: readonly SearchedScope[]
  /** The scope that defines an element, as far as any does. */
  masterOf(id: string): string | undefined
}

/** What a search from one place of the tree goes through: after it the scopes above, whose records hold there too. */
export function treeSources({ here, scopes, masterOf }: TreeGiven): readonly SearchSource[] {
  const above = ancestorScopes(here.path)
  const isAbove = ({ path }: SearchedScope) => above.includes(path)
  const others = [
    ...above.flatMap((path) => scopes.find((scope) => scope.path === path) ?? []),
    ...scopes.filter((scope) => scope.path !== here.path && !isAbove(scope)),
  ]
  return [
    { scope: here.path, model: here.model },
    ...others.map(({ path, model }) => ({
      scope: path,
      model,
      keep: (kind: SearchKind, id: string) => !TREE_WIDE_KINDS.has(kind) || (masterOf(id) ?? path) === path,
    })),
  ]
}
