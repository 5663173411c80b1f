import { isSafeScopePath, scopeFilePath } from '#renderer/model/kinds/scopePaths.ts'
import { scopeMoved } from '#renderer/model/repositories/scopeWork.ts'
import { SCOPE_FORMAT_VERSION } from '#shared/files/scopeFormatVersion.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { filesOfBoards } from '../../folderFormat/diagrams/diagramFiles.ts'
import type { FolderFile } from '../../folderFormat/folderFile.ts'
import type { FolderSnapshot } from '../../folderFormat/folderSnapshot.ts'
import { DOCS_FOLDER, MODEL_FILE, SCOPE_FILE } from '../../folderFormat/layout.ts'
import { modelUnreadable } from '../../folderFormat/modelFile.ts'
import { isSupersededPath } from '../../folderFormat/olderHeader.ts'
import { partlyRead } from '../../folderFormat/partlyRead.ts'
import { recordListsIn } from '../../folderFormat/recordFamilies.ts'
import { scopeFiles } from '../../folderFormat/scopeFiles.ts'
import { diagramsIn } from '../../folderFormat/scopeFromFolder.ts'
import { headerUnreadable } from '../../folderFormat/scopeHeader.ts'
import { freshly, isAbsent } from '../handles/directoryHandle.ts'
import { entriesOf } from '../handles/folderFiles.ts'
import { LIBRARY_KEY, rowsOf } from '../pictures/libraryFromRows.ts'
import { asTheyStand, isSameFile } from './filesAsTheyStand.ts'
import {
  afresh,
  type FileEntry,
  folderRevision,
  type ReadFile,
  type ReadScope,
  readScopeAt,
  type ScopesFolder,
} from './scopeReading.ts'

export interface SaveEntry {
  readonly scope: FolderSnapshot
  /** The revision at which the caller read the scope. */
  readonly expects?: string | undefined
  /** No scope may stand there yet. */
  readonly isNew?: boolean
  /** Puts the scope back: it is to hold this and nothing else, whatever would not read there. */
  readonly whole?: boolean
  /** An older organisation is written anew, so the headers of its time go. */
  readonly upgrades?: boolean
}

export interface WritePlan {
  readonly path: string
  readonly writes: readonly FolderFile[]
  readonly removals: readonly FileEntry[]
  /** What is copied before it is written over or removed, because nobody has taken it in. */
  readonly aside: readonly FileEntry[]
  /** What the scope holds once the plan has landed, beside what is written. */
  readonly kept: readonly FolderFile[]
  /** By path, what stood there as this was planned. */
  readonly before: ReadonlyMap<string, ReadFile>
}

/**
 * What a save is to write, remove and copy; it changes nothing itself and throws whatever refuses the save. It removes
 * only what a reading took in, so that files it could not read, and those of others, stay.
 */
export async function planWrite(
  from: ScopesFolder,
  { scope, expects, isNew = false, whole = false, upgrades = false }: SaveEntry,
): Promise<WritePlan> {
  const { path } = scope
  if (!isSafeScopePath(path)) throw new ShellError('shell.badScopePath', { path: String(path) })

  const held = await heldAt(from, path)
  const hasMoved = expects !== undefined && (!held.scope || folderRevision(held.files) !== expects)
  if (hasMoved || (isNew && held.scope)) throw scopeMoved(path)
  if (scope.unreadable?.length && !whole) throw new ShellError('shell.unreadableNotSaved')

  const produced = scopeFiles(scope, held.files)
  const { damaged, unread } = unreadIn(held, scope)
  // Without a scope there, all but a header is somebody else's: it is copied, and not in the way.
  const inTheWay = held.scope ? unread : new Set([...damaged].filter((each) => each === SCOPE_FILE))
  const present = byPath(held.files)
  const spare = spareAmong(held.files.filter((file) => unread.has(file.path)))
  const blocking = whole ? [] : produced.filter(({ path: file }) => inTheWay.has(file) && !spare.has(file))
  if (blocking.length > 0) {
    const files = blocking.map((file) => scopeFilePath(path, file.path)).join(', ')
    throw new ShellError('folder.unreadInTheWay', { files })
  }

  const stays = asTheyStand(held.files, produced)
  const writes = produced.filter((file) => !stays.has(file.path) && !isSameFile(present.get(file.path), file))
  const own = new Set([...produced.map((file) => file.path), ...stays.values()])
  // Beside a header of today such a file says nothing, and another tool may need it.
  const staysForOthers = (file: string) => !upgrades && isSupersededPath(file)
  const mayGo = (file: string) => !staysForOthers(file) && (!unread.has(file) || (whole && damaged.has(file)))
  const written = new Set(writes.map((file) => file.path))
  const removed = new Set<string>()
  if (held.scope) {
    for (const { path: file } of held.entries) if (!own.has(file) && mayGo(file)) removed.add(file)
    const staying = held.files.filter((file) => !written.has(file.path) && !removed.has(file.path))
    const doubtful = new Set([...spare].filter((file) => !own.has(file)))
    for (const file of rivalsAmong(staying, writes, doubtful)) removed.add(file)
  }
  const removals = held.entries.filter((entry) => removed.has(entry.path))
  const overwritten = held.entries.filter((entry) => written.has(entry.path))
  const leaving = [...overwritten, ...removals]
  const lost = new Set([...unread, ...partlyReadAmong(held, leaving, scope)])
  return {
    path,
    writes,
    removals,
    aside: held.scope ? leaving.filter((entry) => lost.has(entry.path)) : overwritten,
    kept: held.files.filter((file) => !written.has(file.path) && !removed.has(file.path)),
    before: present,
  }
}

