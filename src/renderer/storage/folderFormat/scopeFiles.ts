import { byId } from '#shared/order.ts'

import { diagramFiles, diagramStems } from './diagrams/diagramFiles.ts'
import { drawingPictureFiles, imageFiles } from './diagrams/pictureFiles.ts'
import type { FolderFile } from './folderFile.ts'
import type { FolderSnapshot } from './folderSnapshot.ts'
import { modelFiles } from './modelFile.ts'
import { recordListFiles } from './recordFamilies.ts'
import { headerFiles } from './scopeHeader.ts'

/**
 * Every file of a scope. The same scope always gives the same bytes, and a file that is not among them is not its own.
 * Where it is to be written over `standing` files, its logos stay under the names that they have there.
 */
export function scopeFiles(
  snapshot: FolderSnapshot,
  standing?: readonly FolderFile[],
): readonly FolderFile[] {
  const { model, imageLibrary, drawingPictures } = snapshot
  const stems = diagramStems(model.diagrams)
  return [
    ...modelFiles(model),
    ...model.diagrams.flatMap((diagram) => diagramFiles(diagram, stems.get(diagram.id))),
    ...recordListFiles(model),
    ...imageFiles(imageLibrary),
    ...drawingPictureFiles(drawingPictures, model.diagrams),
    ...headerFiles(snapshot, standing),
  ].toSorted((one, other) => byId(one.path, other.path))
}
