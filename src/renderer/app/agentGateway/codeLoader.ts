import wasm from '@jitl/quickjs-wasmfile-release-sync/wasm?url'

import type { AgentWindow } from '#renderer/agent/session/toolView.ts'
import type { AgentHandler } from '#renderer/host/agentGateway.ts'

/** What answers scripts, loaded with its engine when the first one comes. A load that failed is tried again. */
export function codeLoader(windowNow: () => AgentWindow): () => Promise<AgentHandler> {
  let loading: Promise<AgentHandler> | undefined
  async function load(): Promise<AgentHandler> {
    const [{ codeMode }, { quickjsSandbox }, { SCRIPT_LIMITS }] = await Promise.all([
      import('#renderer/agent/scripts/codeMode.ts'),
      import('#renderer/agent/scripts/quickjsSandbox.ts'),
      import('#renderer/agent/scripts/scriptLimits.ts'),
    ])
    return codeMode({ window: windowNow, sandbox: quickjsSandbox(SCRIPT_LIMITS, wasm) })
  }

  return () => {
    loading ??= load().catch((cause: unknown) => {
      loading = undefined
      throw cause
    })
    return loading
  }
}
