import type { AppWindow, Runtime } from '#desktop/runtime.ts'

import { admitWindow, applicationWindows, PAGE_ADDRESS, tellPage } from '../requests/applicationPages.ts'
import { type CloseGuard, type CloseHost, guardUnsavedWork } from '../windows/closeGuard.ts'
import { watchForCrashes } from '../windows/crashWatch.ts'
import type { HelpWindow } from '../windows/helpWindow.ts'
import type { CommandStream } from '../windows/sendCommand.ts'

export interface WindowMakerHost extends CloseHost {
  readonly open: Runtime['open']
  /** The script that gives the page its bridge. */
  readonly bridge: string
  readonly ground: () => string
  readonly commands: CommandStream
  readonly help: HelpWindow
  /** Answers false for what is no web or mail address. */
  readonly openAddress: (address: string) => Promise<boolean>
  readonly logPath: string
  readonly fatal: (during: string, error: unknown) => void
}

export interface MainWindow {
  /** Makes the window, unless an application window is open or on its way. */
  show(during: 'loading the app' | 'reopening the window'): Promise<void>
  guardOf(page: AppWindow): CloseGuard | undefined
}

export function mainWindow(host: WindowMakerHost): MainWindow {
  const guards = new Map<AppWindow, CloseGuard>()
  let opening = false

  return {
    guardOf: (page) => guards.get(page),
    async show(during) {
      if (opening || applicationWindows.size > 0) return
      opening = true
      try {
        const window = await begun()
        await window.load(PAGE_ADDRESS).catch((error: unknown) => {
          host.log('renderer', `did-fail-load ${String(error)}`)
          throw error
        })
      } catch (error) {
        host.fatal(during, error)
      } finally {
        opening = false
      }
    },
  }

  async function begun(): Promise<AppWindow> {
    const window = await host.open({
      width: 1440,
      height: 900,
      minWidth: 900,
      minHeight: 600,
      ground: host.ground(),
      bridge: host.bridge,
    })
    admitWindow(window)
    host.commands.holdUntilHeard(window)
    guards.set(window, guardUnsavedWork(window, host))
    watchForCrashes(window, host.log, host.logPath)
    window.on('fullScreen', (full) => tellPage(window, 'window:fullScreen', full))
    window.on('open', (address) => void openElsewhere(address))
    window.on('closed', () => {
      guards.delete(window)
      if (applicationWindows.size === 0 && process.platform !== 'darwin') host.help.close()
    })
    return window
  }

  async function openElsewhere(address: string) {
    if (!(await host.openAddress(address))) host.help.open(address)
  }
}
