const STEP_MS = 250

/**
 * A timeout that does not run on while a page is too busy to draw or hear anything: then nobody could read a notice,
 * and an answer that has come could not be taken. What it answers ends it.
 */
export function afterFreeTime(ms: number, act: () => void): () => void {
  let left = ms
  const timer = setInterval(() => {
    left -= STEP_MS
    if (left > 0) return
    clearInterval(timer)
    act()
  }, STEP_MS)
  return () => clearInterval(timer)
}
