import {
  errors,
  type QuickJSContext,
  type QuickJSDeferredPromise,
  type QuickJSHandle,
  type QuickJSRuntime,
  type QuickJSWASMModule,
  Scope,
} from 'quickjs-emscripten-core'

import { isPlainRecord, isText } from '#renderer/model/lists/plainData.ts'

import type { BoundMemory } from './boundMemory.ts'
import { PRELUDE } from './prelude.ts'
import type { EngineLimits, ScriptLimit } from './scriptLimits.ts'

export interface RunRequest {
  /** The body of an asynchronous function. */
  readonly script: string
  /** What `bk` offers, as "area.method" or a bare name. */
  readonly methods: readonly string[]
  /** The scope that `bk` is bound to. */
  readonly scope?: string | undefined
  readonly limits: EngineLimits
  /** The script's one way out, which always answers. `args` is JSON, and so is a value. */
  call(method: string, args: string, scope: string | undefined): Promise<CallAnswered>
}

export type CallAnswered =
  | { readonly value: string }
  | { readonly refusal: string; readonly message: string }
  /** Ends the script. */
  | { readonly stop: ScriptLimit }

export type RunOutcome =
  /** What the script returned, as JSON. */
  | { readonly result: string }
  | { readonly limit: ScriptLimit }
  /** What it threw, in words. */
  | { readonly thrown: string }

/** The engine's own words for the limits that it keeps. */
const LIMIT_OF: ReadonlyMap<string, ScriptLimit> = new Map([
  ['interrupted', 'cpu'],
  ['out of memory', 'memory'],
  ['stack overflow', 'stack'],
])

/** One script in an engine. It ends by what it returns or throws, or at the first limit that it meets. */
export class ScriptRun {
  readonly #request: RunRequest
  readonly #memory: BoundMemory
  readonly #runtime: QuickJSRuntime
  readonly #context: QuickJSContext
  #callsUnderWay = 0
  /** Settled once no call is under way. A script that has returned waits for it, with what it began and left alone. */
  #allAnswered: QuickJSDeferredPromise | undefined
  /** Milliseconds in the engine. Waiting for a call counts for nothing. */
  #spent = 0
  #since: number | undefined
  #stopped: ScriptLimit | undefined
  #end: ((outcome: RunOutcome) => void) | undefined

