import { nodeFigure, placementRect } from '#renderer/geometry/cardFigures.ts'
import { type Point, type Rect, rectsIntersect } from '#renderer/geometry/rectangles.ts'
import { spotNear } from '#renderer/geometry/spotNear.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'

import { boundaryRect, isSubject } from '../boards/applicationBoundary.ts'
import type { StoredDiagram } from '../kinds/diagram.ts'
import type { Element } from '../kinds/element.ts'
import { type Placement, placedNodes } from '../kinds/placements.ts'
import { recordsById } from '../kinds/remembered.ts'

/** Between a card and that of its successor, in board units. */
const GAP = 40

/** Where the card of a successor comes: to the right of the one that goes, or as near to that as no card is hidden. */
export function successorPlace(
  diagram: StoredDiagram,
  going: Placement,
  successor: Element,
  elements: readonly Element[],
): Point {
  const held = recordsById(elements)
  const rectOf = (card: Placement): Rect =>
    isSubject(diagram, card.id)
      ? boundaryRect(diagram, held)
      : placementRect(nodeFigure(held.get(card.id) ?? successor, card.zone), card)
  // The containers of an application lie on it.
  const isObstacle = ({ id }: Placement) => successor.kind !== 'component' || !isSubject(diagram, id)
  const taken = placedNodes(diagram).filter(isObstacle).map(rectOf)

  const { x, y, width } = rectOf(going)
  const beside = placementRect(nodeFigure(successor, going.zone), { x: x + width + GAP, y })
  if (diagram.kind !== 'layer7') return pastAll(beside, taken)

  const zone = zoneRect(going.zone ?? 'landscape', diagram.geometry ?? {})
  const isInside = beside.x + beside.width <= zone.x + zone.width
  const isFree = isInside && !taken.some((card) => rectsIntersect(beside, card))
  return isFree ? beside : spotNear(beside, zone, taken)
}

/** A board without an edge has room further to the right. */
function pastAll(card: Rect, taken: readonly Rect[]): Point {
  const inTheWay = taken.find((other) => rectsIntersect(card, other))
  return inTheWay ? pastAll({ ...card, x: inTheWay.x + inTheWay.width + GAP }, taken) : card
}
