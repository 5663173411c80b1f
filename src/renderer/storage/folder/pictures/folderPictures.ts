import { scopeFilePath } from '#renderer/model/kinds/scopePaths.ts'
import { type ImageEntry, imageEntryOf } from '#renderer/model/pictures/pictureEntry.ts'
import { isImageFile } from '#renderer/model/pictures/pictureNames.ts'

import { IMAGES_FOLDER } from '../../folderFormat/layout.ts'
import type { DirectoryHandleLike, HandleStamp } from '../handles/directoryHandle.ts'
import { bytesAt, fileAt, filesUnder, folderAt, stampOf } from '../handles/folderFiles.ts'
import type { FolderStamps, LocalStore, StampedPicture } from '../opening/folderOpening.ts'
import type { Diagnostics } from '../scopes/scopeReading.ts'
import { libraryFromRows, type PictureFile, type PictureLibrary, rowsOf } from './libraryFromRows.ts'

/** Where a picture of a scope lies, from the organisation's folder. */
export const picturePath = (address: string, file: string): string =>
  scopeFilePath(address, `${IMAGES_FOLDER}/${file}`)

/** The pictures of every scope, of which each file is read once and then remembered by its stamp. */
export class FolderPictures {
  readonly #root: DirectoryHandleLike
  readonly #diagnostics: Diagnostics
  readonly #store: LocalStore<FolderStamps>
  #described: Promise<Map<string, StampedPicture>> | undefined
  #isKept = true

  constructor(root: DirectoryHandleLike, diagnostics: Diagnostics, store: LocalStore<FolderStamps>) {
    this.#root = root
    this.#diagnostics = diagnostics
    this.#store = store
  }

  /** The pictures that people keep; those of drawings lie in a folder of their own, whose name begins with a dot. */
  async filesOf(address: string): Promise<PictureFile[]> {
    const folder = await folderAt(this.#root, scopeFilePath(address, IMAGES_FOLDER))
    const found = folder ? await filesUnder(folder, (name) => name.startsWith('.')) : []
    const pictures = found.filter(
      ({ path }) => isImageFile(path) && !path.split('/').some((name) => name.startsWith('.')),
    )
    return Promise.all(
      pictures.map(async ({ path, handle }) => {
        const stamp = await stampOf(handle)
        return { file: path, ...(stamp && { stamp }) }
      }),
    )
  }

  /** The library of a scope whose header lists these rows. */
  async libraryOf(
    address: string,
    rows: unknown,
  ): Promise<{ readonly library: PictureLibrary; readonly files: readonly PictureFile[] }> {
    const files = await this.filesOf(address)
    const described = await this.#read()
    const library = await libraryFromRows(rowsOf(rows), {
      files,
      describe: async ({ file, stamp }, name) => {
        const entry = await this.#describe(address, file, name)
        if (entry) this.#note(described, keyOf(address, file), stamp, entry)
        return entry
      },
      seen: ({ file, stamp }) => {
        const held = described.get(keyOf(address, file))
        if (!held || !stamp) return undefined
        if (stamp.size === 0) return 'changed'
        return isSameStamp(held, stamp) ? held : 'changed'
      },
      trust: ({ file, stamp }, entry) => this.#note(described, keyOf(address, file), stamp, entry),
    })
    await this.#keep(described)
    return { library, files }
  }

  /** Takes note of a file that was just written, so that nobody reads it for what it holds. */
  async written(address: string, file: string, entry: ImageEntry): Promise<void> {
    const handle = await fileAt(this.#root, picturePath(address, file))
    const stamp = handle && (await stampOf(handle))
    const described = await this.#read()
    this.#note(described, keyOf(address, file), stamp, entry)
    await this.#keep(described)
  }

  /** The scope is no longer at this address, nor those below it. */
  async forget(address: string): Promise<void> {
    const described = await this.#read()
    for (const key of described.keys()) {
      if (!key.startsWith(keyOf(address, '')) && !key.startsWith(`${address}/`)) continue
      described.delete(key)
      this.#isKept = false
    }
  }

  /** An empty file is what a tab leaves that was stopped while it wrote a picture: its name is free. */
  async #describe(address: string, file: string, name: string): Promise<ImageEntry | undefined> {
    try {
      const bytes = await bytesAt(this.#root, picturePath(address, file))
      return bytes?.length ? await imageEntryOf(name, bytes) : undefined
    } catch (cause) {
      this.#report('a picture could not be read', cause)
      return undefined
    }
  }

  #note(
    described: Map<string, StampedPicture>,
    key: string,
    stamp: HandleStamp | undefined,
    { contentAddress, width, height }: ImageEntry,
  ) {
    if (!stamp) return
    described.set(key, { ...stamp, contentAddress, width, height })
    this.#isKept = false
  }

  #read() {
    this.#described ??= this.#store.read().then(
      (kept) => new Map(Object.entries(kept ?? {})),
      () => new Map<string, StampedPicture>(),
    )
    return this.#described
  }

  async #keep(described: ReadonlyMap<string, StampedPicture>) {
    if (this.#isKept) return
    this.#isKept = true
    try {
      await this.#store.write(Object.fromEntries(described))
    } catch (cause) {
      this.#report('what was found of the pictures could not be kept', cause)
    }
  }

  #report(message: string, cause: unknown) {
    this.#diagnostics.report({ level: 'warn', where: 'folder', message, cause })
  }
}

const keyOf = (address: string, file: string) => `${address}\0${file}`

const isSameStamp = (one: HandleStamp, other: HandleStamp) =>
  one.size === other.size && one.lastModified === other.lastModified && one.inode === other.inode
