import sync from '@jitl/quickjs-wasmfile-release-sync'
import { newQuickJSWASMModuleFromVariant } from 'quickjs-emscripten-core'

import { boundMemory } from './boundMemory.ts'
import { type RunOutcome, type RunRequest, ScriptRun } from './scriptRun.ts'

export interface Sandbox {
  run(request: RunRequest): Promise<RunOutcome>
}

/** Gives each script an engine of its own, since one that was stopped or that filled its memory leaves it unusable. */
export const quickjsSandbox: Sandbox = {
  async run(request) {
    const engine = await newQuickJSWASMModuleFromVariant(sync)
    return new ScriptRun(engine, boundMemory(engine, request.limits.memoryBytes), request).run()
  },
}
