import type { PositionChange } from '@xyflow/react'

import { isContainerOf } from '#renderer/model/elements/landings.ts'
import { placedNodes } from '#renderer/model/kinds/placements.ts'

import type { CardMove } from '../editor/editorActions.ts'
import type { EditorParts } from '../editorShell/editorParts.ts'
import { boundaryRect, isSubject } from '../items/applicationBoundary.ts'
import type { BoardNode } from '../items/boardItems.ts'
import { getHelperLines, type HelperLines, NO_HELPER_LINES, rectOfNode } from './alignmentGuides.ts'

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

/** The moves, with those of the containers that an application takes along on its own board; these come last. */
export function withContainers(
  { state: { model }, diagram, board }: EditorParts,
  moves: readonly CardMove[],
): readonly CardMove[] {
  const application = moves.find(({ id }) => isSubject(diagram, id))
  if (!application) return moves
  const elements = new Map(model.elements.map((element) => [element.id, element]))
  const drawn = boundaryRect(diagram, elements, board.showDeployment)
  const [dx, dy] = [application.x - drawn.x, application.y - drawn.y]
  const moving = new Set(moves.map(({ id }) => id))
  const shifted = placedNodes(diagram).map(({ id, x, y }) => ({ id, x: x + dx, y: y + dy }))
  // Its box may be drawn larger than it is stored.
  const box = shifted.find(({ id }) => id === application.id) ?? application
  return [
    ...moves.map((move) => (move === application ? box : move)),
    ...shifted.filter(({ id }) => !moving.has(id) && isContainerOf(elements, id, application.id)),
  ]
}

/** Shows a card that is dragged alone where others stand on one line with it, and snaps it there. */
export function snapToOthers(changes: readonly PositionChange[], nodes: readonly BoardNode[]): HelperLines {
  const [change] = changes
  const node = nodes.find(({ id }) => id === change?.id)
  if (changes.length !== 1 || !change?.dragging || !change.position || !node) return NO_HELPER_LINES

  const others = nodes.filter((other) => other !== node).map((other) => rectOfNode(other, other.position))
  const guides = getHelperLines(rectOfNode(node, change.position), others)
  // The canvas goes on from this very object, also when the card is let go: a copy would lose the snap then.
  change.position.x = guides.snapX ?? change.position.x
  change.position.y = guides.snapY ?? change.position.y
  return guides
}
