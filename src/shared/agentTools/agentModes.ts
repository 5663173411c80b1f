/** What an agent is offered: the tools one by one, scripts that call them, or both. */
export const AGENT_MODES = ['tools', 'code', 'both'] as const

export type AgentMode = (typeof AGENT_MODES)[number]

export const DEFAULT_AGENT_MODE: AgentMode = 'both'

export const isAgentMode = (value: unknown): value is AgentMode => AGENT_MODES.some((mode) => mode === value)
