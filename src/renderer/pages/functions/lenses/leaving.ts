import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'

/** Answers whether an element goes, or has gone, as the scope that defines it says. */
export function leaving(
  elements: readonly Element[],
  index: Pick<TreeIndex, 'lookup'>,
): (id: string) => boolean {
  return (id) => {
    const held = recordsById(elements).get(id)
    const { lifecycle, lifecycleDates = {} } = (held && !isStandIn(held) ? held : index.lookup(id)) ?? {}
    return (
      lifecycle === 'retiring' ||
      lifecycleDates.retiring !== undefined ||
      lifecycleDates.retired !== undefined
    )
  }
}
