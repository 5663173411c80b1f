import type { SyncOutcome } from '#bridge/channels/history.ts'

import { fetchRemote } from './fetchRemote.ts'
import { refuseUnready } from './readiness.ts'
import { remote, remoteRef } from './remote.ts'

/** Goes on with the remote's branch as it is now. A remote that has none, or is not reached, ends the sync. */
export async function withTheirs(
  root: string,
  goOn: (theirs: string) => Promise<SyncOutcome>,
): Promise<SyncOutcome> {
  await refuseUnready(root)
  const target = await remote(root)
  if (target === undefined) return 'no-remote'
  const fetched = await fetchRemote(root, target)
  if (fetched === 'absent') return 'done'
  return fetched === 'fetched' ? goOn(remoteRef(target)) : fetched
}
