import {
  ROOT_SCOPE,
  isSafeScopePath,
  joinScopePath,
  scopeSegments,
} from '#renderer/model/kinds/scopePaths.ts'
import type {
  CarriedPeople,
  CarriedScope,
  OpenedWorkingFile,
  WorkingFileRefused,
} from '#renderer/model/repositories/interchange.ts'
import { PEOPLE_PATH } from '#shared/files/settingsFolder.ts'
import { byId } from '#shared/order.ts'

import { type FolderFile, textFromBytes } from '../folderFormat/folderFile.ts'
import { SCOPE_FILE, isBinaryPath } from '../folderFormat/layout.ts'
import { openScopeFolder } from '../folderFormat/openScopeFolder.ts'
import { readPeopleFile } from '../folderFormat/peopleFile.ts'
import { MANIFEST_FILE, readManifest, relativeTo, withoutFolderFields } from './manifest.ts'
import { readZip } from './readZip.ts'
import { NO_VIEWS, UNKNOWN_FILE } from './refusedFile.ts'

/** The scopes in an archive of scope folders, whoever packed it. */
export async function openArchive(
  bytes: Uint8Array,
  at: string,
): Promise<OpenedWorkingFile | WorkingFileRefused> {
  const files = await filesIn(bytes)
  const roots = scopeRootsIn([...files.keys()])
  const folders = filesByRoot(files, roots)
  const [topRoot = ROOT_SCOPE, ...others] = roots
  const top = scopeIn(folders.get(topRoot) ?? [], at)
  if (!top) return UNKNOWN_FILE
  if (!files.has(scopeFileOf(topRoot)) && top.model.diagrams.length === 0) return NO_VIEWS

  const rest: CarriedScope[] = []
  const unopened: string[] = []
  for (const root of others) {
    const path = relativeTo(topRoot, root)
    const scope = isSafeScopePath(path)
      ? scopeIn(folders.get(root) ?? [], joinScopePath(at, path))
      : undefined
    if (scope) rest.push(scope)
    else unopened.push(path)
  }
  const account = readManifest(files.get(MANIFEST_FILE)?.text)
  return { top, rest, unopened, ...(account && { account }), ...peopleIn(files.get(PEOPLE_PATH)?.text) }
}

/** A scope that would land without part of its model does not count as read: it would take the place of a whole one. */
function scopeIn(files: readonly FolderFile[], address: string): CarriedScope | undefined {
  const folder = openScopeFolder(files, address)
  return folder && !folder.unreadable ? withoutFolderFields(folder) : undefined
}

async function filesIn(bytes: Uint8Array): Promise<ReadonlyMap<string, FolderFile>> {
  const entries = [...((await readZip(bytes)) ?? [])].filter(
    ([name]) => isSafeName(name) && !name.startsWith(MAC_FOLDER),
  )
  const [first = ''] = entries[0]?.[0].split('/', 1) ?? []
  const wrapping = entries.every(([name]) => name.startsWith(`${first}/`)) ? first.length + 1 : 0
  return new Map(
    entries.map(([name, content]) => {
      // One system takes letters with accents apart when it unpacks.
      const path = name.slice(wrapping).normalize('NFC')
      return [path, isBinaryPath(path) ? { path, bytes: content } : { path, text: textFromBytes(content) }]
    }),
  )
}

/** What one system adds beside every folder that it packs. */
const MAC_FOLDER = '__MACOSX/'

/** Names come from outside: one that could lead out of its folder is passed over. */
function isSafeName(name: string): boolean {
  return !/[\\\0]|^[a-z]:/i.test(name) && name.split('/').every((part) => !['', '.', '..'].includes(part))
}

const scopeFileOf = (root: string) => (root === ROOT_SCOPE ? SCOPE_FILE : `${root}/${SCOPE_FILE}`)

/** The folders that hold a scope, those nearest to the top first. */
function scopeRootsIn(paths: readonly string[]): string[] {
  return paths
    .map((path) => folderOf(path))
    .filter((folder, at) => scopeFileOf(folder) === paths[at])
    .toSorted((one, other) => scopeSegments(one).length - scopeSegments(other).length || byId(one, other))
}

function folderOf(path: string): string {
  return path.slice(0, Math.max(path.lastIndexOf('/'), 0))
}

/** The files of each scope by their paths inside its folder: each belongs to the nearest scope above it. */
function filesByRoot(
  files: ReadonlyMap<string, FolderFile>,
  roots: readonly string[],
): ReadonlyMap<string, readonly FolderFile[]> {
  const folders = new Map<string, FolderFile[]>(
    (roots.length > 0 ? roots : [ROOT_SCOPE]).map((root) => [root, []]),
  )
  for (const [path, file] of files) {
    let root = folderOf(path)
    while (root !== ROOT_SCOPE && !folders.has(root)) root = folderOf(root)
    folders.get(root)?.push({ ...file, path: root === ROOT_SCOPE ? path : path.slice(root.length + 1) })
  }
  return folders
}

function peopleIn(text: string | undefined): CarriedPeople & Pick<OpenedWorkingFile, 'peopleUnread'> {
  const register = readPeopleFile(text)
  if (register.kind === 'absent') return {}
  const { people, removed, distinct } = register
  return {
    ...(people.length > 0 && { people }),
    ...(removed && { removed }),
    ...(distinct && { distinct }),
    ...(register.kind === 'unwritable' && { peopleUnread: true }),
  }
}
