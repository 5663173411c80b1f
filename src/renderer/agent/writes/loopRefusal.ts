import type { Organisation } from '#renderer/model/kinds/organisation.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { LineRefusal } from '#renderer/model/organisation/lineRefusals.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

/** Why a reporting line may not be written, with the chain that it would close. */
export function loopRefusal(
  found: LineRefusal | undefined,
  { roles, units }: Organisation,
): AgentRefusal | undefined {
  if (!found || found.refusal === 'reportingLine.self') return found && refused(found.refusal)
  const nameIn = (records: readonly { readonly id: string; readonly name: string }[], id: string) =>
    recordsById(records).get(id)?.name ?? id
  const chain = found.chain.map(
    ({ unitId, roleId }) => `${nameIn(roles, roleId)} in ${nameIn(units, unitId)} (${unitId}/${roleId})`,
  )
  return refused(found.refusal, `${chain.join(' → ')}, back to the first, on ${found.day}`)
}
