import { conflictOf, HELD_BACK, type Resolution } from './conflict.ts'
import type { QueueRecord } from './queueRecord.ts'

/** Reasons for which a person can still say what becomes of a change, also when nothing else is known of it. */
const ANSWERABLE: readonly string[] = ['command.overlap', 'command.taken', HELD_BACK]

/** The work that a page begins with, after what an earlier one kept. */
export function workAtStart(kept: QueueRecord): QueueRecord {
  const asked = new Set(kept.resolutions.map(({ changeId }) => changeId))
  const refused = kept.pending.flatMap((step) =>
    step.answered === undefined || asked.has(step.changeId)
      ? []
      : [conflictOf(step, step.answered, { lost: step.answered === 'command.overlap' })],
  )
  return {
    pending: kept.pending
      .filter(({ answered }) => answered === undefined)
      .map((step) => ({ ...step, inFlight: false })),
    resolutions: [...kept.resolutions, ...refused].filter(isWorthAsking),
  }
}

const isWorthAsking = ({ competing, reason }: Resolution) =>
  competing.length > 0 || ANSWERABLE.includes(reason)
