import { isRecord, recordOf } from '#shared/files/jsonRecord.ts'

import type { Resolution } from './conflict.ts'
import type { PendingStep } from './pendingStep.ts'

/** What outlives the page of the work that a server does not have yet. */
export interface QueueRecord {
  readonly pending: readonly PendingStep[]
  readonly resolutions: readonly Resolution[]
}

/** Where the work for each server is written down, under a key of its own. */
export interface QueueStore {
  read(key: string): Promise<QueueRecord>
  write(key: string, record: QueueRecord): Promise<void>
}

export const NOTHING_KEPT: QueueRecord = { pending: [], resolutions: [] }

/** One record holds the work for all scopes; the blank at the end once stood before the name of one. */
export const queueKey = (environment: string): string => `${environment} `

export const holdsWork = ({ pending, resolutions }: QueueRecord): boolean =>
  pending.length + resolutions.length > 0

/** Reads what is kept. Earlier versions kept a list of steps alone. */
export function queueRecordIn(kept: unknown): QueueRecord {
  const { pending, resolutions } = Array.isArray(kept) ? { pending: kept } : recordOf(kept)
  return {
    pending: changesIn<EarlierStep>(pending).map(({ answered, inFlight: _, ...step }) =>
      answered === undefined ? step : { ...step, state: 'held' },
    ),
    resolutions: changesIn<Resolution>(resolutions),
  }
}

/** Earlier versions had two marks for how far a step had come. */
type EarlierStep = PendingStep & { readonly answered?: string; readonly inFlight?: boolean }

export const joined = (one: QueueRecord, other: QueueRecord): QueueRecord => ({
  pending: [...one.pending, ...other.pending],
  resolutions: [...one.resolutions, ...other.resolutions],
})

function changesIn<Change extends PendingStep | Resolution>(list: unknown): readonly Change[] {
  if (!Array.isArray(list)) return []
  return list.filter((entry): entry is Change => {
    const { changeId, scope, command } = recordOf(entry)
    return typeof changeId === 'string' && typeof scope === 'string' && isRecord(command)
  })
}
