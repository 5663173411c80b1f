import { conflictOf } from './conflict.ts'
import type { QueueRecord } from './queueRecord.ts'

/** The work that a page begins with, after what an earlier one kept. */
export function workAtStart({ pending, resolutions }: QueueRecord): QueueRecord {
  const asked = new Set(resolutions.map(({ changeId }) => changeId))
  const held = pending.filter(({ changeId, state }) => state === 'held' && !asked.has(changeId))
  return {
    // It may have gone out after it was written down.
    pending: pending.filter(({ state }) => state !== 'held').map(({ state: _, ...step }) => step),
    resolutions: [...resolutions, ...held.map((step) => conflictOf(step, 'command.overlap'))],
  }
}
