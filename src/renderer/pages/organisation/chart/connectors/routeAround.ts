/*
 * Picks a way for each line, the simplest first. Ends in one box get a hook; otherwise the plain
 * way is kept unless a leg cuts through a box that is not an end. Then gutterRoute searches, and
 * the plain way is the fallback when it finds none.
 */
import {
  expandRect,
  type Point,
  type Rect,
  rectHolds,
  rectsIntersect,
} from '#renderer/geometry/rectangles.ts'

import { gutterRoute } from './gutterRoute.ts'
import { type Gutters, guttersBetween } from './gutters.ts'
import { type End, hookRoute, plainRoute } from './plainRoute.ts'

/** Leads lines around these boxes: right-angled, and across one only where no way leads around it. */
export function routesAround(boxes: readonly Rect[]): (from: End, to: End) => readonly Point[] {
  // Built at the first blocked line and kept for later ones, as all share the same boxes.
  let gutters: Gutters | undefined
  // A way along an edge does not cross it.
  const walls = boxes.map((box) => ({ box, inside: expandRect(box, -1) }))
  return (from, to) => {
    if (from.box.x === to.box.x && from.box.y === to.box.y) return hookRoute(from, to)
    // A box that holds an end's box, give or take 1, does not block the line.
    const isEnd = (box: Rect) => [from, to].some((end) => rectHolds(expandRect(box, 1), end.box))
    const plain = plainRoute(from, to)
    const legs = legsOf(plain)
    const isCrossed = ({ box, inside }: (typeof walls)[number]) =>
      legs.some((leg) => rectsIntersect(leg, inside)) && !isEnd(box)
    if (!walls.some(isCrossed)) return plain
    gutters ??= guttersBetween(boxes)
    return gutterRoute({ from, to, gutters, plain }) ?? plain
  }
}

function legsOf(route: readonly Point[]): readonly Rect[] {
  return route.slice(1).map((to, at) => {
    const from = route[at]!
    return {
      x: Math.min(from.x, to.x),
      y: Math.min(from.y, to.y),
      width: Math.abs(to.x - from.x),
      height: Math.abs(to.y - from.y),
    }
  })
}
