import type { AgentAnswer, AgentRequest } from '#shared/agentTools/agentAnswer.ts'
import type { AgentMode } from '#shared/agentTools/agentModes.ts'

import type { Kinds } from './kinds.ts'

interface AgentListening {
  readonly port: number
  readonly token: string
  readonly mode: AgentMode
  /** The port that was wanted, when another program held it. */
  readonly movedFrom?: number
  /** The system keeps no passwords, so the next start has another token. */
  readonly passing?: true
}

export type AgentStatus =
  | { readonly kind: 'off' }
  | ({ readonly kind: 'listening' } & AgentListening)
  | ({
      readonly kind: 'connected'
      readonly client: { readonly name: string; readonly version: string }
    } & AgentListening)

export type AgentPatch = { readonly mode: AgentMode } | { readonly enabled: boolean }

export interface AgentRequests {
  answer(id: string, answer: AgentAnswer): Promise<void>
  configure(patch: AgentPatch): Promise<AgentStatus>
  newToken(): Promise<AgentStatus>
  status(): Promise<AgentStatus>
}

export interface AgentMessages {
  request: [request: AgentRequest]
  status: [status: AgentStatus]
}

export const AGENT_KINDS: Kinds<AgentRequests> = {
  answer: 'request',
  configure: 'request',
  newToken: 'request',
  status: 'request',
}
