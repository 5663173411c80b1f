const SECOND_PRESS_MS = 500
const SECOND_PRESS_PX = 4
const PRESS_PARTS = [
  'pointerdown',
  'mousedown',
  'pointerup',
  'mouseup',
  'click',
  'auxclick',
  'dblclick',
] as const

export interface PressPoint {
  readonly x: number
  readonly y: number
}

/** Drops a press that repeats the one at this point: it was meant for a surface that has just gone. */
export function dropSecondPress(point: PressPoint): void {
  const drop = (press: MouseEvent) => {
    // A press that a script makes repeats none: it has no place of its own in the window.
    const near =
      press.isTrusted &&
      Math.abs(press.clientX - point.x) <= SECOND_PRESS_PX &&
      Math.abs(press.clientY - point.y) <= SECOND_PRESS_PX
    if (!near) return
    press.preventDefault()
    press.stopImmediatePropagation()
  }
  for (const part of PRESS_PARTS) window.addEventListener(part, drop, true)
  setTimeout(() => {
    for (const part of PRESS_PARTS) window.removeEventListener(part, drop, true)
  }, SECOND_PRESS_MS)
}
