import type { SyncOutcome } from '#bridge/channels/history.ts'

import { fastForward } from './fastForward.ts'
import { fetchRemote } from './fetchRemote.ts'
import { keepingLocalFiles } from './localFiles.ts'
import { refuseUnready } from './readiness.ts'
import { remote, remoteRef } from './remote.ts'
import { answered } from './syncOutcome.ts'

/** Takes what the remote has beyond the folder. Changes nothing where the two have parted. */
export const pull = (root: string): Promise<SyncOutcome> => answered(pullHere(root))

async function pullHere(root: string): Promise<SyncOutcome> {
  await refuseUnready(root)
  const target = await remote(root)
  if (target === undefined) return 'no-remote'

  const fetched = await fetchRemote(root, target)
  if (fetched === 'absent') return 'done'
  if (fetched !== 'fetched') return fetched
  const theirs = remoteRef(target)
  const hasMerged = await keepingLocalFiles(root, theirs, () => fastForward(root, theirs))
  return hasMerged ? 'done' : 'diverged'
}
