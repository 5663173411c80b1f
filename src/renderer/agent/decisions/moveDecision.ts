import { decisionsChanged } from '#renderer/model/allCommands/listsToCommands.ts'
import { transaction } from '#renderer/model/commands/command.ts'
import { adrGate, adrOpenItems, selfAccepted } from '#renderer/model/decisions/adrGate.ts'
import { formatAdrNumber, removeAdr } from '#renderer/model/decisions/decisions.ts'
import { adrMovesFrom, isAdrLocked } from '#renderer/model/decisions/decisionStatus.ts'
import { setAdrStatus } from '#renderer/model/decisions/setAdrStatus.ts'
import { decisionList } from '#renderer/model/kinds/workingModel.ts'
import { registerOf, resolvePerson } from '#renderer/model/people/registerEntry.ts'
import { type AgentAnswer, refused } from '#shared/agentTools/agentAnswer.ts'
import { given } from '#shared/given.ts'

import { type CallArguments, prepared, type Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { decisionNamed } from '../writes/decisionNamed.ts'
import { wrong } from '../writes/wrong.ts'
import { decisionHere, openDecisionHere } from './decisionArguments.ts'

export function moveDecision(
  args: CallArguments<'decision.transition'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const held = decisionHere(args.id, view)
  if ('refusal' in held) return held
  const { id } = held
  const { model, today } = view
  const moves = adrMovesFrom(held.status)
  const to = moves.find((status) => status === args.status)
  if (!to && isAdrLocked(held)) return refused('agent.locked', id)
  if (!to) return wrong(`${held.status} can only move to ${moves.join(', ') || 'nothing'}`)

  let supersededBy: string | undefined
  if (to === 'superseded') {
    if (!args.supersededBy) return wrong('"supersededBy" is required for superseded')
    const successor = decisionNamed(args.supersededBy, { model, ancestorDecisions: [] })
    if ('refusal' in successor) return successor
    if (successor.id === id) return refused('agent.unknownId', `decision ${args.supersededBy}`)
    supersededBy = successor.id
  }
  const reason = args.reason?.trim() || undefined
  const list = decisionList(model)
  const carried = { ...held, ...given({ supersededBy, reason: to === 'rejected' ? reason : undefined }) }
  const open = adrOpenItems(adrGate(carried, to, { list }))
  if (open.length > 0) {
    const isRejected = open.includes('approved') && held.signers.some(({ verdict }) => verdict === 'rejected')
    const why = isRejected ? '; a signer rejected it, which no approval outweighs' : ''
    return wrong(`the gate to ${to} still needs: ${open.join(', ')}${why}`)
  }

  const next = setAdrStatus(list, id, to, today, { supersededBy, reason })
  const moved = next.find((decision) => decision.id === id)
  if (!moved || moved === held) return wrong('that transition is not allowed')
  const superseded = next.flatMap((decision, at) =>
    decision === list[at] || decision === moved ? [] : [decision.id],
  )
  const register = registerOf(view.people ?? [])
  const isAlone =
    to === 'accepted' && selfAccepted(moved, (person) => resolvePerson(person, register)?.id ?? person)
  // It is in force before what it replaces ends.
  const inForceFirst = [moved, ...next.filter((decision) => decision !== moved)]
  return prepared(transaction(decisionsChanged(model, inForceFirst)), {
    id,
    number: moved.number,
    status: to,
    date: moved.date,
    ...given({ supersededBy: moved.supersededBy, reason: moved.reason }),
    ...(superseded.length > 0 && { superseded }),
    ...(isAlone && {
      warning: 'The only approval is from the person who proposed it. Allowed, and worth a second reader.',
    }),
  })
}

/** A locked decision stays, so that its number is never given again. */
export function removeDecision(
  args: CallArguments<'decision.remove'>,
  view: WriteView,
): Prepared | AgentAnswer {
  const held = openDecisionHere(args.id, view)
  if ('refusal' in held) return held
  const { id, number, title } = held
  const next = removeAdr(decisionList(view.model), id)
  return prepared(transaction(decisionsChanged(view.model, next)), {
    id,
    label: formatAdrNumber(number),
    title,
    removed: true,
  })
}
