import { isSamePoint, routeEndAnchor, routeEndLeg } from './lineEnds.ts'
import { MANUAL_ROUTE_RADIUS } from './lineRoutes.ts'
import { distanceBetween, type Point, type Rect } from './rectangles.ts'
import { distanceToSegment } from './segments.ts'
import type { FixedSides } from './sides.ts'

const SMALLEST_CORNER = 0.5

/** The whole way of a line with bends, from card to card; nothing for a line without bends. */
export function drawnPolyline(
  waypoints: readonly Point[],
  sourceRect: Rect,
  targetRect: Rect,
  sides: FixedSides = {},
): Point[] {
  const [first, last] = [waypoints[0], waypoints.at(-1)]
  if (!first || !last) return []

  const start = routeEndLeg(sourceRect, first, sides.sourceSide)
  const end = routeEndLeg(targetRect, last, sides.targetSide)
  const points = [start.anchor, ...start.stubs, ...waypoints, ...end.stubs.toReversed(), end.anchor]
  return points
    .map(({ x, y }) => ({ x, y }))
    .filter((point, i, all) => i === 0 || !isSamePoint(point, all[i - 1]!))
}

/** The points as the text of an SVG path, its corners rounded as far as their legs allow. */
export function roundedPolylinePath(points: readonly Point[], radius = MANUAL_ROUTE_RADIUS): string {
  return points
    .map((point, i) => {
      if (i === 0) return `M ${written(point)}`
      const next = points[i + 1]
      return next ? corner(points[i - 1]!, point, next, radius) : `L ${written(point)}`
    })
    .join(' ')
}

/** The place among the bends of a line for a new one at the point. */
function waypointInsertionIndex(start: Point, waypoints: readonly Point[], end: Point, point: Point): number {
  const points = [start, ...waypoints, end]
  const distances = points.slice(1).map((to, i) => distanceToSegment(point, points[i]!, to))
  return distances.indexOf(Math.min(...distances))
}

export function insertionIndexOnDrawnPolyline(
  waypoints: readonly Point[],
  sourceRect: Rect,
  targetRect: Rect,
  point: Point,
  sides: FixedSides = {},
): number {
  const [first, last] = [waypoints[0], waypoints.at(-1)]
  if (!first || !last) return 0

  const start = routeEndAnchor(sourceRect, first, sides.sourceSide)
  const end = routeEndAnchor(targetRect, last, sides.targetSide)
  return waypointInsertionIndex(start, waypoints, end, point)
}

function corner(before: Point, at: Point, after: Point, radius: number): string {
  const [into, out] = [distanceBetween(before, at), distanceBetween(at, after)]
  const r = Math.min(radius, into / 2, out / 2)
  if (r < SMALLEST_CORNER) return `L ${written(at)}`
  return `L ${written(towards(at, before, r / into))} Q ${written(at)} ${written(towards(at, after, r / out))}`
}

function towards(from: Point, to: Point, share: number): Point {
  return { x: from.x + (to.x - from.x) * share, y: from.y + (to.y - from.y) * share }
}

function written({ x, y }: Point): string {
  return `${plainNumber(x)},${plainNumber(y)}`
}

/** Without an exponent, which `String` gives to the tiny remainders of sums. */
function plainNumber(value: number): string {
  const text = String(value)
  if (!text.includes('e')) return text
  return value.toLocaleString('en-US', { useGrouping: false, maximumSignificantDigits: 17 })
}
