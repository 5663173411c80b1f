import type { Size } from '#renderer/geometry/rectangles.ts'
import { type PagePicture, pageRatio } from '#renderer/kit/pictures/captureSheet.ts'
import { pngOf } from '#renderer/kit/pictures/pageSurface.ts'
import { coloursOf } from '#renderer/kit/theme/tokenVariables.ts'

import { decodedPicture } from './decodedPicture.ts'

/** The stored picture of a drawing as a PNG, on light paper in either look. */
export async function drawingPng(
  svg: Uint8Array,
  frame: Size | undefined,
  maxPixels = Infinity,
): Promise<PagePicture> {
  const picture = await decodedPicture(svg)
  const { width, height } = frame ?? { width: picture.naturalWidth, height: picture.naturalHeight }
  const pixelRatio = pageRatio(width, height, maxPixels)
  const surface = document.createElement('canvas')
  surface.width = Math.ceil(width * pixelRatio)
  surface.height = Math.ceil(height * pixelRatio)
  const pen = surface.getContext('2d')
  if (!pen) throw new Error('no canvas')
  pen.fillStyle = coloursOf('light')['surface-raised']
  pen.fillRect(0, 0, surface.width, surface.height)
  pen.drawImage(picture, 0, 0, surface.width, surface.height)
  const png = await pngOf(surface)
  if (!png) throw new Error('no png')
  return {
    png: new Uint8Array(await png.arrayBuffer()),
    width: surface.width,
    height: surface.height,
    pixelRatio,
  }
}
