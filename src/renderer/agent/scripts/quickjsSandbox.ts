import sync from '@jitl/quickjs-wasmfile-release-sync'
import { newQuickJSWASMModuleFromVariant, newVariant } from 'quickjs-emscripten-core'

import { boundMemory } from './boundMemory.ts'
import type { EngineLimits } from './scriptLimits.ts'
import { type RunOutcome, type RunRequest, ScriptRun } from './scriptRun.ts'

export interface Sandbox {
  run(request: RunRequest): Promise<RunOutcome>
}

/** Runs scripts in one engine, loaded on first use, and in a new one after a script that broke it. */
export function quickjsSandbox(
  { memoryBytes }: Pick<EngineLimits, 'memoryBytes'>,
  wasmLocation?: string,
): Sandbox {
  const variant = wasmLocation === undefined ? sync : newVariant(sync, { wasmLocation })
  async function load() {
    const engine = await newQuickJSWASMModuleFromVariant(variant)
    return { engine, memory: boundMemory(engine, memoryBytes) }
  }
  let loading: ReturnType<typeof load> | undefined

  return {
    async run(request) {
      const used = (loading ??= load())
      const forget = () => {
        if (loading === used) loading = undefined
      }
      const { engine, memory } = await used.catch((cause: unknown) => {
        forget()
        throw cause
      })
      const run = new ScriptRun(engine, memory, request)
      const outcome = await run.run()
      if (!run.close()) forget()
      return outcome
    },
  }
}
