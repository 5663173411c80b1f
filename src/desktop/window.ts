import { randomBytes } from 'node:crypto'
import { EventEmitter } from 'node:events'
import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'
import { setTimeout as pause } from 'node:timers/promises'

import { fromEngine, originOf, toEngine } from './addresses.ts'
import { Boxes } from './boxes.ts'
import { readConsole } from './consoleLines.ts'
import type { FirstLook, NewPage } from './engine.ts'
import { watchForHanging } from './hangWatch.ts'
import { answerCalls, type Handlers } from './link.ts'
import { packed } from './messages.ts'
import type { EngineEvents } from './protocol.ts'
import { type HeaderOffer, isOffered, relaySocket } from './relay.ts'
import type { AppWindow, ChooserOptions, MessageBox, WindowEvents, WindowOptions } from './runtime.ts'
import type { RuntimeWords } from './runtime.ts'
import { START } from './serve.ts'
import { type Scripts, Shell } from './shell.ts'
import type { MenuRow, Order, Report } from './shellMessages.ts'
import { pageSocket, type PageSocket } from './socket.ts'

/** What the runtime shares with its windows. */
export interface WindowHost {
  readonly patience: number
  readonly words: () => RuntimeWords
  readonly menu: () => readonly MenuRow[]
  readonly choose: (row: number, from: AppWindow) => void
  readonly focused: (window: AppWindow) => void
  readonly isFocused: (window: AppWindow) => boolean
  readonly handlers: Handlers
  readonly offer: () => HeaderOffer | undefined
  readonly scripts: (token: string) => Scripts
}

const MENU_HEIGHT = 28
const SETTLES_MS = 200
const OPENS_MS = 2000
const WHITE = '#ffffff'
const NEUTRAL = `http://${START}/`
/** The engine's own chords, since its zoom has steps of its own and is kept across runs. */
const ZOOM = { in: ['+', 187], out: ['-', 189], home: ['0', 48] } as const
const COMMAND_KEY = process.platform === 'darwin' ? 4 : 2

export class DesktopWindow implements AppWindow {
  /** Part of the address on which its page, and no other, speaks to the host. */
  readonly token = randomBytes(18).toString('hex')
  readonly #host: WindowHost
  readonly #options: WindowOptions
  readonly #events = new EventEmitter<WindowEvents>()
  readonly #shell: Shell
  readonly #boxes: Boxes
  #page!: NewPage
  #windowId = 0
  #socket: PageSocket | undefined
  #address = ''
  #ground: string
  #offered: string | undefined
  #isFullScreen = false
  #isGone = false
  #hasCrashed = false
  /** The host has let the window go, or loads another page: the shell no longer objects, and the page is told. */
  #isLetGo = false
  #isLoading = false
  /** The page is about to leave by itself. */
  #leaves = false
  #settling: NodeJS.Timeout | undefined

  constructor(host: WindowHost, options: WindowOptions) {
    this.#host = host
    this.#options = options
    this.#ground = options.ground
    this.#shell = new Shell(host.scripts(this.token), () => this.#greeting())
    this.#boxes = new Boxes((order) => void this.#shell.tell(order).catch(() => {}), host.words)
    this.#shell.on('ready', () => this.#boxes.showAgain())
    this.#shell.on('report', (report) => this.#hear(report))
  }

