import { scopeFilePath } from '#renderer/model/kinds/scopePaths.ts'
import { imageNameKey } from '#renderer/model/pictures/pictureNames.ts'
import { landedInPart } from '#renderer/model/repositories/landedInPart.ts'
import { isScopeMoved, scopeMoved } from '#renderer/model/repositories/scopeWork.ts'
import { ShellError } from '#shared/words/shellError.ts'

import type { FolderFile } from '../../folderFormat/folderFile.ts'
import {
  type DirectoryHandleLike,
  type FileData,
  type FileHandleLike,
  freshly,
  isAbsent,
} from '../handles/directoryHandle.ts'
import { bytesAt, createAt, entriesOf, folderAt } from '../handles/folderFiles.ts'
import { writeAll, writeInto } from '../handles/writeInto.ts'
import { isSameFile } from './filesAsTheyStand.ts'
import type { Diagnostics, FileEntry } from './scopeReading.ts'
import type { WritePlan } from './scopeWritePlan.ts'

/**
 * Lands every plan, as nearly as one as the folder allows. It lands none where another program has written since they
 * were made.
 */
export async function landPlans(
  root: DirectoryHandleLike,
  plans: readonly WritePlan[],
  diagnostics?: Diagnostics,
): Promise<void> {
  if (root.writeTogether) {
    const writes = plans.flatMap(({ path, writes: files }) =>
      files.map((file) => ({ path: scopeFilePath(path, file.path), data: dataOf(file) })),
    )
    const removals = plans.flatMap(({ path, removals: gone }) =>
      gone.map((entry) => scopeFilePath(path, entry.path)),
    )
    const found = plans.flatMap((plan) =>
      filesFound(plan).map(({ path, file }) => ({
        path: scopeFilePath(plan.path, path),
        ...(file?.sha256 !== undefined && { sha256: file.sha256 }),
      })),
    )
    if (writes.length + removals.length === 0) return
    await root.writeTogether(writes, removals, found).catch(async (cause: unknown) => {
      if (isScopeMoved(cause)) await refuseChanged(root, plans)
      throw cause
    })
    return
  }

  const writes: StagedWrite[] = []
  for (const plan of plans) for (const file of plan.writes) writes.push(await stagedWrite(root, plan, file))
  const check = () => refuseChanged(root, plans)
  if (!(await writeStaged(writes, check))) await writeEach(writes, check)
  for (const plan of plans) await removeAll(plan, diagnostics)
}

/** The files that a plan changes, each as it was read, or as missing; what would not read may be anything. */
function filesFound({ writes, removals, aside, before }: WritePlan) {
  const unread = new Set(aside.map(({ path }) => path).filter((path) => !before.has(path)))
  // A disk that ignores letter case has a file under the new name already.
  const names = new Set([...before.keys()].map(imageNameKey))
  const isMissing = (path: string) => !unread.has(path) && !names.has(imageNameKey(path))
  return [...writes, ...removals]
    .map(({ path }) => ({ path, file: before.get(path) }))
    .filter(({ path, file }) => file !== undefined || isMissing(path))
}

async function refuseChanged(root: DirectoryHandleLike, plans: readonly WritePlan[]) {
  for (const plan of plans) {
    for (const { path, file } of filesFound(plan)) {
      const bytes = await bytesAt(freshly(root), scopeFilePath(plan.path, path))
      const now = bytes && (file?.bytes ? { path, bytes } : { path, text: new TextDecoder().decode(bytes) })
      const isSame = file ? isSameFile(now, file) : now === undefined
      if (!isSame) throw scopeMoved(plan.path)
    }
  }
}

async function stagedWrite(
  root: DirectoryHandleLike,
  { path }: WritePlan,
  file: FolderFile,
): Promise<StagedWrite> {
  const segments = scopeFilePath(path, file.path).split('/')
  const folder = await folderAt(root, segments.slice(0, -1).join('/'), true).catch(() => undefined)
  if (!folder) throw new ShellError('shell.folderUnavailable')
  return { folder, name: segments.at(-1)!, data: dataOf(file) }
}

