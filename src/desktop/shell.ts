import { EventEmitter } from 'node:events'
import { setTimeout as pause } from 'node:timers/promises'

import type { Pipe, Session } from './pipe.ts'
import type { Order, Report } from './shellMessages.ts'

/** The name of the world in which the shell's script runs, which pages cannot enter. */
const WORLD = 'shell'
const LISTENS_MS = 5000

export interface Scripts {
  /** Draws the menu and boxes, in a world of its own. */
  readonly shell: string
  /** Begins before the scripts of every page and frame, in their world. */
  readonly page: string
}

interface ShellEvents {
  report: [Report]
  /** Another page has begun. */
  ready: []
}

/** The host's end of the shell's scripts in one window: that of the page, and one in each frame. */
export class Shell extends EventEmitter<ShellEvents> {
  readonly #scripts: Scripts
  readonly #greeting: () => Order
  readonly #frames = new Map<Session, Set<number>>()
  #session: Session | undefined
  #context: number | undefined

  /** Each page and frame is told the greeting as soon as it listens. */
  constructor(scripts: Scripts, greeting: () => Order) {
    super()
    this.#scripts = scripts
    this.#greeting = greeting
  }

  /** Resolves when the page that is there listens, or a while later when it does not. */
  async enter(pipe: Pipe, session: Session): Promise<void> {
    this.#frames.clear()
    this.#session = session
    this.#context = undefined
    const listens = new Promise<void>((settle) => this.once('ready', settle))
    await this.#hook(pipe, session)
    await Promise.race([listens, pause(LISTENS_MS, undefined, { ref: false })])
  }

  /** Speaks to the page. Fails when there is none, never settles while it hangs. */
  tell(order: Order): Promise<unknown> {
    return this.run(said(order))
  }

  /** Speaks to the page and all its frames; those that have gone are passed over. */
  tellAll(order: Order): void {
    for (const [session, contexts] of this.#frames)
      for (const context of contexts) evaluate(session, context, said(order)).catch(() => {})
  }

  /** Runs in the shell's world of the page, with the rights of a person's own gesture. */
  run(expression: string): Promise<unknown> {
    if (this.#session === undefined || this.#context === undefined)
      return Promise.reject(new Error('There is no page to speak to.'))
    return evaluate(this.#session, this.#context, expression)
  }

  async #hook(pipe: Pipe, session: Session) {
    session.on('Runtime.bindingCalled', ({ name, payload, executionContextId }) => {
      if (name === 'tell') this.#heard(JSON.parse(payload) as Report, session, executionContextId)
    })
    session.on('Runtime.executionContextDestroyed', ({ executionContextId }) => {
      this.#frames.get(session)?.delete(executionContextId)
      if (session === this.#session && this.#context === executionContextId) this.#context = undefined
    })
    const forget = () => {
      this.#frames.delete(session)
      if (session === this.#session) this.#context = undefined
    }
    // Its ids come again in the next page, for other worlds.
    session.on('Runtime.executionContextsCleared', forget)
    session.on('Inspector.targetCrashed', forget)
    session.on('detached', forget)
    session.on('Target.attachedToTarget', ({ sessionId, targetInfo }) => {
      const inner = pipe.session(sessionId)
      if (targetInfo.type === 'iframe' && inner) this.#hook(pipe, inner).catch(() => {})
      else inner?.tell('Runtime.runIfWaitingForDebugger')
    })
    const script = 'Page.addScriptToEvaluateOnNewDocument'
    await Promise.all([
      session.send('Page.enable'),
      session.send('Runtime.enable'),
      session.send('Runtime.addBinding', { name: 'tell', executionContextName: WORLD }),
      session.send(script, { source: this.#scripts.page }),
      session.send(script, { source: this.#scripts.shell, worldName: WORLD, runImmediately: true }),
      session.send('Target.setAutoAttach', { autoAttach: true, waitForDebuggerOnStart: true, flatten: true }),
      session.send('Runtime.runIfWaitingForDebugger'),
    ])
  }

  #heard(report: Report, session: Session, context: number) {
    if (!('ready' in report)) {
      this.emit('report', report)
      return
    }
    const contexts = this.#frames.get(session) ?? new Set()
    this.#frames.set(session, contexts.add(context))
    evaluate(session, context, said(this.#greeting())).catch(() => {})
    if (report.ready === 'frame') return
    this.#context = context
    this.emit('ready')
  }
}

function said(order: Order): string {
  return `hear(${JSON.stringify(order)})`
}

/** Counts as a gesture: a page that nobody has touched would be left without the question whether it may. */
function evaluate(session: Session, contextId: number, expression: string): Promise<unknown> {
  return session.send('Runtime.evaluate', { contextId, expression, userGesture: true })
}
