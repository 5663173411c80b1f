import type { SyncOutcome } from '#bridge/channels/history.ts'

import { GitRefused } from '../files/failureKeys.ts'
import { GitFailure } from './gitProcess.ts'

export const SYNC_TIMEOUT_MS = 120_000

const CREDENTIALS = new RegExp(
  [
    'terminal prompts disabled',
    'could not read (username|password)',
    'authentication',
    'permission denied \\(publickey',
    'host key verification failed',
    'invalid username or (password|token)',
    '(http|returned error:) 40[13]',
  ].join('|'),
  'i',
)

/** Why a remote was not reached. What is no failure of git itself is thrown on. */
export function classify(cause: unknown): SyncOutcome {
  if (cause instanceof GitRefused) return { refused: cause.message }
  if (!(cause instanceof GitFailure)) throw cause
  if (cause.wasStopped) return 'timeout'
  return CREDENTIALS.test(cause.output) ? 'credentials' : 'unreachable'
}

/** A refusal is an answer to whoever asked for a sync. */
export async function answered(work: Promise<SyncOutcome>): Promise<SyncOutcome> {
  try {
    return await work
  } catch (cause) {
    if (cause instanceof GitRefused) return { refused: cause.message }
    throw cause
  }
}
