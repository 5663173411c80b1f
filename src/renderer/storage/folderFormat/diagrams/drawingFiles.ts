import type { DrawingLink, StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { isPlainRecord, isText } from '#renderer/model/lists/plainData.ts'
import { stableJson } from '#shared/files/stableJson.ts'

import type { FilesByPath, FolderFile, Taken } from '../folderFile.ts'
import { DIAGRAMS_FOLDER } from '../layout.ts'

/** The XML lies in a file of its own, which the editor of drawings opens by itself too. */
export function drawingFiles(diagram: StoredDiagram, stem: string): readonly FolderFile[] {
  const { members: _members, groups: _groups, lines: _lines, geometry: _geometry, drawing, ...rest } = diagram
  const { xml, picture, links = [] }: Partial<NonNullable<typeof drawing>> = drawing ?? {}
  const definition = { ...rest, picture, links: links.length > 0 ? links : undefined }
  return [
    { path: `${DIAGRAMS_FOLDER}/${stem}.json`, text: stableJson(definition) },
    ...(xml === undefined ? [] : [{ path: xmlPath(stem), text: xml }]),
  ]
}

const xmlPath = (stem: string) => `${DIAGRAMS_FOLDER}/${stem}.drawio`

export function readDrawing(
  files: FilesByPath,
  stem: string,
  definition: { readonly [field: string]: unknown },
): Taken<StoredDiagram> {
  const {
    members: _members,
    groups: _groups,
    lines: _lines,
    geometry: _geometry,
    drawing: _drawing,
    picture,
    links,
    ...rest
  } = definition
  const xml = files.get(xmlPath(stem))?.text
  const isDrawn = xml !== undefined || isText(picture) || links !== undefined
  const diagram = {
    ...rest,
    members: [],
    ...(isDrawn && {
      drawing: { xml: xml ?? '', ...(isText(picture) && { picture }), links: readDrawingLinks(links) },
    }),
  } as unknown as StoredDiagram
  const path = `${DIAGRAMS_FOLDER}/${stem}.json`
  return { records: [diagram], taken: xml === undefined ? [path] : [path, xmlPath(stem)] }
}

function readDrawingLinks(links: unknown): DrawingLink[] {
  if (!Array.isArray(links)) return []
  return links.filter(isPlainRecord).flatMap(({ shapeId, elementId, area }) => {
    if (!isText(shapeId) || !isText(elementId) || !isPlainRecord(area)) return []
    const { x, y, width, height } = area
    if (!isNumber(x) || !isNumber(y) || !isNumber(width) || !isNumber(height)) return []
    return [{ shapeId, elementId, area: { x, y, width, height } }]
  })
}

const isNumber = (value: unknown) => typeof value === 'number'
