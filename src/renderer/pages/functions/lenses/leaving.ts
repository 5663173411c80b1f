import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'

type Lifecycle = Partial<Pick<Element, 'lifecycle' | 'lifecycleDates'>>

/** An element as the scope that defines it has it. */
export function definitionOf(
  id: string,
  elements: readonly Element[],
  index: Pick<TreeIndex, 'lookup'>,
): Lifecycle | undefined {
  const held = recordsById(elements).get(id)
  return held && !isStandIn(held) ? held : index.lookup(id)
}

/** Answers whether an element goes, or has gone. */
export function leaving(
  elements: readonly Element[],
  index: Pick<TreeIndex, 'lookup'>,
): (id: string) => boolean {
  return (id) => {
    const { lifecycle, lifecycleDates = {} } = definitionOf(id, elements, index) ?? {}
    const { retiring, retired } = lifecycleDates
    return lifecycle === 'retiring' || retiring !== undefined || retired !== undefined
  }
}
