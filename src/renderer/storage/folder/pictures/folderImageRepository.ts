/*
 * Answers questions about pictures from two sources: the library that the tree reads for a scope,
 * and the bytes that were put but may not be on disk yet. `put` only checks and stages, so a
 * picture shows up in `list` and `find` once the library has a row for it. Bytes can be asked for
 * by name, which needs such a row, or by content address, which also works before there is one.
 */
import { contentAddressOf } from '#renderer/model/pictures/contentAddress.ts'
import { mediaTypeOfBytes } from '#renderer/model/pictures/mediaTypeOfBytes.ts'
import type { ImageEntry } from '#renderer/model/pictures/pictureEntry.ts'
import { imageFolderOf, imageNameRefusal } from '#renderer/model/pictures/pictureNames.ts'
import type { ImageRepository, PictureBytes, Refused } from '#renderer/model/repositories/repositories.ts'
import { byId } from '#shared/order.ts'

import { drawingPictureFile } from '../../folderFormat/diagrams/pictureFiles.ts'
import { bytesAt } from '../handles/folderFiles.ts'
import type { FolderScopes } from '../scopes/folderScopes.ts'
import { picturePath } from './folderPictures.ts'
import type { PictureStaging } from './pictureStaging.ts'

/** The pictures of scopes in a folder. Bytes that are put reach the disk with the write that names them. */
export class FolderImageRepository implements ImageRepository {
  readonly id = 'folder'
  readonly #tree: FolderScopes
  readonly #staging: PictureStaging

  constructor(tree: FolderScopes, staging: PictureStaging) {
    this.#tree = tree
    this.#staging = staging
  }

  async put(
    scope: string,
    name: string,
    bytes: Uint8Array,
  ): Promise<{ readonly contentAddress: string } | Refused> {
    // The name is checked but not stored. The bytes are staged by scope and content address, and
    // the caller needs that address to name the picture in a later write.
    const refused = imageNameRefusal(name)
    if (refused) return { refused }
    if (!(await this.#tree.resolve(scope))) return { refused: 'shell.scopeGone', scope }

    const contentAddress = await contentAddressOf(new Uint8Array(bytes))
    this.#staging.put(scope, contentAddress, bytes)
    return { contentAddress }
  }

  async list(scope: string, folder: string) {
    const entries = await this.#entries(scope)
    // The slash at the end keeps the folder `a` from matching `ab/x.png`. The top folder has no
    // prefix, so every name lies within it.
    const within = folder === '' ? '' : `${folder}/`
    // Finds the folders directly below this one. Within `a/`, the name `a/b/c.png` is cut at the
    // first slash after the prefix and gives `a/b`, while `a/x.png` has no further slash and drops
    // out. Several pictures may give the same folder, hence the set below.
    const deeper = entries
      .filter(({ name }) => name.startsWith(within) && name.slice(within.length).includes('/'))
      .map(({ name }) => name.slice(0, name.indexOf('/', within.length)))
    return {
      images: entries
        .filter(({ name }) => imageFolderOf(name) === folder)
        .toSorted((one, other) => byId(one.name, other.name)),
      imageFolders: [...new Set(deeper)].toSorted(byId),
    }
  }

  async find(scope: string, name: string): Promise<ImageEntry | undefined> {
    return (await this.#entries(scope)).find((entry) => entry.name === name)
  }

  async bytes(scope: string, name: string): Promise<PictureBytes | undefined> {
    const held = await this.#tree.libraryAt(scope)
    const item = held?.library.find(({ entry }) => entry.name === name)
    if (!held || !item) return undefined
    const { mediaType, contentAddress } = item.entry
    // The file comes first. Staged bytes step in where the library names a picture whose file is
    // not there.
    const bytes =
      (await bytesAt(this.#tree.root, picturePath(held.node.address, item.file))) ??
      this.#staging.get(scope, contentAddress)
    return bytes && { mediaType, bytes }
  }

  async bytesAt(scope: string, contentAddress: string): Promise<PictureBytes | undefined> {
    // Staged bytes come first, because a picture that was just put may have no row yet. Without a
    // row its media type has to be told from the bytes.
    const staged = this.#staging.get(scope, contentAddress)
    if (staged) return { mediaType: mediaTypeOfBytes(staged), bytes: staged }

    const held = await this.#tree.libraryAt(scope)
    if (!held) return undefined
    const { root } = this.#tree
    const item = held.library.find(({ entry }) => entry.contentAddress === contentAddress)
    const bytes = item && (await bytesAt(root, picturePath(held.node.address, item.file)))
    if (bytes) return { mediaType: item.entry.mediaType, bytes }

    // Pictures of drawings are not in the library, so their file is looked for under a name
    // derived from the address. That name proves nothing about the content: the bytes are hashed
    // again, and a file that was cut short or edited counts as not found.
    const file = drawingPictureFile(contentAddress)
    const drawn = file === undefined ? undefined : await bytesAt(root, picturePath(held.node.address, file))
    const isWhole = drawn && (await contentAddressOf(drawn)) === contentAddress
    return isWhole ? { mediaType: 'image/svg+xml', bytes: drawn } : undefined
  }

  /**
   * Hands out copies, so that a caller who alters an entry does not alter the library. A scope
   * without a library gives an empty list.
   */
  async #entries(scope: string): Promise<readonly ImageEntry[]> {
    const held = await this.#tree.libraryAt(scope)
    return held?.library.map(({ entry }) => ({ ...entry })) ?? []
  }
}
