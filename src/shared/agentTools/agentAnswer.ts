export interface AgentRequest {
  readonly id: string
  readonly tool: string
  /** As the agent sent them, so not yet checked. */
  readonly args: unknown
  /** Which agent calls, counted as they connect. */
  readonly agent?: number
}

type AgentContent =
  | { readonly type: 'text'; readonly text: string }
  | { readonly type: 'image'; readonly data: string; readonly mimeType: string }

export interface AgentRefusal {
  readonly ok: false
  /** A key such as "agent.stale"; the agent also reads its sentence. */
  readonly refusal: string
  readonly detail?: string
}

export type AgentAnswer = { readonly ok: true; readonly content: readonly AgentContent[] } | AgentRefusal

export function refused(refusal: string, detail?: string): AgentRefusal {
  return { ok: false, refusal, ...(detail !== undefined && { detail }) }
}

export function text(value: string): AgentAnswer {
  return { ok: true, content: [{ type: 'text', text: value }] }
}

export function json(value: unknown): AgentAnswer {
  return text(JSON.stringify(value))
}
