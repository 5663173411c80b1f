import { lstat, mkdir, realpath, rename, rm } from 'node:fs/promises'
import { dirname, join } from 'node:path'

import { holdsHistory } from './historyFolder.ts'
import {
  entryInside,
  insideOrRefused,
  isWithin,
  pathRefused,
  safeRelativePath,
  stillInside,
} from './safePath.ts'
import { isSameEntry, linkFree, stands } from './standing.ts'

/** Moves a file or folder within the root, never over something else. Its content is not read. */
export async function moveEntry(root: string, from: unknown, to: unknown): Promise<void> {
  const [realFrom, realTo] = [await insideOrRefused(root, from), await insideOrRefused(root, to)]
  const [safeFrom, safeTo] = [safeRelativePath(from), safeRelativePath(to)]
  if (!safeFrom || !safeTo) throw pathRefused()

  const realRoot = await realpath(root)
  const [entry, wanted] = [join(realRoot, safeFrom), join(realRoot, safeTo)]
  const status = await lstat(entry).catch(() => undefined)
  if (!status || status.isSymbolicLink() || (await holdsHistory(entry))) throw pathRefused()

  // A disk that ignores letter case finds the entry itself under its new name.
  if (entry !== wanted && (await isSameEntry(entry, wanted))) {
    await stillInside(root, entry)
    return rename(entry, wanted)
  }
  if ((await stands(wanted)) || isWithin(realFrom, realTo)) throw pathRefused()

  await mkdir(dirname(realTo), { recursive: true })
  await stillInside(root, entry)
  await stillInside(root, realTo)
  await (status.isFile() ? moveFile(entry, realTo) : rename(entry, realTo))
}

/** Another program may have made a file of the new name meanwhile: a rename would replace it, a link fails. */
async function moveFile(from: string, to: string): Promise<void> {
  const linked = await linkFree(from, to)
  if (linked === 'taken') throw pathRefused()
  if (linked === 'impossible') return rename(from, to)
  await rm(from)
}

/** Removes an entry, with all it holds where `recursive` says so. One that is not there is no failure. */
export async function removeEntry(root: string, path: unknown, recursive: boolean): Promise<void> {
  const entry = await entryInside(root, path)
  if (!(await stands(entry))) return
  if (recursive && (await holdsHistory(entry))) throw pathRefused()

  await stillInside(root, entry)
  await rm(entry, { recursive, force: true })
}
