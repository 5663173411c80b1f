import type { Size } from '#renderer/geometry/rectangles.ts'
import { ZOOM_FLOOR, type ZoomRange } from '#renderer/kit/zoom/zoomSteps.ts'

import type { PictureSize } from '../analysis/pictureLayout.ts'

const FLOOR = 0.2
const CEILING = 2

/** A picture may be far wider than a board, so it goes further out. */
export const PICTURE_RANGE: ZoomRange = {
  floor: FLOOR,
  ceiling: CEILING,
  stops: Array.from({ length: 19 }, (_, at) => (at + 2) / 10),
}

/** Below this zoom a large card would hold more than anybody could read. */
const FAR_BELOW = 0.8
/** What is kept free around a fitted picture. */
const AROUND = 8

/** The zoom, no larger than 1, at which all of the content shows. */
export function fitZoom(content: Size, room: Size, floor = ZOOM_FLOOR): number {
  if (Math.min(content.width, content.height, room.width, room.height) <= 0) return 1
  const zoom = Math.min(1, (room.width - AROUND) / content.width, (room.height - AROUND) / content.height)
  return Math.max(floor, Math.floor(zoom * 100) / 100)
}

export interface ShownPicture {
  readonly zoom: number
  readonly size: PictureSize
}

export function sizeAt(chosen: 'large' | 'small', zoom: number): PictureSize {
  return chosen === 'large' && zoom < FAR_BELOW ? 'far' : chosen
}

/**
 * Fits a picture whose layout changes with its zoom. Both are found from the layouts and the room alone: were the
 * layout taken from the zoom before, the two would change each other for ever.
 */
export function fitPicture(
  chosen: 'large' | 'small',
  contentOf: (size: PictureSize) => Size,
  room: Size,
  floor?: number,
): ShownPicture {
  const zoom = fitZoom(contentOf(chosen), room, floor)
  if (sizeAt(chosen, zoom) !== 'far') return { zoom, size: chosen }
  return { zoom: Math.min(FAR_BELOW - 0.01, fitZoom(contentOf('far'), room, floor)), size: 'far' }
}
