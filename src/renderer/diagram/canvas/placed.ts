import type { Rect } from '#renderer/geometry/rectangles.ts'

/** Puts an element of the board's moving layer where the rectangle lies. */
export function placed({ x, y, width, height }: Rect) {
  return { left: x, top: y, width, height }
}
