import { byId, byName } from '#shared/order.ts'
import { readOnce } from '#shared/readOnce.ts'
import { SCOPE_KINDS } from '#shared/vocabulary.ts'

import { type ScopeKind, isScopeKind } from '../kinds/scopeKinds.ts'
import { ancestorScopes, isWithinScope, ROOT_SCOPE, scopePathLabel } from '../kinds/scopePaths.ts'
import { grouped } from '../lists/grouped.ts'
import { steady } from '../lists/sameData.ts'
import type { ScopeSummary } from '../scopes/scopeSummary.ts'
import { TOPICS_PLACE } from './topics.ts'

export type ScopeOrder = 'name' | 'updated'

/** The tree under the organisation; a scope whose parent is missing hangs under the nearest one above it. */
export function scopeTree(summaries: readonly ScopeSummary[], rootName = ''): ScopeSummary {
  const unnamedRoot: ScopeSummary = {
    path: ROOT_SCOPE,
    name: rootName,
    unnamed: true,
    diagrams: 0,
    children: [],
  }
  const listed = new Map([unnamedRoot, ...summaries].map((summary) => [summary.path, summary]))

  const pathsUnder = grouped([...listed.keys()].toSorted(byId), (path) => {
    const parent = ancestorScopes(path).find((above) => listed.has(above))
    return parent === undefined ? [] : [parent]
  })

  const withChildren = (summary: ScopeSummary): ScopeSummary => ({
    ...summary,
    children: (pathsUnder.get(summary.path) ?? []).flatMap((path) => {
      const child = listed.get(path)
      return child ? [withChildren(child)] : []
    }),
  })
  return withChildren(listed.get(ROOT_SCOPE) ?? unnamedRoot)
}

/** Stands in until the tree has been listed. */
export const NOT_LISTED: ScopeSummary = Object.freeze(scopeTree([]))

export function isListed(root: ScopeSummary): boolean {
  return root !== NOT_LISTED
}

/**
 * The tree without when its scopes were last changed, which every edit changes: the very same until they say something
 * else, so that what is worked out of it stays.
 */
export const withoutTimes = readOnce(<Root extends ScopeSummary>(root: Root): Root =>
  isListed(root) ? (asBefore(untimed(root)) as Root) : root,
)
const asBefore = steady<ScopeSummary>()

function untimed({ updatedAt: _, ...scope }: ScopeSummary): ScopeSummary {
  return { ...scope, children: scope.children.map(untimed) }
}

/** A scope and all below it, parents before their children. */
export function flattenScopes(root: ScopeSummary): ScopeSummary[] {
  return [root, ...root.children.flatMap(flattenScopes)]
}

export function scopeAt(root: ScopeSummary, path: string): ScopeSummary | undefined {
  return byPath(root).get(path)
}

const byPath = readOnce(
  (root: ScopeSummary) => new Map(flattenScopes(root).map((scope) => [scope.path, scope])),
)

/** The tree without what belongs to one person only. */
export function sharedScopes(root: ScopeSummary): ScopeSummary {
  const children = root.children.filter(({ personal }) => !personal).map(sharedScopes)
  const isWhole =
    children.length === root.children.length && children.every((child, at) => child === root.children[at])
  return isWhole ? root : { ...root, children }
}

/** Sorts at every level; personal scopes come last in either order. */
export function sortScopes(scopes: readonly ScopeSummary[], order: ScopeOrder = 'name'): ScopeSummary[] {
  const newestFirst = (one: ScopeSummary, other: ScopeSummary) =>
    order === 'updated' ? byId(other.updatedAt ?? '', one.updatedAt ?? '') : 0

  return scopes
    .map((scope) => ({ ...scope, children: sortScopes(scope.children, order) }))
    .toSorted(
      (one, other) =>
        Number(one.personal ?? false) - Number(other.personal ?? false) ||
        newestFirst(one, other) ||
        byName(one.name, other.name) ||
        byName(one.path, other.path),
    )
}

/** The segments that a new scope under this one may not take. */
export function namesUnder(scope: ScopeSummary | undefined): string[] {
  return (scope?.children ?? []).map(({ path }) => scopePathLabel(path))
}

/** How many scopes below are of each kind; those of none come last. */
export function countScopeKinds(root: ScopeSummary): { kind?: ScopeKind; count: number }[] {
  const scopes = below(root).filter(({ path, unitTypeId }) => !unitTypeId && path !== TOPICS_PLACE)
  const ofKind = SCOPE_KINDS.map((kind) => ({
    kind,
    count: scopes.filter((scope) => scope.kind === kind).length,
  }))
  const ofNone = { count: scopes.filter(({ kind }) => !isScopeKind(kind)).length }
  return [...ofKind, ofNone].filter(({ count }) => count > 0)
}

/** How many scopes below are of each unit type, in the order in which the tree tells them. */
export function countScopeTypes(root: ScopeSummary): { unitTypeId: string; count: number }[] {
  const counts = new Map<string, number>()
  for (const { unitTypeId } of below(root)) {
    if (unitTypeId) counts.set(unitTypeId, (counts.get(unitTypeId) ?? 0) + 1)
  }
  return Array.from(counts, ([unitTypeId, count]) => ({ unitTypeId, count }))
}

function below(root: ScopeSummary): ScopeSummary[] {
  return flattenScopes(root).slice(1)
}

/** When any scope that others see was last changed. */
export function newestChange(root: ScopeSummary): string | undefined {
  const times = flattenScopes(sharedScopes(root)).flatMap(({ updatedAt }) => updatedAt ?? [])
  return times.toSorted(byId).at(-1)
}

/** The scope that could not be read and stands at a path or above it. */
export function unreadableAt(
  listing: { readonly unreadable?: readonly string[] | undefined },
  path: string,
): string | undefined {
  return listing.unreadable?.find((unread) => isWithinScope(path, unread))
}

/** Whether the scope with that id has gone. One that nobody can read may be there still, and one without an id was never stored. */
export function isGoneFrom(
  tree: ScopeSummary & { readonly unreadable?: readonly string[] },
  { id, path }: { readonly id: string; readonly path: string },
): boolean {
  const isThere = flattenScopes(tree).some((scope) => scope.id === id)
  return id !== '' && !isThere && unreadableAt(tree, path) === undefined
}
