import { drawingPictureAddresses } from '#renderer/model/drawings/drawingViews.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { resolveActive } from '#renderer/model/scopes/activeView.ts'

import { readDiagram, stemsIn } from './diagrams/diagramFiles.ts'
import { readLogos } from './diagrams/logoFiles.ts'
import { readDrawingPictures, readImages } from './diagrams/pictureFiles.ts'
import type { FilesByPath, FolderFile, Taken } from './folderFile.ts'
import type { FolderSnapshot } from './folderSnapshot.ts'
import { DIAGRAMS_FOLDER, SCOPE_FILE } from './layout.ts'
import { readModel } from './modelFile.ts'
import { recordListsIn } from './recordFamilies.ts'
import { type ScopeHeader, carriedIn, headerIn, headerSays, modelFieldsIn, versionOf } from './scopeHeader.ts'
import { unreadFiles } from './unreadFiles.ts'

/** The first version whose drawings have the form they have now. */
const DRAWING_FORMAT = 5

/**
 * The scope that its files hold; nothing without a header that reads. Whatever else is damaged is left out and named.
 * `failed` are the paths of files that are there and would not read.
 */
export function scopeFromFolder(
  files: readonly FolderFile[],
  path: string,
  failed: readonly string[] = [],
): FolderSnapshot | undefined {
  const byPath = new Map(files.map((file) => [file.path, file]))
  const header = headerIn(byPath.get(SCOPE_FILE)?.text)
  if (!header) return undefined

  const written = readModel(byPath)
  const diagrams = diagramsIn(byPath, header)
  const records = recordListsIn(files, versionOf(header))
  const logos = readLogos(byPath, header.logos)
  const images = readImages(files)
  const drawn = readDrawingPictures(files)
  const taken = new Set([
    SCOPE_FILE,
    ...[written, diagrams, records, logos, images].flatMap((read) => read.taken),
  ])
  const boardFiles = [...byPath.keys(), ...failed].filter((each) => each.startsWith(`${DIAGRAMS_FOLDER}/`))
  const isWhole = boardFiles.every((each) => taken.has(each))
  const shown = new Set(drawingPictureAddresses(diagrams.records))
  // A drawing that did not read may show any of the pictures that the others do not.
  drawn.records.forEach(({ address }, at) => {
    if (isWhole || shown.has(address)) taken.add(drawn.taken[at]!)
  })

  const model: StoredModel = {
    ...modelFieldsIn(header, path),
    ...written.lists,
    diagrams: diagrams.records,
    ...records.lists,
  }
  const preferred = typeof header.activeDiagramId === 'string' ? header.activeDiagramId : undefined
  return {
    path,
    model,
    ...headerSays(header),
    activeDiagramId: resolveActive(model, preferred),
    logoLibrary: logos.records,
    ...(images.records.length > 0 && { imageLibrary: images.records }),
    ...(drawn.records.length > 0 && { drawingPictures: drawn.records }),
    carried: carriedIn(header),
    ...unreadFiles({ files, failed, taken, header }),
  }
}

/** The boards in the header's order, then those that it does not list. Of several with one id one is taken. */
export function diagramsIn(files: FilesByPath, header: ScopeHeader): Taken<StoredDiagram> {
  const read = stemsIn(files).flatMap((stem) => {
    const { records, taken } = readDiagram(files, stem)
    return records.map((diagram) => ({ diagram, stem, taken }))
  })
  const isOutdated = ({ diagram }: (typeof read)[number]) =>
    diagram.kind === 'drawing' && versionOf(header) < DRAWING_FORMAT
  const current = read.filter((board) => !isOutdated(board))

  // The last one set counts: the board under its own name, else the first.
  const wellNamed = current.filter(({ diagram, stem }) => diagram.id === stem)
  const byId = new Map<unknown, (typeof read)[number]>(
    [...current.toReversed(), ...wellNamed].map((board) => [board.diagram.id, board]),
  )
  const listed: readonly unknown[] = Array.isArray(header.diagrams) ? header.diagrams : []
  const ids = new Set([...listed, ...current.map(({ diagram }) => diagram.id)])
  const boards = [...ids].flatMap((id) => byId.get(id) ?? [])
  return {
    records: boards.map(({ diagram }) => diagram),
    taken: [...boards, ...read.filter(isOutdated)].flatMap(({ taken }) => taken),
  }
}
