import type { AppWindow } from '#desktop/runtime.ts'

import type { Log } from '../log/hostLog.ts'
import { relayConsole } from '../log/pageConsole.ts'

/** Logs what goes wrong in a window, and offers to load a page again whose process ended. */
export function watchForCrashes(window: AppWindow, log: Log, logPath: string): void {
  const { takeLastError } = relayConsole(window, log)
  let closed = false

  window.on('closed', () => (closed = true))
  window.on('unresponsive', () => log('renderer', 'unresponsive'))
  window.on('responsive', () => log('renderer', 'responsive again'))
  window.on('crashed', ({ reason, exitCode }) => {
    const lastError = takeLastError()
    const after = lastError === undefined ? '' : `, after its error: ${lastError}`
    log('renderer', `the page's process ended: ${reason} (exit code ${exitCode})${after}`)
    if (!closed) void offerReload(`Reason: ${reason} (exit code ${exitCode}).`)
  })

  async function offerReload(reason: string) {
    try {
      const button = await window.message({
        type: 'error',
        message: 'The window stopped responding.',
        detail: `${reason}\nDiagnostics: ${logPath}`,
        buttons: ['Reload', 'Close'],
      })
      if (closed) return
      if (button === 0) await window.reload()
      else window.destroy()
    } catch (error) {
      log('renderer', `the page could not be loaded again: ${String(error)}`)
    }
  }
}
