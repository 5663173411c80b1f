import { closestSides } from './closestSides.ts'
import { drawnPolyline } from './drawnPolyline.ts'
import { moved } from './lineBends.ts'
import type { EdgeRoute } from './lineRoutes.ts'
import { lengthOf, pointAlong } from './polyline.ts'
import { distanceBetween, type Point, type Rect } from './rectangles.ts'
import { distanceToSegment, nearestShare } from './segments.ts'
import { isHorizontalSide } from './sides.ts'

/** So near a label is still beside its line. */
const BESIDE = 24

/** The label that a line has left behind comes to stand as far along it, and as far beside it, as it stood `before`. */
export function withLabelAlong<R extends EdgeRoute>(
  route: R,
  cards: readonly Rect[],
  before: R,
  cardsBefore: readonly Rect[],
): R {
  const [held, label] = [before.labelPosition, route.labelPosition]
  if (!held || !label || cardsBefore.length < 2 || cards.length < 2) return route
  const [was, is] = [wayOf(before, cardsBefore), wayOf(route, cards)]
  const { distance, share } = placeBeside(was, held)
  if (placeBeside(is, label).distance <= Math.max(distance, BESIDE)) return route

  const [from, to] = [was, is].map((way) => pointAlong(way, share * lengthOf(way)))
  return { ...route, labelPosition: moved(held, { x: to!.x - from!.x, y: to!.y - from!.y }) }
}

/** How far a point lies off a line, and which share of the line lies before it. */
function placeBeside(way: readonly Point[], point: Point): { distance: number; share: number } {
  const whole = lengthOf(way) || 1
  let nearest = { distance: Infinity, share: 0 }
  let before = 0
  for (const [i, to] of way.slice(1).entries()) {
    const from = way[i]!
    const [distance, leg] = [distanceToSegment(point, from, to), distanceBetween(from, to)]
    if (distance < nearest.distance) {
      nearest = { distance, share: (before + nearestShare(point, from, to) * leg) / whole }
    }
    before += leg
  }
  return nearest
}

/** A line without bends as it would run if it were alone on its sides. */
function wayOf(route: EdgeRoute, [source, target]: readonly Rect[]): readonly Point[] {
  if (!source || !target) return []
  if (route.waypoints.length > 0) return drawnPolyline(route.waypoints, source, target, route)
  const ends = closestSides(source, target, route)
  const [from, to] = [
    { x: ends.sourceX, y: ends.sourceY },
    { x: ends.targetX, y: ends.targetY },
  ]
  const [leavesUpright, arrivesUpright] = [ends.sourcePosition, ends.targetPosition].map(isHorizontalSide)
  if (leavesUpright !== arrivesUpright) {
    return [from, leavesUpright ? { x: from.x, y: to.y } : { x: to.x, y: from.y }, to]
  }
  const middle = { x: (from.x + to.x) / 2, y: (from.y + to.y) / 2 }
  return leavesUpright
    ? [from, { ...middle, x: from.x }, { ...middle, x: to.x }, to]
    : [from, { ...middle, y: from.y }, { ...middle, y: to.y }, to]
}
