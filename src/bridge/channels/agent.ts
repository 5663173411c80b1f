import type { Kinds } from './kinds.ts'

export interface AgentRequest {
  readonly id: string
  readonly tool: string
  readonly args: unknown
}

export type AgentContent =
  | { readonly type: 'text'; readonly text: string }
  | { readonly type: 'image'; readonly data: string; readonly mimeType: string }

export type AgentAnswer =
  | { readonly ok: true; readonly content: readonly AgentContent[] }
  | { readonly ok: false; readonly refusal: string; readonly detail?: string }

export type AgentMode = 'tools' | 'code' | 'both'

interface AgentListening {
  readonly port: number
  readonly token: string
  readonly mode: AgentMode
  /** The port that was wanted, when another program held it. */
  readonly movedFrom?: number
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
