import type { Size } from '#renderer/geometry/rectangles.ts'

import { dataUrl } from './dataUrl.ts'
import { escaped, pageCopy, type PageCopy } from './pageCopy.ts'
import { pictureFontCss } from './pictureFonts.ts'
import { refused } from './pictureRefused.ts'
import { inlineRemoteImages } from './remoteImages.ts'

export interface PageDrawing extends Size {
  readonly background: string
  readonly pixelRatio: number
  readonly style: Readonly<Record<string, string>>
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
  const { background, pixelRatio, width, height, dress } = drawing
  const fonts = await pictureFontCss()
  const { missing, putBack } = await inlineRemoteImages(page)
  const undress = dress?.()
  let copy: PageCopy
  try {
    copy = await pageCopy(page, drawing)
  } finally {
    undress?.()
    putBack()
  }

  const surface = document.createElement('canvas')
  surface.width = Math.floor(width * pixelRatio)
  surface.height = Math.floor(height * pixelRatio)
  const pen = surface.getContext('2d')
  if (!pen) throw new Error('a drawing surface has a pen')
  pen.fillStyle = background
  pen.fillRect(0, 0, surface.width, surface.height)
  pen.drawImage(await drawn(copy, fonts, drawing), 0, 0, surface.width, surface.height)
  return { surface, missing }
}

async function drawn({ markup, css }: PageCopy, fonts: string, { width, height }: Size) {
  const text = `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}"><style>${fonts}${escaped(css)}</style><foreignObject width="100%" height="100%">${markup}</foreignObject></svg>`
  const image = new Image()
  // From any other kind of address the browser would not give the surface's pixels back.
  image.src = await dataUrl(new Blob([text], { type: 'image/svg+xml' }), 'could not read a picture')
  try {
    await image.decode()
  } catch (cause) {
    throw refused(cause)
  }
  return image
}

/** The picture as a PNG; nothing where the browser makes none. */
export function pngOf(surface: HTMLCanvasElement): Promise<Blob | null> {
  return new Promise((resolve) => surface.toBlob(resolve, 'image/png'))
}
