import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import { modelAfter } from '#renderer/model/allCommands/stepsOver.ts'
import { stillMissing } from '#renderer/model/allCommands/stillMissing.ts'
import { writeSet } from '#renderer/model/allCommands/writeSet.ts'
import { linksToGone } from '#renderer/model/analysis/linksToGone.ts'
import { type Command, partsOf, transaction } from '#renderer/model/commands/command.ts'
import type { Model } from '#renderer/model/kinds/workingModel.ts'
import { overlaps } from '#shared/protocol/keyOverlap.ts'

import type { SequencedStep } from '../channel/commandChannel.ts'
import type { PendingStep } from '../pending/pendingStep.ts'
import type { FollowedScope } from './followedScope.ts'
import { removes } from './sendingOrder.ts'

interface Taken {
  /** Puts back all that was removed and is still missing. */
  readonly back: readonly Command[]
  readonly by: SequencedStep
}

/**
 * What a removal of ours took along although others had just written in it: a comment on what was removed, a line to it,
 * or what they said it comes from. No server refuses it for that, since it claims only what it names. Given the model
 * before it, and what was made here since.
 */
export function takenUnseen(
  { command, base, unattended }: PendingStep,
  { before, since }: { readonly before: Model; readonly since: readonly PendingStep[] },
  { lastUnder, session }: Pick<FollowedScope, 'lastUnder' | 'session'>,
): Taken | undefined {
  if (unattended || !removes(command)) return undefined
  const answer = apply(before, command)
  if (!answer.ok) return undefined
  const named = writeSet(command)
  const along = partsOf(answer.inverse).filter(
    (part) => /\.(add|create|put)$/.test(part.type) && !overlaps(writeSet(part), named),
  )
  const by = lastUnder(transaction([...along, ...linksToGone(answer.model, [command])]))
  if (!by || by.seq <= base) return undefined

  // Had it come last, it would take along nothing that was removed after it: that is not to come back.
  const last = apply(modelAfter(before, since), command)
  return { back: stillMissing(last.ok ? last.inverse : answer.inverse, session.indexed()), by }
}
