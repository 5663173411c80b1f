/** What a script may take of the page while it runs. */
export interface EngineLimits {
  readonly memoryBytes: number
  readonly stackBytes: number
  /** In the engine, without the time that it waits for calls. */
  readonly cpuMs: number
  /** From its start. */
  readonly wallMs: number
}

export interface ScriptLimits extends EngineLimits {
  readonly scriptBytes: number
  readonly calls: number
  /** Of the calls, those that change something. */
  readonly writes: number
  /** Of what is asked in one call. */
  readonly callBytes: number
  readonly resultBytes: number
}

export const SCRIPT_LIMITS: ScriptLimits = {
  scriptBytes: 32 * 1024,
  calls: 500,
  writes: 200,
  callBytes: 256 * 1024,
  resultBytes: 256 * 1024,
  cpuMs: 1000,
  wallMs: 30_000,
  memoryBytes: 64 * 1024 * 1024,
  // Well inside the page's own stack, which a script would else fill first.
  stackBytes: 64 * 1024,
}

const NARROW = 'Narrow the reads with fields and limit, or split the work.'

/** What the agent is told of each limit: what was done, and how to go on. */
const DETAILS = {
  script: ({ scriptBytes }) =>
    `The script is longer than ${kB(scriptBytes)} (limit: script). Nothing was run. Split the work over several scripts.`,
  concurrent: () =>
    'Another script of yours is still running (limit: concurrent). Nothing was run. Wait for it to answer.',
  cpu: ({ cpuMs }) =>
    `The script was stopped at ${seconds(cpuMs)} of processing (limit: cpu). Nothing was changed. ${NARROW}`,
  wall: ({ wallMs }) =>
    `The script was stopped ${seconds(wallMs)} after it started (limit: wall). Nothing was changed. ${NARROW}`,
  memory: ({ memoryBytes }) =>
    `The script was stopped at ${Math.round(memoryBytes / 1024 / 1024)} MB of memory (limit: memory). Nothing was changed. ${NARROW}`,
  stack: () =>
    'The script nested deeper than its stack allows (limit: stack). Nothing was changed. Loop where it recurses.',
  calls: ({ calls }) =>
    `The script was stopped at ${calls} calls (limit: calls). Nothing was changed. Read lists once and join them in the script, or split the work.`,
  writes: ({ writes }) =>
    `The script was stopped at ${writes} changes (limit: writes). Nothing was changed. Split the work into several simulations, each one change a person can tell apart.`,
  result: ({ resultBytes }) =>
    `The script returned more than ${kB(resultBytes)} (limit: result). Nothing was changed. Return only the fields and rows needed.`,
} as const satisfies { readonly [limit: string]: (limits: ScriptLimits) => string }

export type ScriptLimit = keyof typeof DETAILS

export function limitDetail(limit: ScriptLimit, limits: ScriptLimits = SCRIPT_LIMITS): string {
  return DETAILS[limit](limits)
}

export function kB(bytes: number): string {
  return `${Math.round(bytes / 1024)} kB`
}

export function seconds(ms: number): string {
  return `${ms / 1000} s`
}
