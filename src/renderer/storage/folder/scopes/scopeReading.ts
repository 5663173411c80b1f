import type { DiagnosticsReport } from '#renderer/host/diagnosticLines.ts'
import { fingerprint } from '#shared/files/fingerprint.ts'
import { PACKAGES_FOLDER } from '#shared/files/packagesFolder.ts'
import { byId } from '#shared/order.ts'

import type { FolderFile } from '../../folderFormat/folderFile.ts'
import type { FolderSnapshot } from '../../folderFormat/folderSnapshot.ts'
import {
  DECISIONS_FOLDER,
  IMAGES_FOLDER,
  isBinaryPath,
  isFormatPath,
  OBSERVATION_SUBFOLDERS,
  OBSERVATIONS_FOLDER,
  SCOPE_FILE,
  SCOPE_FOLDERS,
} from '../../folderFormat/layout.ts'
import {
  isOlderHeader,
  isSupersededPath,
  OLDER_GROUP_FILE,
  OLDER_SCOPE_FILE,
} from '../../folderFormat/olderHeader.ts'
import { openScopeFolder } from '../../folderFormat/openScopeFolder.ts'
import { headerUnreadable } from '../../folderFormat/scopeHeader.ts'
import {
  type DirectoryHandleLike,
  type FileHandleLike,
  freshly,
  type HandleFound,
  type HandleStamp,
  isAbsent,
} from '../handles/directoryHandle.ts'
import { entriesOf, fileAt, folderAt } from '../handles/folderFiles.ts'

/** Takes reports of what is there and would not read. */
export interface Diagnostics {
  report(report: DiagnosticsReport): void
}

/** A folder of scopes, and how it is read. */
export interface ScopesFolder {
  readonly root: DirectoryHandleLike
  /** Whether the pictures of a scope are read and written with it, or apart from it. */
  readonly pictures: 'apart' | 'with'
  /** Reports what would not read. What is merely not there is no report. */
  say(what: string, cause: unknown): void
}

export const sayingTo =
  (diagnostics: Diagnostics | undefined): ScopesFolder['say'] =>
  (what, cause) => {
    if (isAbsent(cause)) return
    diagnostics?.report({ level: 'warn', where: 'folder', message: `${what} could not be read`, cause })
  }

/** A file of one scope, with the folder that holds it. */
export interface FileEntry {
  /** From the scope's folder. */
  readonly path: string
  readonly name: string
  readonly parent: DirectoryHandleLike
  readonly handle: FileHandleLike
}

export type ReadFile = FolderFile & Pick<HandleStamp, 'lastModified' | 'size'> & Pick<HandleFound, 'sha256'>

/** The scope's own files. They stop at the format's folders, so none of a scope below is among them. */
export async function filesOfScope(
  from: ScopesFolder,
  folder: DirectoryHandleLike,
  within = '',
): Promise<FileEntry[]> {
  const found = await Promise.all(
    (await entriesOf(folder)).map(async (entry): Promise<FileEntry[]> => {
      const path = within === '' ? entry.name : `${within}/${entry.name}`
      if (entry.kind === 'directory') return isOwnFolder(from, path) ? filesOfScope(from, entry, path) : []
      const isOwn = isFormatPath(path) || (await olderHeaderIn(from, entry, path)) !== undefined
      return isOwn ? [{ path, name: entry.name, parent: folder, handle: entry }] : []
    }),
  )
  return found.flat()
}

function isOwnFolder({ pictures }: ScopesFolder, path: string): boolean {
  const [top = '', ...deeper] = path.split('/')
  if (top === IMAGES_FOLDER) return pictures === 'with' && !deeper.some((name) => name.startsWith('.'))
  if (deeper.length === 0) return SCOPE_FOLDERS.includes(top)
  const below = deeper.join('/')
  if (top === DECISIONS_FOLDER) return deeper.length === 1
  return top === OBSERVATIONS_FOLDER && OBSERVATION_SUBFOLDERS.some((name) => name === below)
}

export interface ReadFiles {
  readonly files: readonly ReadFile[]
  /** What is there and would not read. */
  readonly failed: readonly string[]
}

export async function readFiles(from: ScopesFolder, entries: readonly FileEntry[]): Promise<ReadFiles> {
  const failed: string[] = []
  const read = await Promise.all(
    entries.map(async ({ path, handle }) => {
      try {
        return await readFile(handle, path)
      } catch (cause) {
        if (isAbsent(cause)) return undefined
        from.say('a file of the scope', cause)
        failed.push(path)
        return undefined
      }
    }),
  )
  return { files: read.filter((file) => file !== undefined), failed: failed.toSorted(byId) }
}

async function readFile(handle: FileHandleLike, path: string): Promise<ReadFile> {
  const file = await handle.getFile()
  const bytes = new Uint8Array(await file.arrayBuffer())
  const { lastModified, size, sha256 } = file
  const held = isBinaryPath(path) ? { bytes } : { text: textOf(bytes) }
  return { path, ...held, lastModified, size, ...(sha256 !== undefined && { sha256 }) }
}

/** Fails on other encodings: read as UTF-8 they would lose letters, and the next save would write that back. */
const textOf = (bytes: Uint8Array) => new TextDecoder('utf-8', { fatal: true }).decode(bytes)

export interface ReadScope extends ReadFiles {
  readonly entries: readonly FileEntry[]
  /** Nothing where the files make no scope. */
  readonly scope: FolderSnapshot | undefined
}

