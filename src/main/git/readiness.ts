import { join } from 'node:path'

import type { Readiness } from '#bridge/channels/history.ts'

import { stands } from '../files/standing.ts'
import { checkGitVersion } from './gitVersion.ts'
import { isRepository, repositoryDirs } from './repositoryFiles.ts'
import { gitSaysYes } from './runGit.ts'
import { statusRows } from './workingChanges.ts'

const UNMERGED: readonly string[] = ['DD', 'AU', 'UD', 'UA', 'DU', 'AA', 'UU']
/** Not REBASE_HEAD, which stays after a rebase that met a conflict, and then says nothing. */
const MIDWAY = ['MERGE_HEAD', 'CHERRY_PICK_HEAD', 'REVERT_HEAD', 'rebase-merge', 'rebase-apply']

/** Whether the history can take a commit. */
export async function readiness(root: string): Promise<Readiness> {
  await checkGitVersion()
  if (!(await isRepository(root))) return 'ready'

  const { gitDir } = await repositoryDirs(root)
  const standing = await Promise.all(MIDWAY.map((name) => stands(join(gitDir, name))))
  if (standing.includes(true)) return 'midway'
  if ((await statusRows(root, 'no')).some(({ codes }) => UNMERGED.includes(codes))) return 'midway'
  return (await gitSaysYes(root, ['symbolic-ref', '-q', 'HEAD'])) ? 'ready' : 'detached'
}

/** In the middle of a merge a commit would record its conflict markers, and without a branch it would be lost. */
export async function refuseUnready(root: string): Promise<void> {
  const now = await readiness(root)
  if (now !== 'ready') throw new Error(now === 'midway' ? 'shell.historyMidway' : 'shell.historyDetached')
}
