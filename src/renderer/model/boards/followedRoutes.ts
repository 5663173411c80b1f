import { placementRect } from '#renderer/geometry/cardFigures.ts'
import { containerBoxes } from '#renderer/geometry/containerBoxes.ts'
import { drawnPolyline } from '#renderer/geometry/drawnPolyline.ts'
import { followNodeMove } from '#renderer/geometry/followNodeMove.ts'
import { withLabelAlong } from '#renderer/geometry/labelAlong.ts'
import { moved as movedPoint, squareBends } from '#renderer/geometry/lineBends.ts'
import { clearedRoute, hasPlacedContent, isAutoRoute, routeWithSides } from '#renderer/geometry/lineRoutes.ts'
import { expandRect, type Point, type Rect } from '#renderer/geometry/rectangles.ts'
import { legAxis, segmentMeetsRect } from '#renderer/geometry/segments.ts'
import type { FixedSides } from '#renderer/geometry/sides.ts'

import { edgeRoutesOf, routeFor } from '../kinds/boardRoutes.ts'
import type { RouteRow, StoredDiagram } from '../kinds/diagram.ts'
import { diagramWithLivePlacements, type Placement, placedNode, placedNodes } from '../kinds/placements.ts'
import type { Relation } from '../kinds/relation.ts'
import { recordsById } from '../kinds/remembered.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { same } from '../lists/sameData.ts'
import { boundaryRect } from './applicationBoundary.ts'
import { hoistedEnd } from './containerBoards.ts'
import { figuresIn } from './seedPlacement.ts'

/** So far under its edge a line that runs along a card is under it. */
const UNDER = 1
/** Less than this of a head beside a bend or a corner no longer reads as one. */
const LEAST_HEAD = 6

export interface BoardOfModel {
  readonly model: StoredModel
  readonly diagram: StoredDiagram
}

/**
 * The lines whose bends go along with cards that move. While lines are routed automatically those drawn by hand do;
 * else all. None comes to slant by it: what the router once led is drawn plain again, and the others get a corner.
 */
export function followedRoutes(
  { model, diagram }: BoardOfModel,
  moved: readonly Placement[],
  /** Where the cards also come to be of another kind. */
  becoming = model,
): readonly RouteRow[] {
  const rectOf = rectsIn(model)
  const rectAfter = rectsIn(becoming)
  const elements = recordsById(model.elements)
  const moves = new Map<string, CardMove>(
    moved.map((card) => {
      const held = placedNode(diagram, card.id)
      const isSized = card.width !== held?.width || card.height !== held?.height
      return [card.id, { before: rectOf(held), after: rectAfter(card), isSized }]
    }),
  )
  const subject = diagram.applicationElementId
  const placed = new Map(placedNodes(diagram).map((card) => [card.id, card]))
  if (diagram.kind === 'container') {
    const cards = [...placed.keys()].filter((id) => id !== subject)
    const boxesAt = (when: 'after' | 'before') =>
      containerBoxes(
        new Map(
          cards.flatMap((id) => {
            const rect = moves.has(id) ? moves.get(id)![when] : rectOf(placed.get(id))
            return rect ? [[id, rect]] : []
          }),
        ),
      )
    const after = boxesAt('after')
    for (const [id, box] of boxesAt('before')) moves.set(id, boxMove(box, after.get(id)))
  }
  if (diagram.kind === 'container' && subject !== undefined) {
    const after = boundaryRect(diagramWithLivePlacements(diagram, moved), elements)
    moves.set(subject, boxMove(boundaryRect(diagram, elements), after))
  }
  const moveOf = (cardId: string): CardMove => {
    const there = rectOf(placed.get(cardId))
    return moves.get(cardId) ?? { before: there, after: there }
  }

  const relations = recordsById(model.relations)
  return edgeRoutesOf(diagram).flatMap((route) => {
    const relation = relations.get(route.relationId)
    if (!relation || (isAutoRoute(route) && diagram.autoRoute)) return []
    const source = moveOf(hoistedEnd(elements, diagram, relation.sourceId))
    const target = moveOf(hoistedEnd(elements, diagram, relation.targetId))
    if (!hasMoved(source) && !hasMoved(target)) return []
    const led = followedRoute(route, source, target)
    const next = withLabelAlong(
      led,
      cardsAt('after', source, target),
      route,
      cardsAt('before', source, target),
    )
    return next === route ? [] : [next]
  })
}

/** The route after its cards were moved. */
function followedRoute(route: RouteRow, source: CardMove, target: CardMove): RouteRow {
  const follow = (led: RouteRow, { before, after, isSized }: CardMove, isSource: boolean) =>
    before && after && !isSized ? followNodeMove(led, before, after, isSource) : led
  const together = sharedMove(source, target)
  const next = together ? shifted(route, together) : follow(follow(route, source, true), target, false)

  const after = cardsAt('after', source, target)
  if (!isCrooked(next, after)) return next
  if (isAutoRoute(route)) return clearedRoute(route)
  // Who drew it crooked wants it so.
  return slants(route, cardsAt('before', source, target)) ? next : straightened(next, after)
}

