import type { Point } from '#renderer/geometry/rectangles.ts'

import type { BoardViewport } from './frameInRoom.ts'
import { clampZoom, clampZoomTo, type ZoomRange } from './zoomSteps.ts'

/** What lies under the point stays there. */
export function zoomAbout(
  { x, y, zoom }: BoardViewport,
  at: Point,
  to: number,
  range?: ZoomRange,
): BoardViewport {
  const next = range ? clampZoomTo(to, range) : clampZoom(to)
  const ratio = next / zoom
  return { x: at.x - (at.x - x) * ratio, y: at.y - (at.y - y) * ratio, zoom: next }
}
