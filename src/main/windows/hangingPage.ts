import type { AppWindow, Runtime } from '#desktop/runtime.ts'

import type { Log } from '../log/hostLog.ts'
import { hangingQuestion } from './closeQuestions.ts'

/** How long a person who would rather wait is left in peace. */
export const ASKS_AGAIN_MS = 30_000

export interface HangingHost {
  readonly log: Log
  readonly say: (key: string) => string
  /** Asks outside of the window, whose page may hang. */
  readonly askBeside: Runtime['message']
}

interface HangingPage {
  holdsWork(): boolean
  closeAnyway(): void
}

/**
 * A page that hangs can say neither that somebody wants to close it nor what would be lost, so the person is asked at
 * once.
 */
export function askWhileHanging(window: AppWindow, { log, say, askBeside }: HangingHost, page: HangingPage) {
  let hanging: AbortController | undefined
  window.on('unresponsive', (hang) => {
    if (!page.holdsWork()) return
    hang.hold()
    hanging = new AbortController()
    ask(hanging.signal)
  })
  window.on('responsive', () => hanging?.abort())
  window.on('closed', () => hanging?.abort())

  function ask(signal: AbortSignal) {
    askBeside(hangingQuestion(say), signal).then(
      (button) => {
        if (signal.aborted) return
        if (button === 0) {
          log('main', 'closing: the page hangs with unsaved work; closed anyway')
          return page.closeAnyway()
        }
        const again = setTimeout(() => ask(signal), ASKS_AGAIN_MS)
        signal.addEventListener('abort', () => clearTimeout(again))
      },
      (error: unknown) =>
        log('main', `closing: the question over a page that hangs failed: ${String(error)}`),
    )
  }
}
