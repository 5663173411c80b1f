import type { Rect } from '#renderer/geometry/rectangles.ts'

import type { Insets } from './frameInRoom.ts'

const MARGIN = 16

/** Of the free rooms of a pane the largest. */
export function largestRoom(pane: Rect, rooms: readonly Insets[]): Rect {
  const free = rooms.map(({ top, right, bottom, left }) => ({
    x: pane.x + left,
    y: pane.y + top,
    width: Math.max(0, pane.width - left - right),
    height: Math.max(0, pane.height - top - bottom),
  }))
  return free.reduce((best, room) => (areaOf(room) > areaOf(best) ? room : best), free[0] ?? pane)
}

function areaOf({ width, height }: Rect): number {
  return width * height
}

/** How far the board has to move so that the card lies in the room; one that is larger begins in it. */
export function panInto(
  card: Rect,
  room: Rect,
  margin = MARGIN,
): { readonly dx: number; readonly dy: number } {
  const shift = (start: number, length: number, from: number, free: number) => {
    const [low, high] = [from + margin, from + free - margin]
    if (length > high - low || start < low) return low - start
    return Math.min(0, high - start - length)
  }
  return {
    dx: shift(card.x, card.width, room.x, room.width),
    dy: shift(card.y, card.height, room.y, room.height),
  }
}
