import {
  type DirectoryHandleLike,
  type FileData,
  type FileHandleLike,
  type HandleStamp,
  isAbsent,
} from './directoryHandle.ts'
import { writeInto } from './writeInto.ts'

export interface FoundFile {
  /** From the folder that was searched. */
  readonly path: string
  readonly handle: FileHandleLike
}

/** Nothing where a folder on the way is not there, unless it is to be made. */
export async function folderAt(
  root: DirectoryHandleLike,
  path: string,
  create = false,
): Promise<DirectoryHandleLike | undefined> {
  let folder = root
  for (const name of segmentsOf(path)) {
    const next = await orAbsent(folder.getDirectoryHandle(name, { create }))
    if (!next) return undefined
    folder = next
  }
  return folder
}

export async function fileAt(root: DirectoryHandleLike, path: string): Promise<FileHandleLike | undefined> {
  const { above, name } = splitLast(path)
  const folder = name === undefined ? undefined : await folderAt(root, above)
  return folder && orAbsent(folder.getFileHandle(name!))
}

export async function bytesAt(
  root: DirectoryHandleLike,
  path: string,
): Promise<Uint8Array<ArrayBuffer> | undefined> {
  const handle = await fileAt(root, path)
  return handle && orAbsent(handle.getFile().then(async (file) => new Uint8Array(await file.arrayBuffer())))
}

export async function textAt(root: DirectoryHandleLike, path: string): Promise<string | undefined> {
  const bytes = await bytesAt(root, path)
  return bytes && new TextDecoder().decode(bytes)
}

/** Replaces the whole file, and makes the folders above it. */
export async function writeAt(root: DirectoryHandleLike, path: string, data: FileData): Promise<void> {
  const { above, name } = splitLast(path)
  const folder = name === undefined ? undefined : await folderAt(root, above, true)
  if (!folder) throw new Error(`No file can be written at "${path}".`)
  await writeInto(folder, name!, data)
}

/** Answers false where a file is there already. Only the host looks and makes it in one step. */
export async function createAt(root: DirectoryHandleLike, path: string, data: FileData): Promise<boolean> {
  if (root.createFile) return root.createFile(segmentsOf(path).join('/'), data)
  if (await fileAt(root, path)) return false
  await writeAt(root, path, data)
  return true
}

/** What is not there needs no removing. */
export async function removeAt(root: DirectoryHandleLike, path: string, recursive = false): Promise<void> {
  const { above, name } = splitLast(path)
  const folder = name === undefined ? undefined : await folderAt(root, above)
  await (folder && orAbsent(folder.removeEntry(name!, { recursive })))
}

/** Every file below the folder, but for the folders that `skip` names by their name and the path above them. */
export async function filesUnder(
  folder: DirectoryHandleLike,
  skip: (name: string, within: string) => boolean = () => false,
  within = '',
): Promise<FoundFile[]> {
  const found: FoundFile[] = []
  for (const entry of await entriesOf(folder)) {
    const path = within === '' ? entry.name : `${within}/${entry.name}`
    if (entry.kind === 'file') found.push({ path, handle: entry })
    else if (!skip(entry.name, within)) found.push(...(await filesUnder(entry, skip, path)))
  }
  return found
}

/** What a folder holds, in the order in which it lists it. */
export async function entriesOf(
  folder: DirectoryHandleLike,
): Promise<(DirectoryHandleLike | FileHandleLike)[]> {
  const entries: (DirectoryHandleLike | FileHandleLike)[] = []
  for await (const entry of folder.values()) entries.push(entry)
  return entries
}

/** Without reading the file, where its handle can tell; nothing where it cannot. */
export async function stampOf(handle: FileHandleLike): Promise<HandleStamp | undefined> {
  if (handle.stamp) return handle.stamp()
  return handle.getFile().then(
    ({ size, lastModified }) => ({ size, lastModified }),
    () => undefined,
  )
}

export const orAbsent = <Answer>(asked: Promise<Answer>): Promise<Answer | undefined> =>
  asked.catch((cause: unknown) => {
    if (!isAbsent(cause)) throw cause
    return undefined
  })

const segmentsOf = (path: string) => path.split('/').filter((segment) => segment !== '')

function splitLast(path: string) {
  const segments = segmentsOf(path)
  return { above: segments.slice(0, -1).join('/'), name: segments.at(-1) }
}
