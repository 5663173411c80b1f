import type { ElkNode } from 'elkjs/lib/elk-api.js'

import { listeners } from '#shared/listeners.ts'

import { LayoutRefused } from './layoutRefused.ts'

/** The largest boards take a few seconds; after this the engine will not answer any more. */
const SILENCE_MS = 60_000

let startWorker: (() => Worker) | undefined
let latest: AbortController | undefined
const followers = listeners()

/** How the page starts a worker on the engine's script; without one the engine runs in the thread itself. */
export function configureElkWorker(factory: (() => Worker) | undefined): void {
  startWorker = factory
}

export function canCancelElkLayout(): boolean {
  return latest !== undefined
}

/** Tells of each layout that begins or ends: its lines are still routed when nothing is left to cancel. */
export const followElkLayouts = followers.add

/** Ends the layout that was asked for last. */
export function cancelElkLayout(): void {
  latest?.abort(new LayoutRefused('cancelled'))
}

/** The graph with the places that the engine gave it. */
export function laidOutGraph(graph: ElkNode): Promise<ElkNode> {
  return cancellable((run) => answerTo(graph, run))
}

/** Runs one layout that the person can end. Whatever it started ends with it, by the signal of the run. */
export async function cancellable<Answer>(
  layout: (run: AbortController) => Promise<Answer>,
): Promise<Answer> {
  const run = new AbortController()
  setLatest(run)
  const silence = setTimeout(() => run.abort(new Error('The layout worker stopped responding.')), SILENCE_MS)
  try {
    return await Promise.race([endOf(run.signal), layout(run)])
  } finally {
    clearTimeout(silence)
    if (latest === run) setLatest(undefined)
    run.abort()
  }
}

function setLatest(run: AbortController | undefined): void {
  latest = run
  followers.tell()
}

/** A worker that lives as long as the run. */
export function workerFor(run: AbortController, start: () => Worker): Worker {
  run.signal.throwIfAborted()
  const worker = start()
  run.signal.addEventListener('abort', () => worker.terminate())
  // Nobody else hears of a worker that could not start.
  worker.addEventListener('error', () => run.abort(new Error('The layout worker failed.')))
  return worker
}

function endOf(signal: AbortSignal): Promise<never> {
  return new Promise((_, reject) => {
    signal.addEventListener('abort', () => reject(signal.reason as Error))
  })
}

async function answerTo(graph: ElkNode, run: AbortController): Promise<ElkNode> {
  if (!startWorker) {
    const { ElkInWorker } = await import('./elkInWorker.ts')
    return new ElkInWorker().layout(graph)
  }

  const { default: Elk } = await import('elkjs/lib/elk-api.js')
  const worker = workerFor(run, startWorker)
  return new Elk({ workerFactory: () => worker }).layout(graph)
}
