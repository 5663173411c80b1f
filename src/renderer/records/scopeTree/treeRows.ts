import { ancestorScopes, isWithinScope, ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { TypeLink } from '#renderer/model/organisation/servedScopes.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { scopesByPath } from '#renderer/model/scopes/scopeTrail.ts'
import { flattenScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import { readOnce } from '#shared/readOnce.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { TreeHoldings } from './holdings.ts'

/** What a page counts of each scope in place of all that it holds. */
export interface TreeTally {
  readonly kind: string
  /** Of the scope alone. */
  own(path: string): number
  /** The scopes that hold the kind, themselves or below them. */
  readonly within: ReadonlySet<string>
  /** Stands over the column of counts. */
  readonly head: string
  /** Names the tab with only the scopes that hold the kind. */
  readonly withLabel: string
  words(count: number): string
}

/** Every scope below, without what lies under a folded one. */
export function visibleRows(tree: ScopeSummary, folded: ReadonlySet<string>): ScopeSummary[] {
  return tree.children.flatMap((child) =>
    folded.has(child.path) ? [child] : [child, ...visibleRows(child, folded)],
  )
}

interface Shown {
  readonly folded: ReadonlySet<string>
  readonly onlyWork: boolean
  /** The paths that a find has found; absent without a find. */
  readonly matching?: ReadonlySet<string> | undefined
  readonly holdings: Pick<TreeHoldings, 'withWork'>
  readonly tally?: Pick<TreeTally, 'within'> | undefined
}

/** The scopes that the tree lists; what is found or filtered shows whatever is folded. */
export function rowsOf(
  tree: ScopeSummary,
  { folded, onlyWork, matching, holdings, tally }: Shown,
): ScopeSummary[] {
  if (!matching && !onlyWork) return visibleRows(tree, folded)
  const withWork = tally?.within ?? holdings.withWork
  return flattenScopes(tree).filter(
    ({ path }) =>
      path !== tree.path && (!matching || matching.has(path)) && (!onlyWork || withWork.has(path)),
  )
}

export function within(path: string, scopes: readonly string[]): boolean {
  return scopes.some((scope) => isWithinScope(path, scope))
}

/** The names of the scopes between the organisation and this one. */
export function pathWords(tree: ScopeSummary, path: string): string {
  const scopes = scopesIn(tree)
  return ancestorScopes(path)
    .filter((above) => above !== ROOT_SCOPE)
    .toReversed()
    .flatMap((above) => scopes.get(above)?.name ?? [])
    .join(' / ')
}

/** Every row that was found asks for its way. */
const scopesIn = readOnce((tree: ScopeSummary) => scopesByPath(flattenScopes(tree)))

export function typeWarns(link: TypeLink | undefined): boolean {
  return link === 'disagrees' || link === 'gone'
}

interface RowSaid {
  /** As shown: a row that was found begins with the scopes above it. */
  readonly named: string
  readonly personal: boolean
  readonly warns: boolean
  readonly unread: boolean
  readonly count: number
}

/** What a row says to those who do not see it. */
export function rowSaid({ named, personal, warns, unread, count }: RowSaid, s: Translate): string {
  const held = count > 0 ? String(count) : ''
  return [
    named,
    warns && s('org.typeMismatch'),
    unread ? s('org.notRead') : held,
    personal && s('org.treePersonal'),
  ]
    .filter(Boolean)
    .join(', ')
}
