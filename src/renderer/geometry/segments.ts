import type { Point, Rect } from './rectangles.ts'

/** How far the ends of a horizontal or vertical leg may be apart across it. */
export const AXIS_EPSILON = 1

export type LegAxis = 'horizontal' | 'vertical' | 'diagonal'

export function legAxis(from: Point, to: Point, tolerance = AXIS_EPSILON): LegAxis {
  const isLevel = Math.abs(to.y - from.y) <= tolerance
  const isUpright = Math.abs(to.x - from.x) <= tolerance
  if (isLevel === isUpright) return 'diagonal'
  return isLevel ? 'horizontal' : 'vertical'
}

export function distanceToSegment(point: Point, from: Point, to: Point): number {
  const t = nearestShare(point, from, to)
  return Math.hypot(point.x - from.x - t * (to.x - from.x), point.y - from.y - t * (to.y - from.y))
}

/** Which share of the segment lies before its place that is nearest to the point. */
export function nearestShare(point: Point, from: Point, to: Point): number {
  const [dx, dy] = [to.x - from.x, to.y - from.y]
  const squared = dx * dx + dy * dy
  const along = squared === 0 ? 0 : ((point.x - from.x) * dx + (point.y - from.y) * dy) / squared
  return Math.min(1, Math.max(0, along))
}

/** The part of the segment that lies in the closed rectangle, from 0 at its start to 1 at its end. */
export function segmentRectClip(from: Point, to: Point, rect: Rect): readonly [number, number] | undefined {
  const [dx, dy] = [to.x - from.x, to.y - from.y]
  const edges = [
    [-dx, from.x - rect.x],
    [dx, rect.x + rect.width - from.x],
    [-dy, from.y - rect.y],
    [dy, rect.y + rect.height - from.y],
  ] as const

  let [start, end] = [0, 1]
  for (const [towards, room] of edges) {
    if (towards === 0 && room < 0) return undefined
    if (towards < 0) start = Math.max(start, room / towards)
    if (towards > 0) end = Math.min(end, room / towards)
    if (start > end) return undefined
  }
  return [start, end]
}

/** Touching an edge or a corner counts. */
export function segmentMeetsRect(from: Point, to: Point, rect: Rect): boolean {
  return segmentRectClip(from, to, rect) !== undefined
}
