import { type AgentAnswer, refused } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import { type CallArguments, type Calls, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { operatingModelHere } from './changedModel.ts'
import { roleNamed } from './roleCalls.ts'

export const operatingRuleCalls = {
  'operatingRule.set': { change: setRule },
} satisfies Calls

/** Says which role owns what the rule is about; null clears it. */
function setRule(args: CallArguments<'operatingRule.set'>, view: WriteView): Prepared | AgentAnswer {
  const operating = operatingModelHere(view)
  if ('refusal' in operating) return operating
  const { kind, roleId } = args
  const held = operating.operatingRules.find(({ id }) => id === kind)
  if (roleId === null) {
    return held
      ? prepared({ type: 'operatingRule.remove', id: kind }, { kind, cleared: true, was: held.role })
      : refused('agent.unknownId', `rule ${kind}: no role is set, so there is none to clear`)
  }
  const role = roleNamed(roleId, operating)
  if ('refusal' in role) return role
  const was = held?.role === roleId ? undefined : held?.role
  return prepared(
    held
      ? { type: 'operatingRule.update', id: kind, patch: { role: roleId } }
      : { type: 'operatingRule.add', rule: { id: kind, role: roleId } },
    { kind, roleId, role: role.name, ...given({ was }) },
  )
}
