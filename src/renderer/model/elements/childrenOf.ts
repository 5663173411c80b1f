import type { Element } from '../kinds/element.ts'
import { recordsNaming } from '../lists/changedMap.ts'

const parentOf = ({ parentId }: Element) => (parentId === undefined ? [] : [parentId])

/** The elements right below one, in no order. */
export function childrenOf(elements: ReadonlyMap<string, Element>, id: string): Element[] {
  return recordsNaming(elements, parentOf, id)
}
