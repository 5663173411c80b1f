import { inlinePaint } from './inlinePaint.ts'
import { pictureFontCss } from './pictureFonts.ts'
import { refused } from './pictureRefused.ts'
import { inlineRemoteImages } from './remoteImages.ts'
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
      return await photograph(page, request)
    } finally {
      undress?.()
    }
  })
}

async function photograph(page: HTMLElement, { maxPixels, background }: PictureRequest) {
  const [{ toCanvas }, fontEmbedCSS] = await Promise.all([import('html-to-image'), pictureFontCss()])
  const width = Math.max(page.scrollWidth, page.clientWidth, 1)
  const height = Math.max(page.scrollHeight, page.clientHeight, 1)
  const pixelRatio = pageRatio(width, height, maxPixels)

  const images = await inlineRemoteImages(page)
  const unpaint = inlinePaint(page)
  let surface: HTMLCanvasElement
  try {
    surface = await toCanvas(page, {
      backgroundColor: background,
      fontEmbedCSS,
      pixelRatio,
      width,
      height,
      style: { overflow: 'visible', width: `${width}px`, height: `${height}px` },
      filter: (part) => !(part instanceof Element && part.hasAttribute('data-sheet-add')),
    })
  } catch (cause) {
    throw refused(cause)
  } finally {
    unpaint()
    images.putBack()
  }

  const png = await new Promise<Blob | null>((resolve) => surface.toBlob(resolve, 'image/png'))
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
