import type { Element } from '../kinds/element.ts'
import type { TreeIndex } from './treeIndex.ts'

/** Whether an element is wholly a scope's own, else which scope defines it. */
export type EditRights = { readonly all: true } | { readonly all: false; readonly owner?: string }

export function mayEdit(
  id: string,
  scope: string,
  index: Pick<TreeIndex, 'lookup'>,
  /** As the scope itself holds it. */
  held?: Pick<Element, 'ref'>,
): EditRights {
  const entry = index.lookup(id)
  const isStandIn = held ? held.ref !== undefined : (entry?.drawnIn.includes(scope) ?? false)
  if (!isStandIn) return { all: true }
  const owner = entry?.master ?? (held?.ref === scope ? undefined : held?.ref)
  return { all: false, ...(owner !== undefined && { owner }) }
}
