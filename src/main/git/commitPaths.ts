import { OUT_OF_HISTORY } from '#shared/files/settingsFolder.ts'

import { commit, headOf, stage } from './commits.ts'
import { isInside } from './paths.ts'
import { refuseUnready } from './readiness.ts'
import { startHistory } from './startHistory.ts'
import { unrecorded } from './workingChanges.ts'

/** Commits these paths and nothing else that has changed. Answers the commit, or nothing when none had changed. */
export async function commitPaths(
  root: string,
  paths: readonly string[],
  message: string,
): Promise<string | undefined> {
  const kept = paths.filter((path) => isInside(path) && !OUT_OF_HISTORY.includes(path))
  if (kept.length === 0) return undefined
  await startHistory(root)
  await refuseUnready(root)

  await stage(root, await changedUnder(root, kept))
  // Only now is it known what differs: a file that was staged may have gone, and line endings may be evened out.
  const staged = (await changedUnder(root, kept)).filter(({ codes }) => codes !== '??')
  if (staged.length === 0) return undefined
  await commit(
    root,
    message,
    staged.map(({ path }) => path),
  )
  return headOf(root)
}

async function changedUnder(root: string, kept: readonly string[]) {
  const within = (path: string) => kept.some((one) => path === one || path.startsWith(`${one}/`))
  return (await unrecorded(root)).filter(({ path }) => within(path))
}
