import { given } from '#shared/given.ts'

import type { Decision, DecisionStatus } from '../kinds/decision.ts'
import { adrGate, adrOpenItems } from './adrGate.ts'
import { adrMovesFrom } from './decisionStatus.ts'

export interface MoveSaid {
  /** The accepted decision that takes its place. */
  readonly supersededBy?: string | undefined
  /** Why it is rejected or withdrawn. */
  readonly reason?: string | undefined
}

/**
 * The list after a decision moved on to a status; the very same list when the move is not allowed or its gate is
 * not clear. What an accepted decision replaces is superseded in the same step.
 */
export function setAdrStatus(
  list: readonly Decision[],
  id: string,
  to: DecisionStatus,
  day: string,
  said: MoveSaid = {},
): readonly Decision[] {
  const held = list.find((decision) => decision.id === id)
  const moved = held && transitionAdr(held, to, day, said)
  if (!moved || moved === held) return list
  if (adrOpenItems(adrGate({ ...moved, status: held.status }, to, { list })).length > 0) return list

  const replaced = new Set(to === 'accepted' ? moved.supersedes : [])
  return list.map((decision) => {
    if (decision === held) return moved
    if (!replaced.has(decision.id) || decision.status !== 'accepted') return decision
    return { ...decision, status: 'superseded', date: day, supersededBy: id }
  })
}

/** The moved decision, without a look at its gate; the very same one when the move is not allowed. */
function transitionAdr(
  decision: Decision,
  to: DecisionStatus,
  day: string,
  { supersededBy, reason }: MoveSaid = {},
): Decision {
  if (!adrMovesFrom(decision.status).includes(to)) return decision
  if (to === 'superseded' && (!supersededBy || supersededBy === decision.id)) return decision

  return {
    ...decision,
    status: to,
    date: day,
    ...(to === 'superseded' && given({ supersededBy })),
    ...(to === 'rejected' && given({ reason: reason?.trim() || undefined })),
  }
}
