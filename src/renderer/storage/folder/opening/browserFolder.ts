import { byId } from '#shared/order.ts'

import { keyOf, prefix } from '../../transactions/shelfKeys.ts'
import type { KeySpan, Transaction, TransactionalStore } from '../../transactions/transactionalStore.ts'
import type { DirectoryHandleLike } from '../handles/directoryHandle.ts'

/** What a tab keeps for a folder: its memories, what the person prefers, and its history. */
export type FolderKind =
  | 'step'
  | 'place'
  | 'stamp'
  | 'person'
  | 'ref'
  | 'commit'
  | 'seq'
  | 'tree'
  | 'object'
  | 'size'
  | 'tag'

interface FolderRecord {
  readonly handle: DirectoryHandleLike
  readonly seq: number
}

interface Named {
  readonly name: string
  readonly value: unknown
}

/** The count of the records made so far. */
const COUNT_KEY = '#seq'

/** What this browser keeps for a folder that a person has granted to a tab. It stays after the tab has closed. */
export class BrowserFolder {
  readonly store: TransactionalStore
  readonly #handle: DirectoryHandleLike
  readonly #isThis: (kept: DirectoryHandleLike) => Promise<boolean>
  #key: Promise<string> | undefined

  constructor(
    store: TransactionalStore,
    handle: DirectoryHandleLike,
    isThis = async (kept: DirectoryHandleLike) => (await kept.isSameEntry?.(handle)) ?? false,
  ) {
    this.store = store
    this.#handle = handle
    this.#isThis = isThis
  }

  /** Tells this folder from every other one, also from those of the same name. */
  folderKey(): Promise<string> {
    this.#key ??= this.#findKey().catch((cause: unknown) => {
      this.#key = undefined
      throw cause
    })
    return this.#key
  }

  async keyOf(kind: FolderKind, name = ''): Promise<string> {
    return keyOf(await this.folderKey(), kind, name)
  }

  /** The range of all values of one kind. */
  async kind(kind: FolderKind): Promise<KeySpan> {
    return prefix(await this.keyOf(kind))
  }

  /** Every value of one kind, in the order of their names. */
  async all(kind: FolderKind): Promise<readonly Named[]> {
    const [span, { length }] = [await this.kind(kind), await this.keyOf(kind)]
    const entries = await this.store.transaction(['folderData'], 'read', (tx) => tx.range('folderData', span))
    return entries.map(({ key, value }) => ({ name: key.slice(length), value }))
  }

  /** The values of these names, but for those that are not held. */
  async held(kind: FolderKind, names: Iterable<string>): Promise<ReadonlyMap<string, unknown>> {
    const keys = await Promise.all(
      [...new Set(names)].map(async (name) => [name, await this.keyOf(kind, name)] as const),
    )
    return this.store.transaction(['folderData'], 'read', async (tx) => {
      const values = await Promise.all(keys.map(([, key]) => tx.get('folderData', key)))
      return new Map(
        keys.flatMap(([name], at) => (values[at] === undefined ? [] : [[name, values[at]] as const])),
      )
    })
  }

  /** Of tabs that open a folder at once, all settle on the record that was made first. */
  async #findKey(): Promise<string> {
    const known = await this.#match()
    if (known !== undefined) return known

    const key = crypto.randomUUID()
    await this.store.transaction(['folders'], 'write', async (tx: Transaction) => {
      const seq = Number((await tx.get('folders', COUNT_KEY)) ?? 0) + 1
      tx.put('folders', COUNT_KEY, seq)
      tx.put('folders', key, { handle: this.#handle, seq } satisfies FolderRecord)
    })
    return (await this.#match()) ?? key
  }

  async #match(): Promise<string | undefined> {
    const entries = await this.store.transaction(['folders'], 'read', (tx) => tx.range('folders', {}))
    const records = entries
      .filter(({ key }) => key !== COUNT_KEY)
      .map(({ key, value }) => ({ key, ...(value as FolderRecord) }))
      .toSorted((one, other) => one.seq - other.seq || byId(one.key, other.key))
    for (const { key, handle } of records) {
      if (await this.#isThis(handle).catch(() => false)) return key
    }
    return undefined
  }
}