  constructor(engine: QuickJSWASMModule, memory: BoundMemory, request: RunRequest) {
    this.#request = request
    this.#memory = memory
    this.#runtime = engine.newRuntime({
      maxStackSizeBytes: request.limits.stackBytes,
      interruptHandler: () => this.#isOver(),
    })
    this.#context = this.#runtime.newContext()
  }

  run(): Promise<RunOutcome> {
    return new Promise((resolve) => {
      const late = setTimeout(() => this.#stop('wall'), this.#request.limits.wallMs)
      this.#end = (outcome) => {
        this.#end = undefined
        clearTimeout(late)
        resolve(outcome)
      }
      this.#inside(() => this.#start())
      this.#goOn()
    })
  }

  #start(): void {
    const context = this.#context
    const { methods, scope: within, script } = this.#request
    Scope.withScope((scope) => {
      const held = (handle: QuickJSHandle) => scope.manage(handle)
      const called = (func: QuickJSHandle, ...args: readonly QuickJSHandle[]) =>
        held(context.unwrapResult(context.callFunction(func, context.undefined, ...args.map(held))))

      const prelude = held(context.unwrapResult(context.evalCode(PRELUDE, 'bk.js')))
      const run = called(
        prelude,
        context.newFunction('call', (...args) => this.#call(args)),
        context.newFunction('allAnswered', () => (this.#allAnswered = context.newPromise()).handle),
        context.newFunction('done', (text) => this.#end?.({ result: context.getString(text) })),
        context.newFunction('failed', (error) => this.#threw(context.dump(error))),
        context.newString(JSON.stringify(methods)),
        within === undefined ? context.undefined : context.newString(within),
      )
      called(run, context.newString(script))
    })
  }

  #call([method, args, within]: readonly QuickJSHandle[]): QuickJSHandle {
    const context = this.#context
    const textOf = (handle: QuickJSHandle | undefined) => {
      const value: unknown = handle && context.dump(handle)
      return isText(value) ? value : undefined
    }
    const asked = [textOf(method) ?? '', textOf(args) ?? '{}', textOf(within)] as const
    const pending = context.newPromise()
    this.#callsUnderWay += 1
    // Not from within the engine: its time and its stack are the script's.
    queueMicrotask(() => void this.#ask(pending, asked))
    return pending.handle
  }

  async #ask(
    pending: QuickJSDeferredPromise,
    asked: Readonly<Parameters<RunRequest['call']>>,
  ): Promise<void> {
    if (this.#end) this.#answered(pending, await this.#request.call(...asked))
  }

  #answered(pending: QuickJSDeferredPromise, answered: CallAnswered): void {
    if (!this.#end) return
    if ('stop' in answered) {
      this.#stop(answered.stop)
      return
    }
    this.#callsUnderWay -= 1
    this.#inside(() => {
      const isValue = 'value' in answered
      const text = this.#context.newString(isValue ? answered.value : JSON.stringify(answered))
      if (isValue) pending.resolve(text)
      else pending.reject(text)
      text.dispose()
    })
    this.#goOn()
  }

  /** Lets the script run until it waits for its next call. */
  #goOn(): void {
    if (!this.#end) return
    this.#inside(() => {
      this.#runJobs()
      if (this.#callsUnderWay > 0) return
      this.#allAnswered?.resolve()
      this.#runJobs()
    })
    // A script that cannot have what it needs may fail without a word.
    if (this.#isOver()) this.#stop(this.#stopped!)
  }

  #runJobs(): void {
    const jobs = this.#runtime.executePendingJobs()
    if (jobs.error) this.#threw(jobs.error.context.dump(jobs.error))
    jobs.dispose()
  }

  #stop(limit: ScriptLimit): void {
    this.#stopped ??= limit
    this.#end?.({ limit: this.#stopped })
  }

  #threw(error: unknown): void {
    // Without memory the engine cannot even make its error.
    const limit = this.#stopped ?? (this.#memory.isFull() ? 'memory' : limitIn(error))
    if (limit) this.#stop(limit)
    else this.#end?.({ thrown: wordsOf(error) })
  }

  #inside(work: () => void): void {
    this.#since = performance.now()
    try {
      work()
    } catch (cause) {
      if (cause instanceof errors.QuickJSUnwrapError) this.#threw(cause.cause)
      else this.#broke(cause)
    } finally {
      this.#spent = this.#timeSpent()
      this.#since = undefined
    }
  }

  #broke(cause: unknown): void {
    // A script that nests deep can fill the page's own stack before the engine's.
    if (cause instanceof RangeError) this.#stop('stack')
    else this.#end?.({ thrown: 'the script could not be run' })
  }

  #timeSpent(): number {
    return this.#spent + (this.#since === undefined ? 0 : performance.now() - this.#since)
  }

  #isOver(): boolean {
    if (this.#memory.isFull()) this.#stopped ??= 'memory'
    if (this.#timeSpent() > this.#request.limits.cpuMs) this.#stopped ??= 'cpu'
    return this.#stopped !== undefined
  }
}

function limitIn(error: unknown): ScriptLimit | undefined {
  if (!isPlainRecord(error) || !isText(error.message)) return undefined
  const isOwn = error.name === 'InternalError' || error.message === 'stack overflow'
  return isOwn ? LIMIT_OF.get(error.message) : undefined
}

function wordsOf(error: unknown): string {
  if (isText(error)) return error
  // JSON has no such number.
  if (typeof error === 'bigint') return String(error)
  if (!isPlainRecord(error) || !isText(error.message)) return JSON.stringify(error) ?? String(error)
  return isText(error.name) && error.name !== 'Error' ? `${error.name}: ${error.message}` : error.message
}
