import type { SyncOutcome } from '#bridge/channels/history.ts'

import { headOf } from './commits.ts'
import { fetchRemote } from './fetchRemote.ts'
import { GitFailure } from './gitProcess.ts'
import { largeFilesFirst } from './largeFiles.ts'
import { refuseTargetInside, remote } from './remote.ts'
import { git } from './runGit.ts'
import { answered, classify, SYNC_TIMEOUT_MS } from './syncOutcome.ts'

const REJECTED = /rejected|non-fast-forward|fetch first|stale info/i

/** Gives the remote what the folder has beyond it, with its labels. */
export const push = (root: string): Promise<SyncOutcome> => answered(pushHere(root))

async function pushHere(root: string): Promise<SyncOutcome> {
  const target = await remote(root)
  if (target === undefined) return 'no-remote'
  if ((await headOf(root)) === undefined) return 'done'

  try {
    await refuseTargetInside(root, target)
    await largeFilesFirst(root, target, git, SYNC_TIMEOUT_MS)
    const args = ['push', '--no-verify', '--follow-tags', '-u', '--', target.name]
    await git(root, [...args, `HEAD:refs/heads/${target.branch}`], SYNC_TIMEOUT_MS)
    return 'done'
  } catch (cause) {
    if (!(cause instanceof GitFailure) || !REJECTED.test(cause.output)) return classify(cause)
    // The person is asked next whose version to take, and this is the one they choose from.
    await fetchRemote(root, target)
    return 'rejected'
  }
}
