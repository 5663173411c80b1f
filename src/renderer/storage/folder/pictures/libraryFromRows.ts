import { isPlainRecord } from '#renderer/model/lists/plainData.ts'
import { type ImageEntry, imageEntryRefusal } from '#renderer/model/pictures/pictureEntry.ts'
import {
  imageMediaType,
  imageName,
  imageNameKey,
  imageNameOfFile,
  isImageFile,
} from '#renderer/model/pictures/pictureNames.ts'
import { byId } from '#shared/order.ts'

import type { HandleStamp } from '../handles/directoryHandle.ts'
import type { StampedPicture } from '../opening/folderOpening.ts'

/** The header lists the pictures of its scope under this key. */
export const LIBRARY_KEY = 'images'

/** A picture of a scope, and the file inside its pictures folder that holds it. */
export interface LibraryItem {
  readonly entry: ImageEntry
  readonly file: string
}

export type PictureLibrary = readonly LibraryItem[]

/** A file that was found in a pictures folder. */
export interface PictureFile {
  readonly file: string
  readonly stamp?: HandleStamp
}

export interface PictureSource {
  readonly files: readonly PictureFile[]
  /** Reads the file; nothing where it does not read. */
  describe(file: PictureFile, name: string): Promise<ImageEntry | undefined>
  /** What is remembered of the file as it stands now; nothing for one that nobody looked at. */
  seen?(file: PictureFile): StampedPicture | 'changed' | undefined
  /** Takes the entry for what the file holds, unread. */
  trust?(file: PictureFile, entry: ImageEntry): void
}

/** The header's rows that can name a picture. They come from outside, so each is checked. */
export function rowsOf(held: unknown): LibraryItem[] {
  if (!Array.isArray(held)) return []
  return held.filter(isPlainRecord).flatMap(({ file, ...entry }) => {
    if (imageEntryRefusal(entry)) return []
    const named = entry as unknown as ImageEntry
    return [{ entry: named, file: typeof file === 'string' && isImageFile(file) ? file : named.name }]
  })
}

/** The listed pictures whose files are there, then every other picture that lies in the folder. */
export async function libraryFromRows(
  rows: readonly LibraryItem[],
  source: PictureSource,
): Promise<PictureLibrary> {
  const onDisk = new Map(source.files.map((found) => [imageName(found.file), found]))
  const library: LibraryItem[] = []
  const taken = new Set<string>()
  const named = new Set<PictureFile>()
  for (const row of rows) {
    const found = onDisk.get(imageName(row.file))
    if (!found) continue
    named.add(found)
    taken.add(imageNameKey(row.entry.name))
    library.push({ entry: await rowAsFile(row, found, source), file: found.file })
  }

  const others = source.files.filter((found) => !named.has(found))
  for (const found of others.toSorted((one, other) => byId(one.file, other.file))) {
    const name = imageNameOfFile(found.file, taken)
    const seen = source.seen?.(found)
    const entry =
      seen && seen !== 'changed'
        ? entryFrom(name, imageMediaType(name) ?? '', seen)
        : await source.describe(found, name)
    if (entry) library.push({ entry, file: found.file })
  }
  return library
}

/** The file decides where it is known to differ from its row; it is read only where it may. */
async function rowAsFile(row: LibraryItem, found: PictureFile, source: PictureSource): Promise<ImageEntry> {
  const { entry } = row
  const seen = source.seen?.(found)
  if (seen && seen !== 'changed') {
    return seen.contentAddress === entry.contentAddress ? entry : entryFrom(entry.name, entry.mediaType, seen)
  }

  const size = found.stamp?.size
  if (!seen && (size === undefined || size === entry.size)) {
    source.trust?.(found, entry)
    return entry
  }
  return (await source.describe(found, entry.name)) ?? entry
}

const entryFrom = (
  name: string,
  mediaType: string,
  { contentAddress, size, width, height }: StampedPicture,
): ImageEntry => ({ name, mediaType, contentAddress, size, width, height })

/** The files of names and the names of files, where the first library to know one decides. */
export function pictureFiles(...libraries: readonly PictureLibrary[]) {
  const items = libraries.toReversed().flat()
  const names = new Map(items.map(({ entry, file }) => [imageName(file), entry.name]))
  const files = new Map(items.map(({ entry, file }) => [entry.name, file]))
  return {
    nameOf: (file: string) => names.get(imageName(file)),
    fileOf: (name: string) => files.get(name),
  }
}

/** Every folder that holds one of the files, as it is spelled there. */
export function foldersOf(files: readonly string[]): Map<string, string> {
  const folders = new Map<string, string>()
  for (const file of files) {
    const segments = file.split('/')
    for (let depth = 1; depth < segments.length; depth += 1) {
      const folder = segments.slice(0, depth).join('/')
      if (!folders.has(imageNameKey(folder))) folders.set(imageNameKey(folder), folder)
    }
  }
  return folders
}

/**
 * The file for a new picture. Its folders take the spelling of those that are there, since a disk that ignores letter
 * case would not make a second one; folders that are new join the known ones.
 */
export function fileFor(name: string, folders: Map<string, string>): string {
  const segments = name.split('/')
  let above = ''
  for (const segment of segments.slice(0, -1)) {
    const wanted = above === '' ? segment : `${above}/${segment}`
    const known = folders.get(imageNameKey(wanted))
    if (known === undefined) folders.set(imageNameKey(wanted), wanted)
    const spelled = known?.split('/').at(-1) ?? segment
    above = above === '' ? spelled : `${above}/${spelled}`
  }
  return above === '' ? segments.at(-1)! : `${above}/${segments.at(-1)!}`
}
