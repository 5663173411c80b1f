/*
 * Works out how many pixels the picture of a board has. paddedSize adds the margins and the foot
 * in pixels of the board, exportPixelRatio says how many device pixels go to one of those, and
 * exportBitmapSize multiplies the two and rounds down.
 */
import type { Size } from '#renderer/geometry/rectangles.ts'
import { clamp } from '#renderer/geometry/rectangles.ts'
import { inHundredths, surfaceLimit } from '#renderer/kit/pictures/surfaceLimit.ts'

/** Around the board, in its own pixels. */
export const PICTURE_PADDING = 48

const MIN_PIXEL_RATIO = 2
const MAX_PIXEL_RATIO = 8
const TARGET_LONG_EDGE = 6000

export interface ExportSize extends Size {
  readonly megapixels: number
  readonly pixelRatio: number
}

/** The device pixels of a board's picture. */
export function exportBitmapSize(bounds: Size, footer: number): ExportSize {
  const { width, height } = paddedSize(bounds, PICTURE_PADDING, footer)
  const pixelRatio = exportPixelRatio(width, height)
  const across = Math.floor(width * pixelRatio)
  const down = Math.floor(height * pixelRatio)
  return { width: across, height: down, megapixels: Math.round((across * down) / 1_000_000), pixelRatio }
}

export function paddedSize({ width, height }: Size, padding: number, footer: number): Size {
  return { width: Math.ceil(width + 2 * padding), height: Math.ceil(height + 2 * padding) + footer }
}

/** Fit for printing, within what browsers can draw. */
export function exportPixelRatio(width: number, height: number, requested?: number): number {
  // A longer side of 3096 gives 1.94, which is raised to 2; one of 196 gives 30.6, which is
  // lowered to 8. The 1 keeps an empty board from dividing by zero.
  const fitForPrint = clamp(TARGET_LONG_EDGE / Math.max(width, height, 1), MIN_PIXEL_RATIO, MAX_PIXEL_RATIO)
  return inHundredths(Math.min(requested ?? fitForPrint, surfaceLimit(width, height)), 0.01)
}
