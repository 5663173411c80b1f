import type { AgentWindow } from '#renderer/agent/session/toolView.ts'
import type { AgentHandler } from '#renderer/host/agentGateway.ts'

/** What answers scripts, loaded with its engine when the first one comes. A load that failed is tried again. */
export function codeLoader(windowNow: () => AgentWindow): () => Promise<AgentHandler> {
  let loading: Promise<AgentHandler> | undefined
  async function load(): Promise<AgentHandler> {
    const [{ codeMode }, { workerSandbox }] = await Promise.all([
      import('#renderer/agent/scripts/codeMode.ts'),
      import('#renderer/agent/scripts/workerSandbox.ts'),
    ])
    return codeMode({ window: windowNow, sandbox: workerSandbox })
  }

  return () => {
    loading ??= load().catch((cause: unknown) => {
      loading = undefined
      throw cause
    })
    return loading
  }
}
