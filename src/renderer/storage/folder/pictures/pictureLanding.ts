import { drawingPictureAddresses } from '#renderer/model/drawings/drawingViews.ts'
import { scopeFilePath } from '#renderer/model/kinds/scopePaths.ts'
import { contentAddressOf } from '#renderer/model/pictures/contentAddress.ts'
import type { ImageEntry } from '#renderer/model/pictures/pictureEntry.ts'
import { imageName, imageNameKey } from '#renderer/model/pictures/pictureNames.ts'
import type { Refused } from '#renderer/model/repositories/repositories.ts'
import type { ScopeContent } from '#renderer/model/scopes/scopeContent.ts'
import type { Step } from '#renderer/model/scopes/scopeSteps.ts'
import { reasonOf } from '#shared/words/reasonOf.ts'

import { drawingPictureAddress, drawingPictureFile } from '../../folderFormat/diagrams/pictureFiles.ts'
import { DIAGRAMS_FOLDER, IMAGES_FOLDER } from '../../folderFormat/layout.ts'
import { bytesAt, createAt, filesUnder, folderAt, removeAt, writeAt } from '../handles/folderFiles.ts'
import type { BegunFile } from '../opening/folderOpening.ts'
import { printOf } from '../scopes/begunLanding.ts'
import type { FolderRead, FolderScopes } from '../scopes/folderScopes.ts'
import { picturePath } from './folderPictures.ts'
import {
  fileFor,
  foldersOf,
  LIBRARY_KEY,
  type LibraryItem,
  type PictureLibrary,
  rowsOf,
} from './libraryFromRows.ts'
import type { PictureStaging } from './pictureStaging.ts'

/** The picture that a step adds; nothing for any other step. */
function addedBy({ command }: Step): Partial<ImageEntry> | undefined {
  return command.type === 'image.add'
    ? (Object((command as { image?: unknown }).image) as ImageEntry)
    : undefined
}

/**
 * The content that steps begin from. A picture whose file a stopped write left behind is in the library already: the
 * step that adds it has still to land, and must not find its name taken.
 */
export function startOf({ state, node, library }: FolderRead, steps: readonly Step[]): ScopeContent {
  const {
    id: _id,
    address: _address,
    revision: _revision,
    updatedAt: _at,
    unreadable: _un,
    unread: _left,
    ...content
  } = state
  const added = steps.flatMap((step) => addedBy(step) ?? [])
  if (added.length === 0) return content

  const listed = new Set(rowsOf(node.header[LIBRARY_KEY]).map(({ entry }) => entry.name))
  const leftBehind = library.filter(
    ({ entry }) =>
      !listed.has(entry.name) &&
      added.some(
        ({ name, contentAddress }) => name === entry.name && contentAddress === entry.contentAddress,
      ),
  )
  const names = new Set(leftBehind.map(({ entry }) => entry.name))
  return { ...content, images: content.images.filter(({ name }) => !names.has(name)) }
}

/** The first picture whose bytes are nowhere, with the step that names it. */
export function bytesMissing(
  { node, library }: FolderRead,
  staging: PictureStaging,
  images: readonly ImageEntry[],
  steps: readonly Step[],
): { readonly stepId?: string } | undefined {
  const held = new Set(library.map(({ entry }) => entry.contentAddress))
  const missing = images.find(
    ({ contentAddress }) => !held.has(contentAddress) && !staging.has(node.id, contentAddress),
  )
  if (!missing) return undefined
  const step = steps.find((each) => addedBy(each)?.contentAddress === missing.contentAddress)
  return step ? { stepId: step.stepId } : {}
}

/** The library that a write leaves: each picture keeps its file, and a new one is filed under its name. */
export function nextLibrary(was: PictureLibrary, entries: readonly ImageEntry[]): PictureLibrary {
  const files = new Map(was.map(({ entry, file }) => [entry.name, file]))
  const folders = foldersOf(was.map(({ file }) => file))
  const names = new Set(entries.map(({ name }) => name))
  const freed = new Map(
    was.filter(({ entry }) => !names.has(entry.name)).map(({ file }) => [imageNameKey(file), file]),
  )
  return entries.map((entry): LibraryItem => {
    const held = files.get(entry.name)
    if (held !== undefined) return { entry, file: held }
    const file = fileFor(entry.name, folders)
    return { entry, file: freed.get(imageNameKey(file)) ?? file }
  })
}

