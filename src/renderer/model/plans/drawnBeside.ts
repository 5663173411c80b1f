import { nodeFigure, placementRect } from '#renderer/geometry/cardFigures.ts'
import { type Rect, rectsIntersect } from '#renderer/geometry/rectangles.ts'

import { boundaryRect, isSubject } from '../boards/applicationBoundary.ts'
import { placeOn } from '../boards/boardCommands.ts'
import type { BoardOfModel } from '../boards/followedRoutes.ts'
import { newCard } from '../boards/newCard.ts'
import type { Command } from '../commands/command.ts'
import type { Element } from '../kinds/element.ts'
import { type Placement, placedNodes } from '../kinds/placements.ts'
import { recordsById } from '../kinds/remembered.ts'

/** Between a card and that of its successor, in board units. */
const GAP = 40

/**
 * Draws a successor to the right of the card that goes, or as near to that as no card is hidden; on a landscape in the
 * same band and group. The model holds the successor already.
 */
export function drawnBeside(board: BoardOfModel, going: Placement, successor: Element): readonly Command[] {
  const { diagram, model } = board
  const held = recordsById(model.elements)
  const rectOf = (card: Placement): Rect =>
    isSubject(diagram, card.id)
      ? boundaryRect(diagram, held)
      : placementRect(nodeFigure(held.get(card.id) ?? successor, card.zone), card)
  const { x, y, width } = rectOf(going)
  const beside = placementRect(nodeFigure(successor, going.zone), { x: x + width + GAP, y })

  if (diagram.kind === 'layer7') {
    const { zone = 'landscape', group } = going
    const seed = { ...successor, position: beside, zone, ...(group !== undefined && { group }) }
    return newCard(board, successor.id, seed)
  }
  // The containers of an application lie on it.
  const isObstacle = ({ id }: Placement) => successor.kind !== 'component' || !isSubject(diagram, id)
  const taken = placedNodes(diagram).filter(isObstacle).map(rectOf)
  const { x: left, y: top } = pastAll(beside, taken)
  return [placeOn(diagram.id, [{ id: successor.id, x: left, y: top }])]
}

/** A board without an edge has room further to the right. */
function pastAll(card: Rect, taken: readonly Rect[]): Rect {
  const inTheWay = taken.find((other) => rectsIntersect(card, other))
  return inTheWay ? pastAll({ ...card, x: inTheWay.x + inTheWay.width + GAP }, taken) : card
}
