import type { Size } from '#renderer/geometry/rectangles.ts'

import { nextPaint } from './nextPaint.ts'
import { pageSurface, pngOf } from './pageSurface.ts'
import { renderTurn } from './renderTurn.ts'
import { inHundredths, surfaceLimit } from './surfaceLimit.ts'

export interface PagePicture {
  readonly png: Uint8Array
  /** In device pixels. */
  readonly width: number
  readonly height: number
  readonly pixelRatio: number
}

export interface PictureRequest {
  /** The most device pixels that the picture may have. */
  readonly maxPixels: number
  readonly background: string
  /** The size of a page that is cut at its edges, such as a paper; else the picture holds all that can be scrolled to. */
  readonly size?: Size
  /** Dresses the page for its picture, and answers the way back. */
  readonly prepare?: () => Promise<() => void>
}

const MOST_RATIO = 2
const LEAST_RATIO = 0.05

/** The whole of a laid-out page as a picture, also what is scrolled out of view. */
export function captureSheet(page: HTMLElement, request: PictureRequest): Promise<PagePicture> {
  return renderTurn(async () => {
    const undress = await request.prepare?.()
    try {
      // The last rows of a large grid come after the first.
      while (page.querySelector('[role="grid"][aria-busy]')) await nextPaint()
      return await photograph(page, request)
    } finally {
      undress?.()
    }
  })
}

async function photograph(page: HTMLElement, { maxPixels, background, size }: PictureRequest) {
  const width = size?.width ?? Math.max(page.scrollWidth, page.clientWidth, 1)
  const height = size?.height ?? Math.max(page.scrollHeight, page.clientHeight, 1)
  const pixelRatio = pageRatio(width, height, maxPixels)
  const { surface } = await pageSurface(page, {
    background,
    pixelRatio,
    width,
    height,
    // At its own width no line breaks elsewhere than on the screen; what is wider stands out.
    style: { overflow: 'visible', width: `${page.clientWidth || width}px`, height: `${height}px` },
    shows: (part) => !part.hasAttribute('data-sheet-add'),
  })

  const png = await pngOf(surface)
  if (!png) throw new Error('captureSheet: the browser produced no image')
  return {
    png: new Uint8Array(await png.arrayBuffer()),
    width: Math.round(width * pixelRatio),
    height: Math.round(height * pixelRatio),
    pixelRatio,
  }
}

export function pageRatio(width: number, height: number, maxPixels: number): number {
  const wanted = Math.min(MOST_RATIO, Math.sqrt(maxPixels / (width * height)))
  return inHundredths(Math.min(wanted, surfaceLimit(width, height)), LEAST_RATIO)
}
