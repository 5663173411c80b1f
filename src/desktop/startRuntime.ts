import { EventEmitter } from 'node:events'
import { readFile } from 'node:fs/promises'
import type { IncomingMessage } from 'node:http'
import { join } from 'node:path'
import type { Duplex } from 'node:stream'

import { originOf } from './addresses.ts'
import { Engine } from './engine.ts'
import { findEngine } from './findEngine.ts'
import { Menu } from './menu.ts'
import { ELSEWHERE, type LinkPlace } from './messages.ts'
import { partitionOf } from './partition.ts'
import { followProxy } from './proxy.ts'
import type { HeaderOffer } from './relay.ts'
import type {
  AppWindow,
  MenuItem,
  MessageBox,
  Partition,
  Runtime,
  RuntimeOptions,
  Scheme,
  WindowOptions,
} from './runtime.ts'
import { PageServer } from './serve.ts'
import type { Scripts } from './shell.ts'
import { DesktopWindow, type WindowHost } from './window.ts'

/** A box without a window gets one of its own. */
const BOX_WINDOW = { width: 560, height: 360, menuOnAlt: true }

/** What keeps a window from being opened on this machine. */
export function missingForWindows(): string | undefined {
  if (findEngine() === undefined) {
    return 'No Chromium was found: install Chromium or Chrome, or name its program in CHROMIUM_PATH.'
  }
  const { DISPLAY, WAYLAND_DISPLAY } = process.env
  return process.platform === 'linux' && !DISPLAY && !WAYLAND_DISPLAY
    ? 'There is no display here for a window.'
    : undefined
}

/** Serves from now on; the engine starts with the first window. Fails on a machine without one. */
export async function startRuntime(options: RuntimeOptions): Promise<Runtime> {
  const program = options.program ?? findEngine()
  if (program === undefined) throw new Error('No Chromium was found on this machine.')
  const read = (name: string) => readFile(join(options.scripts, name), 'utf8')
  const scripts = { page: await read('desktopPage.js'), shell: await read('desktopShell.js') }
  await followProxy((line) => options.log?.(line))
  const runtime = new DesktopRuntime({ ...options, program }, scripts)
  await runtime.listen()
  return runtime
}

class DesktopRuntime implements Runtime {
  readonly #options: RuntimeOptions & { readonly program: string }
  readonly #scripts: Scripts
  readonly #events = new EventEmitter<{ emptied: [{ isEngineGone: boolean }] }>()
  readonly #windows = new Set<DesktopWindow>()
  /** Those that were opened for a box, and go with the last one in them. */
  readonly #boxWindows = new Set<DesktopWindow>()
  /** Those of them that are closing, and would take another question along unseen. */
  readonly #leaving = new Map<DesktopWindow, Promise<void>>()
  readonly #handlers = new Map<string, (from: AppWindow, ...args: unknown[]) => unknown>()
  readonly #engines = new Map<string | undefined, Engine>()
  readonly #menu = new Menu()
  readonly #server: PageServer
  #offer: HeaderOffer | undefined
  #focused: AppWindow | undefined

  constructor(options: RuntimeOptions & { readonly program: string }, scripts: Scripts) {
    this.#options = options
    this.#scripts = scripts
    this.#server = new PageServer((request, socket) => this.#connect(request, socket), this.#log)
  }

  get windows(): ReadonlySet<AppWindow> {
    return this.#windows
  }

  listen(): Promise<void> {
    return this.#server.listen()
  }

  serve(scheme: Scheme, answer: (request: Request) => Response | Promise<Response>): void {
    this.#server.serve(scheme, answer)
  }

  handle(channel: string, handler: (from: AppWindow, ...args: unknown[]) => unknown): void {
    this.#handlers.set(channel, handler)
  }

