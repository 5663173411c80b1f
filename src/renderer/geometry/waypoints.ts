import { insertionIndexOnDrawnPolyline } from './drawnPolyline.ts'
import type { Point, Rect } from './rectangles.ts'
import type { FixedSides } from './sides.ts'

export function moveWaypoint(waypoints: readonly Point[], index: number, point: Point): readonly Point[] {
  return index in waypoints ? waypoints.with(index, point) : waypoints
}

export function removeWaypoint(waypoints: readonly Point[], index: number): readonly Point[] {
  return index in waypoints ? waypoints.toSpliced(index, 1) : waypoints
}

export function insertWaypointOnDrawn(
  waypoints: readonly Point[],
  sourceRect: Rect,
  targetRect: Rect,
  point: Point,
  sides?: FixedSides,
): readonly Point[] {
  const index = insertionIndexOnDrawnPolyline(waypoints, sourceRect, targetRect, point, sides)
  return waypoints.toSpliced(index, 0, point)
}
