import { randomBytes } from 'node:crypto'
import { EventEmitter, once } from 'node:events'
import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'
import { setTimeout as pause } from 'node:timers/promises'

import { fromEngine, originOf, toEngine } from './addresses.ts'
import { Boxes } from './boxes.ts'
import { readConsole } from './consoleLines.ts'
import type { FirstLook, NewPage } from './engine.ts'
import { watchForHanging } from './hangWatch.ts'
import { Leaving } from './leaving.ts'
import { answerCalls, type Handlers } from './link.ts'
import { packed } from './messages.ts'
import { PageRequests } from './pageRequests.ts'
import type { Session } from './pipe.ts'
import { type HeaderOffer, isOffered, relaySocket } from './relay.ts'
import type {
  AppWindow,
  ChooserOptions,
  ConsoleLine,
  MessageBox,
  WindowEvents,
  WindowOptions,
} from './runtime.ts'
import type { RuntimeWords } from './runtime.ts'
import { START } from './serve.ts'
import { type Scripts, Shell } from './shell.ts'
import type { MenuRow, Order, Report } from './shellMessages.ts'
import { pageSocket, type PageSocket } from './socket.ts'
import { WindowBounds } from './windowBounds.ts'

/** What the runtime shares with its windows. */
export interface WindowHost {
  /** The application's, for the title of a window without a page. */
  readonly name: string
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
const OPENS_MS = 2000
const BEGINS_MS = 10_000
const FORGETS_MS = 20
const CLOSES_MS = 1000
const WHITE = '#ffffff'
const EMPTY = `http://${START}/`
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
  readonly #bounds: WindowBounds
  readonly #boxes: Boxes
  readonly #leaving: Leaving
  readonly #requests: PageRequests
  #page!: NewPage
  #socket: PageSocket | undefined
  #address = ''
  #ground: string
  #isFullScreen = false
  #isGone = false
  #hasCrashed = false
  #hangs = false
  /** It is to go, though its page hangs. */
  #isEnding = false
  /** Nothing has been loaded yet, or what was has crashed and gave way to an empty page. */
  #isEmpty = true
  #reloading: Promise<void> | undefined