  async open(options: WindowOptions): Promise<DesktopWindow> {
    const beside = () => [...this.#windows].filter((each) => each.partition === options.partition)
    const page = await this.#engineOf(options.partition).newPage(options, beside)
    const window = new DesktopWindow(this.#host(options, page.version), options)
    this.#windows.add(window)
    window.on('closed', () => this.#forget(window))
    await window.begin(page)
    return window
  }

  setMenu(bar: readonly MenuItem[]): void {
    this.#menu.set(bar)
    for (const window of this.#windows) window.drawMenu()
  }

  async message(box: MessageBox, signal?: AbortSignal): Promise<number> {
    const able = [...this.#windows].filter((window) => window.answers && !this.#leaving.has(window))
    const over = able.find((window) => window === this.#focused) ?? able[0]
    const window = over ?? (await this.#openForBoxes())
    const answer = await window.message(box, signal)
    if (this.#boxWindows.has(window) && !window.isAsking) {
      this.#leaving.set(window, new Promise((closed) => window.on('closed', closed)))
      window.destroy()
    }
    return answer
  }

  partition(name: string): Partition {
    return partitionOf(this.#engineOf(name))
  }

  offerHeaders(offer?: HeaderOffer): void {
    this.#offer = offer
    for (const window of this.#windows) window.offerHeaders()
  }

  async quit(): Promise<void> {
    await Promise.all([...this.#engines.values()].map((engine) => engine.stop()))
    this.#server.close()
  }

  on(event: 'emptied', listener: (how: { readonly isEngineGone: boolean }) => void): void {
    this.#events.on(event, listener)
  }

  readonly #log = (line: string) => this.#options.log?.(line)

  #forget(window: DesktopWindow) {
    this.#windows.delete(window)
    this.#boxWindows.delete(window)
    this.#leaving.delete(window)
    if (this.#focused === window) this.#focused = undefined
    if (this.#windows.size > 0) return
    this.#events.emit('emptied', { isEngineGone: this.#engines.get(window.partition)?.hasFailed ?? false })
  }

  async #openForBoxes(): Promise<DesktopWindow> {
    // The engine goes with its last window, and could open none meanwhile.
    await Promise.all(this.#leaving.values())
    const window = await this.open({ ...BOX_WINDOW, ground: '#ffffff' })
    this.#boxWindows.add(window)
    return window
  }

  #engineOf(partition: string | undefined): Engine {
    const running = this.#engines.get(partition)
    if (running) return running
    const { userData, program, id, name, dumps, headless = false, isTested = false } = this.#options
    const engine = new Engine({
      program,
      // Cookies are kept apart only where the whole profile is.
      folder:
        partition === undefined
          ? join(userData, 'engine')
          : join(userData, 'partitions', encodeURIComponent(partition)),
      port: this.#server.port,
      ...(partition === undefined && { key: this.#server.key }),
      id,
      name,
      headless,
      isTested,
      dumps,
      log: this.#log,
    })
    this.#engines.set(partition, engine)
    return engine
  }

  #host({ bridge, partition }: WindowOptions, version: string): WindowHost {
    return {
      name: this.#options.name,
      patience: this.#options.patience ?? 5000,
      words: this.#options.words,
      menu: () => this.#menu.rows,
      choose: (row, from) => this.#menu.choose(row, from),
      focused: (window) => (this.#focused = window),
      isFocused: (window) => this.#focused === window,
      handlers: this.#handlers,
      offer: () => this.#offer,
      scripts: (token) => {
        const place: LinkPlace = {
          origin: originOf('app'),
          socket: `ws://${new URL(originOf('app')).host}/${token}`,
          platform: process.platform,
          versions: { host: process.versions.node, engine: version },
        }
        const isBridged = bridge !== undefined && partition === undefined
        const begun = `const link = desktopPage.begun(${isBridged ? JSON.stringify(place) : ''})`
        const page = `(() => {\n${this.#scripts.page}\n${begun}\nif (link) {\n${bridge ?? ''}\n}\n})()`
        return { shell: this.#scripts.shell, page }
      },
    }
  }

  #connect(request: IncomingMessage, socket: Duplex) {
    const [path = '', address = ''] = (request.url ?? '').split('?')
    const window = [...this.#windows].find(
      ({ token }) => path === `/${token}` || path === `/${token}${ELSEWHERE}`,
    )
    const asked = decodeURIComponent(address)
    if (window === undefined) socket.destroy()
    else if (path.endsWith(ELSEWHERE)) window.connectElsewhere(request, socket, asked)
    else window.connect(request, socket, asked)
  }
}
