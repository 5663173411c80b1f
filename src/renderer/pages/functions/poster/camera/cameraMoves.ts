import { clamp, type Size } from '#renderer/geometry/rectangles.ts'
import { type BoardViewport, FIT_GAP, frameInRoom, NO_INSETS } from '#renderer/kit/zoom/frameInRoom.ts'
import { zoomAbout } from '#renderer/kit/zoom/zoomAbout.ts'
import { clampZoomTo, type ZoomRange } from '#renderer/kit/zoom/zoomSteps.ts'
import { isPlainRecord } from '#renderer/model/lists/plainData.ts'

export const POSTER_ZOOM: ZoomRange = {
  floor: 0.2,
  ceiling: 3,
  stops: [0.25, 0.33, 0.5, 0.67, 0.8, 0.9, 1, 1.25, 1.5, 2, 2.5],
}

/** Smaller than this a poster is not fitted, at the normal text size. */
export const FIT_FLOOR = 0.25
/** At this zoom a poster opens that is too large to be read whole. */
const READABLE = 0.9
/** So much of the page stays in the pane, in pixels of the screen. */
const HELD_PX = 64

/** The whole page in the middle of the pane; nothing where one of them has no size. */
export function fittedCamera(pane: Size, page: Size, scale: number): BoardViewport | undefined {
  return frameInRoom({ x: 0, y: 0, ...page }, pane, NO_INSETS, { floor: FIT_FLOOR * scale, ceiling: scale })
}

export function openingCamera(pane: Size, page: Size, scale: number): BoardViewport {
  const readable = READABLE * scale
  const fitted = fittedCamera(pane, page, scale)
  if (fitted && fitted.zoom >= readable) return fitted
  const range = { floor: readable, ceiling: readable }
  const framed = frameInRoom({ x: 0, y: 0, ...page }, pane, NO_INSETS, range)
  return framed ?? { x: FIT_GAP, y: FIT_GAP, zoom: readable }
}

/** Where the person left a poster, with the text size they had. */
export interface KeptCamera extends BoardViewport {
  readonly scale: number
}

/** Nothing for what is no camera. Letters come back as large as the person now reads. */
export function keptCamera(kept: unknown, scale: number): BoardViewport | undefined {
  if (!isPlainRecord(kept)) return undefined
  const { x, y, zoom, scale: before } = kept
  if (!isNumber(x) || !isNumber(y) || !isNumber(zoom)) return undefined
  const camera = { x, y, zoom: clampZoomTo(zoom, POSTER_ZOOM) }
  const ratio = isNumber(before) && before > 0 ? scale / before : scale
  if (ratio === 1) return camera
  return zoomAbout(camera, { x: FIT_GAP, y: FIT_GAP }, camera.zoom * ratio, POSTER_ZOOM)
}

const isNumber = (value: unknown): value is number => Number.isFinite(value)

/** The page cannot be pushed out of the pane, or nobody would find it again. */
export function heldInView({ x, y, zoom }: BoardViewport, pane: Size, page: Size): BoardViewport {
  return {
    x: clamp(x, HELD_PX - page.width * zoom, pane.width - HELD_PX),
    y: clamp(y, HELD_PX - page.height * zoom, pane.height - HELD_PX),
    zoom,
  }
}
