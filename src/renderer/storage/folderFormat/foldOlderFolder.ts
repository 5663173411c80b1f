import { migrateModel } from '#renderer/model/earlierFormats/migrateModel.ts'
import { type OldLayout, type OldRecord, viewFromV3 } from '#renderer/model/earlierFormats/viewFromV3.ts'
import { isText } from '#renderer/model/lists/plainData.ts'
import { SCOPE_FORMAT_VERSION, WORKING_FILE_TYPE } from '#shared/files/scopeFormatVersion.ts'
import { stableJson } from '#shared/files/stableJson.ts'

import { diagramFiles } from './diagrams/diagramFiles.ts'
import type { FolderFile } from './folderFile.ts'
import { jsonRecordIn } from './jsonIn.ts'
import { DIAGRAMS_FOLDER, MODEL_FILE, SCOPE_FILE, isDirectlyIn } from './layout.ts'
import { OLDER_GROUP_FILE, OLDER_SCOPE_FILE, isOlderHeader } from './olderHeader.ts'

const PLACEMENTS = '.placements.json'

/** The files of an older scope as they stand in the current format; nothing where no older header is among them. */
export function foldFolderToFormat5(given: readonly FolderFile[]): readonly FolderFile[] | undefined {
  const files = foldFolderToFormat4(given) ?? given
  const isHeader = ({ path, text }: FolderFile) => text !== undefined && isOlderHeader(path, text)
  const headerAt = (path: string) =>
    jsonRecordIn(files.find((file) => file.path === path && isHeader(file))?.text)
  const scope = headerAt(OLDER_SCOPE_FILE)
  const group = headerAt(OLDER_GROUP_FILE)
  const header = scope ? scopeHeaderFrom(scope) : group && groupHeaderFrom(group)
  if (!header) return undefined

  const others = files.filter((file) => !isHeader(file))
  return [...others, { path: SCOPE_FILE, text: stableJson(header) }]
}

function scopeHeaderFrom(header: OldRecord) {
  const { name, description, defaults, logos, interchange, activeDiagramId, diagrams } = header
  return {
    ...headerOf('landscape', name),
    description,
    defaults,
    logos,
    interchange,
    activeDiagramId: isText(activeDiagramId) ? activeDiagramId : '',
    diagrams: Array.isArray(diagrams) ? diagrams : [],
  }
}

function groupHeaderFrom({ name, client, description, links }: OldRecord) {
  return { ...headerOf('domain', name), client, description, links, activeDiagramId: '', diagrams: [] }
}

function headerOf(kind: 'domain' | 'landscape', name: unknown) {
  return { type: WORKING_FILE_TYPE, version: SCOPE_FORMAT_VERSION, name: isText(name) ? name : '', kind }
}

/** The files of a scope of format 3 in format 4. What does not read passes as it is, so that it is told of later. */
function foldFolderToFormat4(files: readonly FolderFile[]): readonly FolderFile[] | undefined {
  const texts = new Map(files.map(({ path, text }) => [path, text]))
  const recordAt = (path: string) => jsonRecordIn(texts.get(path))
  const header = recordAt(OLDER_SCOPE_FILE)
  if (header?.formatVersion !== 3) return undefined

  return files.flatMap((file): readonly FolderFile[] => {
    const { path, text } = file
    if (path === OLDER_SCOPE_FILE) return [{ path, text: stableJson({ ...header, formatVersion: 4 }) }]
    if (path === MODEL_FILE) {
      const model = jsonRecordIn(text)
      return [model ? { path, text: stableJson(modelFromV3(model)) } : file]
    }
    if (!isDirectlyIn(DIAGRAMS_FOLDER, path) || !path.endsWith('.json')) return [file]

    if (path.endsWith(PLACEMENTS)) {
      const isFolded = recordAt(path) && isDefinition(recordAt(`${path.slice(0, -PLACEMENTS.length)}.json`))
      return isFolded ? [] : [file]
    }
    const definition = recordAt(path)
    if (!isDefinition(definition)) return [file]

    const stem = path.slice(DIAGRAMS_FOLDER.length + 1, -'.json'.length)
    const placed = recordAt(`${DIAGRAMS_FOLDER}/${stem}${PLACEMENTS}`)
    return diagramFiles(viewFromV3(definition, placed && layoutFrom(placed)), stem)
  })
}

function modelFromV3(model: OldRecord) {
  // The boards lie in files of their own.
  const { diagrams: _diagrams, ...lists } = migrateModel(model)
  return lists
}

function isDefinition(record: OldRecord | undefined): record is OldRecord {
  return isText(record?.id) && isText(record.name)
}

function layoutFrom({ placements, routes, needsLayout }: OldRecord): OldLayout {
  return {
    placements,
    ...(routes !== undefined && { routes }),
    ...(needsLayout === true && { needsLayout }),
  }
}
