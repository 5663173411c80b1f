import { writeSet } from '#renderer/model/allCommands/writeSet.ts'
import { overlaps } from '#shared/protocol/keyOverlap.ts'

import type { CompetingStep, SequencedStep } from '../channel/commandChannel.ts'
import { conflictOf } from '../pending/conflict.ts'
import type { PendingStep } from '../pending/pendingStep.ts'
import type { SessionWork } from '../pending/pendingWork.ts'

interface Awaited {
  readonly scope: string
  readonly base: number
  readonly writes: ReadonlySet<string>
  /** The ids of the steps that were only named; none where the server named no step at all. */
  readonly missing: readonly string[]
  readonly seen: readonly SequencedStep[]
}

export interface ExplainedConflicts {
  /** Puts a step before a person, with the steps that it lost to as far as they are known. */
  ask(step: PendingStep, reason: string, named?: readonly CompetingStep[]): void
  /** Any step that arrives may be one that a conflict still lacks. */
  arrived(step: SequencedStep): void
}

export function explainedConflicts(work: SessionWork, within: number): ExplainedConflicts {
  const awaited = new Map<string, Awaited>()

  return {
    ask(step, reason, named = []) {
      const { changeId, scope, base, command } = step
      const seen = named.filter((each) => each.command !== undefined)
      work.refuse(conflictOf(step, reason, seen))
      if (reason !== 'command.overlap' || (seen.length === named.length && named.length > 0)) return
      const missing = named.filter((each) => each.command === undefined).map(({ stepId }) => stepId)
      awaited.set(changeId, { scope, base, writes: writeSet(command), missing, seen })
      setTimeout(() => awaited.delete(changeId), within)
    },
    arrived(step) {
      for (const [changeId, { scope, base, writes, missing, seen }] of awaited) {
        const isMet = () => step.seq > base && overlaps(writeSet(step.command), writes)
        const isWanted = missing.length > 0 ? missing.includes(step.stepId) : isMet()
        if (step.scope !== scope || !isWanted) continue
        const left = missing.filter((id) => id !== step.stepId)
        const known = [...seen, step]
        const isStillAsked = work.explain(changeId, known)
        if (isStillAsked && left.length > 0)
          awaited.set(changeId, { scope, base, writes, missing: left, seen: known })
        else awaited.delete(changeId)
      }
    },
  }
}
