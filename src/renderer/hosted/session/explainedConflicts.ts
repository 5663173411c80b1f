import { overlaps } from '#shared/protocol/keyOverlap.ts'

import type { CompetingStep, SequencedStep } from '../channel/commandChannel.ts'
import { conflictOf } from '../pending/conflict.ts'
import type { PendingStep } from '../pending/pendingStep.ts'
import type { SessionWork } from '../pending/pendingWork.ts'
import { writesOf } from './sendingOrder.ts'

interface Awaited {
  readonly step: PendingStep
  /** The ids of the steps that were only named; none where the server named no step at all. */
  readonly missing: readonly string[]
  readonly seen: readonly SequencedStep[]
}

export interface ExplainedConflicts {
  /** Puts a step before a person, with the steps that it lost to as far as they are known. */
  ask(step: PendingStep, reason: string, named?: readonly CompetingStep[]): void
  /** Any step that arrives may be one that a conflict still lacks. */
  arrived(other: SequencedStep): void
}

export function explainedConflicts(work: SessionWork, within: number): ExplainedConflicts {
  const awaited = new Map<string, Awaited>()

  return {
    ask(step, reason, named = []) {
      const { changeId } = step
      const seen = named.filter((each) => each.command !== undefined)
      const missing = named.filter((each) => each.command === undefined).map(({ stepId }) => stepId)
      work.refuse(conflictOf(step, reason, seen))
      const isExplained = seen.length > 0 && missing.length === 0
      if (reason !== 'command.overlap' || isExplained) return
      awaited.set(changeId, { step, missing, seen })
      setTimeout(() => awaited.delete(changeId), within)
    },
    arrived(other) {
      for (const [changeId, { step, missing, seen }] of awaited) {
        const isMet = () => other.seq > step.base && overlaps(writesOf(other.command), writesOf(step.command))
        const isWanted = missing.length > 0 ? missing.includes(other.stepId) : isMet()
        if (other.scope !== step.scope || !isWanted) continue
        const left = missing.filter((id) => id !== other.stepId)
        const known = [...seen, other]
        const isStillAsked = work.explain(changeId, known)
        if (isStillAsked && left.length > 0) awaited.set(changeId, { step, missing: left, seen: known })
        else awaited.delete(changeId)
      }
    },
  }
}