/** The route between cards that are on their way: where these come to lie is known only once they are let go. */
export function routeMeanwhile(route: RouteRow, cards: readonly Rect[]): RouteRow {
  return isCrooked(route, cards) ? straightened(route, cards) : route
}

/** The way of a line that was led from its cards to others. Bends that would slant there go, as do sides it has left. */
export function routeLedTo(
  { model, diagram }: BoardOfModel,
  { id, ...before }: Pick<Relation, 'id' | 'sourceId' | 'targetId'>,
  after: Pick<Relation, 'sourceId' | 'targetId'>,
  sides?: FixedSides,
): RouteRow {
  const rectOf = rectsIn(model)
  const cardsOf = ({ sourceId, targetId }: typeof after) =>
    [sourceId, targetId].flatMap((cardId) => rectOf(placedNode(diagram, cardId)) ?? [])
  const stored = routeFor(diagram, id)
  const route = routeWithSides(stored, id, {
    ...(after.sourceId !== before.sourceId && { sourceSide: undefined }),
    ...(after.targetId !== before.targetId && { targetSide: undefined }),
    ...sides,
  })
  const wasSlanting = stored && slants(stored, cardsOf(before))
  return isCrooked(route, cardsOf(after)) && !wasSlanting ? clearedRoute(route) : route
}

/** Where cards of a board lie. */
export function rectsIn(model: StoredModel) {
  const figureOf = figuresIn(model)
  return (card: Placement | undefined): Rect | undefined => {
    const figure = card && figureOf(card.id, card.zone)
    return figure && placementRect(figure, card)
  }
}

/** Whether a line slants somewhere, turns back on itself or runs under one of its own cards. */
function isCrooked(route: RouteRow, cards: readonly Rect[]): boolean {
  const [source, target] = cards
  if (!source || !target) return false
  const drawn = drawnPolyline(route.waypoints, source, target, route)
  const cores = [source, target].map((card) => expandRect(card, -UNDER))
  const isUnder = drawn.some(
    (to, i) => i > 0 && cores.some((core) => segmentMeetsRect(drawn[i - 1]!, to, core)),
  )
  const turnsBack = drawn.slice(2).some((to, i) => {
    const [before, from] = [drawn[i]!, drawn[i + 1]!]
    return (from.x - before.x) * (to.x - from.x) + (from.y - before.y) * (to.y - from.y) < 0
  })
  if (isUnder || turnsBack || slants(route, cards)) return true
  return isAutoRoute(route) && (endsCramped(drawn, source) || endsCramped(drawn.toReversed(), target))
}

function slants({ waypoints, ...sides }: RouteRow, [source, target]: readonly Rect[]): boolean {
  if (!source || !target) return false
  const drawn = drawnPolyline(waypoints, source, target, sides)
  return drawn.some((to, i) => i > 0 && legAxis(drawn[i - 1]!, to) === 'diagonal')
}

/** Whether a line begins at the corner of its card, or turns before there was room for a head. */
function endsCramped([end, next, ...more]: readonly Point[], { x, y, width, height }: Rect): boolean {
  if (!end || !next) return false
  const isNear = (one: number, other: number) => Math.abs(one - other) < LEAST_HEAD
  const isAtCorner =
    (isNear(end.x, x) || isNear(end.x, x + width)) && (isNear(end.y, y) || isNear(end.y, y + height))
  return isAtCorner || (more.length > 0 && isNear(end.x, next.x) && isNear(end.y, next.y))
}

/** The line without the bends that its cards have come to cover, meeting both of them square on. */
function straightened(route: RouteRow, [source, target]: readonly Rect[]): RouteRow {
  if (!source || !target) return route
  const next = { ...route, waypoints: squareBends(route.waypoints, source, target) }
  return hasPlacedContent(next) ? next : clearedRoute(next)
}

interface CardMove {
  readonly before: Rect | undefined
  readonly after: Rect | undefined
  /** Where the corner of a card was dragged, the lines at its other sides stay. */
  readonly isSized?: boolean
}

function boxMove(before: Rect, after: Rect | undefined): CardMove {
  return { before, after, isSized: before.width !== after?.width || before.height !== after.height }
}

function cardsAt(when: 'after' | 'before', ...moves: readonly CardMove[]): readonly Rect[] {
  return moves.flatMap((move) => move[when] ?? [])
}

function hasMoved({ before, after }: CardMove): boolean {
  return !same(before, after)
}

/** How far both ends of a line moved, where that is the same. */
function sharedMove(source: CardMove, target: CardMove): Point | undefined {
  const [one, other] = [deltaOf(source), deltaOf(target)]
  return one && other && one.x === other.x && one.y === other.y ? one : undefined
}

function deltaOf({ before, after }: CardMove): Point | undefined {
  return before && after && { x: after.x - before.x, y: after.y - before.y }
}

function shifted(route: RouteRow, by: Point): RouteRow {
  if (by.x === 0 && by.y === 0) return route
  const { waypoints, labelPosition } = route
  return {
    ...route,
    waypoints: waypoints.map((point) => movedPoint(point, by)),
    ...(labelPosition && { labelPosition: movedPoint(labelPosition, by) }),
  }
}
