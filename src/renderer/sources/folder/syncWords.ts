import { crossedFromMain } from '#renderer/storage/folder/handles/crossedFromMain.ts'
import type { SyncOutcome } from '#renderer/storage/folder/opening/folderOpening.ts'
import { isParting } from '#renderer/storage/folder/sync/folderOwn.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'

type Refusal = Exclude<SyncOutcome, 'done'>

const REASONS = {
  'no-remote': 'sync.noRemote',
  credentials: 'sync.credentials',
  diverged: 'sync.diverged',
  rejected: 'sync.diverged',
  timeout: 'sync.timeout',
  unreachable: 'sync.unreachable',
} as const satisfies Partial<Record<Extract<SyncOutcome, string>, string>>

/** Why a remote was not reached; nothing where it was, also where it has gone its own way. */
export function syncRefusal(outcome: SyncOutcome | undefined): Refusal | undefined {
  return outcome === 'done' || isParting(outcome) ? undefined : (outcome as Refusal | undefined)
}

/** Why a sync did not come about. */
export function syncReason(outcome: Refusal, t: Translate): string {
  if (typeof outcome === 'string') return t(REASONS[outcome])
  return reasonIn(crossedFromMain(new Error(outcome.refused)), t)
}

/** How the folder stands to its remote; nothing where nobody has looked. */
export function remoteLine(
  pulled: SyncOutcome | undefined,
  isParted: boolean,
  t: Translate,
): string | undefined {
  if (isParted) return t('sync.diverged')
  if (pulled === undefined) return undefined
  return pulled === 'done' || isParting(pulled) ? t('sync.inStep') : syncReason(pulled, t)
}
