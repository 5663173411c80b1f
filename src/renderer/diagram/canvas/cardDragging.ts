import type { PositionChange } from '@xyflow/react'

import type { BoardNode } from '../items/boardItems.ts'
import { rectOfNode } from '../items/rectOfNode.ts'
import { getHelperLines, type HelperLines, NO_HELPER_LINES } from './alignmentGuides.ts'

export const NO_DRAG: ReadonlySet<string> = new Set<string>()

/** The cards that these changes leave on the way; the same set while these are the same. */
export function draggingAfter(
  held: ReadonlySet<string>,
  changes: readonly PositionChange[],
): ReadonlySet<string> {
  const dragging = new Set(changes.flatMap(({ id, dragging: isDragging }) => (isDragging ? [id] : [])))
  if (dragging.size === 0) return NO_DRAG
  return dragging.size === held.size && [...dragging].every((id) => held.has(id)) ? held : dragging
}

/** Shows a card that is dragged alone where others stand on one line with it, and snaps it there. */
export function snapToOthers(changes: readonly PositionChange[], nodes: readonly BoardNode[]): HelperLines {
  const [change] = changes
  const node = nodes.find(({ id }) => id === change?.id)
  if (changes.length !== 1 || !change?.dragging || !change.position || !node) return NO_HELPER_LINES

  const others = nodes.filter((other) => other !== node).map(rectOfNode)
  const guides = getHelperLines({ ...rectOfNode(node), ...change.position }, others)
  // The canvas goes on from this very object, also when the card is let go: a copy would lose the snap then.
  change.position.x = guides.snapX ?? change.position.x
  change.position.y = guides.snapY ?? change.position.y
  return guides
}
