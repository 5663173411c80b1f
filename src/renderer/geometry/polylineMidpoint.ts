import type { Point } from './rectangles.ts'

/** The point halfway along the line. */
export function polylineMidpoint(points: readonly Point[]): Point {
  const legs = points.slice(1).map((to, at) => {
    const from = points[at]!
    return { from, to, length: Math.hypot(to.x - from.x, to.y - from.y) }
  })
  let left = legs.reduce((sum, { length }) => sum + length, 0) / 2
  for (const { from, to, length } of legs) {
    if (length > 0 && left <= length) {
      const share = left / length
      return { x: from.x + share * (to.x - from.x), y: from.y + share * (to.y - from.y) }
    }
    left -= length
  }
  return points[Math.floor(points.length / 2)] ?? points[0]!
}
