import type { StoredDiagram } from '#renderer/model/boards/diagram.ts'
import { drawingPictureAddresses } from '#renderer/model/drawings/drawingViews.ts'
import type { StoredModel } from '#renderer/model/lists/workingModel.ts'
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
 * `failed` are the files that are there and would not read.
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

/** The boards in the header's order, then those that it does not list. Of two with one id the well-named file counts. */
function diagramsIn(files: FilesByPath, header: ScopeHeader): Taken<StoredDiagram> {
  const found = new Map<
    string,
    { readonly diagram: StoredDiagram; readonly stem: string; taken: readonly string[] }
  >()
  const outdated: string[] = []
  for (const stem of stemsIn(files)) {
    const { records, taken } = readDiagram(files, stem)
    const [diagram] = records
    if (!diagram) continue
    if (diagram.kind === 'drawing' && versionOf(header) < DRAWING_FORMAT) outdated.push(...taken)
    else if (!found.has(diagram.id) || stem === diagram.id) found.set(diagram.id, { diagram, stem, taken })
  }

  const listed = (Array.isArray(header.diagrams) ? header.diagrams : []) as readonly unknown[]
  const read = [...new Set([...listed, ...found.keys()])].flatMap((id) => found.get(id as string) ?? [])
  return {
    records: read.map(({ diagram }) => diagram),
    taken: [...read.flatMap(({ taken }) => taken), ...outdated],
  }
}
