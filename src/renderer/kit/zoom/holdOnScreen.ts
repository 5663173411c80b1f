import { watchSize } from '../tabs/watchSize.ts'
import type { ZoomTarget } from './zoomTarget.ts'

/** Smaller changes come from rounding. */
const MOVED_PX = 0.5

/** Leaves the drawing where it is on the screen when a panel beside the canvas opens or closes. Answers how to stop. */
export function holdOnScreen(element: HTMLElement, target: () => ZoomTarget): () => void {
  let held: number | undefined
  return watchSize([element], () => {
    const { left, width } = element.getBoundingClientRect()
    if (width <= 0) return
    const moved = left - (held ?? left)
    held = left
    if (Math.abs(moved) < MOVED_PX) return
    const { pan } = target()
    if (pan) pan(-moved)
    else if (element.scrollWidth > element.clientWidth) element.scrollLeft += moved
  })
}
