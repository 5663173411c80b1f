import { placementRect } from '#renderer/geometry/cardFigures.ts'
import { drawnPolyline } from '#renderer/geometry/drawnPolyline.ts'
import { followNodeMove } from '#renderer/geometry/followNodeMove.ts'
import { isAutoRoute } from '#renderer/geometry/lineRoutes.ts'
import type { Rect } from '#renderer/geometry/rectangles.ts'
import { legAxis } from '#renderer/geometry/segments.ts'
import { placeOn } from '#renderer/model/boards/boardCommands.ts'
import { figuresIn } from '#renderer/model/boards/seedPlacement.ts'
import { edgeRoutesOf } from '#renderer/model/kinds/boardRoutes.ts'
import type { RouteRow } from '#renderer/model/kinds/diagram.ts'
import { type Placement, placedNode, placedNodes } from '#renderer/model/kinds/placements.ts'
import { given } from '#shared/given.ts'

import { EMPTY_SELECTION } from '../editor/boardSelection.ts'
import type { CardMove } from '../editor/editorActions.ts'
import { steppingAside } from './besideBoundary.ts'
import type { BoardEdit, OpenBoard } from './boardEdit.ts'
import { clearedRoute, routeCommands } from './storedRoutes.ts'

export function movePlacements(open: OpenBoard, moves: readonly CardMove[]): BoardEdit | undefined {
  const { diagram } = open
  const held = new Map(placedNodes(diagram).map((card) => [card.id, card]))
  const asked = moves.flatMap((move): Placement[] => {
    const card = held.get(move.id)
    if (!card) return []
    const { zone: _zone, group: _group, ...rest } = card
    const { x, y, zone, group } = move
    return [diagram.kind === 'layer7' ? { ...rest, x, y, ...given({ zone, group }) } : { ...card, x, y }]
  })
  if (asked.length === 0) return undefined
  const moved = [...asked, ...steppingAside(open, asked)]
  return {
    commands: [placeOn(diagram.id, moved), ...routeCommands(diagram.id, followedRoutes(open, moved))],
    movesThings: true,
  }
}

/**
 * The lines whose bends go along with cards that move. While lines are routed automatically those drawn by hand do;
 * else all, and what the router once led is drawn plain again where it would slant.
 */
export function followedRoutes(
  { model, diagram }: Pick<OpenBoard, 'diagram' | 'model'>,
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
    const next = follow(follow(route, sourceId, true), targetId, false)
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

/** The canvas keeps the size within its bounds. */
export function resizePlacement({ diagram }: OpenBoard, id: string, rect: Rect): BoardEdit | undefined {
  if (!placedNode(diagram, id)) return undefined
  const { x, y, width, height } = rect
  const nodes = [{ id, x, y, width, height }]
  return { commands: [{ type: 'node.set', diagramId: diagram.id, nodes }], movesThings: true }
}

export function setPlacements({ diagram }: OpenBoard, placements: readonly Placement[]): BoardEdit {
  return { commands: [placeOn(diagram.id, placements)], movesThings: true }
}

/** Takes cards off the board; their elements stay in the model. */
export function removeFromDiagram(
  { diagram }: OpenBoard,
  elementIds: readonly string[],
): BoardEdit | undefined {
  if (elementIds.length === 0) return undefined
  return {
    commands: [{ type: 'member.remove', diagramId: diagram.id, elementIds }],
    movesThings: true,
    selection: EMPTY_SELECTION,
  }
}
