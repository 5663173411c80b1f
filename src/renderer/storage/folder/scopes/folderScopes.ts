import { isWithinScope, ROOT_SCOPE, scopeFilePath } from '#renderer/model/kinds/scopePaths.ts'
import type { IndexedModel } from '#renderer/model/repositories/indexedModel.ts'
import { SCOPE_FORMAT_VERSION } from '#shared/files/scopeFormatVersion.ts'
import type { OneByOne } from '#shared/oneByOne.ts'
import { byId } from '#shared/order.ts'
import { ShellError } from '#shared/words/shellError.ts'

import type { FolderSnapshot } from '../../folderFormat/folderSnapshot.ts'
import { jsonRecordIn } from '../../folderFormat/jsonIn.ts'
import { SCOPE_FILE } from '../../folderFormat/layout.ts'
import { isOlderHeader, OLDER_GROUP_FILE, OLDER_SCOPE_FILE } from '../../folderFormat/olderHeader.ts'
import { headerUnreadable, scopeSummaryFrom } from '../../folderFormat/scopeHeader.ts'
import { type DirectoryHandleLike, freshly } from '../handles/directoryHandle.ts'
import { entriesOf, folderAt, textAt } from '../handles/folderFiles.ts'
import type { FolderPlaces, FolderStamps, LandingStore, LocalStore } from '../opening/folderOpening.ts'
import { storeInMemory } from '../opening/localStore.ts'
import { FolderPictures } from '../pictures/folderPictures.ts'
import { LIBRARY_KEY, type PictureFile, type PictureLibrary } from '../pictures/libraryFromRows.ts'
import { FileSystemScopeStore, type FoundHeader } from './folderScopeStore.ts'
import { turnsFor } from './folderTurns.ts'
import { declaredId, declaredInBroken, identityAt } from './scopeIdentity.ts'
import type { Diagnostics } from './scopeReading.ts'
import { type FolderNode, type FolderState, revisionOf, stateFrom } from './scopeState.ts'

export interface FolderTree {
  /** Those above before those below; the organisation is always the first. */
  readonly nodes: readonly FolderNode[]
  /** The addresses whose folder or header would not read. */
  readonly unreadable: readonly string[]
}

/** One scope, read whole. */
export interface FolderRead {
  readonly node: FolderNode
  readonly state: FolderState
  /** Nothing for an organisation whose folder has no header yet. */
  readonly snapshot: FolderSnapshot | undefined
  readonly library: PictureLibrary
  /** What lies in its pictures folder. */
  readonly files: readonly PictureFile[]
  /** The revision of its files without the pictures. */
  readonly stored?: string
}

/**
 * The scopes of one folder as all its repositories see them: by their identity, wherever their folders lie. Every write
 * to the folder goes through `serial`, for a folder has no transactions.
 */
export class FolderScopes {
  readonly root: DirectoryHandleLike
  readonly diagnostics: Diagnostics
  readonly store: FileSystemScopeStore
  readonly pictures: FolderPictures
  readonly serial: OneByOne
  /** By identity: scopes that have no file yet, and get them all with their first work. */
  readonly awaited = new Map<string, FolderNode>()
  readonly #places: LocalStore<FolderPlaces>
  /** By identity: where a walk last found it. An organisation without a header is not among them. */
  readonly #found = new Map<string, string>()
  /** By identity: where it last read whole. A walk goes by headers alone, and may have found another folder since. */
  readonly #readAt = new Map<string, string>()
  /** The places as they are stored. */
  #kept: string | undefined

  constructor(
    root: DirectoryHandleLike,
    diagnostics: Diagnostics,
    places: LocalStore<FolderPlaces> = storeInMemory(),
    stamps: LocalStore<FolderStamps> = storeInMemory(),
    landing?: LandingStore,
  ) {
    this.root = root
    this.diagnostics = diagnostics
    this.store = new FileSystemScopeStore(root, diagnostics, 'apart', landing)
    this.pictures = new FolderPictures(root, diagnostics, stamps)
    this.serial = turnsFor(root.name)
    this.#places = places
  }

