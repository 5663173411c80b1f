import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

/** The record that an argument names, found as its kind is found: by id, or by the label that people read. */
export function recordNamed<Found extends object>(
  kind: string,
  said: string | null,
  find: (said: string) => Found | undefined,
): Found | AgentRefusal {
  return (said === null ? undefined : find(said)) ?? refused('agent.unknownId', `${kind} ${said}`)
}
