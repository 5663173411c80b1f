import type { ElkNode } from 'elkjs/lib/elk-api.js'

import { LayoutRefused } from './layoutRefused.ts'

/** The largest boards take a few seconds; after this the engine will not answer any more. */
const SILENCE_MS = 60_000

let startWorker: (() => Worker) | undefined
let latest: AbortController | undefined

/** How the page starts a worker on the engine's script; without one the engine runs in the thread itself. */
export function configureElkWorker(factory: (() => Worker) | undefined): void {
  startWorker = factory
}

export function canCancelElkLayout(): boolean {
  return latest !== undefined
}

/** Ends the layout that was asked for last. */
export function cancelElkLayout(): void {
  latest?.abort(new LayoutRefused('cancelled'))
}

/** The graph with the places that the engine gave it. Each request has a worker of its own, which ends with it. */
export async function laidOutGraph(graph: ElkNode): Promise<ElkNode> {
  const run = new AbortController()
  latest = run
  const silence = setTimeout(() => run.abort(new Error('The layout worker stopped responding.')), SILENCE_MS)
  try {
    return await Promise.race([endOf(run.signal), answerTo(graph, run)])
  } finally {
    clearTimeout(silence)
    if (latest === run) latest = undefined
    run.abort()
  }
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
  run.signal.throwIfAborted()
  const worker = startWorker()
  run.signal.addEventListener('abort', () => worker.terminate())
  // The engine's own interface waits for ever on a worker that could not start.
  worker.addEventListener('error', () => run.abort(new Error('The layout worker failed.')))
  return new Elk({ workerFactory: () => worker }).layout(graph)
}
