import { nodeFigure, placementRect } from '#renderer/geometry/cardFigures.ts'
import type { Rect } from '#renderer/geometry/rectangles.ts'
import { boundaryRect, isSubject } from '#renderer/model/boards/applicationBoundary.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { placedNodes } from '#renderer/model/kinds/placements.ts'

import { roomToSayItsType } from './applicationBoundary.ts'

/** Where the cards of a board are drawn, by their element: that of a container board's application is around its containers. */
export function drawnRects(
  diagram: StoredDiagram,
  elements: ReadonlyMap<string, Element>,
): ReadonlyMap<string, Rect> {
  const withRoom = roomToSayItsType(diagram, elements)
  const rects = new Map<string, Rect>()
  for (const placement of placedNodes(diagram)) {
    const { id, zone } = placement
    const element = elements.get(id)
    if (!element) continue
    const rect = isSubject(diagram, id)
      ? boundaryRect(diagram, elements)
      : withRoom(id, placementRect(nodeFigure(element, zone), placement))
    rects.set(id, rect)
  }
  return rects
}
