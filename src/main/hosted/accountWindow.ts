import type { AppWindow } from '#desktop/runtime.ts'

import { applicationWindows, frontPage } from '../requests/applicationPages.ts'
import { sendTo } from '../windows/sendCommand.ts'
import { isWebAddress, PARTITION, SESSION_COOKIE } from './hostedOrigin.ts'
import { type HostedWindows, staysForNoPage } from './signInWindow.ts'

const ACCOUNT_ROOTS = ['/me', '/admin']
/** A place in the application, as its addresses name one. */
const PLACE = /^#\/-\/[\w-]+([?/][\w=&%./-]*)?$/

export interface AccountHost extends HostedWindows {
  readonly openAddress: (address: string) => unknown
}

interface Visit {
  readonly address: string
  readonly origin: string
  readonly session: string
  readonly from: AppWindow
}

/** The one window in which people see to their account on a server. */
export class AccountWindow {
  readonly #host: AccountHost
  #shown: Promise<AppWindow> | undefined
  #origin = ''
  /** The servers to which this window has brought the person's session. */
  readonly #signedInAt = new Set<string>()

  constructor(host: AccountHost) {
    this.#host = host
  }

  async open({ address, origin, session, from }: Visit): Promise<void> {
    this.#origin = origin
    const isOpen = this.#shown !== undefined
    this.#shown ??= this.#begun(from)
    const window = await this.#shown.catch((cause: unknown) => {
      this.#shown = undefined
      throw cause
    })
    this.#signedInAt.add(origin)
    await this.#host.runtime.partition(PARTITION).setCookie(origin, SESSION_COOKIE, session)
    if (isOpen) window.focus()
    // The engine's own page says what is wrong with an address that does not load.
    window.load(address).catch(() => {})
  }

  async #begun(from: AppWindow): Promise<AppWindow> {
    let judged = ''
    const window = await this.#host.runtime.open({
      width: 960,
      height: 760,
      minWidth: 480,
      minHeight: 400,
      ground: this.#host.ground(),
      menuOnAlt: true,
      partition: PARTITION,
      mayNavigate: (address) => {
        const way = accountNavigation(this.#origin, address)
        if (way === 'stays') return true
        judged = address
        if (way === 'leaves') this.#host.openAddress(address)
        if (way === 'ends') endVisit(window, from, address)
        return false
      },
    })
    staysForNoPage(window)
    window.on('closed', () => {
      this.#shown = undefined
      this.#forgetSessions()
    })
    window.on('open', (address) => {
      // What the page itself was kept from going to is told here once more.
      if (address !== judged && isSecure(address)) this.#host.openAddress(address)
      judged = ''
    })
    return window
  }

  /** The engine's folder opens to whoever reads it, unlike the store of the system. */
  #forgetSessions() {
    const partition = this.#host.runtime.partition(PARTITION)
    for (const origin of this.#signedInAt) partition.removeCookie(origin, SESSION_COOKIE).catch(() => {})
    this.#signedInAt.clear()
  }
}

/** The address of an account page on this server, or nothing for any other. */
export function accountPage(address: unknown, origin: string | undefined): string | undefined {
  if (typeof address !== 'string' || !isWebAddress(address)) return undefined
  const url = new URL(address)
  const isPlain = url.username === '' && url.password === ''
  return isPlain && url.origin === origin && isUnder(ACCOUNT_ROOTS, url) ? url.href : undefined
}

/** Where an account page may go: on in its window, out to the browser, back to the application, or nowhere. */
function accountNavigation(origin: string, address: string): 'stays' | 'leaves' | 'ends' | 'stops' {
  if (!URL.canParse(address)) return 'stops'
  const url = new URL(address)
  if (url.origin !== origin) return isSecure(address) ? 'leaves' : 'stops'
  return isUnder([...ACCOUNT_ROOTS, '/auth'], url) ? 'stays' : 'ends'
}

function endVisit(window: AppWindow, from: AppWindow, address: string) {
  const url = new URL(address)
  const page = applicationWindows.has(from) ? from : frontPage()
  if (page && url.searchParams.get('open') === 'preferences') sendTo(page, { type: 'preferences' })
  if (page && PLACE.test(url.hash)) page.load(page.address.replace(/(#.*)?$/s, url.hash)).catch(() => {})
  window.close()
}

const isUnder = (roots: readonly string[], { pathname }: URL) =>
  roots.some((root) => pathname === root || pathname.startsWith(`${root}/`))

const isSecure = (address: string) => URL.canParse(address) && new URL(address).protocol === 'https:'
