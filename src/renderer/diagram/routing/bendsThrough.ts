import {
  clamp,
  expandRect,
  type Point,
  type Rect,
  rectCenter,
  unionRects,
} from '#renderer/geometry/rectangles.ts'
import { isHorizontalSide, sideAnchors } from '#renderer/geometry/sides.ts'

import type { LaneGrid } from './laneGrid.ts'
import { cardOf, type Connector, type LineEnd, type RoutingBoard } from './tiers.ts'
import type { Way } from './ways.ts'

/** Where lanes cross, and whether a way comes there on the level. */
export interface Corner {
  readonly column: number
  readonly row: number
  readonly isLevel: boolean
}

/** The bends of a line that runs in the lanes from one of these corners to the next. */
export function bendsThrough(
  board: RoutingBoard,
  { x, y, placeIn }: LaneGrid,
  { source, target }: Connector,
  corners: readonly Corner[],
): Way {
  const legs = corners.slice(1).map(({ column, row, isLevel }, i) => {
    const from = corners[i]!
    let at = isLevel ? placeIn(y, row, from.column, column) : placeIn(x, column, from.row, row)
    const ends = [...(i === 0 ? [source] : []), ...(i === corners.length - 2 ? [target] : [])]
    for (const end of ends) {
      const side = whereLinesEnd(cardOf(board, end))
      at = isLevel ? clamp(at, side.y, side.y + side.height) : clamp(at, side.x, side.x + side.width)
    }
    return isLevel ? { y: at } : { x: at }
  })
  // A straight way has a point in its middle, which holds it in its lane.
  const middle = rectCenter(unionRects([cardOf(board, source), cardOf(board, target)])!)
  const bends =
    legs.length === 1
      ? [{ ...middle, ...legs[0] }]
      : legs.slice(1).map((leg, i) => ({ ...middle, ...legs[i], ...leg }))
  return [...onSide(board, source, bends[0]!), ...bends, ...onSide(board, target, bends.at(-1)!)]
}

const FROM_CORNER = 11

/** A line ends on the side of a card, and not at its corner. */
export const whereLinesEnd = (card: Rect): Rect => expandRect(card, -FROM_CORNER)

/** An end on a fixed side is a bend of its own. */
function onSide(board: RoutingBoard, end: LineEnd, bend: Point): Way {
  if (!end.side) return []
  const { x, y } = sideAnchors(cardOf(board, end))[end.side]
  return [isHorizontalSide(end.side) ? { x: bend.x, y } : { x, y: bend.y }]
}
