import { reasonOf } from '#shared/words/reasonOf.ts'
import { ShellError } from '#shared/words/shellError.ts'

import type { DirectoryHandleLike, FileData, FileHandleLike } from '../handles/directoryHandle.ts'
import { createAt } from '../handles/folderFiles.ts'
import { writeAll } from '../handles/writeInto.ts'

export interface StagedWrite {
  readonly folder: DirectoryHandleLike
  readonly name: string
  readonly data: FileData
}

interface Staged {
  readonly folder: DirectoryHandleLike
  readonly name: string
  readonly staging: string
  readonly handle: FileHandleLike
}

/**
 * Lands several files nearly as one: all are written beside their names before the first takes its own. Answers false,
 * with nothing landed, where this folder's files cannot be given another name.
 */
export async function writeStaged(writes: readonly StagedWrite[]): Promise<boolean> {
  const staged: Staged[] = []
  const mark = stagingMark()
  try {
    for (const { folder, name, data } of writes) {
      const staging = `${name}.${mark}.landing`
      const handle = await folder.getFileHandle(staging, { create: true })
      staged.push({ folder, name, staging, handle })
      if (!handle.move) {
        await removeStaged(staged)
        return false
      }
      await writeAll(await handle.createWritable(), data)
    }
  } catch (cause) {
    await removeStaged(staged)
    throw cause
  }

  for (const [at, { handle, name }] of staged.entries()) {
    try {
      await handle.move!(name)
    } catch (cause) {
      await removeStaged(staged.slice(at))
      if (at === 0) return false
      throw landedInPart(cause)
    }
  }
  return true
}

export const landedInPart = (cause: unknown): ShellError =>
  new ShellError('shell.workingFileLandedInPart', { reason: reasonOf(cause) })

async function removeStaged(staged: readonly Staged[]) {
  for (const { folder, staging } of staged) await folder.removeEntry(staging).catch(() => {})
}

const stagingMark = () => `${Date.now().toString(36)}${Math.random().toString(36).slice(2, 8)}`

/** Copies a file to the first free name beside it, where nothing of ours reads or removes it. Answers that name. */
export async function setAside(folder: DirectoryHandleLike, name: string, data: FileData): Promise<string> {
  for (let number = 1; ; number += 1) {
    const copy = number === 1 ? `${name}.unread` : `${name}.unread-${number}`
    if (await createAt(folder, copy, data)) return copy
  }
}
