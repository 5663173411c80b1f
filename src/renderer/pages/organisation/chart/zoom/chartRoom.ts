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

/** Of the free rooms of a pane the one in which a drawing is the largest, or else shows the most. */
export function chartRoom(pane: Size, drawing: Size, rooms: readonly Insets[]): Insets {
  let best = { room: NO_INSETS, zoom: 0, shown: 0 }
  for (const room of rooms) {
    const free = { width: pane.width - room.left - room.right, height: pane.height - room.top - room.bottom }
    if (free.width <= 0 || free.height <= 0) continue
    const zoom = fitZoom(free.width, drawing.width)
    const shown = share(free.width, drawing.width * zoom) * share(free.height, drawing.height * zoom)
    const isLarger = zoom > best.zoom + SAME
    const showsMore = zoom > best.zoom - SAME && shown > best.shown + SAME
    if (isLarger || showsMore) best = { room, zoom, shown }
  }
  return best.room
}

function share(free: number, needed: number): number {
  return needed > 0 ? Math.min(1, free / needed) : 1
}
