import { clamp, type Rect, type Size } from '#renderer/geometry/rectangles.ts'

import { textScale } from '../theme/tokenVariables.ts'
import { ZOOM_CEILING, ZOOM_FLOOR } from './zoomSteps.ts'

/** How a board lies in its pane: where its origin is on the screen, and how large it is drawn. */
export interface BoardViewport {
  readonly x: number
  readonly y: number
  readonly zoom: number
}

/** How much of each side of a pane the drawing keeps clear of. */
export interface Insets {
  readonly top: number
  readonly right: number
  readonly bottom: number
  readonly left: number
}

export const FIT_GAP = 16
export const NO_INSETS: Insets = { top: FIT_GAP, right: FIT_GAP, bottom: FIT_GAP, left: FIT_GAP }

/** Zooms that differ less count as equal, and the earlier room wins. */
const SAME_ZOOM = 0.000001
const SAME_FLOOR = 0.005

/** A board is never fitted smaller than this, or nobody could read it. */
export function fitFloorAt(scale: number): number {
  return Math.min(ZOOM_FLOOR * scale, ZOOM_CEILING)
}

/** A viewport is used again unless the person now needs larger letters. */
export function keptAtTextSize(
  kept: BoardViewport | undefined,
  scale = textScale(),
): BoardViewport | undefined {
  return kept && kept.zoom >= fitFloorAt(scale) - SAME_FLOOR ? kept : undefined
}

/** Shows the rectangle whole, in the room that lets it be largest. */
export function viewportOverRect(
  content: Rect,
  pane: Size,
  rooms: readonly Insets[] = [NO_INSETS],
): BoardViewport | undefined {
  const scale = textScale()
  const range = { floor: fitFloorAt(scale), ceiling: Math.min(scale, ZOOM_CEILING) }
  return rooms.reduce<BoardViewport | undefined>((best, room) => {
    const framed = frameInRoom(content, pane, room, range)
    return framed && (!best || framed.zoom > best.zoom + SAME_ZOOM) ? framed : best
  }, undefined)
}

function frameInRoom(
  content: Rect,
  pane: Size,
  { top, right, bottom, left }: Insets,
  { floor, ceiling }: { readonly floor: number; readonly ceiling: number },
): BoardViewport | undefined {
  const room = { width: pane.width - left - right, height: pane.height - top - bottom }
  if (Math.min(content.width, content.height, room.width, room.height) <= 0) return undefined
  const zoom = clamp(Math.min(room.width / content.width, room.height / content.height), floor, ceiling)
  const offset = (start: number, length: number, from: number, free: number) =>
    from + Math.max(0, (free - length * zoom) / 2) - start * zoom
  return {
    x: offset(content.x, content.width, left, room.width),
    y: offset(content.y, content.height, top, room.height),
    zoom,
  }
}
