import type { Dirent } from 'node:fs'
import { readdir, realpath } from 'node:fs/promises'
import { join } from 'node:path'

import { GitRefused, isAbsence } from '../files/failureKeys.ts'
import { isWithin } from '../files/safePath.ts'
import { repositoryDirs } from './repositoryFiles.ts'

/** These change nothing in the git folder themselves; whatever else git does may write there. */
const READING: readonly string[] = [
  'cat-file',
  'check-ref-format',
  'config',
  'diff',
  'for-each-ref',
  'log',
  'ls-files',
  'ls-tree',
  'remote',
  'rev-parse',
  'status',
  'symbolic-ref',
]

/** Links there could lead git to other settings than those that were looked at. */
const SETTINGS: readonly string[] = ['commondir', 'config', 'config.worktree']

/**
 * People keep their hooks elsewhere, and only a first start writes to them. Reading writes nothing, but for git-lfs: it
 * sweeps its own folder whenever a file passes through it.
 */
const touches = (command: string, name: string) =>
  READING.includes(command)
    ? name === 'lfs' || SETTINGS.includes(name)
    : name !== 'hooks' || command === 'init'

/**
 * Git writes through links, and empties what they lead to when it tidies up: one in a folder from elsewhere would put
 * words of its maker into a person's own files, or delete them.
 */
export async function refuseLinksOut(root: string, command: string): Promise<void> {
  const { gitDir, common } = await repositoryDirs(root)
  const places = [...new Set([gitDir, common])]
  const homes = (await Promise.all(places.map(realOrNone))).flatMap((home) => home ?? [])
  for (const home of homes) {
    const entries = await entriesOf(home)
    await refuseAmong(
      homes,
      home,
      entries.filter(({ name }) => touches(command, name)),
    )
  }
}

async function refuseAmong(
  homes: readonly string[],
  folder: string,
  entries: readonly Dirent[],
): Promise<void> {
  for (const entry of entries) {
    const path = join(folder, entry.name)
    if (entry.isSymbolicLink()) {
      // What a link leads to may not stand yet: git would make it.
      const real = await realOrNone(path)
      if (real === undefined || !homes.some((home) => isWithin(home, real))) {
        throw new GitRefused(`its git folder holds a link that leads out of it (${path})`)
      }
    } else if (entry.isDirectory()) {
      await refuseAmong(homes, path, await entriesOf(path))
    }
  }
}

const realOrNone = (path: string) => realpath(path).catch(() => undefined)

/** A folder that cannot be looked into may hold such a link. */
const entriesOf = (folder: string) =>
  readdir(folder, { withFileTypes: true }).catch((cause: unknown) => {
    if (isAbsence(cause)) return []
    throw cause
  })
