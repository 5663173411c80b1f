/** In device pixels, beyond which browsers draw nothing. */
const MAX_CANVAS_EDGE = 16_384
const MAX_CANVAS_AREA = MAX_CANVAS_EDGE ** 2

/** How many device pixels a picture may have for each of its own. */
export function surfaceLimit(width: number, height: number): number {
  return Math.min(
    MAX_CANVAS_EDGE / Math.max(width, height, 1),
    Math.sqrt(MAX_CANVAS_AREA / Math.max(width * height, 1)),
  )
}

/** Rounded down, so that a picture never grows past what it may be; a number of hundredths, such as 1.14, stays itself. */
export function inHundredths(ratio: number, least: number): number {
  return Math.max(least, Math.floor(Number((ratio * 100).toFixed(6))) / 100)
}
