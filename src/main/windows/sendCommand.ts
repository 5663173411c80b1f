import type { AppWindow } from '#desktop/runtime.ts'
import type { AppCommand } from '#shared/appCommands/appCommand.ts'

import { applicationWindows, frontPage, tellPage } from '../requests/applicationPages.ts'

const HELD_AT_MOST = 20

/** What still makes sense when the page begins to listen a moment later. */
const MAY_BE_HELD: ReadonlySet<AppCommand['type']> = new Set([
  'connect',
  'connectAgent',
  'example',
  'history',
  'open',
  'openDocument',
  'preferences',
  'reopen',
  'share',
  'shortcuts',
  'theme',
])

export interface CommandStream {
  send(command: AppCommand): void
  isHeard(): boolean
  /** The page takes commands from now on, those held for it first. */
  heardBy(page: AppWindow): void
  /** A new window will take the commands as soon as its page listens. */
  holdUntilHeard(window: AppWindow): void
}

/** The commands of menus and the system, on their way to the page that listens. */
export function commandStream(): CommandStream {
  let listening = false
  let listener: AppWindow | undefined
  let held: AppCommand[] = []

  return {
    isHeard: () => listening,
    send(command) {
      if (listening) {
        const page = listener !== undefined && applicationWindows.has(listener) ? listener : frontPage()
        if (page !== undefined) sendTo(page, command)
      } else if (held.length < HELD_AT_MOST && MAY_BE_HELD.has(command.type)) {
        held.push(command)
      }
    },
    heardBy(page) {
      listening = true
      listener = page
      const waiting = held
      held = []
      for (const command of waiting) sendTo(page, command)
    },
    holdUntilHeard(window) {
      listening = false
      listener = undefined
      const stop = () => {
        if (listener === undefined || listener === window) listening = false
      }
      window.on('page', stop)
      window.on('crashed', stop)
      window.on('closed', stop)
    },
  }
}

export function sendTo(page: AppWindow, command: AppCommand): void {
  tellPage(page, 'commands:command', command)
}
