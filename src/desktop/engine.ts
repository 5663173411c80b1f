import { spawn } from 'node:child_process'
import { rm } from 'node:fs/promises'
import { join } from 'node:path'
import { setTimeout as pause } from 'node:timers/promises'

import { originOf } from './addresses.ts'
import { Pipe, type Session } from './pipe.ts'
import { refuseOffers } from './refuseOffers.ts'
import { KEY_COOKIE, START } from './serve.ts'

export interface EngineOptions {
  readonly program: string
  /** What the engine keeps. Two engines never share one. */
  readonly folder: string
  readonly port: number
  /** Lets the engine load the application's pages. */
  readonly key?: string
  readonly id: string
  readonly name: string
  readonly headless: boolean
  readonly isTested: boolean
  readonly dumps: string | undefined
  readonly log: (line: string) => void
}

export interface FirstLook {
  readonly width: number
  readonly height: number
  readonly ground: string
}

/** A window from which another can be opened; false when its page is not able to. */
export interface Opener {
  openAnother(look: FirstLook): Promise<boolean>
}

const FLAGS = [
  '--profile-directory=Default',
  // Otherwise a bar above the page warns of the rules that lead its address to this process.
  '--test-type',
  '--no-first-run',
  '--no-default-browser-check',
  '--password-store=basic',
  '--use-mock-keychain',
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-sync',
  '--disable-default-apps',
  '--disable-extensions',
  '--disable-search-engine-choice-screen',
  // Its maker would otherwise hear of each start and be asked what the forms of a page are for.
  '--disable-features=Translate,MediaRouter,OptimizationHints,AutofillServerCommunication,NetworkTimeServiceQuerying',
  '--gaia-url=http://localhost:1',
  '--component-updater=url-source=http://localhost:1',
  // A hidden window still writes, watches and answers agents.
  '--disable-background-timer-throttling',
  '--disable-renderer-backgrounding',
  '--disable-backgrounding-occluded-windows',
]
const ARRIVES_MS = 20_000
const ENDS_MS = 5000
const NO_LOOK: FirstLook = { width: 400, height: 300, ground: '#ffffff' }

export interface NewPage {
  readonly pipe: Pipe
  readonly session: Session
  readonly version: string
}

/** One Chromium over one folder. It runs while it has windows: left alone, some systems would keep it for ever. */
export class Engine {
  readonly #options: EngineOptions
  readonly #pages = new Map<string, Session>()
  #running: Pipe | undefined
  #ending: Pipe | undefined
  /** It ended with windows open, and nobody had asked it to. */
  hasFailed = false
  #turn: Promise<unknown> = Promise.resolve()
  #expected: ((session: Session) => void) | undefined

  constructor(options: EngineOptions) {
    this.#options = options
  }

