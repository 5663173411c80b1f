import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { claimKey } from '#renderer/model/lists/ids.ts'
import { stableJson } from '#shared/files/stableJson.ts'
import { byId } from '#shared/order.ts'

import { idsAsNames } from '../fileNameOf.ts'
import type { FilesByPath, FolderFile, Taken } from '../folderFile.ts'
import { jsonRecordIn } from '../jsonIn.ts'
import { DIAGRAMS_FOLDER } from '../layout.ts'
import { boardDefinition, boardPlaces } from './boardFields.ts'
import { drawingFiles, readDrawing } from './drawingFiles.ts'

const DEFINITION = '.json'
const GEOMETRY = '.geometry.json'

/** The name under which each board's files lie: its id where that can name a file, else one made from it. */
export function diagramStems(diagrams: readonly Pick<StoredDiagram, 'id'>[]): ReadonlyMap<string, string> {
  const ids = diagrams.map(({ id }) => id)
  const own = new Set(
    [...idsAsNames(ids)].filter((id) => !`${id}${DEFINITION}`.toLowerCase().endsWith(GEOMETRY)),
  )
  const taken = new Set([...own].map((id) => id.toLowerCase()))
  const made = ids.filter((id) => !own.has(id)).toSorted(byId)
  return new Map([
    ...[...own].map((id) => [id, id] as const),
    ...made.map((id) => [id, claimKey(`view ${id.slice(0, LONGEST_PART)}`, taken)] as const),
  ])
}

const LONGEST_PART = 60

/** What is on a board lies apart from where it lies, so that moving cards changes one file alone. */
export function diagramFiles(diagram: StoredDiagram, stem = diagram.id): readonly FolderFile[] {
  if (diagram.kind === 'drawing') return drawingFiles(diagram, stem)

  const { members, groups, lines, geometry = { nodes: [] }, ...definition } = diagram
  const { needsLayout, canvas, zones, nodes, routes } = geometry
  return [
    jsonFile(`${stem}${DEFINITION}`, {
      ...definition,
      members: byIds(members),
      groups: byIds(groups),
      lines: byRelation(lines),
    }),
    jsonFile(`${stem}${GEOMETRY}`, {
      needsLayout: needsLayout || undefined,
      canvas,
      zones,
      nodes: byIds(nodes),
      groups: byIds(geometry.groups),
      routes: byRelation(routes),
      cells: byIds(geometry.cells),
      items: byIds(geometry.items),
    }),
  ]
}

function jsonFile(name: string, content: object): FolderFile {
  return { path: `${DIAGRAMS_FOLDER}/${name}`, text: stableJson(content) }
}

const byIds = <R extends { readonly id: string }>(rows?: readonly R[]) =>
  rows?.toSorted((one, other) => byId(one.id, other.id))

const byRelation = <R extends { readonly relationId: string }>(rows?: readonly R[]) =>
  rows?.toSorted((one, other) => byId(one.relationId, other.relationId))

/** The names under which boards may lie among the files, in order. */
export function stemsIn(files: FilesByPath): readonly string[] {
  return [...files.keys()]
    .filter(
      (path) =>
        path.startsWith(`${DIAGRAMS_FOLDER}/`) && path.endsWith(DEFINITION) && !path.endsWith(GEOMETRY),
    )
    .map((path) => path.slice(DIAGRAMS_FOLDER.length + 1, -DEFINITION.length))
    .toSorted(byId)
}

/** Every file that holds a board or its places, also of boards that others with the same id keep from being read. */
export const filesOfBoards = (files: FilesByPath): readonly string[] =>
  stemsIn(files).flatMap((stem) => readDiagram(files, stem).taken)

/** The board that lies under a name, if one does. */
export function readDiagram(files: FilesByPath, stem: string): Taken<StoredDiagram> {
  const path = `${DIAGRAMS_FOLDER}/${stem}${DEFINITION}`
  const definition = boardDefinition(jsonRecordIn(files.get(path)?.text))
  if (!definition) return { records: [], taken: [] }
  if (definition.kind === 'drawing') return readDrawing(files, stem, definition)

  const geometryPath = `${DIAGRAMS_FOLDER}/${stem}${GEOMETRY}`
  const places = boardPlaces(jsonRecordIn(files.get(geometryPath)?.text))
  // Somebody who deletes the file of a board's places asks for a fresh layout.
  const geometry = places ?? { nodes: [], needsLayout: true }
  return { records: [{ ...definition, geometry }], taken: places ? [path, geometryPath] : [path] }
}
