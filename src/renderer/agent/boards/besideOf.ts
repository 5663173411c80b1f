/*
 * Computes the top left corner for a box of a given size on one side of an anchor, with the gap
 * between them.
 */
import type { Point, Rect, Size } from '#renderer/geometry/rectangles.ts'

import type { CallArguments } from '../calls/call.ts'

/** The corner that something of this size gets beside another thing. */
export function besideOf(
  anchor: Rect,
  { width, height }: Size,
  side: CallArguments<'placeNextTo'>['side'],
  gap: number,
): Point {
  switch (side) {
    case 'left':
      return { x: anchor.x - gap - width, y: anchor.y }
    case 'above':
      return { x: anchor.x, y: anchor.y - gap - height }
    case 'below':
      return { x: anchor.x, y: anchor.y + anchor.height + gap }
    // A side left out means right, with the tops level: an anchor at x 400, 200 wide, with gap 40
    // gives x 640.
    default:
      return { x: anchor.x + anchor.width + gap, y: anchor.y }
  }
}
