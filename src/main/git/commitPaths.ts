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

  // Git takes no path that is neither there nor in the last commit.
  const changed = await changedUnder(root, kept)
  if (changed.length === 0) return undefined
  await stage(root, changed)
  const before = await headOf(root)
  try {
    await commit(
      root,
      message,
      changed.map(({ path }) => path),
    )
  } catch (cause) {
    // A file may differ only in its line endings, and so not at all once it is staged.
    if ((await changedUnder(root, kept)).length > 0) throw cause
    return undefined
  }
  const after = await headOf(root)
  return after === before ? undefined : after
}

async function changedUnder(root: string, kept: readonly string[]) {
  const within = (path: string) => kept.some((one) => path === one || path.startsWith(`${one}/`))
  return (await unrecorded(root)).filter(({ path }) => within(path))
}
