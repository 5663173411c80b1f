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

/** A drawing is pushed off the middle of its pane only where that lets it be this much larger. */
const WORTH_MOVING = 1.1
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

/** Shows the rectangle whole and about as large as the rooms allow, as near to the middle of the pane as that lets it. */
export function viewportOverRect(
  content: Rect,
  pane: Size,
  rooms: readonly Insets[] = [NO_INSETS],
  scale = textScale(),
): BoardViewport | undefined {
  const range = { floor: fitFloorAt(scale), ceiling: Math.min(scale, ZOOM_CEILING) }
  const framed = rooms.flatMap((room) => frameInRoom(content, pane, room, range) ?? [])
  const largest = Math.max(...framed.map(({ zoom }) => zoom))
  const fromMiddle = ({ x, y, zoom }: BoardViewport) =>
    Math.hypot(
      x + (content.x + content.width / 2) * zoom - pane.width / 2,
      y + (content.y + content.height / 2) * zoom - pane.height / 2,
    )
  return framed
    .filter(({ zoom }) => zoom * WORTH_MOVING >= largest)
    .toSorted((one, other) => fromMiddle(one) - fromMiddle(other))[0]
}

/** Shows the rectangle whole in the middle of a room. Where the least zoom is too large for that, its start shows. */
export function frameInRoom(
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
