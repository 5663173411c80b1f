import type { Size } from '#renderer/geometry/rectangles.ts'
import { fitFloorAt, type Insets, NO_INSETS } from '#renderer/kit/zoom/frameInRoom.ts'
import { clampZoom, ZOOM_HOME } from '#renderer/kit/zoom/zoomSteps.ts'

/** Smaller differences come from rounding. */
const SAME = 1e-6

/** The zoom at which a drawing is no wider than that. It is never enlarged, and never smaller than people can read. */
export function fitZoom(width: number, drawn: number, scale = 1): number {
  const home = clampZoom(ZOOM_HOME * scale)
  if (drawn <= 0) return home
  return Math.max(clampZoom(fitFloorAt(scale)), clampZoom(Math.min(home, width / drawn)))
}

/**
 * Of the free rooms of a pane the one in which a drawing is the largest, or else the one with the most space: whatever
 * of a tall drawing is not seen there is scrolled to, so that it need not stand at the edge of the pane for that.
 */
export function chartRoom(pane: Size, drawing: Size, rooms: readonly Insets[]): Insets {
  let best = { room: NO_INSETS, zoom: 0, space: 0 }
  for (const room of rooms) {
    const free = { width: pane.width - room.left - room.right, height: pane.height - room.top - room.bottom }
    if (free.width <= 0 || free.height <= 0) continue
    const zoom = fitZoom(free.width, drawing.width)
    const space = free.width * free.height
    const isLarger = zoom > best.zoom + SAME
    if (isLarger || (zoom > best.zoom - SAME && space > best.space)) best = { room, zoom, space }
  }
  return best.room
}
