import type { WorkingChange } from '#bridge/channels/history.ts'
import { OUT_OF_HISTORY } from '#shared/files/settingsFolder.ts'

import { literal } from './paths.ts'
import { isRepository } from './repositoryFiles.ts'
import { git, gitSaysYes } from './runGit.ts'

export interface StatusRow {
  /** How the index and the working tree differ, one letter each. */
  readonly codes: string
  readonly path: string
  /** A repository within the folder that no commit holds yet. */
  readonly isNewRepository: boolean
}

/** How the folder differs from its last commit, files never committed included. */
export async function changes(root: string): Promise<readonly WorkingChange[]> {
  if (!(await isRepository(root))) return []
  return (await unrecorded(root)).map(({ codes, path }) => ({ path, deleted: codes.includes('D') }))
}

/** What a commit of everything would take in. */
export async function unrecorded(root: string): Promise<readonly StatusRow[]> {
  const rows: StatusRow[] = []
  for (const row of await statusRows(root, 'all')) {
    if (OUT_OF_HISTORY.includes(row.path)) continue
    // One after the other, since git locks the index for this.
    if (!row.isNewRepository || (await hasCommit(root, row.path))) rows.push(row)
  }
  return rows
}

/** A repository within the folder is recorded by its last commit. Git tells whether it has one without running in it. */
const hasCommit = (root: string, path: string) =>
  gitSaysYes(root, ['add', '--dry-run', '--ignore-errors', '--', literal(path)])

export async function statusRows(root: string, untracked: 'all' | 'no'): Promise<readonly StatusRow[]> {
  // Inside a repository within the folder git would obey settings that nobody has looked at.
  const seen = ['--no-renames', '--ignore-submodules=dirty', `--untracked-files=${untracked}`]
  const status = await git(root, ['status', '--porcelain=v1', '-z', ...seen])
  return status
    .split('\0')
    .filter((entry) => entry.length >= 4)
    .map((entry) => ({
      codes: entry.slice(0, 2),
      path: entry.slice(3).replace(/\/$/, ''),
      // Of everything else new, git names each file.
      isNewRepository: entry.endsWith('/'),
    }))
}
