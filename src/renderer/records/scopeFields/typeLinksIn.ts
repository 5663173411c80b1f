import { type TypeLink, typeLinkOf } from '#renderer/model/organisation/servedScopes.ts'
import { isServable } from '#renderer/model/organisation/servedScopes.ts'
import { servingUnits } from '#renderer/model/organisation/servingUnits.ts'
import { filedInBy } from '#renderer/model/treeIndex/serveScopeBy.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'

/** How the type of each scope fits the units that serve it. Every row of a tree asks, again at each drawing. */
export function typeLinksIn(index: TreeIndex, day: string): (path: string) => TypeLink | undefined {
  const known = new Map<string, TypeLink>()
  const organisation = index.organisation()
  const filedIn = filedInBy(index)
  const types = new Set(organisation.unitTypes.map(({ id }) => id))
  return (path) => {
    if (!isServable(path) || types.size === 0) return undefined
    const link = known.get(path) ?? linkAt(path)
    known.set(path, link)
    return link
  }

  function linkAt(path: string): TypeLink {
    const unitTypeId = index.scopeTypes().get(path)
    const serving = servingUnits(organisation, path, day, filedIn).units
    const served = serving.flatMap(({ unitTypeId: type }) => type ?? [])
    return typeLinkOf(unitTypeId === undefined ? {} : { unitTypeId }, served, (id) => types.has(id))
  }
}
