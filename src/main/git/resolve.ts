import type { SyncOutcome } from '#bridge/channels/history.ts'

import { headOf, identityArgs } from './commits.ts'
import { NO_STASH } from './fastForward.ts'
import { fetchRemote } from './fetchRemote.ts'
import { keepingLocalFiles } from './localFiles.ts'
import { refuseUnready } from './readiness.ts'
import { remote, remoteRef } from './remote.ts'
import { git } from './runGit.ts'
import { snapshot } from './snapshot.ts'
import { answered } from './syncOutcome.ts'

/** Ends a parting with the remote: its version is taken, or the folder's stays. Both remain in the history. */
export const resolve = (root: string, side: 'theirs' | 'ours'): Promise<SyncOutcome> =>
  answered(resolveHere(root, side))

async function resolveHere(root: string, side: 'theirs' | 'ours'): Promise<SyncOutcome> {
  await refuseUnready(root)
  const target = await remote(root)
  if (target === undefined) return 'no-remote'

  const fetched = await fetchRemote(root, target)
  if (fetched === 'absent') return 'done'
  if (fetched !== 'fetched') return fetched
  await snapshot(root, 'Before syncing')
  const theirs = remoteRef(target)
  const head = await headOf(root)
  if (side === 'ours' && head !== undefined) {
    await keepOurs(root, theirs)
    return 'done'
  }
  if (head !== undefined) await git(root, ['branch', '--no-track', `before-sync-${moment(new Date())}`, head])
  await keepingLocalFiles(root, theirs, () => git(root, ['reset', '--hard', theirs]))
  return 'done'
}

/** The remote's history becomes part of the folder's, whose files stay as they are. */
async function keepOurs(root: string, theirs: string) {
  const merge = ['merge', '-s', 'ours', '--no-verify', '--allow-unrelated-histories', '--no-ff']
  const said = ['-m', "Keep this folder's version"]
  await git(root, [...NO_STASH, ...(await identityArgs(root)), ...merge, ...said, theirs])
}

const moment = (now: Date) => now.toISOString().slice(0, 19).replaceAll(':', '-').replace('T', '_')
