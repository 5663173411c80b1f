import { placementRect } from '#renderer/geometry/cardFigures.ts'
import { expandRect, rectsIntersect } from '#renderer/geometry/rectangles.ts'

import { isContainerOf } from '../elements/landings.ts'
import { type Placement, placedNodes } from '../kinds/placements.ts'
import { recordsById } from '../kinds/remembered.ts'
import { boundaryGrownBy, boundaryRect, isSubject } from './applicationBoundary.ts'
import type { BoardOfModel } from './followedRoutes.ts'
import { figuresIn } from './seedPlacement.ts'

const LEAST_GAP = 16

/**
 * The cards that have to step aside where containers that come or move widen their application. All that stands
 * on a side keeps its distance together. Else the application would swallow what is not part of it.
 */
export function steppingAside({ model, diagram }: BoardOfModel, moved: readonly Placement[]): Placement[] {
  const subject = diagram.applicationElementId
  const placed = new Set(moved.map(({ id }) => id))
  if (diagram.kind !== 'container' || subject === undefined || placed.has(subject)) return []

  const elements = recordsById(model.elements)
  const containers = moved.filter(({ id }) => isContainerOf(elements, id, subject))
  const before = boundaryRect(diagram, elements)
  const now = boundaryGrownBy(before, containers)
  const [right, bottom] = [before.x + before.width, before.y + before.height]
  const widerBy = {
    left: now.x - before.x,
    right: now.x + now.width - right,
    top: now.y - before.y,
    bottom: now.y + now.height - bottom,
  }

  const figureOf = figuresIn(model)
  const beside = placedNodes(diagram).flatMap((card) => {
    const figure = figureOf(card.id, card.zone)
    const isInside = isSubject(diagram, card.id) || isContainerOf(elements, card.id, subject)
    if (!figure || isInside || placed.has(card.id)) return []
    const rect = placementRect(figure, card)
    const isHit = rectsIntersect(rect, expandRect(now, LEAST_GAP))
    if (rect.x >= right) return [{ card, isHit, dx: widerBy.right, dy: 0 }]
    if (rect.x + rect.width <= before.x) return [{ card, isHit, dx: widerBy.left, dy: 0 }]
    if (rect.y >= bottom) return [{ card, isHit, dx: 0, dy: widerBy.bottom }]
    if (rect.y + rect.height <= before.y) return [{ card, isHit, dx: 0, dy: widerBy.top }]
    return []
  })
  if (!beside.some(({ isHit }) => isHit)) return []
  return beside
    .filter(({ dx, dy }) => dx !== 0 || dy !== 0)
    .map(({ card, dx, dy }) => ({ ...card, x: card.x + dx, y: card.y + dy }))
}
