/*
 * Turns a mouse or touch event into viewport coordinates and finds the board card drawn there.
 */
import type { Point } from '#renderer/geometry/rectangles.ts'

export function pointerAt(event: MouseEvent | TouchEvent): Point | undefined {
  // A finger that has just lifted is listed in changedTouches, no longer in touches.
  const point = 'changedTouches' in event ? event.changedTouches[0] : event
  return point && { x: point.clientX, y: point.clientY }
}

/** The card that a press ends on, wherever on it. */
export function cardAt({ x, y }: Point): { readonly id: string; readonly box: DOMRect } | undefined {
  const card = document.elementFromPoint(x, y)?.closest('.react-flow__node')
  const id = card?.getAttribute('data-id')
  return card && id ? { id, box: card.getBoundingClientRect() } : undefined
}
