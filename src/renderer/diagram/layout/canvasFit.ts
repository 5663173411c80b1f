import {
  type BoardGeometry,
  canvasRect,
  clampCanvasSize,
  type ResizableZone,
  zoneSizes,
} from '#renderer/geometry/boardLimits.ts'
import type { Size } from '#renderer/geometry/rectangles.ts'

/** The least room left and right of what stands in the landscape, and above and below it. */
export const INSET_X = 130
export const INSET_Y = 32
/** The same where the board would otherwise be too large to be read whole on a screen. */
export const LEAST_INSET_X = 48
export const LEAST_INSET_Y = 16

const SETTLE_ROUNDS = 32

export type BandSizes = Readonly<Record<ResizableZone, number>>

/**
 * The canvas that is as large as the board needs with the bands that it then has: these may grow with the canvas, and
 * the need with them.
 */
export function settleBoard(
  neededFor: (bands: BandSizes) => Size,
  geometry: BoardGeometry,
  path: string,
): { readonly canvas: Size; readonly sizes: BandSizes; readonly settled: boolean } {
  let canvas: Size = canvasRect(geometry)
  let sizes = zoneSizes(geometry)
  for (let round = 0; round <= SETTLE_ROUNDS; round++) {
    const next = tidyCanvas(neededFor(sizes))
    const settled = next.width === canvas.width && next.height === canvas.height
    if (settled) return { canvas: next, sizes, settled }
    canvas = next
    sizes = zoneSizes({ ...geometry, canvas })
  }
  const { width, height } = canvas
  console.warn(
    `${path}: after ${SETTLE_ROUNDS} rounds the canvas of ${width} × ${height} is not a fixed point; another Tidy will move it.`,
  )
  return { canvas, sizes, settled: false }
}

/** Whole units, so that a canvas settles. */
function tidyCanvas({ width, height }: Size): Size {
  return clampCanvasSize({ width: Math.ceil(width), height: Math.ceil(height) })
}
