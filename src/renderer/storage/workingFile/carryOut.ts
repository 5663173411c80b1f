import { personIdsIn } from '#renderer/model/kinds/personReference.ts'
import { ROOT_SCOPE, isWithinScope } from '#renderer/model/kinds/scopePaths.ts'
import type {
  CarriedScope,
  CarriedWorkingFile,
  CarryOptions,
} from '#renderer/model/repositories/interchange.ts'
import { carriedOf, drawingPicturesOf, everyScope } from '#renderer/model/repositories/readWhole.ts'
import type { ImageRepository, Repositories } from '#renderer/model/repositories/repositories.ts'
import { bareScope } from '#renderer/model/scopes/scopeSummary.ts'

import { IMAGES_FOLDER } from '../folderFormat/layout.ts'
import { byAddress } from './manifest.ts'
import { carryScopes } from './packWorkingFile.ts'
import { peopleInCopy, scopeInCopy } from './peopleInCopy.ts'

/** The scopes from an address down, as they are stored or held on the screen, with the people they need. */
export async function carryOut(
  from: Repositories,
  { from: start = ROOT_SCOPE, held = [], withoutNames: nameless = false, recorder }: CarryOptions = {},
): Promise<CarriedWorkingFile> {
  const scopes = new Map<string, CarriedScope>()
  for (const scope of await everyScope(from, start)) scopes.set(scope.path, scope)
  for (const open of held.filter(({ path }) => isWithinScope(path, start))) {
    const { id: storedId, unread } = scopes.get(open.path) ?? {}
    const [id, scope] = [open.id ?? storedId, { ...(unread && { unread }), ...open }]
    scopes.set(scope.path, id === undefined ? scope : await pictured(from.images, scope, id))
  }

  const carried = [...scopes.values()].map((scope) =>
    scopeInCopy(sayingWhatItLacks(scope), { nameless, recorder }),
  )
  const named = start === ROOT_SCOPE ? {} : { named: personIdsIn(carried.map(({ model }) => model)) }
  const people = peopleInCopy(await from.people.list(), { ...named, nameless })
  return carryScopes(await underOneTop(from, carried), people)
}

/** An open scope names its pictures; their bytes are with the source. */
async function pictured(images: ImageRepository, scope: CarriedScope, id: string): Promise<CarriedScope> {
  const { images: library, imageLibrary, drawingPictures } = scope
  return {
    ...scope,
    ...(!imageLibrary && library && { imageLibrary: await carriedOf(images, id, library) }),
    ...(!drawingPictures && { drawingPictures: await drawingPicturesOf(images, id, scope.model) }),
  }
}

/** Pictures whose bytes are gone stay behind, and the file says so. */
function sayingWhatItLacks(scope: CarriedScope): CarriedScope {
  const { images = [], imageLibrary = [], unread = [] } = scope
  const carried = new Set(imageLibrary.map(({ file }) => file))
  const lost = images.filter(({ name }) => !carried.has(name)).map(({ name }) => `${IMAGES_FOLDER}/${name}`)
  return lost.length > 0 ? { ...scope, unread: [...unread, ...lost] } : scope
}

/** The first scope of a file is the top of all others. An organisation without a name of its own is that too, once it holds several. */
async function underOneTop(
  { scopes }: Repositories,
  carried: readonly CarriedScope[],
): Promise<readonly CarriedScope[]> {
  const [top] = carried.toSorted(byAddress)
  if (top && carried.every(({ path }) => isWithinScope(path, top.path))) return carried
  const { root } = await scopes.tree()
  return [bareScope(ROOT_SCOPE, root.name), ...carried]
}