  async walk(dated = false): Promise<FolderTree> {
    const { headers, unreadable } = await this.store.headers(dated)
    // It may have gone while it was read.
    await this.#isThere()

    const found = headers.toSorted((one, other) => byId(one.path, other.path))
    const later = found.filter((header) => header.current && !nodeFrom(header)).map(({ path }) => path)
    const read = found.flatMap((header) => nodeFrom(header) ?? [])
    if (read[0]?.address !== ROOT_SCOPE) {
      const isUnread = [...unreadable, ...later].includes(ROOT_SCOPE)
      const header = found.find(({ path }) => path === ROOT_SCOPE)
      read.unshift({ ...this.#bareRoot(), ...(isUnread && this.#unreadRoot(header)) })
    }
    const nodes = this.#identified(read)

    for (const { id, address, summary } of nodes) if (!summary.unnamed) this.#found.set(id, address)
    await this.#keepPlaces()
    return { nodes, unreadable: [...new Set([...unreadable, ...later])].toSorted(byId) }
  }

  async resolve(id: string): Promise<FolderNode | undefined> {
    const awaited = this.awaited.get(id)
    if (awaited) return awaited
    const address = this.#found.get(id) ?? (id === identityAt(ROOT_SCOPE) ? ROOT_SCOPE : undefined)
    const node = address === undefined ? undefined : await this.nodeAt(address)
    if (node?.id === id) return node
    return (await this.walk()).nodes.find((each) => each.id === id)
  }

  /** From its header alone, which has to be one of today's form. */
  async nodeAt(address: string): Promise<FolderNode | undefined> {
    const text = await textAt(this.root, scopeFilePath(address, SCOPE_FILE))
    if (text === undefined) {
      return address === ROOT_SCOPE && !(await this.#hasOlderHeader()) ? this.#bareRoot() : undefined
    }
    return nodeFrom({ path: address, text, current: true })
  }

  /** Nothing where no scope has this identity, or its files make none: `whyMissing` tells which. */
  async read(id: string): Promise<FolderRead | undefined> {
    const node = await this.resolve(id)
    if (!node) return undefined
    const { address } = node
    const snapshot = node.summary.unnamed ? undefined : await this.store.load(address)
    if (!snapshot && !node.summary.unnamed) return undefined

    const { library, files } = await this.pictures.libraryOf(address, snapshot?.carried?.[LIBRARY_KEY])
    const revision = revisionOf(address, snapshot?.revision, library)
    this.#readAt.set(id, address)
    return {
      node,
      state: stateFrom(node, snapshot, library, revision),
      snapshot,
      library,
      files,
      ...(snapshot && { stored: snapshot.revision }),
    }
  }

  /** The pictures of a scope, without reading the rest of it. */
  async libraryAt(
    id: string,
  ): Promise<{ readonly node: FolderNode; readonly library: PictureLibrary } | undefined> {
    const node = await this.resolve(id)
    if (!node) return undefined
    const { library } = await this.pictures.libraryOf(node.address, node.header[LIBRARY_KEY])
    return { node, library }
  }

  /**
   * A folder that has gone may come back, with a drive or a connection, and a header that a merge broke is mended;
   * a scope that was removed does not come back.
   */
  async whyMissing(id: string): Promise<ShellError> {
    const [away, gone] = [new ShellError('shell.folderUnavailable'), new ShellError('shell.scopeGone')]
    try {
      await this.#isThere()
    } catch {
      return away
    }
    const address = this.#readAt.get(id) ?? this.#found.get(id)
    if (address === undefined) return gone
    if (address === ROOT_SCOPE) return this.#readAt.has(id) ? away : gone
    if (!(await folderAt(freshly(this.root), address))) return away

    const files = scopeFilePath(address, SCOPE_FILE)
    const text = await textAt(freshly(this.root), files)
    if (!headerUnreadable(text)) return gone
    return isLater(text)
      ? new ShellError('shell.laterNotReplaced')
      : new ShellError('folder.unreadInTheWay', { files })
  }

  /** What the index tells of each scope, by its address. A folder that never held one may stay closed to us. */
  async models(): Promise<ReadonlyMap<string, IndexedModel>> {
    const held = (path: string) => [...this.#found.values()].some((address) => isWithinScope(address, path))
    const models = await this.store.models(held)
    return new Map(models.map(({ path, model }) => [path, model]))
  }

  /** A scope was made or moved here, so that nobody has to look for it. */
  nowAt(id: string, address: string): void {
    this.awaited.delete(id)
    this.#found.set(id, address)
    this.#readAt.delete(id)
  }

  /** These scopes were removed, and are looked for no more. */
  async letGo(ids: readonly string[]): Promise<void> {
    for (const id of ids) {
      this.awaited.delete(id)
      this.#found.delete(id)
      this.#readAt.delete(id)
    }
    // Else the next opening would take a folder that was emptied here for one that is away.
    await this.#keepPlaces()
  }

  /** Of several folders that claim one identity, that at its known place keeps it, else the first. */
  #identified(nodes: readonly FolderNode[]): FolderNode[] {
    const keepers = new Map<string, string>()
    for (const { id, address } of nodes) {
      if (!keepers.has(id) || this.#found.get(id) === address) keepers.set(id, address)
    }
    return nodes.map((node) =>
      keepers.get(node.id) === node.address ? node : { ...node, id: identityAt(node.address) },
    )
  }

  /**
   * Without this look, a drive that was unplugged would be an organisation that holds nothing. It may leave an empty
   * folder in its place, also for the next opening.
   */
  async #isThere() {
    await this.#recall()
    const entries = await entriesOf(this.root).catch(() => undefined)
    if (!entries || (entries.length === 0 && this.#found.size > 0)) {
      throw new ShellError('shell.folderUnavailable')
    }
  }

  async #hasOlderHeader(): Promise<boolean> {
    await this.#isThere()
    for (const name of [OLDER_SCOPE_FILE, OLDER_GROUP_FILE]) {
      if (isOlderHeader(name, (await textAt(this.root, name)) ?? '')) return true
    }
    return false
  }

  #bareRoot(): FolderNode {
    return bareNode(identityAt(ROOT_SCOPE), ROOT_SCOPE, this.root.name)
  }

  /** Its history and all that names it hold on to the identity that it had. */
  #unreadRoot(header: FoundHeader | undefined): Pick<FolderNode, 'id' | 'unread'> {
    const bare = identityAt(ROOT_SCOPE)
    const found = [...this.#found].flatMap(([id, address]) =>
      address === ROOT_SCOPE && id !== bare ? [id] : [],
    )
    const known = found.length === 1 ? found[0] : undefined
    return {
      id: declaredInBroken(header?.text ?? '') ?? known ?? bare,
      unread: isLater(header?.text) ? 'later' : 'broken',
    }
  }

  /** Places from an earlier opening, where this one has found nothing newer. */
  async #recall() {
    if (this.#kept !== undefined) return
    const places = (await this.#places.read().catch(() => undefined)) ?? {}
    for (const [id, address] of Object.entries(places)) if (!this.#found.has(id)) this.#found.set(id, address)
    this.#kept = JSON.stringify(places)
  }

  async #keepPlaces() {
    const places = Object.fromEntries([...this.#found].toSorted(([one], [other]) => byId(one, other)))
    const text = JSON.stringify(places)
    if (text === this.#kept) return
    this.#kept = text
    try {
      await this.#places.write(places)
    } catch (cause) {
      const message = 'where the scopes were found could not be kept'
      this.diagnostics.report({ level: 'warn', where: 'folder', message, cause })
    }
  }
}

/** A scope without any file. */
export function bareNode(id: string, address: string, name: string): FolderNode {
  const summary = { path: address, name, unnamed: true as const, diagrams: 0, children: [] }
  return { id, address, header: {}, summary }
}

function isLater(header: string | undefined): boolean {
  const { version } = jsonRecordIn(header) ?? {}
  return typeof version === 'number' && version > SCOPE_FORMAT_VERSION
}

/** Nothing for a header that this version does not read. */
function nodeFrom({ path, text, current, updatedAt }: FoundHeader): FolderNode | undefined {
  const summary = scopeSummaryFrom(text, path)
  if (!summary) return undefined
  const header = jsonRecordIn(text) ?? {}
  return {
    id: (current && declaredId(header)) || identityAt(path),
    address: path,
    header,
    summary,
    ...(updatedAt !== undefined && { updatedAt }),
  }
}