/** What a write is to leave of one scope. */
export interface PicturesToLand {
  readonly read: FolderRead
  readonly library: PictureLibrary
  /** The pictures of its drawings, by their content addresses. */
  readonly drawn: ReadonlySet<string>
}

export const drawnIn = ({ model }: Pick<ScopeContent, 'model'>): ReadonlySet<string> =>
  new Set(drawingPictureAddresses(model.diagrams))

function leavingFrom({ read, library, drawn }: PicturesToLand): PictureLibrary {
  const kept = new Set(library.map(({ file }) => imageName(file)))
  return read.library.filter(
    ({ entry, file }) => !kept.has(imageName(file)) && !drawn.has(entry.contentAddress),
  )
}

/** The picture files of one write. They come before the rows that name them, and go after: a stop leaves no row alone. */
export class PictureLanding {
  readonly #tree: FolderScopes
  readonly #staging: PictureStaging
  /** The files that were written, with what they held; nothing for a new one. */
  readonly #written: { readonly path: string; readonly before?: Uint8Array<ArrayBuffer> }[] = []

  constructor(tree: FolderScopes, staging: PictureStaging) {
    this.#tree = tree
    this.#staging = staging
  }

  /** Whether a drawing's picture has been put and has no file yet. */
  async waits({ read, drawn }: Omit<PicturesToLand, 'library'>): Promise<boolean> {
    for (const contentAddress of drawn) {
      const file = drawingPictureFile(contentAddress)
      if (file === undefined || !this.#staging.has(read.node.id, contentAddress)) continue
      if (!(await this.#bytes(read, file))?.length) return true
    }
    return false
  }

  async bringIn(pictures: PicturesToLand): Promise<Refused | undefined> {
    const { read, library, drawn } = pictures
    for (const item of library) {
      if (!(await this.#picture(read, item))) return { refused: 'shell.scopeMoved', scope: read.node.id }
    }
    for (const contentAddress of drawn) {
      const file = drawingPictureFile(contentAddress)
      const bytes = file === undefined ? undefined : await this.#held(read, contentAddress)
      // By its name, a file that is there already holds these bytes.
      if (bytes) await this.#create(picturePath(read.node.address, file!), bytes)
    }
    return undefined
  }

  /** The write was refused: every file is to be as it was. */
  async putBack(): Promise<void> {
    for (const { path, before } of this.#written.toReversed()) {
      await (before ? writeAt(this.#tree.root, path, before) : removeAt(this.#tree.root, path)).catch(
        () => {},
      )
    }
  }

  /** The pictures that `sweep` will let go of. */
  async leaving({ read, library, drawn }: PicturesToLand): Promise<BegunFile[]> {
    const keys = new Set(library.map(({ file }) => imageNameKey(file)))
    const files = leavingFrom({ read, library, drawn }).filter(({ file }) => !keys.has(imageNameKey(file)))
    return Promise.all(
      files.map(async ({ file }) => {
        const bytes = await this.#bytes(read, file)
        return { path: picturePath(read.node.address, file), ...(bytes && { before: printOf(bytes) }) }
      }),
    )
  }

  /** Lets go of the files that nothing names any more. The scope is written by now, so a failure is only reported. */
  async sweep(pictures: PicturesToLand): Promise<void> {
    await this.#reporting('a picture could not be kept', () => this.#sweepLibrary(pictures))
    await this.#reporting("a drawing's picture could not be let go", () => this.#sweepDrawings(pictures))
  }

  /** Answers false where somebody else has put another file in its place meanwhile. */
  async #picture(read: FolderRead, { entry, file }: LibraryItem): Promise<boolean> {
    const { contentAddress } = entry
    const listed = read.files.some((each) => each.file === file)
    const held = read.library.find((item) => item.file === file)
    if (listed && held?.entry.contentAddress === contentAddress) return true

    const bytes = await this.#held(read, contentAddress)
    if (!bytes) return true
    const path = picturePath(read.node.address, file)
    if (listed) {
      const before = await bytesAt(this.#tree.root, path).catch(() => undefined)
      if (!before) return false
      this.#written.push({ path, before })
      // Another picture may be about to take these bytes, and undo may want them back.
      if (held) this.#staging.put(read.node.id, held.entry.contentAddress, before)
      await writeAt(this.#tree.root, path, bytes)
    } else if (!(await this.#create(path, bytes))) {
      const there = await bytesAt(this.#tree.root, path).catch(() => undefined)
      if (!there || (await contentAddressOf(there)) !== contentAddress) return false
    }
    await this.#tree.pictures.written(read.node.address, file, entry)
    return true
  }

  async #create(path: string, bytes: Uint8Array<ArrayBuffer>): Promise<boolean> {
    const isMade = await createAt(this.#tree.root, path, bytes)
    if (!isMade) {
      // A tab that was stopped while it wrote has left an empty file.
      const there = await bytesAt(this.#tree.root, path).catch(() => undefined)
      if (there?.length !== 0) return false
      await writeAt(this.#tree.root, path, bytes)
    }
    this.#written.push({ path })
    return true
  }

  /** The bytes that were put for the scope, or those of a picture that it has. */
  async #held(read: FolderRead, contentAddress: string): Promise<Uint8Array<ArrayBuffer> | undefined> {
    const staged = this.#staging.get(read.node.id, contentAddress)
    if (staged) return staged
    const item = read.library.find(({ entry }) => entry.contentAddress === contentAddress)
    return item && this.#bytes(read, item.file)
  }

  #bytes({ node }: FolderRead, file: string) {
    return bytesAt(this.#tree.root, picturePath(node.address, file)).catch(() => undefined)
  }

  /** Only what the library knew goes: a picture that would not read is in no library, and stays. */
  async #sweepLibrary({ read, library, drawn }: PicturesToLand) {
    const keys = new Map(library.map(({ file }) => [imageNameKey(file), file]))
    const leaving = leavingFrom({ read, library, drawn })
    const isTwin = ({ file }: LibraryItem) => keys.has(imageNameKey(file))
    const now = leaving.some(isTwin) ? await this.#tree.pictures.filesOf(read.node.address) : []
    const names = new Set(now.map(({ file }) => file))
    for (const item of leaving) {
      // A disk that ignores letter case has one file under both names.
      if (isTwin(item) && !names.has(keys.get(imageNameKey(item.file))!)) continue
      await this.#letGo(read, item.file, item.entry.contentAddress)
    }
  }

  async #sweepDrawings({ read, drawn }: PicturesToLand) {
    // A drawing that did not read may show any picture that the others do not.
    if (read.snapshot?.unread?.some((path) => path.startsWith(`${DIAGRAMS_FOLDER}/`))) return
    const folder = await folderAt(this.#tree.root, scopeFilePath(read.node.address, IMAGES_FOLDER))
    const files = folder
      ? await filesUnder(folder, (name, within) => within !== '' || !name.startsWith('.'))
      : []
    for (const { path } of files) {
      const contentAddress = drawingPictureAddress(path)
      if (contentAddress !== undefined && !drawn.has(contentAddress))
        await this.#letGo(read, path, contentAddress)
    }
  }

  /** Undo may name the picture again, so its bytes stay at hand until the folder is closed. */
  async #letGo(read: FolderRead, file: string, contentAddress: string) {
    const bytes = await this.#bytes(read, file)
    if (bytes) this.#staging.put(read.node.id, contentAddress, bytes)
    await removeAt(this.#tree.root, picturePath(read.node.address, file))
  }

  async #reporting(what: string, sweeping: () => Promise<void>) {
    try {
      await sweeping()
    } catch (cause) {
      const message = `${what}: ${reasonOf(cause)}`
      this.#tree.diagnostics.report({ level: 'warn', where: 'folder', message, cause })
    }
  }
}
