import type { AppWindow } from '#desktop/runtime.ts'

import type { Log } from './hostLog.ts'

/** How a page marks what it reports about itself. */
const REPORT = '[tolmar]'
const LAST_ERROR_LENGTH = 300

export interface PageConsole {
  /** The beginning of the page's last error, which is then forgotten. */
  takeLastError(): string | undefined
}

/** Copies what a page reports, and its warnings and errors, into the log. */
export function relayConsole(window: AppWindow, log: Log): PageConsole {
  let lastError: string | undefined

  window.on('page', () => (lastError = undefined))
  window.on('console', ({ level, text }) => {
    if (level === 'error') lastError = text.slice(0, LAST_ERROR_LENGTH)
    if (level !== 'info' || text.startsWith(REPORT)) log(`renderer[${level}]`, text)
  })

  return {
    takeLastError() {
      const error = lastError
      lastError = undefined
      return error
    },
  }
}
