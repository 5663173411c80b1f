import { placementRect } from '#renderer/geometry/cardFigures.ts'
import { drawnPolyline } from '#renderer/geometry/drawnPolyline.ts'
import { followNodeMove } from '#renderer/geometry/followNodeMove.ts'
import { moved as movedPoint } from '#renderer/geometry/lineBends.ts'
import { clearedRoute, isAutoRoute } from '#renderer/geometry/lineRoutes.ts'
import type { Point, Rect } from '#renderer/geometry/rectangles.ts'
import { legAxis } from '#renderer/geometry/segments.ts'

import type { Command } from '../commands/command.ts'
import { edgeRoutesOf } from '../kinds/boardRoutes.ts'
import type { RouteRow, StoredDiagram } from '../kinds/diagram.ts'
import { type Placement, placedNode } from '../kinds/placements.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { steppingAside } from './besideBoundary.ts'
import { placeOn } from './boardCommands.ts'
import { routeCommands } from './routeCommands.ts'
import { figuresIn } from './seedPlacement.ts'

export interface BoardOfModel {
  readonly model: StoredModel
  readonly diagram: StoredDiagram
}

/** Puts cards on a board, or moves them, with all that goes along. */
export function placeCards(board: BoardOfModel, cards: readonly Placement[]): readonly Command[] {
  const { id } = board.diagram
  const placed = [...cards, ...steppingAside(board, cards)]
  return [placeOn(id, placed), ...routeCommands(id, followedRoutes(board, placed))]
}

/**
 * The lines whose bends go along with cards that move. While lines are routed automatically those drawn by hand do;
 * else all, and what the router once led is drawn plain again where it would slant.
 */
export function followedRoutes(
  { model, diagram }: BoardOfModel,
  moved: readonly Placement[],
): readonly RouteRow[] {
  const figureOf = figuresIn(model)
  const rectOf = (card: Placement | undefined): Rect | undefined => {
    const figure = card && figureOf(card.id, card.zone)
    return figure && placementRect(figure, card)
  }
  const moves = new Map(
    moved.map((card) => [card.id, { before: rectOf(placedNode(diagram, card.id)), after: rectOf(card) }]),
  )
  const follow = (route: RouteRow, cardId: string, isSource: boolean) => {
    const { before, after } = moves.get(cardId) ?? {}
    return before && after ? followNodeMove(route, before, after, isSource) : route
  }
  const relations = new Map(model.relations.map((relation) => [relation.id, relation]))
  return edgeRoutesOf(diagram).flatMap((route) => {
    const relation = relations.get(route.relationId)
    if (!relation || (isAutoRoute(route) && diagram.autoRoute)) return []
    const { sourceId, targetId } = relation
    if (!moves.has(sourceId) && !moves.has(targetId)) return []
    const together = sharedMove(moves.get(sourceId), moves.get(targetId))
    const next = together ? shifted(route, together) : follow(follow(route, sourceId, true), targetId, false)
    const [source, target] = [sourceId, targetId].map(
      (id) => moves.get(id)?.after ?? rectOf(placedNode(diagram, id)),
    )
    if (isAutoRoute(route) && source && target && slants(next, source, target)) return [clearedRoute(route)]
    return next === route ? [] : [next]
  })
}

function slants(route: RouteRow, source: Rect, target: Rect): boolean {
  const drawn = drawnPolyline(route.waypoints, source, target, route)
  return drawn.some((point, i) => i > 0 && legAxis(drawn[i - 1]!, point) === 'diagonal')
}

interface Move {
  readonly before: Rect | undefined
  readonly after: Rect | undefined
}

/** How far both ends of a line moved, where that is the same. */
function sharedMove(source: Move | undefined, target: Move | undefined): Point | undefined {
  const [one, other] = [deltaOf(source), deltaOf(target)]
  return one && other && one.x === other.x && one.y === other.y ? one : undefined
}

function deltaOf({ before, after }: Partial<Move> = {}): Point | undefined {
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
