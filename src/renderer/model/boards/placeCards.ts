import { placementRect } from '#renderer/geometry/cardFigures.ts'
import { followNodeMove } from '#renderer/geometry/followNodeMove.ts'
import { moved as movedPoint } from '#renderer/geometry/lineBends.ts'
import { isAutoRoute } from '#renderer/geometry/lineRoutes.ts'
import type { Point, Rect } from '#renderer/geometry/rectangles.ts'

import type { Command } from '../commands/command.ts'
import { edgeRoutesOf } from '../kinds/boardRoutes.ts'
import type { RouteRow, StoredDiagram } from '../kinds/diagram.ts'
import { type Placement, placedNode } from '../kinds/placements.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { steppingAside } from './besideBoundary.ts'
import { placeOn } from './boardCommands.ts'
import { routeCommands } from './routeCommands.ts'
import { figuresIn } from './seedPlacement.ts'

interface Board {
  readonly model: StoredModel
  readonly diagram: StoredDiagram
}

/** Puts cards on a board, or moves them, with all that goes along. */
export function placeCards(board: Board, cards: readonly Placement[]): readonly Command[] {
  const { id } = board.diagram
  const placed = [...cards, ...steppingAside(board, cards)]
  return [placeOn(id, placed), ...routeCommands(id, followedRoutes(board, placed))]
}

/** The lines drawn by hand whose bends go along with cards that move. */
export function followedRoutes({ model, diagram }: Board, moved: readonly Placement[]): readonly RouteRow[] {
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
    if (!relation || isAutoRoute(route)) return []
    const together = sharedMove(moves.get(relation.sourceId), moves.get(relation.targetId))
    const next = together
      ? shifted(route, together)
      : follow(follow(route, relation.sourceId, true), relation.targetId, false)
    return next === route ? [] : [next]
  })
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
