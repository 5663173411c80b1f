import type { Size } from '#renderer/geometry/rectangles.ts'
import { nextTask } from '#shared/inTurns.ts'

import { dataUrl } from './dataUrl.ts'
import { type CopyAsked, pageCopy, type PageCopy } from './pageCopy.ts'
import { pageStyles } from './pageStyles.ts'
import { pictureCuts } from './pictureCuts.ts'
import { pictureFonts } from './pictureFonts.ts'
import { refused } from './pictureRefused.ts'
import { inlineRemoteImages } from './remoteImages.ts'

export interface PageDrawing extends Size, CopyAsked {
  readonly background: string
  readonly pixelRatio: number
}

export interface PageSurface {
  readonly surface: HTMLCanvasElement
  /** The images that it lacks. */
  readonly missing: readonly string[]
}

/** Draws a page on a surface, and leaves the page as it was. Only to be called in a turn of `renderTurn`. */
export async function pageSurface(page: HTMLElement, drawing: PageDrawing): Promise<PageSurface> {
  const { background, pixelRatio, width, height } = drawing
  const { missing, putBack } = await inlineRemoteImages(page)
  let copy: PageCopy
  try {
    copy = await pageCopy(page, drawing)
  } finally {
    putBack()
  }
  const fontsFor = await pictureFonts()
  const styles = await pageStyles(copy.classes)

  const surface = document.createElement('canvas')
  surface.width = Math.floor(width * pixelRatio)
  surface.height = Math.floor(height * pixelRatio)
  const pen = surface.getContext('2d')
  if (!pen) throw new Error('a drawing surface has a pen')
  pen.fillStyle = background
  pen.fillRect(0, 0, surface.width, surface.height)
  const across = (x: number) => Math.round((x * surface.width) / width)
  const down = (y: number) => Math.round((y * surface.height) / height)
  for (const { area, parts } of pictureCuts({ x: 0, y: 0, width, height }, copy.parts)) {
    const markup = copy.with(parts)
    const image = await drawn(markup, `${fontsFor(markup)}${styles}`, drawing)
    await nextTask()
    const [left, top] = [across(area.x), down(area.y)]
    pen.save()
    pen.beginPath()
    pen.rect(left, top, across(area.x + area.width) - left, down(area.y + area.height) - top)
    pen.clip()
    pen.drawImage(image, 0, 0, surface.width, surface.height)
    pen.restore()
  }
  return { surface, missing }
}

async function drawn(markup: string, styles: string, { width, height }: Size) {
  // Lengths in "rem" follow the root, which is the drawing.
  const { fontSize } = getComputedStyle(document.documentElement)
  const text = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" style="font-size:${fontSize}"><style>${styles}</style><foreignObject width="100%" height="100%">${markup}</foreignObject></svg>`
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
