import { routeWithLibavoidInProcess } from './orthogonalRouting.ts'
import type { RouteAnswer, RouteRequest } from './routeRequests.ts'
import type { RoutingAnswer, RoutingInput } from './routingTypes.ts'

/** Crowded boards can keep the library busy for minutes; a person waits no longer than this. */
const SILENCE_MS = 20_000

interface Waiting {
  resolve(answer: RoutingAnswer): void
  reject(cause: Error): void
}

let makeWorker: (() => Worker) | undefined
let library: string | undefined
let running: Worker | undefined
let silence: ReturnType<typeof setTimeout> | undefined
let lastId = 0
const outstanding = new Map<number, Waiting>()

/** How the page starts its routing worker on the first request; without one lines are routed in the thread itself. */
export function configureLibavoidWorker(factory: (() => Worker) | undefined): void {
  makeWorker = factory
}

/** Where the page serves the compiled library. */
export function configureLibavoidWasm(address: string): void {
  library = address
}

/** Routes the lines of a board away from the page's own thread. */
export async function routeWithLibavoid(input: RoutingInput): Promise<RoutingAnswer> {
  if (!makeWorker) return routeWithLibavoidInProcess(input)

  const id = ++lastId
  const request: RouteRequest = { id, input, ...(library !== undefined && { library }) }
  ensureWorker(makeWorker).postMessage(request)
  return new Promise((resolve, reject) => {
    outstanding.set(id, { resolve, reject })
    silence ??= untilSilent()
  })
}

/** Ends the worker and tells every waiting caller why; the next request starts a new one. */
export function terminateLibavoidWorker(message: string): void {
  running?.terminate()
  running = undefined
  clearTimeout(silence)
  silence = undefined
  const waiting = [...outstanding.values()]
  outstanding.clear()
  for (const { reject } of waiting) reject(new Error(message))
}

function ensureWorker(factory: () => Worker): Worker {
  if (running) return running
  const worker = factory()
  worker.addEventListener('message', ({ data }: MessageEvent<RouteAnswer>) => receive(data))
  worker.addEventListener('error', () => {
    if (worker === running) terminateLibavoidWorker('The routing worker failed. Try again.')
  })
  running = worker
  return worker
}

function receive(answer: RouteAnswer): void {
  const waiting = outstanding.get(answer.id)
  if (!waiting) return
  outstanding.delete(answer.id)
  clearTimeout(silence)
  silence = outstanding.size > 0 ? untilSilent() : undefined

  if (answer.ok) waiting.resolve({ routes: new Map(answer.routes), skipped: answer.skipped })
  else waiting.reject(new Error(answer.message))
}

function untilSilent(): ReturnType<typeof setTimeout> {
  return setTimeout(() => terminateLibavoidWorker('The routing worker stopped responding.'), SILENCE_MS)
}
