import type { Point, Rect } from '#renderer/geometry/rectangles.ts'
import { legAxis } from '#renderer/geometry/segments.ts'

import type { LineEnd, RoutingBoard } from './tiers.ts'
import { roundedWay, type Way } from './ways.ts'

/** The bends by which a board draws each way; the ends it finds anew from the cards. */
export function shownBends(board: RoutingBoard, ways: ReadonlyMap<string, Way>): Map<string, Way> {
  return new Map(
    board.connectors.flatMap((line) => {
      const { id, source, target } = line
      const way = ways.get(id)
      if (!way) return []
      const left = fromFirstVisible(board, way, source)
      const bends = fromFirstVisible(board, left.toReversed(), target).toReversed()
      const shown = bends.length > 0 ? bends : besideMiddle(board, way, source, target)
      return [[id, roundedWay(shown)]]
    }),
  )
}

/** A free end is found anew on drawing, from the first bend that does not lie under its card. */
function fromFirstVisible(board: RoutingBoard, way: Way, end: LineEnd): Way {
  const rect = board.nodes.get(end.nodeId)?.rect
  if (end.side || !rect) return way
  const first = way.findIndex((point) => !holds(rect, point))
  return first < 0 ? [] : way.slice(first)
}

/**
 * A line without bends is drawn between the middles of its cards. Where these are not level that takes a corner, which
 * may lie under another card; a point on the straight way holds the line there.
 */
function besideMiddle(board: RoutingBoard, way: Way, source: LineEnd, target: LineEnd): Way {
  const [from, to] = [board.nodes.get(source.nodeId)?.rect, board.nodes.get(target.nodeId)?.rect]
  if (!from || !to || legAxis(source.at, target.at) !== 'diagonal') return []
  const middleBetween = (at: 'x' | 'y', length: 'width' | 'height') =>
    (Math.max(from[at], to[at]) + Math.min(from[at] + from[length], to[at] + to[length])) / 2
  const leaving = way.findIndex((point) => !holds(from, point))
  const at = way[leaving]
  if (!at) return []
  const isLevel = legAxis(way[leaving - 1] ?? source.at, at) === 'horizontal'
  return [
    isLevel ? { x: middleBetween('x', 'width'), y: at.y } : { x: at.x, y: middleBetween('y', 'height') },
  ]
}

function holds({ x, y, width, height }: Rect, at: Point): boolean {
  return at.x >= x && at.x <= x + width && at.y >= y && at.y <= y + height
}
