import { ShellError } from '#shared/words/shellError.ts'

import { drawingPictureAddresses } from '../drawings/drawingViews.ts'
import { ROOT_SCOPE, isWithinScope } from '../kinds/scopePaths.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import type { ImageEntry } from '../pictures/pictureEntry.ts'
import { dataUrlOf } from './dataUrl.ts'
import {
  type CarriedDrawing,
  type CarriedPicture,
  type ScopeSnapshot,
  holdsWorkBeyondItsName,
  nodeAt,
  nodesOf,
  snapshotOf,
} from './readScopes.ts'
import type { ImageRepository, ScopesAndImages, ScopeState } from './repositories.ts'

/** The scopes at the addresses with their pictures; nothing for one that is not there or does not read. */
export async function readWhole(
  { scopes, images }: ScopesAndImages,
  addresses: readonly string[],
): Promise<(ScopeSnapshot | undefined)[]> {
  const { root } = await scopes.tree()
  const wholeAt = async (address: string) => {
    const node = nodeAt(root, address)
    const state = node && (await scopes.state(node.id))
    return state && wholeOf(images, state)
  }
  return Promise.all(addresses.map((address) => wholeAt(address).catch(() => undefined)))
}

/** Every scope from an address down, whole. One that does not read refuses them all: none is left out unsaid. */
export async function everyScope(
  { scopes, images }: ScopesAndImages,
  from = ROOT_SCOPE,
): Promise<ScopeSnapshot[]> {
  const { root, unreadable = [] } = await scopes.tree()
  const top = nodeAt(root, from)
  if (!top) throw new ShellError('shell.scopeGone')

  const nodes = nodesOf(top)
  const states = await Promise.all(nodes.map(({ id }) => scopes.state(id)))
  const unread = [
    ...unreadable.filter((address) => isWithinScope(address, from)),
    ...nodes.filter((_, at) => !states[at] || states[at].unreadable).map(({ address }) => address),
  ]
  if (unread.length > 0) {
    const paths = unread.map((address) => address || '/').join(', ')
    throw new ShellError('shell.exportUnreadable', { paths })
  }

  const wanted = nodes.flatMap((node, at) => {
    const state = states[at]!
    return node.address !== ROOT_SCOPE || holdsWorkBeyondItsName(state, node) ? [state] : []
  })
  return Promise.all(wanted.map((state) => wholeOf(images, state)))
}

async function wholeOf(images: ImageRepository, state: ScopeState): Promise<ScopeSnapshot> {
  const imageLibrary = await carriedOf(images, state.id, state.images)
  const drawingPictures = await drawingPicturesOf(images, state.id, state.model)
  return {
    ...snapshotOf(state),
    ...(imageLibrary.length > 0 && { imageLibrary }),
    ...(drawingPictures.length > 0 && { drawingPictures }),
  }
}

/** The pictures of a library; those whose bytes are gone are left out. */
export async function carriedOf(
  images: ImageRepository,
  scope: string,
  library: readonly ImageEntry[],
): Promise<CarriedPicture[]> {
  const carried: CarriedPicture[] = []
  for (const { name: file } of library) {
    const picture = await images.bytes(scope, file)
    if (picture) carried.push({ file, url: dataUrlOf(picture) })
  }
  return carried
}

/** The rendered pictures that a model's drawings show. */
export async function drawingPicturesOf(
  images: ImageRepository,
  scope: string,
  { diagrams }: Pick<StoredModel, 'diagrams'>,
): Promise<CarriedDrawing[]> {
  const carried: CarriedDrawing[] = []
  for (const address of new Set(drawingPictureAddresses(diagrams))) {
    const picture = await images.bytesAt(scope, address)
    if (picture) carried.push({ address, url: dataUrlOf({ ...picture, mediaType: 'image/svg+xml' }) })
  }
  return carried
}
