import { imagesUsedIn } from '../documents/imagesUsedIn.ts'
import { textsIn } from '../lists/plainData.ts'
import type { ImageEntry } from '../pictures/pictureEntry.ts'
import { imageNameKey } from '../pictures/pictureNames.ts'
import type { LogoEntry } from '../scopes/scopeContent.ts'
import { changeScope } from './changeScopes.ts'
import type { ScopeSnapshot } from './readScopes.ts'
import type { ScopesAndImages } from './repositories.ts'
import { keptAt } from './scopeWork.ts'
import { repositoryBeneath } from './watchRepositories.ts'

type Library = Pick<ScopeSnapshot, 'id' | 'images' | 'logoLibrary'>

/** The pictures of the open scope, whose session says what its library holds. */
export interface OpenLibrary {
  readonly images: ScopesAndImages['images']
  library(): Library
  take(pictures: readonly ImageEntry[]): void
}

interface Brings {
  /** The path of the open scope. */
  readonly scope: string
  readonly scopes: ScopesAndImages['scopes']
  readonly pictures: OpenLibrary
}

/**
 * Has pictures and logos in a library before the texts and elements arrive that show them. Given what is to be written,
 * by path, and the scopes as they were read, between which it goes.
 */
export async function bringPictures(
  { scope, scopes, pictures }: Brings,
  read: readonly ScopeSnapshot[],
  written: ReadonlyMap<string, unknown>,
): Promise<void> {
  // The open scope comes first: mostly the texts are from there, and another may have a picture of the same name.
  const libraries = new Map<string, Library>([[scope, pictures.library()]])
  for (const each of read) if (each.path !== scope) libraries.set(each.path, each)
  // Another try would keep a picture, and leave the text where it is.
  const images = repositoryBeneath(pictures.images)
  const from = [...libraries.values()]

  for (const [path, said] of written) {
    const texts = textsIn(said)
    const coming = await copiedInto(libraries.get(path), texts, { images, from })
    if (path === scope) {
      if (coming.length > 0) pictures.take(coming)
      continue
    }
    const logos = logosNamedIn(texts, from)
    if (coming.length + logos.length === 0) continue
    await changeScope(repositoryBeneath(scopes), path, (now) => [
      ...joining(now, coming),
      ...logosJoining(now, logos),
    ])
  }
}

/** Copies the pictures that the texts show and the library lacks out of others. Answers their entries. */
async function copiedInto(
  reached: Library | undefined,
  texts: readonly string[],
  { images, from }: Pick<ScopesAndImages, 'images'> & { readonly from: readonly Library[] },
): Promise<readonly ImageEntry[]> {
  const lacking = new Set(texts.flatMap((text) => [...imagesUsedIn(text)]))
  for (const { name } of reached?.images ?? []) lacking.delete(imageNameKey(name))
  if (!reached || lacking.size === 0) return []

  const coming: ImageEntry[] = []
  for (const { id, images: library } of from) {
    for (const picture of library) {
      if (!lacking.delete(imageNameKey(picture.name))) continue
      const found = await images.bytesAt(id, picture.contentAddress)
      if (!found) continue
      const contentAddress = keptAt(await images.put(reached.id, picture.name, found.bytes))
      coming.push({ ...picture, contentAddress })
    }
  }
  return coming
}

/** Of several libraries with a logo of one key the first has it. */
function logosNamedIn(texts: readonly string[], from: readonly Library[]): readonly LogoEntry[] {
  return from
    .flatMap(({ logoLibrary }) => logoLibrary)
    .filter(({ key }, at, all) => texts.includes(key) && all.findIndex((each) => each.key === key) === at)
}

function joining({ images }: ScopeSnapshot, coming: readonly ImageEntry[]) {
  const held = new Set(images.map(({ name }) => imageNameKey(name)))
  return coming
    .filter(({ name }) => !held.has(imageNameKey(name)))
    .map((image) => ({ type: 'image.add', image }))
}

function logosJoining({ logoLibrary }: ScopeSnapshot, coming: readonly LogoEntry[]) {
  const held = new Set(logoLibrary.map(({ key }) => key))
  const lacking = coming.filter(({ key }) => !held.has(key))
  if (lacking.length === 0) return []
  return [{ type: 'scope.describe', patch: { logoLibrary: [...logoLibrary, ...lacking] } }]
}
