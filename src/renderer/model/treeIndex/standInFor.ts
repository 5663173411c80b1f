import { standInOf } from '../elements/standIns.ts'
import type { Element } from '../kinds/element.ts'
import type { TreeIndex } from './treeIndex.ts'

/** The record that this scope would keep of an element that others define. */
export function standInFor(index: TreeIndex, id: string): Element | undefined {
  const entry = index.lookup(id)
  const ref = entry?.master ?? entry?.cachedRef
  return entry && ref !== undefined ? standInOf(entry, ref) : undefined
}
