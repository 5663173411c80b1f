import { OUT_OF_HISTORY } from '#shared/files/settingsFolder.ts'

import { commit, headOf, stage } from './commits.ts'
import { refuseUnready } from './readiness.ts'
import { git, gitSaysYes } from './runGit.ts'
import { startHistory } from './startHistory.ts'
import { unrecorded } from './workingChanges.ts'

/** Commits all that the folder holds. Answers the commit, or nothing when nothing had changed. */
export async function snapshot(root: string, message: string): Promise<string | undefined> {
  await startHistory(root)
  await refuseUnready(root)

  await stage(root, await unrecorded(root))
  await git(root, ['reset', '-q', '--', ...OUT_OF_HISTORY])
  if (await gitSaysYes(root, ['diff', '--cached', '--quiet', '--no-ext-diff'])) return undefined

  await commit(root, message)
  return headOf(root)
}
