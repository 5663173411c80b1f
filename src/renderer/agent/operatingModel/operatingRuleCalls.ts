/*
 * Prepares the command that gives a rule to a role or clears it. The rule's kind doubles as its
 * record id, so looking the kind up tells whether to add, update or remove.
 */
import { type AgentAnswer, refused } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import { type CallArguments, type Calls, prepared, type Prepared } from '../calls/call.ts'
import type { OperatingModel } from '../writes/operatingModelSeen.ts'
import { missing } from '../writes/wrong.ts'
import { ofOrganisation } from './ofOrganisation.ts'
import { roleNamed } from './roleCalls.ts'

export const operatingRuleCalls = {
  'operatingRule.set': ofOrganisation(setRule),
} satisfies Calls

/** Says which role owns what the rule is about; null clears it. */
function setRule(
  args: CallArguments<'operatingRule.set'>,
  operating: OperatingModel,
): Prepared | AgentAnswer {
  const { kind, roleId } = args
  if (!kind) return missing('kind')
  const held = operating.operatingRules.find(({ id }) => id === kind)
  if (roleId === null) {
    return held
      ? prepared({ type: 'operatingRule.remove', id: kind }, { kind, cleared: true, was: held.role })
      : refused('agent.unknownId', `rule ${kind}: no role is set, so there is none to clear`)
  }
  // Null has been dealt with above, so what remains must name a known role; otherwise the refusal
  // goes back as the answer.
  const role = roleNamed(roleId, operating)
  if ('refusal' in role) return role
  // Moving a rule from r1 to r2 gives r1 here; setting r2 again gives undefined, though an update
  // is still prepared.
  const was = held?.role === roleId ? undefined : held?.role
  return prepared(
    held
      ? { type: 'operatingRule.update', id: kind, patch: { role: roleId } }
      : { type: 'operatingRule.add', rule: { id: kind, role: roleId } },
    { kind, roleId, role: role.name, ...given({ was }) },
  )
}
