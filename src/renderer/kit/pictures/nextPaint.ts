/** A window out of sight is not painted, but may still be pictured. */
const UNPAINTED_MS = 1000

/** Answers once what was just changed has been drawn. */
export function nextPaint(): Promise<void> {
  return new Promise((resolve) => {
    requestAnimationFrame(() => requestAnimationFrame(() => resolve()))
    setTimeout(resolve, UNPAINTED_MS)
  })
}
