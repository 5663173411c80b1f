/*
 * Keeps the pictures of scopes in the source's store. Bytes lie under scope and content address,
 * while library rows lie under scope and name and carry the address, so reading by name takes two
 * steps in one transaction. Storing puts down the bytes alone and hands back the address; a name
 * shows up in listings only through a library row.
 */
import { contentAddressOf } from '#renderer/model/pictures/contentAddress.ts'
import { mediaTypeOfBytes } from '#renderer/model/pictures/mediaTypeOfBytes.ts'
import type { ImageEntry } from '#renderer/model/pictures/pictureEntry.ts'
import { imageFolderOf, imageNameRefusal } from '#renderer/model/pictures/pictureNames.ts'
import type { ImageRepository, PictureBytes, Refused } from '#renderer/model/repositories/repositories.ts'
import { byId } from '#shared/order.ts'

import { bytesPut } from '../history/namedPictures.ts'
import { keyOf, ofScope, prefix } from '../transactions/shelfKeys.ts'
import type { Source } from './source.ts'

export class KeptImages implements ImageRepository {
  readonly id: string
  readonly #source: Source

  constructor(source: Source) {
    this.id = source.id
    this.#source = source
  }

  async put(
    scope: string,
    name: string,
    given: Uint8Array,
  ): Promise<{ readonly contentAddress: string } | Refused> {
    const refused = imageNameRefusal(name)
    if (refused) return { refused }

    // A copy of its own: the store would keep the whole buffer that the bytes are a part of.
    const bytes = given.slice()
    // Worked out before the write begins, so the transaction does not have to wait for it.
    const contentAddress = await contentAddressOf(bytes)
    const now = Date.now()
    return this.#source.write(async (tx) => {
      // Asked in the same transaction as the puts, so that no bytes are stored under a scope that
      // is already gone.
      if (!(await tx.get('scopes', scope))) return { refused: 'shell.scopeGone', scope }
      tx.put('bytes', keyOf(scope, contentAddress), bytes)
      await bytesPut(tx, scope, contentAddress, now)
      return { contentAddress }
    })
  }

  list(scope: string, folder: string) {
    return this.#source.read(async (tx) => {
      const within = folder === '' ? '' : `${folder}/`
      const entries = (await tx.range('library', prefix(keyOf(scope, within)))).map(({ value }) => value)
      const deeper = entries.filter(({ name }) => name.slice(within.length).includes('/'))
      // Cuts each deeper name at the first slash after the folder: in 'a', the name 'a/b/c/d.png'
      // gives 'a/b'. Several pictures may give the same folder, hence the set below.
      const folders = deeper.map(({ name }) => name.slice(0, name.indexOf('/', within.length)))
      return {
        images: entries.filter(({ name }) => imageFolderOf(name) === folder),
        imageFolders: [...new Set(folders)].toSorted(byId),
      }
    })
  }

  find(scope: string, name: string): Promise<ImageEntry | undefined> {
    return this.#source.read((tx) => tx.get('library', keyOf(scope, name)))
  }

  bytes(scope: string, name: string): Promise<PictureBytes | undefined> {
    return this.#source.read(async (tx) => {
      const entry = await tx.get('library', keyOf(scope, name))
      const bytes = entry && (await tx.get('bytes', keyOf(scope, entry.contentAddress)))
      return bytes && { mediaType: entry.mediaType, bytes }
    })
  }

  bytesAt(scope: string, contentAddress: string): Promise<PictureBytes | undefined> {
    return this.#source.read(async (tx) => {
      const bytes = await tx.get('bytes', keyOf(scope, contentAddress))
      if (!bytes) return undefined
      // Bytes may be here before a library row names them; their media type is then told from the
      // bytes themselves.
      const library = await tx.range('library', ofScope(scope))
      const entry = library.find(({ value }) => value.contentAddress === contentAddress)?.value
      return { mediaType: entry?.mediaType ?? mediaTypeOfBytes(bytes), bytes }
    })
  }
}
