import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { IndexedOrganisation } from '#renderer/model/treeIndex/treeIndex.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

/** An empty list about a unit that is not there would read like a unit without people. */
export function unitsRefusal(
  ids: readonly (string | null | undefined)[],
  { units, assignments }: IndexedOrganisation,
): AgentRefusal | undefined {
  const unknown = ids.find(
    (id) => id && !recordsById(units).has(id) && !assignments.some(({ unitId }) => unitId === id),
  )
  return unknown ? refused('agent.unknownId', `unit ${unknown}`) : undefined
}
