import { standInOf } from '../elements/standIns.ts'
import type { Element } from '../kinds/element.ts'
import { isTechnology } from '../kinds/elementKinds.ts'
import { unitNames } from '../organisation/unitNames.ts'
import type { ElsewhereDescription, LandscapeOptions } from '../technology/landscape.ts'
import { platformTreeOf } from './platformTreeOf.ts'
import { sourcesTo, type TreeIndex } from './treeIndex.ts'

interface TechnologyOf {
  readonly index: TreeIndex
  readonly scope: string
  readonly elements: readonly Element[]
  /** How a reader is told of another scope. */
  nameOf(path: string): string
}

/** What the other scopes add to the technology of one. */
export function technologyElsewhere({ index, scope, elements, nameOf }: TechnologyOf): LandscapeOptions {
  const rows = elements.filter(isTechnology).flatMap(({ id }) => index.rowsOf(id))
  return {
    elsewhere: [...new Set(rows.flatMap((row) => (row.scope === scope ? [] : [row.relation])))],
    tree: platformTreeOf(index),
    sharedElsewhere: index.entries().flatMap(({ id, kind, name, shared, master }) => {
      if (kind !== 'platformService' || !shared || master === undefined || master === scope) return []
      return [{ id, name, where: nameOf(master), realisedBy: sourcesTo(index, id, 'realises') }]
    }),
    describe(id): ElsewhereDescription | undefined {
      const entry = index.lookup(id)
      // Of its own elements the scope knows more than the index.
      if (!entry || entry.master === scope) return undefined
      return { ...entry, ...(entry.master !== undefined && { where: nameOf(entry.master) }) }
    },
    unitName: (id) => unitNames(index.organisation().units).get(id) ?? index.lookup(id)?.name,
  }
}

/**
 * The elements of a scope with the platforms and services of all others. What would fall with a platform may run on one
 * below it that only another scope draws, or use a service that only that scope keeps.
 */
export function withTechnologyElsewhere({
  index,
  scope,
  elements,
}: Omit<TechnologyOf, 'nameOf'>): readonly Element[] {
  const held = new Set(elements.map(({ id }) => id))
  const others = index.entries().flatMap((entry) => {
    const { id, master } = entry
    // The index may still hold what this scope has deleted since.
    if (!isTechnology(entry) || held.has(id) || master === undefined || master === scope) return []
    return [standInOf(entry, master)]
  })
  return [...elements, ...others]
}
