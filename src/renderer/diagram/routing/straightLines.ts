import { routeEndAnchor } from '#renderer/geometry/lineEnds.ts'
import { clamp, expandRect, type Point, type Rect } from '#renderer/geometry/rectangles.ts'

import { type Axis, LEVEL, UPRIGHT } from './drawnLegs.ts'
import { groupOf, type LineEnd, type RoutingBoard } from './tiers.ts'
import { pathHitsObstacles, type Way } from './ways.ts'

/** How near to a corner a straight line may end, and to another card it may come. */
const FROM_CORNER = 16
const FROM_OTHERS = 8

/** Two cards that a straight line can join, with the places across it where it meets both. */
interface Facing {
  readonly axis: Axis
  readonly least: number
  readonly most: number
}

function facing(one: Rect, other: Rect): Facing | undefined {
  return [LEVEL, UPRIGHT]
    .map((axis) => {
      const { across, depth } = axis
      const least = Math.max(one[across], other[across]) + FROM_CORNER
      const most = Math.min(one[across] + one[depth], other[across] + other[depth]) - FROM_CORNER
      return { axis, least, most }
    })
    .find(({ least, most }) => least <= most)
}

/** A bend by which the line runs straight, as near as can be to the given ones; nothing where something is in the way. */
export function straightBetween(
  board: RoutingBoard,
  source: LineEnd,
  target: LineEnd,
  bends: Way,
): Way | undefined {
  const [from, to] = [board.nodes.get(source.nodeId)!.rect, board.nodes.get(target.nodeId)!.rect]
  const span = facing(from, to)
  if (!span || source.side || target.side) return undefined
  const { across } = span.axis
  const at = clamp((bends[0]![across] + bends.at(-1)![across]) / 2, span.least, span.most)
  const middle = middleOf(from, to, span.axis, at)
  const way = [routeEndAnchor(from, middle), middle, routeEndAnchor(to, middle)]
  const ends = [groupOf(board, source), groupOf(board, target)]
  const obstacles = [
    ...besideLine(board, [source.nodeId, target.nodeId]),
    ...board.groups.filter(({ id }) => !ends.includes(id)),
  ]
  return pathHitsObstacles(way, obstacles) > 0 ? undefined : [middle]
}

function middleOf(from: Rect, to: Rect, { along, length, across }: Axis, at: number): Point {
  const middle =
    (Math.max(from[along], to[along]) + Math.min(from[along] + from[length], to[along] + to[length])) / 2
  return across === 'y' ? { x: middle, y: at } : { x: at, y: middle }
}

/** What a line keeps off: the other cards and the names of groups. */
export function besideLine(board: RoutingBoard, ends: readonly string[]): Rect[] {
  const others = [...board.nodes.values()].filter(({ id }) => !ends.includes(id))
  return [
    ...others.map(({ rect }) => expandRect(rect, FROM_OTHERS)),
    ...board.groups.flatMap(({ title }) => title ?? []),
  ]
}
