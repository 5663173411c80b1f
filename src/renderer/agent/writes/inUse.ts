import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

const MOST_NAMED = 25

/** Refuses to take away what is still used, naming what uses it. */
export function inUse(uses: readonly string[]): AgentRefusal | undefined {
  if (uses.length === 0) return undefined
  const more = uses.length - MOST_NAMED
  const named = uses.slice(0, MOST_NAMED).join('; ')
  return refused('agent.inUse', more > 0 ? `${named}; and ${more} more` : named)
}
