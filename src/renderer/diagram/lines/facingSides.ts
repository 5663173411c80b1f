import type { Rect } from '#renderer/geometry/rectangles.ts'
import type { FixedSides } from '#renderer/geometry/sides.ts'

/**
 * The sides by which a card and the application beside it face each other; none where one stands above the other. The
 * middle of so long a side may be nearer to another side of the card, from which the line would run under its neighbours.
 */
export function facingSides(source: Rect, target: Rect): FixedSides {
  if (source.x + source.width <= target.x) return { sourceSide: 'right', targetSide: 'left' }
  if (target.x + target.width <= source.x) return { sourceSide: 'left', targetSide: 'right' }
  return {}
}