/** Everything of the scope whose folder stands at the path; nothing where there is no folder. */
export async function readScopeAt(from: ScopesFolder, path: string): Promise<ReadScope | undefined> {
  const read = await readFilesAt(from, path)
  // What looks damaged may be half of what another program is just writing.
  return read && isDamaged(read) ? readFilesAt(afresh(from), path) : read
}

function isDamaged({ files, failed, scope }: ReadScope): boolean {
  const hasHeader = files.some(({ path }) => path === SCOPE_FILE)
  return failed.length > 0 || scope?.unreadable !== undefined || (hasHeader && !scope)
}

async function readFilesAt(from: ScopesFolder, path: string): Promise<ReadScope | undefined> {
  const folder = await folderAt(from.root, path)
  if (!folder) return undefined
  const entries = await filesOfScope(from, folder)
  const read = await readFiles(from, entries)
  return { ...read, entries, scope: openScopeFolder(read.files, path, read.failed) }
}

/** The same folder without what is remembered of it, for whoever is about to write. */
export const afresh = (from: ScopesFolder): ScopesFolder => ({ ...from, root: freshly(from.root) })

/** Names the exact contents of a scope's files. */
export function folderRevision(files: readonly FolderFile[]): string {
  const sorted = files.toSorted((one, other) => byId(one.path, other.path))
  return fingerprint(sorted.flatMap(({ path, text, bytes }) => [path, text ?? bytes]))
}

export interface HeaderVisit {
  readonly folder: DirectoryHandleLike
  readonly path: string
  /** Nothing where the header would not read. */
  readonly text: string | undefined
  /** Whether it is a header of today's form. */
  readonly current: boolean
}

/** Hears of a folder that would not list, and of a header that would not read. What it throws ends the search. */
type Trouble = (what: 'header' | 'listing', path: string, cause: unknown) => void

/** Every folder that holds a scope, those above before those below. */
export async function scopesUnder(
  from: ScopesFolder,
  trouble: Trouble,
  folder = from.root,
  path = '',
): Promise<HeaderVisit[]> {
  const entries = await entriesOf(folder).catch((cause: unknown) => {
    trouble('listing', path, cause)
    return []
  })
  const files = entries.flatMap((entry) => (entry.kind === 'file' ? [entry] : []))
  const own = await headerAmong(from, folder, files, (cause) => trouble('header', path, cause))
  const below = await Promise.all(
    entries.flatMap((entry) =>
      entry.kind === 'directory' && mayHoldScopes(entry.name)
        ? [scopesUnder(from, trouble, entry, path === '' ? entry.name : `${path}/${entry.name}`)]
        : [],
    ),
  )
  return [...(own ? [{ folder, path, ...own }] : []), ...below.flat()]
}

/** Whether a folder of this name is looked into for scopes. */
export const mayHoldScopes = (name: string) =>
  !name.startsWith('.') && !SCOPE_FOLDERS.includes(name) && name !== PACKAGES_FOLDER

async function headerAmong(
  from: ScopesFolder,
  folder: DirectoryHandleLike,
  files: readonly FileHandleLike[],
  unread: (cause: unknown) => void,
): Promise<Pick<HeaderVisit, 'current' | 'text'> | undefined> {
  const header = files.find(({ name }) => name === SCOPE_FILE)
  if (header) {
    const read = await readFile(header, SCOPE_FILE).catch(() => undefined)
    if (read && !headerUnreadable(read.text)) return { text: read.text, current: true }
    const again = (await fileAt(freshly(folder), SCOPE_FILE)) ?? header
    return { text: (await readFile(again, SCOPE_FILE).catch(unread))?.text, current: true }
  }
  for (const name of [OLDER_SCOPE_FILE, OLDER_GROUP_FILE]) {
    const older = files.find((file) => file.name === name)
    const text = older && (await olderHeaderIn(from, older, name))
    if (text !== undefined) return { text, current: false }
  }
  return undefined
}

/** The text of an older header; nothing for another tool's file of that name. */
async function olderHeaderIn(
  from: ScopesFolder,
  handle: FileHandleLike,
  path: string,
): Promise<string | undefined> {
  if (!isSupersededPath(path)) return undefined
  const read = await readFile(handle, path).catch((cause: unknown) => from.say('a scope header', cause))
  return read?.text !== undefined && isOlderHeader(path, read.text) ? read.text : undefined
}

/** When anything of one scope was last written, as its files say and no field of it. */
export async function latestIn(from: ScopesFolder, folder: DirectoryHandleLike): Promise<string | undefined> {
  try {
    const entries = await filesOfScope(from, folder)
    return isoOf(await Promise.all(entries.map(({ handle }) => dateOf(from, handle))))
  } catch (cause) {
    from.say("a scope's dates", cause)
    return undefined
  }
}

export function isoOf(times: readonly number[]): string | undefined {
  const latest = Math.max(0, ...times)
  return latest > 0 ? new Date(latest).toISOString() : undefined
}

/** The host tells a date without reading the file. */
async function dateOf(from: ScopesFolder, handle: FileHandleLike): Promise<number> {
  const said = (cause: unknown) => from.say("a file's date", cause)
  const stamp = await handle.stamp?.().catch(said)
  return (stamp ?? (await handle.getFile().catch(said)))?.lastModified ?? 0
}
