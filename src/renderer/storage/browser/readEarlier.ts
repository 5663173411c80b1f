/*
 * Turns the work in the browser's texts into scopes that a store can take. For each path the
 * snapshot is loaded, its picture library is decoded and renamed, and the model's references then
 * follow the new names. Pictures have to come before the model, since they yield the map from old
 * names to new. What cannot come along is gathered in `left`, so one unreadable text or picture
 * does not hold up the rest.
 */
import type { KeyValueStore } from '#renderer/host/browserStorage.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { isPlainRecord, isText } from '#renderer/model/lists/plainData.ts'
import { imageEntryOf, imageEntryRefusal } from '#renderer/model/pictures/pictureEntry.ts'
import { ALLOWED_TYPES, imageMediaType, imageNameOfFile } from '#renderer/model/pictures/pictureNames.ts'
import { readDataUrl } from '#renderer/model/repositories/dataUrl.ts'

import { namesInText } from '../folderFormat/records/namesInDocuments.ts'
import type { BroughtScope } from '../kept/broughtWork.ts'
import { type EarlierSnapshot, WebStorageScopeStore, pathsIn } from './webStorageScopeStore.ts'

export interface EarlierReading {
  /** Every scope that read, in the order of their paths. */
  readonly scopes: readonly BroughtScope[]
  /**
   * Keyed by path, and kept in the note so that a later start can tell which texts have changed.
   */
  readonly seen: Readonly<Record<string, Seen>>
  /**
   * A scope that lost only some pictures is here and in `scopes`; an unread one is here alone and
   * has no entry in `seen`.
   */
  readonly left: readonly Left[]
}

/** Which text of a scope was read. */
export interface Seen {
  readonly revision?: string
  readonly updatedAt?: string
}

/** What could not be brought over. */
export type Left =
  | { readonly path: string; readonly why: 'unread' }
  | { readonly path: string; readonly why: 'pictures'; readonly pictures: readonly string[] }

/** All the work that earlier versions kept in the browser's texts. It stays there as it is. */
export async function readEarlier(storage: KeyValueStore): Promise<EarlierReading> {
  const store = new WebStorageScopeStore(storage)
  const scopes: BroughtScope[] = []
  const seen: Record<string, Seen> = {}
  const left: Left[] = []

  for (const path of pathsOf(storage)) {
    const snapshot = await store.load(path)
    if (!snapshot) {
      left.push({ path, why: 'unread' })
      continue
    }
    // A field the snapshot lacks is left out, not set to undefined; with neither, the entry is an
    // empty record.
    const { revision, updatedAt } = snapshot
    seen[path] = {
      ...(revision !== undefined && { revision }),
      ...(updatedAt !== undefined && { updatedAt }),
    }
    const pictures = await picturesOf(snapshot.imageLibrary)
    scopes.push(broughtOf(snapshot, pictures))
    if (pictures.left.length > 0) left.push({ path, why: 'pictures', pictures: pictures.left })
  }
  return { scopes, seen, left }
}

function pathsOf(storage: KeyValueStore): readonly string[] {
  try {
    // Listing can throw where the browser refuses its storage. No paths then makes an empty
    // reading, and the start goes on.
    return pathsIn(storage)
  } catch {
    return []
  }
}

interface Pictures {
  readonly images: BroughtScope['content']['images']
  readonly bytes: BroughtScope['bytes']
  /** The new name of each old file. */
  readonly names: ReadonlyMap<string, string>
  readonly left: readonly string[]
}

async function picturesOf(library: unknown): Promise<Pictures> {
  const read = { images: [], bytes: [], names: new Map<string, string>(), left: [] as string[] }
  if (library === undefined) return read
  // A library that is no list has no file names to tell, so one empty name stands for all of it.
  if (!Array.isArray(library)) return { ...read, left: [''] }

  // Filled here and put over `read` at the end, while `names` and `left` are changed in place.
  const [images, bytes]: [Pictures['images'][number][], Pictures['bytes'][number][]] = [[], []]
  // Shared by the whole library, so that files which come down to the same name still get
  // different ones.
  const taken = new Set<string>()
  for (const entry of library as readonly unknown[]) {
    // An entry that is no record yields neither field and ends in `left` under an empty name.
    const { file, url } = isPlainRecord(entry) ? entry : {}
    const picture = isText(file) && isText(url) ? readDataUrl(url) : undefined
    // A picture exists only where `file` is text, which is what makes the casts of `file` hold.
    const name = picture && imageNameOfFile(withExtension(file as string, picture.mediaType), taken)
    const image = picture && name && (await imageEntryOf(name, picture.bytes))
    if (!picture || !image || imageEntryRefusal(image)) {
      read.left.push(isText(file) ? file : '')
      continue
    }
    images.push(image)
    bytes.push({ contentAddress: image.contentAddress, bytes: picture.bytes })
    // Should a file name occur twice, both images are kept and references follow the later one.
    read.names.set(file as string, image.name)
  }
  return { ...read, images, bytes }
}

/** The file named by what it holds, since earlier versions did not look into it. */
function withExtension(file: string, mediaType: string): string {
  const extension = new Map<string, string>(Object.entries(ALLOWED_TYPES)).get(mediaType)
  // A name that already fits the type is kept, and so is one whose type is not among the allowed.
  if (extension === undefined || imageMediaType(file) === mediaType) return file
  const dot = file.lastIndexOf('.')
  // Only a dot after the last slash starts an extension: for a PNG, `my logo.jpg` becomes `my
  // logo.png`, and `a.b/logo` becomes `a.b/logo.png`.
  const stem = dot > file.lastIndexOf('/') ? file.slice(0, dot) : file
  return `${stem}.${extension}`
}

function broughtOf(snapshot: EarlierSnapshot, { images, bytes, names }: Pictures): BroughtScope {
  // The library and the revision are taken out so that the rest does not carry them into the
  // content; `updatedAt` travels beside it.
  const { path, model, updatedAt, imageLibrary: _library, revision: _revision, ...description } = snapshot
  return {
    address: path,
    content: { ...description, model: withPicturesNamed(model, names), images },
    bytes,
    ...(updatedAt !== undefined && { updatedAt }),
  }
}

/** The model with every reference to a picture, in whatever text it stands, under the picture's new name. */
function withPicturesNamed(model: StoredModel, names: ReadonlyMap<string, string>): StoredModel {
  // Where every picture kept its name the model is returned as the same object, without a walk.
  const isMoved = [...names].some(([file, name]) => file !== name)
  return isMoved ? (renamed(model) as StoredModel) : model

  function renamed(value: unknown): unknown {
    // A picture that was left out has no entry in `names`, so the lookup gives undefined for it.
    if (isText(value)) return namesInText(value, (file) => names.get(file))
    if (Array.isArray(value)) return value.map(renamed)
    if (!isPlainRecord(value)) return value
    // Only values are walked; field names stay, even where one looks like a reference.
    return Object.fromEntries(Object.entries(value).map(([field, held]) => [field, renamed(held)]))
  }
}
