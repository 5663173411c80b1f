import type { Element } from '../kinds/element.ts'
import type { ElementKind } from '../kinds/elementKinds.ts'
import { renumbered } from '../organisation/ownOrder.ts'
import { childrenInOrder } from './functionTree.ts'

function siblings(elements: readonly Element[], kind: ElementKind, parentId?: string): readonly Element[] {
  return childrenInOrder(elements, parentId).filter((element) => element.kind === kind)
}

/** The places that change when an element moves among its siblings; none when it would leave their list. */
export function moveAmongSiblings(
  elements: readonly Element[],
  id: string,
  by: number,
): readonly { readonly id: string; readonly order: number }[] {
  const moving = elements.find((element) => element.id === id)
  if (!moving) return []
  const list = siblings(elements, moving.kind, moving.parentId)
  const at = list.indexOf(moving)
  return list[at + by] ? renumbered(list, at, at + by) : []
}

/**
 * The place of a new last child, also of the first: a folder keeps elements by their ids, and what has no place stands in
 * that order once it is read again. Where a sibling has none, the new one does without too.
 */
export function nextOrder(
  elements: readonly Element[],
  kind: ElementKind,
  parentId?: string,
): number | undefined {
  const last = siblings(elements, kind, parentId).at(-1)
  if (!last) return 1
  return last.order === undefined ? undefined : last.order + 1
}
