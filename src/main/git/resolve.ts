import type { SyncOutcome } from '#bridge/channels/history.ts'

import { headOf, identityArgs } from './commits.ts'
import { NO_STASH } from './fastForward.ts'
import { keepingLocalFiles } from './localFiles.ts'
import { git } from './runGit.ts'
import { snapshot } from './snapshot.ts'
import { answered } from './syncOutcome.ts'
import { withTheirs } from './withTheirs.ts'

/** Ends a parting with the remote: its version is taken, or the folder's stays. Both remain in the history. */
export const resolve = (root: string, side: 'theirs' | 'ours'): Promise<SyncOutcome> =>
  answered(withTheirs(root, (theirs) => settle(root, theirs, side)))

async function settle(root: string, theirs: string, side: 'theirs' | 'ours'): Promise<SyncOutcome> {
  await snapshot(root, 'Before syncing')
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
