import { clamp } from '#renderer/geometry/rectangles.ts'

export const ZOOM_FLOOR = 0.6
export const ZOOM_CEILING = 2
/** At this zoom things have their own size. */
export const ZOOM_HOME = 1

const ZOOM_STOP = 0.1
const ON_STOP = 0.001

export type ZoomWay = 'in' | 'out'

/** The limits of a canvas with steps of its own. */
export interface ZoomRange {
  readonly floor: number
  readonly ceiling: number
  /** In rising order. */
  readonly stops: readonly number[]
}

export function clampZoom(zoom: number): number {
  return clamp(rounded(zoom), ZOOM_FLOOR, ZOOM_CEILING)
}

export function clampZoomTo(zoom: number, { floor, ceiling }: ZoomRange): number {
  return clamp(rounded(zoom), floor, ceiling)
}

/** The next stop in a direction. A canvas that was fitted below the least zoom is not enlarged by a step out. */
export function stepZoom(zoom: number, way: ZoomWay): number {
  if (way === 'out' && zoom <= ZOOM_FLOOR) return zoom
  const stops = zoom / ZOOM_STOP
  const nearest = Math.round(stops)
  const isOnStop = Math.abs(stops - nearest) < ON_STOP
  if (way === 'in') return clampZoom((isOnStop ? nearest + 1 : Math.ceil(stops)) * ZOOM_STOP)
  return clampZoom((isOnStop ? nearest - 1 : Math.floor(stops)) * ZOOM_STOP)
}

export function stepZoomAlong(zoom: number, way: ZoomWay, { floor, ceiling, stops }: ZoomRange): number {
  return way === 'in'
    ? (stops.find((stop) => stop > zoom + ON_STOP) ?? ceiling)
    : (stops.findLast((stop) => stop < zoom - ON_STOP) ?? floor)
}

function rounded(zoom: number): number {
  return Math.round(zoom * 1000) / 1000
}