  /** Takes over an empty window; a page can be loaded into it from then on. */
  async begin(page: NewPage): Promise<void> {
    const { browser, ended } = { browser: page.pipe.browser, ended: page.pipe.ended }
    const targetId = page.session.target?.targetId
    browser.on('Target.targetDestroyed', (target) => {
      if (target.targetId === targetId) this.#end()
    })
    browser.on('Target.targetCrashed', (target) => {
      if (target.targetId === targetId) this.#crash({ reason: target.status, exitCode: target.errorCode })
    })
    void ended.then(() => this.#end())
    await this.#enter(page)
    this.#windowId = (await browser.send('Browser.getWindowForTarget', { targetId })).windowId
    // The engine gives every window the size of the first.
    this.#setBounds({ width: this.#options.width, height: this.#options.height })
    void watchForHanging({
      patience: this.#host.patience,
      isGone: () => this.#isGone,
      ping: () => this.#shell.run('1'),
      page: () => this.#page,
      hangs: () => this.#events.emit('unresponsive'),
      answers: async (again) => {
        await this.#enter(again)
        this.#events.emit('responsive')
      },
    })
  }

  get partition(): string | undefined {
    return this.#options.partition
  }

  get address(): string {
    return this.#address
  }

  on<E extends keyof WindowEvents>(event: E, listener: (...told: WindowEvents[E]) => void): void {
    this.#events.on(event, listener as never)
  }

  async load(address: string): Promise<void> {
    this.#address = address
    await this.#navigate(toEngine(address))
  }

  async reload(): Promise<void> {
    // The same address again would only move within the page when it names a place in it.
    if (!this.#hasCrashed) await this.#navigate(NEUTRAL)
    await this.#navigate(toEngine(this.#address))
  }

  send(channel: string, ...args: unknown[]): void {
    this.#socket?.send(packed({ channel, args }))
  }

  focus(): void {
    this.#page.session.tell('Page.bringToFront')
  }

  restore(): void {
    this.focus()
  }

  isFocused(): boolean {
    return this.#host.isFocused(this)
  }

  minimize(): void {
    this.#setBounds({ windowState: 'minimized' })
  }

  setGround(colour: string): void {
    this.#ground = colour
    this.#paint(colour)
    this.#shell.tellAll({ ground: colour })
  }

  zoom(how: 'in' | 'out' | 'home'): void {
    const [key, code] = ZOOM[how]
    const pressed = { key, windowsVirtualKeyCode: code, nativeVirtualKeyCode: code, modifiers: COMMAND_KEY }
    const press = (type: string) => this.#page.session.send('Input.dispatchKeyEvent', { type, ...pressed })
    void this.#shell
      .tell({ lets: true })
      .then(() => Promise.all([press('rawKeyDown'), press('keyUp')]))
      .then(() => this.#shell.tell({ lets: false }))
      .catch(() => {})
  }

  edit(command: 'cut' | 'copy' | 'paste' | 'pasteAndMatchStyle'): void {
    this.#page.session.tell('Input.dispatchKeyEvent', { type: 'keyDown', commands: [command] })
  }

  isFullScreen(): boolean {
    return this.#isFullScreen
  }

  setFullScreen(on: boolean): void {
    this.#setBounds({ windowState: on ? 'fullscreen' : 'normal' })
  }

  showDeveloperTools(): void {
    this.#page.pipe.browser.tell('Target.openDevTools', { targetId: this.#page.session.target?.targetId })
  }

  async printToPdf(): Promise<Uint8Array> {
    // The ground would be printed as a coloured sheet.
    this.#paint(WHITE)
    try {
      const paper = { printBackground: true, preferCSSPageSize: true }
      const { data } = await this.#page.session.send('Page.printToPDF', paper)
      return Buffer.from(data, 'base64')
    } finally {
      this.#paint(this.#ground)
    }
  }

  close(): void {
    if (this.#isGone) return
    let isHeld = false
    this.#events.emit('close', { hold: () => void (isHeld = true) })
    if (isHeld) return
    if (this.#hasCrashed) return this.destroy()
    this.#isLetGo = true
    void this.#shell
      .tell({ guards: false })
      .catch(() => {})
      .then(() => this.#page.session.tell('Page.close'))
  }

  destroy(): void {
    this.#page.pipe.browser.tell('Target.closeTarget', { targetId: this.#page.session.target?.targetId })
  }

  message(box: MessageBox, signal?: AbortSignal): Promise<number> {
    // What has crashed can show nothing; an empty page in its place can.
    if (this.#hasCrashed) this.#navigate(NEUTRAL).catch(() => {})
    return this.#boxes.message(box, signal)
  }

  chooseFolder({ title, folder }: ChooserOptions): Promise<string | undefined> {
    return this.#boxes.choose({ title, ...(folder !== undefined && { folder }) })
  }

  chooseSave(options: ChooserOptions): Promise<string | undefined> {
    return this.#boxes.choose({ name: '', ...options })
  }

  /** The page speaks: from here on it is the one that `send` reaches. */
  connect(request: IncomingMessage, wire: Duplex, address: string): void {
    const socket = pageSocket(request, wire)
    if (socket === undefined) return
    this.#socket?.close()
    this.#socket = socket
    socket.on('close', () => {
      if (this.#socket === socket) this.#socket = undefined
    })
    this.#begin(fromEngine(address))
    answerCalls(socket, this, this.#host.handlers)
  }

  connectElsewhere(request: IncomingMessage, wire: Duplex, address: string): void {
    const offer = this.#offer
    if (isOffered(address, offer)) relaySocket(request, wire, address, offer)
    else wire.destroy()
  }

  drawMenu(): void {
    this.#shell.tellAll(this.#greeting())
  }

  /** Only requests that the offer is for pass through here, since each costs a way to the host and back. */
  offerHeaders(): void {
    const offer = this.#offer
    const documents = { urlPattern: '*', resourceType: 'Document' }
    const patterns = offer ? [documents, { urlPattern: `${offer.origin}/*` }] : [documents]
    this.#page.session.tell('Fetch.enable', { patterns })
  }

  /** The page may reach only what the policy named that it was loaded with, so a later offer waits for the next. */
  get #offer(): HeaderOffer | undefined {
    const offer = this.#host.offer()
    return offer?.origin === this.#offered && this.#options.bridge !== undefined ? offer : undefined
  }

  /** Opens an empty window; false when its page is not able to. */
  openAnother({ width, height }: FirstLook): Promise<boolean> {
    const features = `popup,noopener,width=${width},height=${height}`
    const isOpened = this.#shell.run(`void open('about:blank', '_blank', '${features}')`).then(
      () => true,
      () => false,
    )
    return Promise.race([isOpened, pause(OPENS_MS, false, { ref: false })])
  }

  async #enter(page: NewPage) {
    this.#page = page
    const { session } = page
    session.on('Page.javascriptDialogOpening', ({ type }) => this.#answerDialog(type))
    session.on('Fetch.requestPaused', (request) => this.#judge(request))
    session.on('Page.frameNavigated', ({ frame }) => {
      const isBridged = this.#options.bridge !== undefined && frame.url.startsWith(`${originOf('app')}/`)
      // A bridged page begins with its first word, which may come before or after this.
      if (frame.parentId === undefined && !isBridged && /^https?:/.test(frame.url))
        this.#begin(fromEngine(frame.url))
    })
    session.on('Page.navigatedWithinDocument', ({ frameId, url }) => {
      if (frameId === session.target?.targetId) this.#address = fromEngine(url)
    })
    readConsole(session, (line) => this.#events.emit('console', line))
    this.#paint(this.#ground)
    if (!this.#options.menuOnAlt)
      session.tell('Emulation.setSafeAreaInsetsOverride', { insets: { top: MENU_HEIGHT } })
    this.offerHeaders()
    await this.#shell.enter(page.pipe, session)
  }

  #begin(address: string) {
    if (toEngine(address).startsWith(NEUTRAL)) return
    this.#address = address
    this.#events.emit('page', address)
  }

  async #navigate(url: string) {
    this.#isLoading = true
    try {
      await this.#shell.tell({ guards: false }).catch(() => {})
      this.#hasCrashed = false
      const { errorText } = await this.#page.session.send('Page.navigate', { url })
      if (errorText) throw new Error(`${errorText} ${fromEngine(url)}`)
    } finally {
      this.#isLoading = false
      // It may have been a place in the page that is there.
      void this.#shell.tell({ guards: true }).catch(() => {})
    }
  }

  #greeting(): Order {
    const bar = {
      label: this.#host.words().menuBar,
      rows: this.#host.menu(),
      isAlwaysShown: !this.#options.menuOnAlt,
    }
    return { bar, ground: this.#ground }
  }

  #hear(report: Report) {
    this.#boxes.hear(report)
    if ('leaves' in report) this.#leaves = report.leaves
    if ('opens' in report) this.#events.emit('open', fromEngine(report.opens))
    if ('chose' in report) this.#host.choose(report.chose, this)
    if ('opensMenu' in report) void this.#shell.tell({ opensMenu: true }).catch(() => {})
    if ('focused' in report) this.#host.focused(this)
    if ('resized' in report) this.#keepMinimum()
    if ('isFullScreen' in report) {
      this.#isFullScreen = report.isFullScreen
      this.#events.emit('fullScreen', report.isFullScreen)
    }
  }

  /**
   * The shell objects whenever the page is to be left, so the engine asks. Its answer is always no: the host decides,
   * and then closes the window itself. Only when it has let go can an objection be the page's own.
   */
  #answerDialog(type: EngineEvents['Page.javascriptDialogOpening'][0]['type']) {
    const answer = (accept: boolean) => this.#page.session.tell('Page.handleJavaScriptDialog', { accept })
    if (type !== 'beforeunload') return answer(type === 'alert')
    if (this.#isLoading) return answer(true)
    if (!this.#isLetGo && !this.#leaves) {
      answer(false)
      return this.close()
    }
    let isOverridden = false
    this.#events.emit('objection', { override: () => void (isOverridden = true) })
    answer(isOverridden)
    if (isOverridden) return
    this.#isLetGo = false
    void this.#shell.tell({ guards: true }).catch(() => {})
  }

  /** Settles where the page itself may go, and adds what is offered to its requests. */
  #judge({ requestId, frameId, request, resourceType }: EngineEvents['Fetch.requestPaused'][0]) {
    const { session } = this.#page
    const address = fromEngine(request.url)
    if (resourceType !== 'Document') {
      const offer = this.#offer
      const headers = { ...request.headers, ...(isOffered(address, offer) && offer.headers) }
      const named = Object.entries(headers).map(([name, value]) => ({ name, value }))
      session.tell('Fetch.continueRequest', { requestId, headers: named })
      return
    }
    const isPage = frameId === session.target?.targetId
    const { mayNavigate = isOwnPage } = this.#options
    if (isPage && !request.url.startsWith(NEUTRAL) && !mayNavigate(address)) {
      session.tell('Fetch.failRequest', { requestId, errorReason: 'Aborted' })
      this.#events.emit('open', address)
      return
    }
    if (isPage) {
      this.#offered = this.#host.offer()?.origin
      this.offerHeaders()
    }
    session.tell('Fetch.continueRequest', { requestId })
  }

  #paint(colour: string) {
    const [r, g, b] = [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16))
    this.#page.session.tell('Emulation.setDefaultBackgroundColorOverride', { color: { r, g, b, a: 1 } })
  }

  #setBounds(bounds: Record<string, unknown>) {
    this.#page.pipe.browser.tell('Browser.setWindowBounds', { windowId: this.#windowId, bounds })
  }

  /** The engine knows no smallest size: a window made smaller goes back once the person has let go of its edge. */
  #keepMinimum() {
    clearTimeout(this.#settling)
    this.#settling = setTimeout(async () => {
      const { minWidth = 0, minHeight = 0 } = this.#options
      const asked = { windowId: this.#windowId }
      const now = await this.#page.pipe.browser.send('Browser.getWindowBounds', asked).catch(() => undefined)
      if (now?.bounds.windowState !== 'normal') return
      const { width, height } = now.bounds
      if (width < minWidth || height < minHeight)
        this.#setBounds({ width: Math.max(width, minWidth), height: Math.max(height, minHeight) })
    }, SETTLES_MS)
  }

  #crash(ended: WindowEvents['crashed'][0]) {
    this.#hasCrashed = true
    this.#socket?.close()
    this.#events.emit('crashed', ended)
  }

  #end() {
    if (this.#isGone) return
    this.#isGone = true
    clearTimeout(this.#settling)
    this.#socket?.close()
    this.#boxes.dropAll()
    this.#events.emit('closed')
  }
}

function isOwnPage(address: string): boolean {
  return address.startsWith('app://local/')
}