  constructor(host: WindowHost, options: WindowOptions) {
    this.#host = host
    this.#options = options
    this.#ground = options.ground
    this.#shell = new Shell(host.scripts(this.token), () => this.#greeting())
    this.#bounds = new WindowBounds(() => this.#page.pipe.browser, options)
    this.#boxes = new Boxes((order) => void this.#shell.tell(order).catch(() => {}), host.words)
    this.#leaving = new Leaving({
      shell: this.#shell,
      tell: (method, params) => this.#page.session.tell(method, params),
      holds: () => this.#isHeld(),
      overrides: () => isTaken((override) => this.#events.emit('objection', { override })),
    })
    const { mayNavigate = isOwnPage, bridge } = options
    this.#requests = new PageRequests({
      mayNavigate: (address) => address.startsWith(EMPTY) || mayNavigate(address),
      refused: (address) => this.#events.emit('open', address),
      offer: () => (bridge === undefined ? undefined : host.offer()),
    })
    this.#shell.on('ready', () => this.#boxes.showAgain())
    this.#shell.on('report', (report) => this.#hear(report))
  }

  /** Takes over an empty window; a page can be loaded into it from then on. */
  async begin(page: NewPage): Promise<void> {
    const { browser, ended } = page.pipe
    const targetId = page.session.target?.targetId
    browser.on('Target.targetDestroyed', (target) => {
      if (target.targetId === targetId) this.#end()
    })
    browser.on('Target.targetCrashed', (target) => {
      if (target.targetId === targetId) this.#crash({ reason: target.status, exitCode: target.errorCode })
    })
    void ended.then(() => this.#end())
    await this.#enter(page)
    await this.#bounds.begin(page.session)
    void watchForHanging({
      patience: this.#host.patience,
      isGone: () => this.#isGone || this.#isEnding,
      hasCrashed: () => this.#hasCrashed,
      ping: () => this.#shell.run('1'),
      page: () => this.#page,
      hangs: () => {
        this.#hangs = true
        return isTaken((hold) => this.#events.emit('unresponsive', { hold }))
      },
      answersStill: () => this.#answersAgain(),
      answers: (again) => this.#return(again),
    })
  }

  /** Whether a box is open in it. */
  get isAsking(): boolean {
    return this.#boxes.isAsking
  }

  /** Whether its page can show a box. */
  get answers(): boolean {
    return !this.#hangs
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
    if (this.#hasCrashed || this.#isEmpty) return this.#navigate(toEngine(this.#address))
    // A key held down asks again and again. A second one under way would outlast the first, and pass for a close.
    this.#reloading ??= this.#leaving
      .replace(async () => {
        const { session } = this.#page
        const hasBegun = once(session, 'Runtime.executionContextsCleared')
        await session.send('Page.reload')
        await Promise.race([hasBegun, pause(BEGINS_MS, undefined, { ref: false })])
      })
      .finally(() => (this.#reloading = undefined))
    return this.#reloading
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
    this.#bounds.set({ windowState: 'minimized' })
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
    this.#bounds.set({ windowState: on ? 'fullscreen' : 'normal' })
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
    if (!this.#hasCrashed) void this.#leaving.close()
    else if (!this.#isHeld()) this.destroy()
  }

  destroy(): void {
    const { pipe, session } = this.#page
    const targetId = session.target?.targetId
    if (this.#hangs) {
      this.#isEnding = true
      // The engine waits for a page as long as somebody is attached to it.
      pipe.browser.tell('Target.detachFromTarget', { sessionId: session.id })
    }
    void this.#closeTarget(pipe.browser, targetId)
  }

  message(box: MessageBox, signal?: AbortSignal): Promise<number> {
    if (this.#hasCrashed) void this.#empty()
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
    const { offer } = this.#requests
    if (isOffered(address, offer)) relaySocket(request, wire, address, offer)
    else wire.destroy()
  }

  drawMenu(): void {
    this.#shell.tellAll(this.#greeting())
  }

  /** Another server has been offered, or other headers. */
  offerHeaders(): void {
    this.#requests.choose()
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
    session.on('Page.javascriptDialogOpening', ({ type }) => this.#leaving.answer(type))
    session.on('Page.frameNavigated', ({ frame }) => {
      if (frame.parentId !== undefined) return
      // The engine forgets the room for the menu with every page that goes.
      this.#makeRoom(session)
      this.#arrive(frame.url + (frame.urlFragment ?? ''), session)
    })
    session.on('Page.navigatedWithinDocument', ({ frameId, url }) => {
      if (frameId === session.target?.targetId) this.#address = fromEngine(url)
    })
    readConsole(session, (line) => this.#events.emit('console', this.#withoutToken(line)))
    this.#paint(this.#ground)
    this.#makeRoom(session)
    this.#requests.follow(session)
    await this.#shell.enter(page.pipe, session)
  }

  #makeRoom(session: Session) {
    if (!this.#options.menuOnAlt)
      session.tell('Emulation.setSafeAreaInsetsOverride', { insets: { top: MENU_HEIGHT } })
  }

  /** Comes back to a page that had stopped answering. Somebody may have ended it or loaded it again meanwhile. */
  async #return(page: NewPage) {
    const hasCrashed = this.#hasCrashed
    // What has crashed can be entered only once another page takes its place.
    const entered = this.#enter(page)
    const emptied = hasCrashed && this.#boxes.isAsking ? this.#empty() : undefined
    await entered
    // Whoever hears that the page answers may load another, which this one would break off.
    await emptied
    // A page that began while nobody was attached was not given its way to the host.
    const isCutOff = this.#options.bridge !== undefined && this.#socket === undefined
    if (isCutOff && !hasCrashed) await this.reload()
    this.#answersAgain()
  }

  #answersAgain() {
    this.#hangs = false
    if (!this.#isGone && !this.#isEnding) this.#events.emit('responsive')
  }

  /** What has crashed can show nothing; an empty page in its place can. */
  async #empty() {
    this.#isEmpty = true
    const look = new URLSearchParams({ title: this.#host.name, ground: this.#ground })
    await this.#navigate(`${EMPTY}?${look.toString()}`).catch(() => {})
    // The keyboard was left with the page that has gone.
    if (this.isFocused()) this.focus()
  }

  #arrive(url: string, session: Session) {
    const wasEmpty = this.#isEmpty
    this.#isEmpty = url.startsWith(EMPTY) || !/^https?:/.test(url)
    if (this.#isEmpty) return
    if (wasEmpty) void this.#forgetEmpty(session)
    // A bridged page begins with its first word, which may come before or after this.
    const isBridged = this.#options.bridge !== undefined && url.startsWith(`${originOf('app')}/`)
    if (!isBridged) this.#begin(fromEngine(url))
  }

  /**
   * Nobody is to go back to an empty page. The engine refuses to forget it until the page after it has taken over, and
   * tells nobody when that is.
   */
  async #forgetEmpty(session: Session) {
    const isUp = () => !this.#isGone && !this.#hasCrashed && !this.#isEmpty && this.#page.session === session
    while (isUp()) {
      const isForgotten = await session.send('Page.resetNavigationHistory').then(
        () => true,
        () => false,
      )
      if (isForgotten) return
      await pause(FORGETS_MS, undefined, { ref: false })
    }
  }

  #begin(address: string) {
    this.#address = address
    this.#events.emit('page', address)
  }

  /** The engine forgets to close a window whose page has only just come. */
  async #closeTarget(browser: Session, targetId: string | undefined) {
    while (!this.#isGone) {
      browser.tell('Target.closeTarget', { targetId })
      await pause(CLOSES_MS, undefined, { ref: false })
    }
  }

  async #navigate(url: string) {
    await this.#leaving.replace(async () => {
      const { errorText } = await this.#page.session.send('Page.navigate', { url })
      this.#hasCrashed = false
      if (errorText) throw new Error(`${errorText} ${fromEngine(url)}`)
    })
  }

  #isHeld(): boolean {
    return isTaken((hold) => this.#events.emit('close', { hold }))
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
    if ('leaves' in report) this.#leaving.pageLeaves(report.leaves)
    if ('opens' in report) this.#events.emit('open', fromEngine(report.opens))
    if ('chose' in report) this.#host.choose(report.chose, this)
    if ('opensMenu' in report) void this.#shell.tell({ opensMenu: true }).catch(() => {})
    if ('focused' in report) this.#host.focused(this)
    if ('resized' in report) this.#bounds.keepMinimum()
    if ('isFullScreen' in report) {
      this.#isFullScreen = report.isFullScreen
      this.#events.emit('fullScreen', report.isFullScreen)
    }
  }

  /** The engine names the address of a socket that failed, and whoever knows that speaks as this page. */
  #withoutToken(line: ConsoleLine): ConsoleLine {
    const hidden = (text: string) => text.replaceAll(this.token, '…')
    return { ...line, text: hidden(line.text), source: hidden(line.source) }
  }

  #paint(colour: string) {
    const [r, g, b] = [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16))
    this.#page.session.tell('Emulation.setDefaultBackgroundColorOverride', { color: { r, g, b, a: 1 } })
  }

  #crash(ended: WindowEvents['crashed'][0]) {
    this.#hasCrashed = true
    this.#socket?.close()
    this.#events.emit('crashed', ended)
  }

  #end() {
    if (this.#isGone) return
    this.#isGone = true
    this.#bounds.end()
    this.#socket?.close()
    this.#boxes.dropAll()
    this.#events.emit('closed')
  }
}

/** Whether a listener takes up what an event offers. */
function isTaken(offer: (take: () => void) => void): boolean {
  let taken = false
  offer(() => (taken = true))
  return taken
}

function isOwnPage(address: string): boolean {
  return address.startsWith('app://local/')
}
