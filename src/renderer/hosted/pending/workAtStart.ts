import { conflictOf } from './conflict.ts'
import type { QueueRecord } from './queueRecord.ts'

/** The work that a page begins with, after what an earlier one kept. */
export function workAtStart(kept: QueueRecord): QueueRecord {
  const asked = new Set(kept.resolutions.map(({ changeId }) => changeId))
  const refused = kept.pending.flatMap((step) =>
    step.answered === undefined || asked.has(step.changeId) ? [] : [conflictOf(step, step.answered)],
  )
  return {
    pending: kept.pending
      .filter(({ answered }) => answered === undefined)
      .map((step) => ({ ...step, inFlight: false })),
    resolutions: [...kept.resolutions, ...refused],
  }
}
