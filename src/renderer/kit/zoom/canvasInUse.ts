import type { Point } from '#renderer/geometry/rectangles.ts'

import type { ZoomHow, ZoomTarget } from './zoomTarget.ts'

/** One canvas that is on the page now. */
export interface ZoomCanvas {
  readonly element: HTMLElement
  target(): ZoomTarget
  /** In the element's own pixels, while the pointer is over it. */
  pointer: Point | undefined
}

/** In the order in which they came. */
export const live = new Set<ZoomCanvas>()

let hostOwnsZoomKeys = false

/** The menu bar of the host hears the zoom keys, and hands them on as commands. */
export function setHostOwnsZoomKeys(owned: boolean): void {
  hostOwnsZoomKeys = owned
}

export function zoomKeysAreHosts(): boolean {
  return hostOwnsZoomKeys
}

/** Zooms the canvas for which a command is meant; answers whether there was one. */
export function zoomCanvasInUse(how: ZoomHow): boolean {
  const canvas = canvasForZoom()
  canvas?.target().go(how, canvas.pointer)
  return canvas !== undefined
}

/** The one in use, or else the only one that is seen. */
export function canvasForZoom(): ZoomCanvas | undefined {
  const canvases = [...live]
  const used = canvases.find(inUse)
  if (used || focusedModal()) return used
  const [seen, ...others] = canvases.filter(onScreen)
  return others.length === 0 ? seen : undefined
}

export function inUse({ element, pointer }: ZoomCanvas): boolean {
  const modal = focusedModal()
  if (modal && !modal.contains(element)) return false
  return pointer !== undefined || element.contains(document.activeElement)
}

function focusedModal(): Element | null | undefined {
  return document.activeElement?.closest('[aria-modal="true"]')
}

/** Where it is asked what lies on top, in shares of the part that shows. */
const SAMPLES = [0.5, 0.25, 0.75]

/** Whether some of the canvas can be seen, and not only what stands over it. */
function onScreen({ element }: Pick<ZoomCanvas, 'element'>): boolean {
  const { left, top, right, bottom } = element.getBoundingClientRect()
  const seen = {
    left: Math.max(0, left),
    top: Math.max(0, top),
    right: Math.min(window.innerWidth, right),
    bottom: Math.min(window.innerHeight, bottom),
  }
  if (seen.right <= seen.left || seen.bottom <= seen.top) return false
  return SAMPLES.some((share) => {
    const x = seen.left + (seen.right - seen.left) * share
    const y = seen.top + (seen.bottom - seen.top) * share
    const topmost = document.elementFromPoint(x, y)
    return !topmost || element.contains(topmost)
  })
}
