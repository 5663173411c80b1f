/** Less than a frame, so that the window stays smooth beside the work. */
const TURN_MS = 8

/** Does long work step by step, and lets the window answer whenever it has worked for a while. */
export async function inTurns(steps: Iterator<void>): Promise<void> {
  let until = performance.now() + TURN_MS
  while (!steps.next().done) {
    if (performance.now() < until) continue
    await nextTask()
    until = performance.now() + TURN_MS
  }
}

/** Lets the window answer in between. A timer would wait for a second in a window out of sight. */
export function nextTask(): Promise<void> {
  return new Promise((resolve) => {
    const { port1, port2 } = new MessageChannel()
    port1.addEventListener('message', () => {
      port1.close()
      resolve()
    })
    port1.start()
    port2.postMessage(undefined)
  })
}
