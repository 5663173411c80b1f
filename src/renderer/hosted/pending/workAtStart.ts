import { conflictOf, HELD_BACK, type Resolution } from './conflict.ts'
import type { QueueRecord } from './queueRecord.ts'

/** Reasons for which a person can still say what becomes of a change, also when nothing else is known of it. */
const ANSWERABLE: readonly string[] = ['command.overlap', 'command.taken', HELD_BACK]

/** The work that a page begins with, after what an earlier one kept. Some of it may have landed meanwhile. */
export function workAtStart(kept: QueueRecord, landed: ReadonlySet<string> = new Set()): QueueRecord {
  const waiting = kept.pending.filter(({ changeId }) => !landed.has(changeId))
  const asked = new Set(kept.resolutions.map(({ changeId }) => changeId))
  const refused = waiting.flatMap((step) =>
    step.answered === undefined || asked.has(step.changeId)
      ? []
      : [conflictOf(step, step.answered, { lost: step.answered === 'command.overlap' })],
  )
  return {
    pending: waiting
      .filter(({ answered }) => answered === undefined)
      .map((step) => ({ ...step, inFlight: false })),
    resolutions: [...kept.resolutions, ...refused].filter(isWorthAsking),
  }
}

const isWorthAsking = ({ competing, reason }: Resolution) =>
  competing.length > 0 || ANSWERABLE.includes(reason)
