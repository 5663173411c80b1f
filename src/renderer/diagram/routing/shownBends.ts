import { routeEndAnchor } from '#renderer/geometry/lineEnds.ts'
import { expandRect, rectHolds } from '#renderer/geometry/rectangles.ts'
import { legAxis } from '#renderer/geometry/segments.ts'

import { straightWay } from './straightLines.ts'
import type { LineEnd, RoutingBoard } from './tiers.ts'
import { pathHitsObstacles, rounded, type Way } from './ways.ts'

/** Where a line may begin on the side of a card. */
const FROM_CORNER = 16
const FROM_OTHERS = 8

/** The bends by which a board draws each way; the ends it finds anew from the cards. */
export function shownBends(board: RoutingBoard, ways: ReadonlyMap<string, Way>): Map<string, Way> {
  return new Map(
    board.connectors.flatMap((line) => {
      const { id, source, target } = line
      const way = ways.get(id)
      if (!way) return []
      const left = fromFirstVisible(board, way, source)
      const bends = fromFirstVisible(board, left.toReversed(), target).toReversed()
      const started = withoutFirstJog(board, bends, source)
      const ended = withoutFirstJog(board, started.toReversed(), target).toReversed()
      const shown =
        ended.length > 0
          ? (straightWay(board, line, ended) ?? ended)
          : besideMiddle(board, way, source, target)
      return [[id, shown.map(({ x, y }) => ({ x: rounded(x), y: rounded(y) }))]]
    }),
  )
}

/** A free end is found anew on drawing, from the first bend that does not lie under its card. */
function fromFirstVisible(board: RoutingBoard, way: Way, end: LineEnd): Way {
  const rect = board.nodes.get(end.nodeId)?.rect
  if (end.side || !rect) return way
  const first = way.findIndex((point) => !rectHolds(rect, { ...point, width: 0, height: 0 }))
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
  const leaving = way.findIndex((point) => !rectHolds(from, { ...point, width: 0, height: 0 }))
  const at = way[leaving]
  if (!at) return []
  const isLevel = legAxis(way[leaving - 1] ?? source.at, at) === 'horizontal'
  return [
    isLevel ? { x: middleBetween('x', 'width'), y: at.y } : { x: at.x, y: middleBetween('y', 'height') },
  ]
}

/** The library begins at the middle of a card; a line that turns a little aside at once can as well begin there. */
function withoutFirstJog(board: RoutingBoard, bends: Way, end: LineEnd): Way {
  const card = board.nodes.get(end.nodeId)?.rect
  const [first, second] = bends
  if (end.side || !card || !first || !second) return bends

  const { x, y, width, height } = expandRect(card, -FROM_CORNER)
  const isLevel = legAxis(first, second) === 'vertical'
  const slides = isLevel ? second.y >= y && second.y <= y + height : second.x >= x && second.x <= x + width
  if (!slides) return bends
  const others = [
    ...[...board.nodes.values()]
      .filter(({ id }) => id !== end.nodeId)
      .map(({ rect }) => expandRect(rect, FROM_OTHERS)),
    ...board.groups.flatMap(({ title }) => title ?? []),
  ]
  if (pathHitsObstacles([routeEndAnchor(card, second), second], others) > 0) return bends
  return bends.slice(bends.length > 2 ? 2 : 1)
}
