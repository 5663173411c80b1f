import type { SyncOutcome } from '#bridge/channels/history.ts'

import { fetchRemote } from './fetchRemote.ts'
import { keepingLocalFiles } from './localFiles.ts'
import { refuseUnready } from './readiness.ts'
import { remote, remoteRef } from './remote.ts'
import { gitSucceeds } from './runGit.ts'
import { answered } from './syncOutcome.ts'

/** Otherwise git would put unfinished work away and lay it over the new state, conflicts and all. */
export const NO_STASH = ['-c', 'merge.autoStash=false']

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
  const merge = [...NO_STASH, 'merge', '--ff-only', '--no-verify', theirs]
  const hasMerged = await keepingLocalFiles(root, theirs, () => gitSucceeds(root, merge))
  return hasMerged ? 'done' : 'diverged'
}
