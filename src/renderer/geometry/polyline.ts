import { distanceBetween, type Point } from './rectangles.ts'

export function lengthOf(line: readonly Point[]): number {
  let length = 0
  for (let i = 1; i < line.length; i++) length += distanceBetween(line[i - 1]!, line[i]!)
  return length
}

/** Where one comes to who goes so far along the line; its end where that is further than the line is long. */
export function pointAlong(line: readonly Point[], distance: number): Point {
  let left = distance
  for (let i = 1; i < line.length; i++) {
    const [from, to] = [line[i - 1]!, line[i]!]
    const leg = distanceBetween(from, to)
    if (leg > 0 && left <= leg) {
      const share = left / leg
      return { x: from.x + (to.x - from.x) * share, y: from.y + (to.y - from.y) * share }
    }
    left -= leg
  }
  return line.at(-1)!
}

/** The point halfway along the line. */
export function polylineMidpoint(line: readonly Point[]): Point {
  return pointAlong(line, lengthOf(line) / 2)
}
