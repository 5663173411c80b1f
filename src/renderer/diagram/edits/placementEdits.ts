import type { Zone } from '#renderer/geometry/boardLimits.ts'
import type { Point, Rect } from '#renderer/geometry/rectangles.ts'
import { followedRoutes } from '#renderer/model/boards/followedRoutes.ts'
import { placeCards } from '#renderer/model/boards/placeCards.ts'
import { routeCommands } from '#renderer/model/boards/routeCommands.ts'
import { type Placement, placedNode, placedNodes } from '#renderer/model/kinds/placements.ts'
import { given } from '#shared/given.ts'

import type { BoardEdit, OpenBoard } from './boardEdit.ts'
import { EMPTY_SELECTION } from './boardSelection.ts'

/** On a landscape board the band and the group are those in which the card now lies. */
export interface CardMove extends Point {
  readonly id: string
  readonly zone?: Zone
  readonly group?: string
}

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
  return { commands: placeCards(open, asked), movesThings: true }
}

/** The canvas keeps the size within its bounds. */
export function resizePlacement(open: OpenBoard, id: string, rect: Rect): BoardEdit | undefined {
  const { diagram } = open
  const card = placedNode(diagram, id)
  if (!card) return undefined
  const { x, y, width, height } = rect
  const size = { x, y, width, height }
  return {
    commands: [
      { type: 'node.set', diagramId: diagram.id, nodes: [{ id, ...size }] },
      ...routeCommands(diagram.id, followedRoutes(open, [{ ...card, ...size }])),
    ],
    movesThings: true,
  }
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
