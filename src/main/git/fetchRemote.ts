import type { RemoteTarget, SyncOutcome } from '#bridge/channels/history.ts'

import { GitFailure } from './gitProcess.ts'
import { refuseTargetInside, remoteRef } from './remote.ts'
import { git } from './runGit.ts'
import { classify, SYNC_TIMEOUT_MS } from './syncOutcome.ts'

/** Brings what is known of the remote's branch up to date; "absent" when the remote has no such branch. */
export async function fetchRemote(
  root: string,
  target: RemoteTarget,
): Promise<'fetched' | 'absent' | SyncOutcome> {
  try {
    await refuseTargetInside(root, target)
    const wanted = `+refs/heads/${target.branch}:${remoteRef(target)}`
    await git(root, ['fetch', '--no-recurse-submodules', '--', target.name, wanted], SYNC_TIMEOUT_MS)
    return 'fetched'
  } catch (cause) {
    if (cause instanceof GitFailure && /couldn't find remote ref/i.test(cause.output)) return 'absent'
    return classify(cause)
  }
}
