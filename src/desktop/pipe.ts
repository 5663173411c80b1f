import type { ChildProcess } from 'node:child_process'
import { EventEmitter } from 'node:events'
import type { Readable, Writable } from 'node:stream'

import type { EngineAnswers, EngineEvents, Target } from './protocol.ts'

interface Heard {
  readonly id?: number
  readonly method?: keyof EngineEvents
  readonly params?: unknown
  readonly result?: unknown
  readonly error?: { readonly message: string }
  readonly sessionId?: string
}

interface Waiting {
  readonly method: string
  readonly sessionId: string | undefined
  readonly settle: (result: unknown) => void
  readonly fail: (error: Error) => void
}

/** One attached page, frame or worker; the session without an id is the browser itself. */
export class Session extends EventEmitter<EngineEvents> {
  readonly id: string | undefined
  readonly target: Target | undefined
  readonly #pipe: Pipe

  constructor(pipe: Pipe, id?: string, target?: Target) {
    super()
    this.setMaxListeners(0)
    this.#pipe = pipe
    this.id = id
    this.target = target
  }

  /** Never settles while the page is crashed or hangs; fails at once when the engine has gone. */
  send<M extends string>(
    method: M,
    params: Record<string, unknown> = {},
  ): Promise<M extends keyof EngineAnswers ? EngineAnswers[M] : unknown> {
    return this.#pipe.send(method, params, this.id) as never
  }

  /** For what may come too late, when the page or the engine has gone. */
  tell(method: string, params?: Record<string, unknown>): void {
    this.send(method, params).catch(() => {})
  }
}

/** Speaks with the engine over two pipes: JSON messages with a zero byte after each. */
export class Pipe {
  readonly browser = new Session(this)
  readonly ended: Promise<void>
  #hasEnded = false
  #last = 0
  readonly #waiting = new Map<number, Waiting>()
  readonly #sessions = new Map<string | undefined, Session>([[undefined, this.browser]])
  readonly #engine: ChildProcess
  readonly #out: Writable
  #rest: Buffer[] = []

  /** The engine reads its third and writes its fourth pipe. */
  constructor(engine: ChildProcess) {
    this.#engine = engine
    this.#out = engine.stdio[3] as Writable
    const heard = engine.stdio[4] as Readable
    heard.on('data', (bytes: Buffer) => this.#read(bytes))
    this.ended = new Promise((settle) => {
      const end = () => {
        this.#end()
        settle()
      }
      heard.on('close', end)
      // A program that cannot be started has pipes that never close.
      engine.on('error', end)
    })
    heard.on('error', () => {})
    this.#out.on('error', () => {})
  }

  /** For an engine that does not end when it is told to. */
  kill(): void {
    this.#engine.kill('SIGKILL')
  }

  session(id: string): Session | undefined {
    return this.#sessions.get(id)
  }

  send(method: string, params: Record<string, unknown>, sessionId: string | undefined): Promise<unknown> {
    return new Promise((settle, fail) => {
      if (this.#hasEnded) throw gone(method)
      const id = ++this.#last
      this.#waiting.set(id, { method, sessionId, settle, fail })
      this.#out.write(`${JSON.stringify({ id, method, params, sessionId })}\0`)
    })
  }

  #read(bytes: Buffer) {
    let from = 0
    for (let end = bytes.indexOf(0); end >= 0; end = bytes.indexOf(0, from)) {
      const text = Buffer.concat([...this.#rest, bytes.subarray(from, end)]).toString()
      this.#rest = []
      from = end + 1
      this.#hear(JSON.parse(text) as Heard)
    }
    if (from < bytes.length) this.#rest.push(bytes.subarray(from))
  }

  #hear({ id, method, params, result, error, sessionId }: Heard) {
    if (id !== undefined) {
      const waiting = this.#waiting.get(id)
      this.#waiting.delete(id)
      if (error) waiting?.fail(new Error(`${waiting.method}: ${error.message}`))
      else waiting?.settle(result)
      return
    }
    if (method === undefined) return
    if (method === 'Target.attachedToTarget') {
      const [attached] = [params] as EngineEvents['Target.attachedToTarget']
      this.#sessions.set(attached.sessionId, new Session(this, attached.sessionId, attached.targetInfo))
    }
    this.#sessions.get(sessionId)?.emit(method, ...([params] as never))
    if (method === 'Target.detachedFromTarget') {
      const [detached] = [params] as EngineEvents['Target.detachedFromTarget']
      const session = this.#sessions.get(detached.sessionId)
      this.#sessions.delete(detached.sessionId)
      this.#giveUp(({ sessionId: of }) => of === detached.sessionId)
      session?.emit('detached')
    }
  }

  #end() {
    this.#hasEnded = true
    this.#giveUp(() => true)
  }

  #giveUp(isHopeless: (waiting: Waiting) => boolean) {
    for (const [id, waiting] of this.#waiting) {
      if (!isHopeless(waiting)) continue
      this.#waiting.delete(id)
      waiting.fail(gone(waiting.method))
    }
  }
}

function gone(method: string): Error {
  return new Error(`${method}: the page or the engine has gone`)
}
