import type { EdgeAnchors } from '#renderer/geometry/closestSides.ts'
import {
  distanceBetween,
  expandRect,
  type Point,
  type Rect,
  rectsIntersect,
} from '#renderer/geometry/rectangles.ts'
import { segmentMeetsRect } from '#renderer/geometry/segments.ts'
import { NORMALS, type Side } from '#renderer/geometry/sides.ts'

/** Outweighs any length. */
const UNDER_CARD = 1_000_000

/**
 * The way of a line that was given a side which faces away from the other card: around its own cards, where the straight
 * way there would run under them. Nothing for any other line.
 */
export function wayAround(
  ends: EdgeAnchors,
  cards: readonly [source: Rect, target: Rect],
  out: number,
): readonly Point[] | undefined {
  const { sourcePosition, targetPosition } = ends
  const from = { x: ends.sourceX, y: ends.sourceY }
  const to = { x: ends.targetX, y: ends.targetY }
  const isAway = facesAway(sourcePosition, from, to) || facesAway(targetPosition, to, from)
  // Between a card and the boundary around it there is nothing to lead around.
  if (!isAway || rectsIntersect(...cards)) return undefined

  const [leave, arrive] = [ahead(from, sourcePosition, out), ahead(to, targetPosition, out)]
  const edges = cards.map((card) => expandRect(card, out))
  const xs = [leave.x, arrive.x, ...edges.flatMap(({ x, width }) => [x, x + width])]
  const ys = [leave.y, arrive.y, ...edges.flatMap(({ y, height }) => [y, y + height])]
  const ways = [
    ...ys.map((y) => [from, leave, { x: leave.x, y }, { x: arrive.x, y }, arrive, to]),
    ...xs.map((x) => [from, leave, { x, y: leave.y }, { x, y: arrive.y }, arrive, to]),
  ]
  const cores = cards.map((card) => expandRect(card, -1))
  const costs = ways.map((way) => costOf(way, cores))
  return ways[costs.indexOf(Math.min(...costs))]
}

function facesAway(side: Side, from: Point, to: Point): boolean {
  return NORMALS[side].x * (to.x - from.x) + NORMALS[side].y * (to.y - from.y) < 0
}

function ahead({ x, y }: Point, side: Side, distance: number): Point {
  return { x: x + NORMALS[side].x * distance, y: y + NORMALS[side].y * distance }
}

function costOf(way: readonly Point[], cards: readonly Rect[]): number {
  return way.slice(1).reduce((cost, to, i) => {
    const from = way[i]!
    const under = cards.filter((card) => segmentMeetsRect(from, to, card)).length
    return cost + distanceBetween(from, to) + under * UNDER_CARD
  }, 0)
}
