import type { AgentPatch, AgentStatus } from '#bridge/channels/agent.ts'
import type { DesktopBridge } from '#bridge/desktopBridge.ts'
import type { AgentAnswer, AgentRequest } from '#shared/agentTools/agentAnswer.ts'
import { reasonOf } from '#shared/words/reasonOf.ts'

/** The agent server of this machine, whose calls the page answers. */
export interface AgentGateway {
  readonly id: string
  on(answer: AgentHandler): () => void
  status(): Promise<AgentStatus>
  onStatus(listener: (status: AgentStatus) => void): () => void
  configure(patch: AgentPatch): Promise<AgentStatus>
  newToken(): Promise<AgentStatus>
}

export type AgentHandler = (request: AgentRequest) => AgentAnswer | Promise<AgentAnswer>

export class DesktopAgentGateway implements AgentGateway {
  readonly id = 'desktop'
  readonly #agent: DesktopBridge['agent']

  constructor(agent: DesktopBridge['agent']) {
    this.#agent = agent
  }

  on(answer: AgentHandler): () => void {
    return this.#agent.onRequest((request) => void this.#answer(request, answer))
  }

  status(): Promise<AgentStatus> {
    return this.#agent.status()
  }

  onStatus(listener: (status: AgentStatus) => void): () => void {
    return this.#agent.onStatus(listener)
  }

  configure(patch: AgentPatch): Promise<AgentStatus> {
    return this.#agent.configure(patch)
  }

  newToken(): Promise<AgentStatus> {
    return this.#agent.newToken()
  }

  /** Always one answer, or the agent would wait for its whole time limit. */
  async #answer(request: AgentRequest, answer: AgentHandler): Promise<void> {
    const answered = await Promise.resolve(request)
      .then(answer)
      .catch((cause: unknown) => ({
        ok: false as const,
        refusal: 'agent.noAnswer',
        detail: reasonOf(cause),
      }))
    await this.#agent.answer(request.id, answered).catch(() => undefined)
  }
}
