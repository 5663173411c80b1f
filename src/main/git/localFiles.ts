import { lstat, readFile } from 'node:fs/promises'
import { dirname, join } from 'node:path'

import { OUT_OF_HISTORY } from '#shared/files/settingsFolder.ts'

import { GitRefused } from '../files/failureKeys.ts'
import { pathRefused, resolveInside, stillInside } from '../files/safePath.ts'
import { landWhole } from '../files/writeWhole.ts'
import { git } from './runGit.ts'

interface LocalFile {
  readonly path: string
  readonly bytes: Uint8Array
  readonly mode: number
}

/**
 * Runs a change of the whole folder to this commit, and keeps the files that are this machine's own.
 * Git writes over a file that it ignores without a word once somebody else has added one of that name.
 */
export async function keepingLocalFiles<Answer>(
  root: string,
  commit: string,
  change: () => Promise<Answer>,
): Promise<Answer> {
  const coming = await listed(root, ['ls-tree', '-r', '--name-only', '-z', commit])
  const tracked = new Set(await listed(root, ['ls-files', '-z']))
  const blocked = OUT_OF_HISTORY.map((path) => dirname(path)).find((folder) => coming.includes(folder))
  if (blocked !== undefined) throw new GitRefused(`the remote has a file in place of the folder ${blocked}`)

  const own = new Set([...OUT_OF_HISTORY, ...coming.filter((path) => !tracked.has(path))])
  const held = (await Promise.all([...own].map((path) => heldFile(root, path)))).filter(Boolean)
  try {
    return await change()
  } finally {
    for (const file of held) await putBack(root, file!)
  }
}

async function heldFile(root: string, path: string): Promise<LocalFile | undefined> {
  const place = await ownPlace(root, path)
  const status = place === undefined ? undefined : await lstat(place).catch(() => undefined)
  if (place === undefined || !status?.isFile()) return undefined
  return { path, bytes: await readFile(place), mode: status.mode & 0o777 }
}

async function putBack(root: string, { path, bytes, mode }: LocalFile) {
  const place = await ownPlace(root, path)
  if (place === undefined) throw pathRefused()
  const now = await readFile(place).catch(() => undefined)
  if (now?.equals(bytes)) return
  await landWhole(place, bytes, { mode, check: () => stillInside(root, place) })
}

/** The path itself where no link leads away from it. */
async function ownPlace(root: string, path: string) {
  const place = join(root, path)
  return (await resolveInside(root, path)) === place ? place : undefined
}

const listed = async (root: string, args: readonly string[]) =>
  (await git(root, args)).split('\0').filter(Boolean)
