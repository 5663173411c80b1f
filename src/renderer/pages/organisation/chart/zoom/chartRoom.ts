import type { Size } from '#renderer/geometry/rectangles.ts'
import { fitFloorAt, type Insets, NO_INSETS } from '#renderer/kit/zoom/frameInRoom.ts'
import { clampZoom, ZOOM_HOME } from '#renderer/kit/zoom/zoomSteps.ts'

/** Smaller differences come from rounding. */
const SAME = 1e-6

/** The zoom at which a drawing fits. It is never enlarged, and never smaller than people can read. */
export function fitZoom(room: Size, drawing: Size, scale = 1): number {
  const home = clampZoom(ZOOM_HOME * scale)
  if (drawing.width <= 0 || drawing.height <= 0) return home
  const fitting = Math.min(home, room.width / drawing.width, room.height / drawing.height)
  return Math.max(clampZoom(fitFloorAt(scale)), clampZoom(fitting))
}

/** Of the free rooms of a pane the one in which a drawing is the largest, or else shows the most. */
export function chartRoom(pane: Size, drawing: Size, rooms: readonly Insets[]): Insets {
  let best = { room: NO_INSETS, zoom: 0, shown: 0 }
  for (const room of rooms) {
    const free = { width: pane.width - room.left - room.right, height: pane.height - room.top - room.bottom }
    if (free.width <= 0 || free.height <= 0) continue
    const zoom = fitZoom(free, drawing)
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
