import type { Rect } from '#renderer/geometry/rectangles.ts'

/** `covered`: a menu lies over it. `hidden`: something else does, or it takes no room. */
export type Sight = 'covered' | 'hidden' | 'seen'

/** What belongs to the guide itself is never in the way. */
export const CARD = '[data-learn-card]'
export const GUIDES_OWN = `${CARD}, [data-learn-modal]`
/** With the sheet that each of them lays over the page. */
export const MENUS = '.MuiPopover-root, .MuiPopper-root, [role="menu"], [role="listbox"]'

export function controlsNamed(names: readonly string[]): readonly Element[] {
  return names.flatMap((name) => [...document.querySelectorAll(`[data-guide="${name}"]`)])
}

export function boxOf(element: Element): Rect {
  const { x, y, width, height } = element.getBoundingClientRect()
  return { x, y, width, height }
}

export const isEmpty = ({ width, height }: Rect): boolean => width <= 0 || height <= 0

/** One that can be scrolled into view is seen. */
export function sightOf(control: Element): Sight {
  const box = boxOf(control)
  if (isEmpty(box)) return 'hidden'
  if (isOutOfView(control, box)) return 'seen'

  const top = document.elementFromPoint(box.x + box.width / 2, box.y + box.height / 2)
  if (!top || control.contains(top) || top.closest(GUIDES_OWN)) return 'seen'
  if (top.contains(control) && letsPressesThrough(control)) return 'seen'
  return top.closest(MENUS) ? 'covered' : 'hidden'
}

/** Whether its middle lies past the window, or past something around it that scrolls or cuts it off. */
export function isOutOfView(control: Element, { x, y, width, height }: Rect): boolean {
  const middle = { x: x + width / 2, y: y + height / 2 }
  const isPast = (box: Rect) =>
    middle.x < box.x || middle.y < box.y || middle.x >= box.x + box.width || middle.y >= box.y + box.height
  if (isPast({ x: 0, y: 0, width: innerWidth, height: innerHeight })) return true

  for (
    let around = control.parentElement;
    around && around !== document.body;
    around = around.parentElement
  ) {
    const { overflowX, overflowY } = getComputedStyle(around)
    const cuts = /auto|scroll|hidden/.test(`${overflowX} ${overflowY}`)
    const box = cuts && boxOf(around)
    if (box && !isEmpty(box) && isPast(box)) return true
  }
  return false
}

/** Whether the person could press a control of that name now. */
export const isUsable = (name: string): boolean =>
  controlsNamed([name]).some((control) => sightOf(control) === 'seen' && !letsPressesThrough(control))

const letsPressesThrough = (control: Element) =>
  control.matches(':disabled, [aria-disabled="true"]') || getComputedStyle(control).pointerEvents === 'none'