/** The revision at which the scope will be read once the plan has landed. */
export const revisionAfter = ({ writes, kept }: WritePlan): string => folderRevision([...writes, ...kept])

async function heldAt(from: ScopesFolder, path: string): Promise<ReadScope> {
  try {
    const held = await readScopeAt(afresh(from), path)
    if (held) return held
    // Without the folder of the organisation, a missing scope has not gone: the drive has.
    await entriesOf(freshly(from.root))
    return { files: [], failed: [], entries: [], scope: undefined }
  } catch (cause) {
    throw isAbsent(cause) ? new ShellError('shell.folderUnavailable') : cause
  }
}

/** The files that nobody has taken in, and those among them that keep the scope from being understood. */
function unreadIn(held: ReadScope, scope: FolderSnapshot) {
  const broken = held.files.filter(
    ({ path, text }) =>
      (path === MODEL_FILE && modelUnreadable(text)) || (path === SCOPE_FILE && headerUnreadable(text)),
  )
  const damaged = new Set([
    ...held.failed,
    ...broken.map(({ path }) => path),
    ...(scope.unreadable ?? []),
    ...(held.scope?.unreadable ?? []),
  ])
  return { damaged, unread: new Set([...damaged, ...(scope.unread ?? []), ...(held.scope?.unread ?? [])]) }
}

/** Those unread files that were left out only because others hold the same records. */
function spareAmong(unread: readonly FolderFile[]): ReadonlySet<string> {
  const files = unread.filter(({ path }) => !path.startsWith(`${DOCS_FOLDER}/`))
  return new Set([...files.flatMap((file) => recordListsIn([file]).taken), ...filesOfBoards(byPath(files))])
}

/**
 * The spare files that the next reading would take in: in place of a record that is written now under another name, or
 * of one that is removed.
 */
function rivalsAmong(
  staying: readonly FolderFile[],
  writes: readonly FolderFile[],
  spare: ReadonlySet<string>,
): readonly string[] {
  if (!staying.some(({ path }) => spare.has(path))) return []

  const next = [...staying, ...writes]
  const boards = diagramsIn(byPath(next), { version: SCOPE_FORMAT_VERSION })
  const rivals = [...recordListsIn(next).taken, ...boards.taken].filter((path) => spare.has(path))
  if (rivals.length === 0) return []
  // Behind a rival another one may wait.
  const others = staying.filter(({ path }) => !rivals.includes(path))
  return [...rivals, ...rivalsAmong(others, writes, spare)]
}

const byPath = <File extends FolderFile>(files: readonly File[]) =>
  new Map(files.map((file) => [file.path, file]))

/** An older folder has other files than those it is written in, so nothing can be told of them one by one. */
function partlyReadAmong(
  { files, scope }: ReadScope,
  entries: readonly FileEntry[],
  next: FolderSnapshot,
): readonly string[] {
  if (!scope || !files.some(({ path }) => path === SCOPE_FILE)) return []
  const leaving = new Set(entries.map(({ path }) => path))
  // Whoever keeps the pictures takes only the rows that can name one.
  const pictures = rowsOf(scope.carried?.[LIBRARY_KEY]).map(({ entry, file }) => ({ ...entry, file }))
  return partlyRead(
    files.filter(({ path }) => leaving.has(path)),
    { ...scope, carried: { ...scope.carried, [LIBRARY_KEY]: pictures } },
    next,
  )
}
