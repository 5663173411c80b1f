import { isAdrLocked } from '#renderer/model/decisions/decisionStatus.ts'
import type { Decision, Signer } from '#renderer/model/kinds/decision.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import { decisionsOf } from '#renderer/model/kinds/workingModel.ts'
import { type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import type { CallArguments } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { decisionNamed } from '../writes/decisionNamed.ts'
import { personArgument } from '../writes/personArgument.ts'
import { wrong } from '../writes/wrong.ts'

type Asked = CallArguments<'decision.update'>

/** A decision of the open scope. One of a scope above holds here too, and is changed there. */
export function decisionHere(
  id: string | null,
  view: Pick<WriteView, 'ancestorDecisions' | 'model'>,
): Decision | AgentRefusal {
  const held = decisionNamed(id, view)
  if ('refusal' in held) return held
  return decisionsOf(view.model).has(held.id) ? held : refused('agent.locked', held.id)
}

export function openDecisionHere(id: string | null, view: WriteView): Decision | AgentRefusal {
  const held = decisionHere(id, view)
  return 'refusal' in held || !isAdrLocked(held) ? held : refused('agent.locked', held.id)
}

/** The whole list of those who sign; nothing where it is not said. */
export function signersArgument(
  signers: Asked['signers'],
  view: WriteView,
): readonly Signer[] | AgentRefusal | undefined {
  if (!signers) return undefined
  const read: Signer[] = []
  for (const [at, { name: said, role, verdict, signedAt }] of signers.entries()) {
    const field = `signers[${at}].name`
    const name = personArgument(said, view, field)
    if ('refusal' in name) return name
    if (!name.person) return wrong(`${field} must not be blank`)
    if (signedAt && !isDay(signedAt)) return wrong(`signers[${at}].signedAt must be yyyy-mm-dd`)
    read.push({
      name: name.person,
      ...given({
        role: role?.trim() || undefined,
        verdict: verdict ?? undefined,
        signedAt: signedAt || undefined,
      }),
    })
  }
  return read
}

/** The whole list of what a decision replaces once it is accepted; nothing where it is not said. */
export function supersedesArgument(
  supersedes: Asked['supersedes'],
  ownId: string,
  { model }: WriteView,
): readonly string[] | AgentRefusal | undefined {
  if (!supersedes) return undefined
  const ids = new Set<string>()
  for (const said of supersedes) {
    const replaced = decisionNamed(said, { model, ancestorDecisions: [] })
    if ('refusal' in replaced) return replaced
    const { id, status } = replaced
    if (id === ownId) return wrong('a record cannot supersede itself')
    if (status !== 'accepted') return wrong(`${said} is ${status}; only an accepted record can be superseded`)
    ids.add(id)
  }
  return [...ids]
}