  /** A new, empty window. The first one comes with the engine itself, others are opened by a page that is there. */
  newPage(look: FirstLook, openers: () => Iterable<Opener>): Promise<NewPage> {
    return this.#inTurn(async () => {
      const arrives = this.#nextPage()
      const isFirst = this.#running === undefined
      const pipe = (this.#running ??= await this.#start(look, this.#options.headless))
      if (!isFirst) await this.#openFurther(look, openers())
      const session = await this.#arrived(arrives, pipe)
      const { product } = await pipe.browser.send('Browser.getVersion')
      return { pipe, session, version: product }
    })
  }

  /** For what the engine keeps. Without a window it runs unseen, and only as long as this takes. */
  withPage<T>(act: (engine: { browser: Session; page: Session }) => Promise<T>): Promise<T> {
    return this.#inTurn(async () => {
      const [open] = this.#pages.values()
      if (this.#running && open) return act({ browser: this.#running.browser, page: open })
      const arrives = this.#nextPage()
      const pipe = await this.#start(NO_LOOK, true)
      try {
        const page = await this.#arrived(arrives, pipe)
        page.tell('Runtime.runIfWaitingForDebugger')
        return await act({ browser: pipe.browser, page })
      } finally {
        await this.#end(pipe)
      }
    })
  }

  /** Ends it with all its windows, which are not asked. What they leave to be cleared away is cleared first. */
  async stop(): Promise<void> {
    if (this.#running) await this.#end(this.#running)
    await Promise.race([this.#turn, pause(ARRIVES_MS, undefined, { ref: false })])
  }

  #inTurn<T>(act: () => Promise<T>): Promise<T> {
    const run = this.#turn.then(act)
    this.#turn = run.catch(() => {})
    return run
  }

  #nextPage(): Promise<Session> {
    return new Promise((arrived) => (this.#expected = arrived))
  }

  async #arrived(arrives: Promise<Session>, pipe: Pipe): Promise<Session> {
    const late = pause(ARRIVES_MS, undefined, { ref: false })
    const session = await Promise.race([arrives, pipe.ended, late])
    this.#expected = undefined
    if (!session) throw new Error('The engine opened no window.')
    return session
  }

  async #end(pipe: Pipe) {
    this.#ending = pipe
    pipe.browser.tell('Browser.close')
    const isOver = pipe.ended.then(() => true)
    if (await Promise.race([isOver, pause(ENDS_MS, false, { ref: false })])) return
    pipe.kill()
    await isOver
  }

  async #start(look: FirstLook, headless: boolean): Promise<Pipe> {
    const { program, key, log, folder, dumps } = this.#options
    // No flag turns them off without harm. Unwanted ones go at the next start, and never to the person's own browser.
    const unwanted = join(folder, 'Crashes')
    if (dumps === undefined) await rm(unwanted, { recursive: true, force: true })
    await refuseOffers(folder).catch((error: unknown) => log(`the engine keeps its offers: ${String(error)}`))
    const child = spawn(program, ['--remote-debugging-pipe', ...this.#flags(look, headless)], {
      stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'],
      env: { ...process.env, BREAKPAD_DUMP_LOCATION: dumps ?? unwanted },
    })
    child.on('error', (error) => log(`the engine could not be started: ${error.message}`))
    child.on('exit', (code, signal) => {
      if (code !== 0) log(`child-process-gone type=engine reason=${signal ?? 'exited'} exitCode=${code}`)
    })
    const pipe = new Pipe(child)
    this.hasFailed = false
    void pipe.ended.then(() => {
      this.hasFailed = this.#pages.size > 0 && this.#ending !== pipe
      if (this.#running === pipe) this.#running = undefined
      this.#pages.clear()
    })
    const { browser } = pipe
    browser.on('Target.attachedToTarget', ({ sessionId }) => this.#attached(pipe, sessionId))
    browser.on('Target.targetDestroyed', ({ targetId }) => {
      if (this.#pages.delete(targetId)) void this.#inTurn(async () => this.#pages.size || this.#end(pipe))
    })
    if (key !== undefined) await admitOwnPages(browser, key)
    browser.on('Browser.downloadWillBegin', ({ url }) => log(`a download was refused: ${url}`))
    await browser.send('Browser.setDownloadBehavior', { behavior: 'deny', eventsEnabled: true })
    await browser.send('Target.setDiscoverTargets', { discover: true })
    // All kinds of targets: workers that a filter leaves out would wait for ever.
    const held = { autoAttach: true, waitForDebuggerOnStart: true, flatten: true }
    await browser.send('Target.setAutoAttach', held)
    return pipe
  }

  #attached(pipe: Pipe, sessionId: string) {
    const session = pipe.session(sessionId)
    const target = session?.target
    if (session === undefined || target === undefined || this.#pages.has(target.targetId)) return
    if (target.type === 'page' && this.#expected) {
      this.#pages.set(target.targetId, session)
      this.#expected(session)
      this.#expected = undefined
      return
    }
    session.tell('Runtime.runIfWaitingForDebugger')
    // Some page got past its guard. Its window runs first, or the page that opened it would wait for ever.
    if (target.type === 'page') pipe.browser.tell('Target.closeTarget', { targetId: target.targetId })
  }

  async #openFurther(look: FirstLook, openers: Iterable<Opener>) {
    for (const opener of openers) if (await opener.openAnother(look)) return
    // No page is able to. A second command line reaches the running engine too, but not a headless one.
    const { program, headless } = this.#options
    spawn(program, this.#flags(look, headless), { stdio: 'ignore' }).on('error', () => {})
  }

  #flags({ width, height, ground }: FirstLook, headless: boolean): string[] {
    const { folder, port, id, name, isTested } = this.#options
    const hosts = ['app.localhost', 'drawing.localhost', START]
    const start = new URLSearchParams({ title: name, ground })
    return [
      ...FLAGS,
      `--user-data-dir=${folder}`,
      `--class=${id}`,
      `--window-size=${width},${height}`,
      `--host-resolver-rules=${hosts.map((host) => `MAP ${host} 127.0.0.1:${port}`).join(', ')}`,
      ...(process.getuid?.() === 0 ? ['--no-sandbox'] : []),
      ...(headless ? ['--headless', '--screen-info={1920x1200}'] : []),
      ...(isTested ? ['--remote-debugging-port=0'] : []),
      `--app=http://${START}/?${start.toString()}`,
    ]
  }
}

async function admitOwnPages(browser: Session, key: string) {
  const cookie = { name: KEY_COOKIE, value: key, path: '/', httpOnly: true }
  const app = { ...cookie, url: `${originOf('app')}/`, sameSite: 'Strict' }
  const drawing = {
    ...cookie,
    url: `${originOf('drawing')}/`,
    sameSite: 'None',
    secure: true,
    // A frame of another origin sees only cookies that are kept for the page around it.
    partitionKey: { topLevelSite: originOf('app'), hasCrossSiteAncestor: true },
  }
  await browser.send('Storage.setCookies', { cookies: [app, drawing] })
  for (const name of ['persistent-storage', 'clipboard-read', 'clipboard-write'])
    await browser.send('Browser.setPermission', {
      origin: originOf('app'),
      permission: { name },
      setting: 'granted',
    })
}
