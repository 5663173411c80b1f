import { imageNameKey, imageNameOfFile, isImageName } from '#renderer/model/pictures/pictureNames.ts'
import type { CarriedScope, WorkingFileManifest } from '#renderer/model/repositories/interchange.ts'

import { namesInDocuments } from '../folderFormat/records/namesInDocuments.ts'
import { manifestOf, packed } from './manifest.ts'

/** The scope with pictures that a library takes: a folder may hold names that none does. Texts follow the new names. */
export function withPictureNames(scope: CarriedScope): CarriedScope {
  const { imageLibrary = [], model } = scope
  const taken = new Set<string>()
  const keeps = new Set(
    imageLibrary.filter(({ file }) => {
      const key = imageNameKey(file)
      const isFree = isImageName(file) && !taken.has(key)
      if (isFree) taken.add(key)
      return isFree
    }),
  )
  if (keeps.size === imageLibrary.length) return scope

  const renamed = new Map<string, string>()
  const library = imageLibrary.map((picture) => {
    if (keeps.has(picture)) return picture
    const file = imageNameOfFile(picture.file, taken)
    renamed.set(picture.file, file)
    return { ...picture, file }
  })
  return { ...scope, imageLibrary: library, model: namesInDocuments(model, (name) => renamed.get(name)) }
}

/** What a file says it carries, with the new names where all of it came as it says; elsewhere the difference is to show. */
export async function accountOfNamed(
  account: WorkingFileManifest,
  before: readonly CarriedScope[],
  after: readonly CarriedScope[],
): Promise<WorkingFileManifest> {
  const top = before[0]!.path
  const [found, named] = await Promise.all(
    [before, after].map((scopes) => manifestOf(scopes.map(packed), top)),
  )
  const scopes = account.scopes.map((scope) => {
    const at = found!.scopes.findIndex(({ path }) => path === scope.path)
    const prints = new Map(found!.scopes[at]?.files.map(({ path, sha256 }) => [path, sha256]))
    const isWhole = at >= 0 && scope.files.every(({ path, sha256 }) => prints.get(path) === sha256)
    return isWhole ? { ...scope, files: named!.scopes[at]!.files } : scope
  })
  return { ...account, scopes }
}
