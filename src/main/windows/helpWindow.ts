import type { AppWindow, Runtime } from '#desktop/runtime.ts'
import type { Language } from '#shared/words/languages.ts'

import type { Log } from '../log/hostLog.ts'
import { helpAddressInLanguage, helpAddressInTheme, isHelpUrl } from './helpNavigation.ts'

export interface HelpHost {
  readonly open: Runtime['open']
  readonly ground: () => string
  /** Opens web and mail addresses outside, and nothing else. */
  readonly openAddress: (address: string) => unknown
  readonly log: Log
}

export interface HelpWindow {
  /** Shows a help address, in the window already open where there is one; any other address is ignored. */
  open(address: string): void
  followTheme(theme: 'light' | 'dark' | undefined): void
  followLanguage(language: Language): void
  close(): void
}

/** The one window of the manual. Its page gets no bridge, and the host never answers it. */
export function helpWindow({ open, ground, openAddress, log }: HelpHost): HelpWindow {
  let shown: AppWindow | undefined
  let address = ''
  let opening = false

  return {
    open(wanted) {
      if (!isHelpUrl(wanted)) return
      show(wanted)
      shown?.restore()
    },
    followTheme(theme) {
      if (shown === undefined) return
      shown.setGround(ground())
      show(helpAddressInTheme(addressNow(shown), theme))
    },
    followLanguage(language) {
      if (shown !== undefined) show(helpAddressInLanguage(addressNow(shown), language))
    },
    close: () => shown?.close(),
  }

  /** The reader may have gone on inside the help; a window just begun shows nothing of it yet. */
  function addressNow(window: AppWindow): string {
    return isHelpUrl(window.address) ? window.address : address
  }

  function show(wanted: string) {
    address = wanted
    if (shown === undefined) void begin()
    else if (shown.address !== wanted) void load(shown)
  }

  async function begin() {
    // Asked again before the window is there, it loads what was asked last.
    if (opening) return
    opening = true
    try {
      const window = await open({
        width: 1080,
        height: 820,
        minWidth: 480,
        minHeight: 400,
        ground: ground(),
        menuOnAlt: true,
        mayNavigate: isHelpUrl,
      })
      shown = window
      window.on('open', openAddress)
      window.on('closed', () => (shown = undefined))
      await load(window)
    } catch (error) {
      log('main', `the help window could not be opened: ${String(error)}`)
    } finally {
      opening = false
    }
  }

  async function load(window: AppWindow) {
    await window
      .load(address)
      .catch((error: unknown) => log('main', `the help did not load: ${String(error)}`))
  }
}