async function writeEach(writes: readonly StagedWrite[], check: () => Promise<void>) {
  await check()
  try {
    for (const { folder, name, data } of writes) await writeInto(folder, name, data)
  } catch (cause) {
    throw landedInPart(cause)
  }
}

interface StagedWrite {
  readonly folder: DirectoryHandleLike
  readonly name: string
  readonly data: FileData
}

interface Staged extends StagedWrite {
  readonly staging: string
  readonly handle: FileHandleLike
}

/**
 * Lands several files nearly as one: all are written beside their names before the first takes its own. Answers false,
 * with nothing landed, where this folder's files cannot be given another name. `check` runs right before the first lands.
 */
async function writeStaged(writes: readonly StagedWrite[], check: () => Promise<void>): Promise<boolean> {
  const staged: Staged[] = []
  const mark = stagingMark()
  try {
    for (const write of writes) {
      const staging = `${write.name}.${mark}.landing`
      const handle = await write.folder.getFileHandle(staging, { create: true })
      staged.push({ ...write, staging, handle })
      if (!handle.move) {
        await removeStaged(staged)
        return false
      }
      await writeAll(await handle.createWritable(), write.data)
    }
    await check()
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

const stagingMark = () => `${Date.now().toString(36)}${Math.random().toString(36).slice(2, 8)}`

async function removeStaged(staged: readonly Staged[]) {
  for (const { folder, staging } of staged) await folder.removeEntry(staging).catch(() => {})
}

/** All is written by now, so what cannot be removed is only reported. */
async function removeAll({ writes, kept, removals }: WritePlan, diagnostics?: Diagnostics) {
  const staying = new Map([...writes, ...kept].map(({ path }) => [imageNameKey(path), path]))
  for (const entry of removals) {
    try {
      const twin = staying.get(imageNameKey(entry.path))
      if (twin === undefined || (await areTwo(entry, twin))) await entry.parent.removeEntry(entry.name)
    } catch (cause) {
      if (isAbsent(cause)) continue
      const message = 'a file the format no longer writes could not be removed'
      diagnostics?.report({ level: 'warn', where: 'folder', message, cause })
    }
  }
}

/** A disk that ignores letter case has one file under both names, and it was just written. */
async function areTwo(entry: FileEntry, twin: string): Promise<boolean> {
  const names = (await entriesOf(entry.parent)).map(({ name }) => name)
  return names.includes(entry.name) && names.includes(twin.slice(twin.lastIndexOf('/') + 1))
}

/** Copies what nobody has taken in before it is written over. Answers where the copies lie, from the root. */
export async function setAsideAll(plans: readonly WritePlan[]): Promise<string[]> {
  const copies: string[] = []
  for (const { path, aside } of plans) {
    for (const entry of aside) {
      const bytes = await bytesIn(entry).catch(() => {
        throw new ShellError('folder.unreadInTheWay', { files: scopeFilePath(path, entry.path) })
      })
      const copy = await setAside(entry.parent, entry.name, bytes)
      copies.push(scopeFilePath(path, `${entry.path.slice(0, -entry.name.length)}${copy}`))
    }
  }
  return copies
}

async function bytesIn({ handle }: FileEntry): Promise<FileData> {
  return new Uint8Array(await (await handle.getFile()).arrayBuffer())
}

/** Copies a file to the first free name beside it, where nothing of ours reads or removes it. Answers that name. */
export async function setAside(folder: DirectoryHandleLike, name: string, data: FileData): Promise<string> {
  for (let number = 1; ; number += 1) {
    const copy = number === 1 ? `${name}.unread` : `${name}.unread-${number}`
    if (await createAt(folder, copy, data)) return copy
  }
}

/** What a file is to hold. */
export const dataOf = ({ text, bytes }: FolderFile): FileData => text ?? new Uint8Array(bytes)
