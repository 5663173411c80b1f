import { scopeFilePath } from '#renderer/model/kinds/scopePaths.ts'
import type { CarriedPeople } from '#renderer/model/repositories/interchange.ts'
import { fingerprint } from '#shared/files/fingerprint.ts'

import { type DirectoryHandleLike, type FileData, freshly } from '../handles/directoryHandle.ts'
import { bytesAt, removeAt, writeAt } from '../handles/folderFiles.ts'
import type { BegunFile, BegunLanding, LandingStore } from '../opening/folderOpening.ts'
import { bringPeopleIntoFolder } from '../people/folderPeopleRepository.ts'
import type { WritePlan } from './scopeWritePlan.ts'
import { dataOf } from './stagedLanding.ts'

/**
 * Nothing where a single file lands, which is there or is not. `leaving` are files that go once all has landed, `people`
 * those who then come.
 */
export function begunLanding(
  plans: readonly WritePlan[],
  leaving: readonly BegunFile[] = [],
  people?: CarriedPeople,
): BegunLanding | undefined {
  const writes = plans.flatMap(({ path, writes: files, before }) =>
    files.map((file) => ({ ...begunFile(path, file.path, before), data: dataOf(file) })),
  )
  const removed = plans.flatMap(({ path, removals: gone, before }) =>
    gone.map((entry) => begunFile(path, entry.path, before)),
  )
  const removals = [...removed, ...leaving]
  if (people) return { writes, removals, people }
  return writes.length + removals.length > 1 ? { writes, removals } : undefined
}

function begunFile(scope: string, path: string, held: WritePlan['before']): BegunFile {
  const before = held.get(path)
  return { path: scopeFilePath(scope, path), ...(before && { before: printOf(dataOf(before)) }) }
}

/**
 * Lands the rest of what a stopped page had begun to write, or its half would pass for somebody else's change. Where
 * somebody has changed one of the files since, or nothing of it is there, all stay as they are: it may have been taken
 * back with git. To be called in the folder's turn.
 */
export async function finishLanding(root: DirectoryHandleLike, landing: LandingStore): Promise<void> {
  const begun = await landing.read()
  if (!begun) return

  const now = freshly(root)
  const printAt = async (path: string) => {
    const bytes = await bytesAt(now, path)
    return bytes && printOf(bytes)
  }
  const writes = await Promise.all(
    begun.writes.map(async (file) => ({
      ...file,
      after: printOf(file.data),
      stands: await printAt(file.path),
    })),
  )
  const removals = await Promise.all(
    begun.removals.map(async (file) => ({ ...file, stands: await printAt(file.path) })),
  )
  // A page that stopped between making a file and filling it has left it empty.
  const made = printOf('')
  const isOurs = writes.every(({ stands, before, after }) => [before, after, before ?? made].includes(stands))
  const isThere =
    writes.some(({ stands, before }) => stands !== before) ||
    removals.some(({ stands }) => stands === undefined)
  if (!isOurs || !isThere) return landing.write(undefined)

  for (const { path, data, stands, after } of writes) if (stands !== after) await writeAt(root, path, data)
  // A disk that ignores letter case has one file under both names.
  const written = new Set(writes.map(({ path }) => path.toLowerCase()))
  for (const { path, before } of removals) {
    if (!written.has(path.toLowerCase()) && (await printAt(path)) === before) await removeAt(root, path)
  }
  try {
    if (begun.people) await bringPeopleIntoFolder(root, begun.people)
  } finally {
    // The scopes are there by now. Noted any longer, they would come back once somebody had removed them.
    await landing.write(undefined)
  }
}

export const printOf = (data: FileData) =>
  fingerprint([typeof data === 'string' ? data : new TextDecoder().decode(data)])
