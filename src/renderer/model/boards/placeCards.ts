import { placementRect } from '#renderer/geometry/cardFigures.ts'
import { followNodeMove } from '#renderer/geometry/followNodeMove.ts'
import { isAutoRoute } from '#renderer/geometry/lineRoutes.ts'
import type { Rect } from '#renderer/geometry/rectangles.ts'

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
    const next = follow(follow(route, relation.sourceId, true), relation.targetId, false)
    return next === route ? [] : [next]
  })
}
