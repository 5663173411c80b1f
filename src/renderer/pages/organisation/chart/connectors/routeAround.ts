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
  let gutters: Gutters | undefined
  return (from, to) => {
    if (from.box.x === to.box.x && from.box.y === to.box.y) return hookRoute(from, to)
    const isEnd = (box: Rect) => [from, to].some((end) => rectHolds(expandRect(box, 1), end.box))
    const plain = plainRoute(from, to)
    if (
      isClear(
        plain,
        boxes.filter((box) => !isEnd(box)),
      )
    )
      return plain
    gutters ??= guttersBetween(boxes)
    return gutterRoute({ from, to, gutters, plain }) ?? plain
  }
}

function isClear(route: readonly Point[], boxes: readonly Rect[]): boolean {
  return route.slice(1).every((to, at) => {
    const from = route[at]!
    const leg = {
      x: Math.min(from.x, to.x),
      y: Math.min(from.y, to.y),
      width: Math.abs(to.x - from.x),
      height: Math.abs(to.y - from.y),
    }
    // A way along an edge does not cross it.
    return !boxes.some((box) => rectsIntersect(leg, expandRect(box, -1)))
  })
}
