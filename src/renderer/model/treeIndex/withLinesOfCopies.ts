import { isStandIn, standInOf } from '../elements/standIns.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { standInFor } from './standInFor.ts'
import type { TreeIndex } from './treeIndex.ts'

type Landscape = Pick<StoredModel, 'elements' | 'relations'>

/**
 * A scope with what the scopes that define its copied applications say these run on and use: the lines, the containers
 * at which they begin, and what they lead to.
 */
export function withLinesOfCopies(
  index: TreeIndex,
  scope: string,
  { elements, relations }: Landscape,
): Landscape {
  const held = new Set(elements.map(({ id }) => id))
  const copies = new Set(
    elements.flatMap((element) => (element.kind === 'application' && isStandIn(element) ? [element.id] : [])),
  )
  if (copies.size === 0) return { elements, relations }

  const containers = index.entries().flatMap((entry) => {
    const { id, kind, master, parentId = '' } = entry
    const isMissing = kind === 'component' && copies.has(parentId) && !held.has(id)
    return isMissing && master !== undefined ? [{ ...standInOf(entry, master), parentId }] : []
  })
  const lines = [...copies, ...containers.map(({ id }) => id)].flatMap((id) =>
    index
      .rowsOf(id)
      .filter((row) => row.scope !== scope && row.relation.sourceId === id)
      .flatMap(({ relation }) =>
        relation.type === 'hostedOn' || relation.type === 'uses' ? [relation] : [],
      ),
  )
  const ends = new Set(lines.map(({ targetId }) => targetId))
  const missing = [...ends].flatMap((id) => (held.has(id) ? [] : (standInFor(index, id) ?? [])))
  return { elements: [...elements, ...containers, ...missing], relations: [...relations, ...lines] }
}
