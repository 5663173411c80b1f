import { scopePathLabel } from '#renderer/model/kinds/scopePaths.ts'
import type { ModelFields } from '#renderer/model/kinds/workingModel.ts'
import { isPlainRecord, isText } from '#renderer/model/lists/plainData.ts'
import type { RelevantLink } from '#renderer/model/scopes/relevantTo.ts'
import type { ScopeDescription } from '#renderer/model/scopes/scopeContent.ts'
import { normaliseLinks } from '#renderer/model/scopes/scopeLinks.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { SCOPE_FORMAT_VERSION, WORKING_FILE_TYPE } from '#shared/files/scopeFormatVersion.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { SCOPE_KINDS } from '#shared/vocabulary.ts'

import { aspectScalesIn } from './diagrams/aspectScalesIn.ts'
import { aspectColumn } from './diagrams/boardFields.ts'
import { logoFiles } from './diagrams/logoFiles.ts'
import type { FolderFile } from './folderFile.ts'
import type { FolderSnapshot } from './folderSnapshot.ts'
import { jsonRecordIn } from './jsonIn.ts'
import { SCOPE_FILE } from './layout.ts'
import { filledListOf, filledText, oneOf, rowOf, text } from './lists/readers.ts'

export type ScopeHeader = { readonly [field: string]: unknown }

/** The header of a scope, where this version reads it. */
export function headerIn(file: string | undefined): ScopeHeader | undefined {
  const header = jsonRecordIn(file)
  const { type = WORKING_FILE_TYPE, version = SCOPE_FORMAT_VERSION } = header ?? {}
  const isOurs = type === WORKING_FILE_TYPE && typeof version === 'number' && version <= SCOPE_FORMAT_VERSION
  return isOurs ? header : undefined
}

export function headerUnreadable(file: string | undefined): boolean {
  return file !== undefined && !headerIn(file)
}

/** The version of a header's scope; nothing where it is later than this one, or none. */
export function folderFormatVersion(file: string): number | undefined {
  const header = headerIn(file)
  return header && versionOf(header)
}

export function versionOf({ version = SCOPE_FORMAT_VERSION }: ScopeHeader): number {
  return version as number
}

export function scopeSummaryFrom(file: string, path: string, updatedAt?: string): ScopeSummary | undefined {
  const header = headerIn(file)
  if (!header) return undefined
  return {
    path,
    name: nameIn(header, path),
    ...headerSays(header),
    ...(isText(header.description) && { description: header.description }),
    diagrams: Array.isArray(header.diagrams) ? header.diagrams.length : 0,
    children: [],
    ...(updatedAt !== undefined && { updatedAt }),
  }
}

function nameIn({ name }: ScopeHeader, path: string): string {
  return filledText(name) ?? scopePathLabel(path)
}

type Says = Pick<ScopeDescription, 'kind' | 'unitTypeId' | 'client' | 'links' | 'relevantTo'>

const relevantToIn = filledListOf(
  rowOf<RelevantLink>({ path: text, from: filledText, until: filledText }, ['path']),
)

const saysIn = rowOf<Says>(
  {
    kind: oneOf(SCOPE_KINDS),
    unitTypeId: filledText,
    client: text,
    links: (links) => (Array.isArray(links) ? normaliseLinks(links) : undefined),
    relevantTo: relevantToIn,
  },
  [],
)

export function headerSays(header: ScopeHeader): Says {
  return saysIn(header) ?? {}
}

const columnsIn = filledListOf(aspectColumn)

/** What the header says of the model. */
export function modelFieldsIn(header: ScopeHeader, path: string): ModelFields {
  const defaults = isPlainRecord(header.defaults) ? header.defaults : {}
  const interchange = isPlainRecord(header.interchange) ? header.interchange : {}
  const defaultAspectConfig = columnsIn(defaults.aspectConfig)
  return {
    name: nameIn(header, path),
    ...(isText(header.description) && { description: header.description }),
    ...(isText(defaults.author) && { defaultAuthor: defaults.author }),
    ...(defaultAspectConfig && { defaultAspectConfig }),
    ...aspectScalesIn(header.aspectScales),
    ...(interchange.formatVersion !== undefined && { formatVersion: interchange.formatVersion }),
    ...(interchange.adrLinks !== undefined && { adrLinks: interchange.adrLinks }),
  }
}

const OWN_FIELDS = new Set([
  'type',
  'version',
  'name',
  'kind',
  'unitTypeId',
  'client',
  'description',
  'links',
  'relevantTo',
  'activeDiagramId',
  'diagrams',
  'defaults',
  'logos',
  'aspectScales',
  'interchange',
])

/** The fields of a header that others keep there, such as the scope's identity. */
export function carriedIn(header: ScopeHeader): ScopeHeader {
  return Object.fromEntries(Object.entries(header).filter(([field]) => !OWN_FIELDS.has(field)))
}

/** The header of a scope, with the files of the logos that it lists. */
export function headerFiles(
  snapshot: FolderSnapshot,
  standing?: readonly FolderFile[],
): readonly FolderFile[] {
  const { model, carried, kind, unitTypeId, client, links, relevantTo, activeDiagramId } = snapshot
  const { logos, files } = logoFiles(snapshot.logoLibrary, standing)
  const header = {
    ...carried,
    type: WORKING_FILE_TYPE,
    version: SCOPE_FORMAT_VERSION,
    name: model.name,
    kind,
    unitTypeId,
    client,
    description: model.description,
    links,
    relevantTo,
    activeDiagramId,
    diagrams: model.diagrams.map(({ id }) => id),
    defaults: anyOf({ author: model.defaultAuthor, aspectConfig: model.defaultAspectConfig }),
    logos: logos.length > 0 ? logos : undefined,
    aspectScales: model.aspectScales?.length ? model.aspectScales : undefined,
    interchange: anyOf({ formatVersion: model.formatVersion, adrLinks: model.adrLinks }),
  }
  return [...files, { path: SCOPE_FILE, text: stableJson(header) }]
}

/** The fields, or nothing where none of them holds anything. */
function anyOf(fields: { readonly [field: string]: unknown }) {
  return Object.values(fields).some((value) => value !== undefined) ? fields : undefined
}
