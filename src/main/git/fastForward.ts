import { removeEntry } from '../files/moveEntry.ts'
import { headOf } from './commits.ts'
import { GitFailure } from './gitProcess.ts'
import { literals } from './paths.ts'
import { git, gitWithInput } from './runGit.ts'
import { unrecorded } from './workingChanges.ts'

/** Otherwise git would put unfinished work away and lay it over the new state, conflicts and all. */
export const NO_STASH = ['-c', 'merge.autoStash=false']

/** Git looks at all this before it changes a file. */
const PARTED =
  /not possible to fast-forward|unrelated histories|would be overwritten|would lose untracked|not uptodate/i

/** Brings the folder to a later commit; false where the two have parted, or unfinished work is in the way. */
export async function fastForward(root: string, theirs: string): Promise<boolean> {
  const before = await headOf(root)
  const unfinished = new Set((await unrecorded(root)).map(({ path }) => path))
  try {
    await git(root, [...NO_STASH, 'merge', '--ff-only', '--no-verify', theirs])
    return true
  } catch (cause) {
    if (!(cause instanceof GitFailure)) throw cause
    if (!cause.wasStopped && PARTED.test(cause.output)) return false
    if ((await headOf(root)) === before) await takeBack(root, { before, theirs, unfinished })
    throw cause
  }
}

interface BrokenOff {
  readonly before: string | undefined
  readonly theirs: string
  readonly unfinished: ReadonlySet<string>
}

/** A merge that broke off has written some of the other files, which would pass for the person's own changes. */
async function takeBack(root: string, { before, theirs, unfinished }: BrokenOff) {
  const ours = before === undefined ? new Map<string, string>() : await filesOf(root, before)
  const others = await filesOf(root, theirs)
  const changed = [...new Set([...ours.keys(), ...others.keys()])].filter(
    (path) => ours.get(path) !== others.get(path) && !unfinished.has(path),
  )
  // Of a repository within the folder a merge makes an empty folder at most, which git does not see.
  const isRepository = (path: string) => others.get(path)?.startsWith('160000 ')
  const added = changed.filter((path) => !ours.has(path) && !isRepository(path))
  for (const path of added) await removeEntry(root, path, false)
  const kept = changed.filter((path) => ours.has(path))
  if (before === undefined || kept.length === 0) return
  const checkout = ['checkout', '-q', before, '--pathspec-from-file=-', '--pathspec-file-nul']
  await gitWithInput(root, checkout, literals(kept))
}

/** Each file of a commit with its mode and object. */
async function filesOf(root: string, commit: string): Promise<ReadonlyMap<string, string>> {
  const rows = (await git(root, ['ls-tree', '-r', '-z', commit])).split('\0').filter(Boolean)
  return new Map(
    rows.map((row) => [row.slice(row.indexOf('\t') + 1), row.slice(0, row.indexOf('\t'))] as const),
  )
}
