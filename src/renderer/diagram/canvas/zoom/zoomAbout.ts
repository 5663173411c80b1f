import { clamp, type Point } from '#renderer/geometry/rectangles.ts'

import { type BoardViewport, ZOOM_CEILING, ZOOM_FLOOR } from './frameInRoom.ts'

const STOP = 0.1
const ON_STOP = 0.001

/** The next stop in a direction. A board that was fitted below the least zoom is not enlarged by a step out. */
export function stepZoom(zoom: number, way: 'in' | 'out'): number {
  if (way === 'out' && zoom <= ZOOM_FLOOR) return zoom
  const stops = zoom / STOP
  const nearest = Math.round(stops)
  const isOnStop = Math.abs(stops - nearest) < ON_STOP
  if (way === 'in') return clampZoom((isOnStop ? nearest + 1 : Math.ceil(stops)) * STOP)
  return clampZoom((isOnStop ? nearest - 1 : Math.floor(stops)) * STOP)
}

function clampZoom(zoom: number): number {
  return clamp(Math.round(zoom * 1000) / 1000, ZOOM_FLOOR, ZOOM_CEILING)
}

/** What lies under the point stays there. */
export function zoomAbout({ x, y, zoom }: BoardViewport, at: Point, to: number): BoardViewport {
  const next = clampZoom(to)
  const ratio = next / zoom
  return { x: at.x - (at.x - x) * ratio, y: at.y - (at.y - y) * ratio, zoom: next }
}
