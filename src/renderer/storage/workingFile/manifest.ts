import { isWithinScope } from '#renderer/model/kinds/scopePaths.ts'
import { isPlainRecord, isText, isTextList } from '#renderer/model/lists/plainData.ts'
import { contentAddressOf } from '#renderer/model/pictures/contentAddress.ts'
import type {
  CarriedScope,
  ManifestFile,
  ManifestScope,
  ManifestView,
  WorkingFileManifest,
} from '#renderer/model/repositories/interchange.ts'
import { recordIn } from '#shared/files/jsonRecord.ts'
import { byId } from '#shared/order.ts'

import { bytesOf } from '../folderFormat/folderFile.ts'
import type { FolderSnapshot } from '../folderFormat/folderSnapshot.ts'
import { scopeFiles } from '../folderFormat/scopeFiles.ts'

/** Lies at the root of the archive, under a name that no scope folder has. */
export const MANIFEST_FILE = 'working-file.json'
const MANIFEST_TYPE = 'brackwyn-working-file'
const MANIFEST_VERSION = 1

/** A scope with its files, which are written and measured once. */
export interface PackedScope {
  readonly scope: CarriedScope
  readonly files: readonly { readonly path: string; readonly bytes: Uint8Array }[]
}

/** What the header of a folder keeps for that folder alone, such as its identity, does not travel. */
export function withoutFolderFields({ carried: _carried, ...scope }: FolderSnapshot): CarriedScope {
  return scope
}

export function packed(scope: CarriedScope): PackedScope {
  return {
    scope,
    files: scopeFiles(withoutFolderFields(scope)).map((file) => ({ path: file.path, bytes: bytesOf(file) })),
  }
}

/** The organisation first, and every scope before those below it. */
export function byAddress(one: CarriedScope, other: CarriedScope): number {
  return byId(one.path, other.path)
}

/** The path of a scope below the top one; of a scope elsewhere its whole path. */
export function relativeTo(top: string, path: string): string {
  if (path === top) return ''
  return top !== '' && isWithinScope(path, top) ? path.slice(top.length + 1) : path
}

/** What a working file carries, by which whoever opens it can tell whether all of it arrived. */
export async function manifestOf(scopes: readonly PackedScope[], top: string): Promise<WorkingFileManifest> {
  const omitted = scopes.flatMap(({ scope: { path, unread = [] } }) =>
    unread.length > 0 ? [{ path: relativeTo(top, path), files: unread }] : [],
  )
  return {
    type: MANIFEST_TYPE,
    version: MANIFEST_VERSION,
    top,
    scopes: await Promise.all(scopes.map((scope) => manifestScope(scope, top))),
    ...(omitted.length > 0 && { omitted }),
  }
}

async function manifestScope({ scope, files }: PackedScope, top: string): Promise<ManifestScope> {
  const { path, model, imageLibrary, logoLibrary } = scope
  const { elements, relations, diagrams, decisions, transitions } = model
  const { observations, causes, solutions, experiments } = model
  const lists = {
    elements,
    relations,
    views: diagrams,
    decisions,
    plans: transitions,
    observations,
    causes,
    solutions,
    experiments,
    pictures: imageLibrary,
    marks: logoLibrary,
  }
  return {
    path: relativeTo(top, path),
    name: model.name,
    files: await Promise.all(files.map(manifestFile)),
    views: diagrams.map(({ id, name, kind, members, lines = [] }) => ({
      id,
      name,
      kind,
      members: members.length,
      lines: lines.length,
    })),
    counts: Object.fromEntries(Object.entries(lists).map(([list, records = []]) => [list, records.length])),
  }
}

async function manifestFile({ path, bytes }: PackedScope['files'][number]): Promise<ManifestFile> {
  const address = await contentAddressOf(bytes as Uint8Array<ArrayBuffer>)
  return { path, bytes: bytes.length, sha256: address.slice('sha256:'.length) }
}

/** The manifest that a file brings; nothing where it does not read, which keeps no file from opening. */
export function readManifest(text: string | undefined): WorkingFileManifest | undefined {
  const { type, version, top, scopes, omitted } = recordIn(text) ?? {}
  if (type !== MANIFEST_TYPE || version !== MANIFEST_VERSION) return undefined
  if (!Array.isArray(scopes) || !scopes.every(isManifestScope)) return undefined

  const leftOut = Array.isArray(omitted) ? omitted.filter(isOmitted) : []
  return {
    type,
    version,
    ...(isText(top) && { top }),
    scopes,
    ...(leftOut.length > 0 && { omitted: leftOut }),
  }
}

function isManifestScope(value: unknown): value is ManifestScope {
  if (!isPlainRecord(value)) return false
  const { path, name, files, views } = value
  return isText(path) && isText(name) && isListOf(files, isManifestFile) && isListOf(views, isManifestView)
}

function isManifestFile(value: unknown): value is ManifestFile {
  return isPlainRecord(value) && isText(value.path) && isText(value.sha256) && typeof value.bytes === 'number'
}

function isManifestView(value: unknown): value is ManifestView {
  return isPlainRecord(value) && isText(value.id) && isText(value.name)
}

function isOmitted(value: unknown): value is NonNullable<WorkingFileManifest['omitted']>[number] {
  return isPlainRecord(value) && isText(value.path) && isTextList(value.files)
}

const isListOf = (value: unknown, isRow: (row: unknown) => boolean) =>
  Array.isArray(value) && value.every(isRow)
