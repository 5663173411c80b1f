import type { Size } from '#renderer/geometry/rectangles.ts'

import { inlinePaint } from './inlinePaint.ts'
import { pictureFontCss } from './pictureFonts.ts'
import { refused } from './pictureRefused.ts'
import { inlineRemoteImages } from './remoteImages.ts'

export interface PageDrawing extends Size {
  readonly background: string
  readonly pixelRatio: number
  readonly style: Partial<CSSStyleDeclaration>
  /** Whether a part of the page belongs on its picture. */
  readonly shows: (part: Element) => boolean
  /** Changes how the page is drawn, and answers the way back. */
  readonly dress?: () => () => void
}

export interface PageSurface {
  readonly surface: HTMLCanvasElement
  /** The images that it lacks. */
  readonly missing: readonly string[]
}

/** Draws a page on a surface, and leaves the page as it was. Only to be called in a turn of `renderTurn`. */
export async function pageSurface(page: HTMLElement, drawing: PageDrawing): Promise<PageSurface> {
  const { background, pixelRatio, width, height, style, shows, dress } = drawing
  const [{ toCanvas }, fontEmbedCSS] = await Promise.all([import('html-to-image'), pictureFontCss()])
  const { missing, putBack } = await inlineRemoteImages(page)
  const undress = dress?.()
  const unpaint = inlinePaint(page)
  try {
    const surface = await toCanvas(page, {
      backgroundColor: background,
      fontEmbedCSS,
      includeStyleProperties: drawnStyles(),
      pixelRatio,
      width,
      height,
      style,
      filter: (part) => !(part instanceof Element) || shows(part),
    })
    return { surface, missing }
  } catch (cause) {
    throw refused(cause)
  } finally {
    unpaint()
    undress?.()
    putBack()
  }
}

/** The renderer copies every style of every element. The variables among them, nearly half, are worked out by then. */
function drawnStyles(): string[] {
  return [...getComputedStyle(document.documentElement)].filter((name) => !name.startsWith('--'))
}

/** The picture as a PNG; nothing where the browser makes none. */
export function pngOf(surface: HTMLCanvasElement): Promise<Blob | null> {
  return new Promise((resolve) => surface.toBlob(resolve, 'image/png'))
}
