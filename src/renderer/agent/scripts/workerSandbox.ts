import type { Sandbox } from './quickjsSandbox.ts'
import type { RunOutcome, RunRequest } from './scriptRun.ts'

/** What the page sends the worker of a script. */
export interface ScriptSent {
  readonly request: Omit<RunRequest, 'call'>
  /** How often the worker is to say that it is not stuck. */
  readonly pulseMs: number
}

/** A call comes with the port that takes its answer. */
export interface WorkerSays {
  readonly asked?: Parameters<RunRequest['call']>
  readonly ended?: RunOutcome
}

const PULSE_MS = 250

/** Starting one takes longer than most scripts, so it stays for the next. */
let idle: Worker | undefined

/**
 * Runs scripts beside the page, which goes on whatever they do. The engine asks only between the steps of a script
 * whether it is to stop, and one step can take for ever; so the page ends a worker that it no longer hears.
 */
export const workerSandbox: Sandbox = {
  async run(request) {
    const worker = idle ?? new Worker(new URL('./script.worker.ts', import.meta.url), { type: 'module' })
    idle = undefined
    try {
      const outcome = await outcomeIn(worker, request)
      if (!('limit' in outcome)) idle = worker
      return outcome
    } finally {
      if (idle !== worker) worker.terminate()
    }
  },
}

function outcomeIn(worker: Worker, { call, ...request }: RunRequest): Promise<RunOutcome> {
  // Counted in the page's own turns, so that a busy page does not take its worker for stuck.
  let silentTurns = 0
  let watch: ReturnType<typeof setInterval> | undefined
  return new Promise<RunOutcome>((resolve, reject) => {
    const listen = () => {
      silentTurns += 1
      if (silentTurns * PULSE_MS > 2 * request.limits.cpuMs) resolve({ limit: 'cpu' })
    }
    worker.onmessage = ({ data, ports }: MessageEvent<WorkerSays>) => {
      silentTurns = 0
      watch ??= setInterval(listen, PULSE_MS)
      if (data.ended) resolve(data.ended)
      if (data.asked) void call(...data.asked).then((answered) => ports[0]?.postMessage(answered))
    }
    worker.onerror = ({ message }) => reject(new Error(message))
    worker.postMessage({ request, pulseMs: PULSE_MS } satisfies ScriptSent)
  }).finally(() => clearInterval(watch))
}
