/*
 * Gives a work its reads from an IndexedDB transaction and holds its writes back. Reads ask the
 * browser and then lay the gathered writes over the answer, so a work sees what it has put or
 * deleted itself. When the work is done, send issues the writes in their order as the
 * transaction's last requests. After send or close, further reads and writes throw.
 */
import {
  type Entry,
  type KeySpan,
  type Mode,
  type ReadRange,
  type Transaction,
  inactive,
  readOnly,
} from './transactionalStore.ts'
import { TransactionWrites } from './transactionWrites.ts'

/** Makes the browser's ranges of keys. */
export type KeyRanges = Pick<typeof IDBKeyRange, 'bound' | 'lowerBound' | 'upperBound'>

/** Writes wait for the end of the work, so that a work that fails leaves no trace. */
export class DatabaseTransaction implements Transaction {
  readonly #transaction: IDBTransaction
  readonly #stores: ReadonlyMap<string, IDBObjectStore>
  readonly #mode: Mode
  readonly #keyRange: KeyRanges
  readonly #writes = new TransactionWrites()
  #hasAnswered = false

  constructor(transaction: IDBTransaction, mode: Mode, keyRange: KeyRanges) {
    this.#transaction = transaction
    // Looked up once, at the start. The send method takes the stores from here, because #shelf
    // refuses as soon as the work has answered.
    this.#stores = new Map(
      [...transaction.objectStoreNames].map((name) => [name, transaction.objectStore(name)]),
    )
    this.#mode = mode
    this.#keyRange = keyRange
  }

  async get(shelf: string, key: string): Promise<unknown> {
    const stored = await answerOf(this.#shelf(shelf).get(key))
    return this.#writes.over(shelf, key, stored)
  }

  async range(shelf: string, range: ReadRange): Promise<readonly Entry[]> {
    const store = this.#shelf(shelf)
    // The browser is asked for whatever range TransactionWrites passes to the callback, which need
    // not be the one the work named.
    return this.#writes.range(shelf, range, (asked) => read(store, this.#spanOf(asked), asked))
  }

  put(shelf: string, key: string, value: unknown): void {
    this.#writable(shelf)
    this.#writes.put(shelf, key, value)
  }

  delete(shelf: string, key: string): void {
    this.#writable(shelf)
    this.#writes.delete(shelf, key)
  }

  deleteRange(shelf: string, span: KeySpan): void {
    this.#writable(shelf)
    this.#writes.deleteRange(shelf, span)
  }

  close(): void {
    this.#hasAnswered = true
  }

  /** The transaction's last requests: the browser lands them together, or none. */
  send(): void {
    // Closed first, so that no write can join the list while it is being sent.
    this.close()
    for (const write of this.#writes.inOrder) {
      const store = this.#stores.get(write.shelf)!
      // The kinds of write are told apart by which key is present, not by its value. A span open
      // at both ends has no key range and means the whole shelf, hence the clear.
      if ('span' in write) {
        const span = this.#spanOf(write.span)
        if (span) store.delete(span)
        else store.clear()
      } else if ('value' in write) store.put(write.value, write.key)
      else store.delete(write.key)
    }
  }

  #writable(shelf: string): void {
    // Called for its checks alone: a work that has answered, or a shelf outside the transaction,
    // fails here before the mode is looked at.
    this.#shelf(shelf)
    if (this.#mode === 'read') throw readOnly()
  }

  #shelf(name: string): IDBObjectStore {
    if (this.#hasAnswered) throw inactive('the work has answered')
    return this.#stores.get(name) ?? this.#transaction.objectStore(name)
  }

  /**
   * The lower end is included and the upper one is not: from 'a' below 'b' takes 'a' and 'ab' but
   * leaves out 'b'.
   */
  #spanOf({ from, below }: KeySpan): IDBKeyRange | undefined {
    if (from === undefined) return below === undefined ? undefined : this.#keyRange.upperBound(below, true)
    return below === undefined
      ? this.#keyRange.lowerBound(from)
      : this.#keyRange.bound(from, below, false, true)
  }
}

function answerOf<Answer>(request: IDBRequest<Answer>): Promise<Answer> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })
}

async function read(
  store: IDBObjectStore,
  span: IDBKeyRange | undefined,
  { reverse = false, limit }: ReadRange,
): Promise<readonly Entry[]> {
  // With a limit, getAll would give the first entries of the span, and turning those round would
  // not make them the last ones.
  if (reverse && limit !== undefined) return lastIn(store, span, limit)
  // A cursor would have the browser answer once for each entry.
  const [keys, values] = await Promise.all([
    answerOf(store.getAllKeys(span, limit)),
    answerOf<unknown[]>(store.getAll(span, limit)),
  ])
  const entries = keys.map((key, at) => ({ key: key as string, value: values[at] }))
  return reverse ? entries.toReversed() : entries
}

/** The browser hands out whole ranges only from their start. */
function lastIn(
  store: IDBObjectStore,
  span: IDBKeyRange | undefined,
  limit: number,
): Promise<readonly Entry[]> {
  return new Promise((resolve, reject) => {
    const entries: Entry[] = []
    const request = store.openCursor(span, 'prev')
    request.onerror = () => reject(request.error ?? new Error('the database refused a range'))
    request.onsuccess = () => {
      const cursor = request.result
      if (cursor) entries.push({ key: cursor.key as string, value: cursor.value })
      // Each continue fires onsuccess again with the next entry. A null cursor means the span has
      // run out, and fewer entries than the limit are handed back.
      if (cursor && entries.length < limit) cursor.continue()
      else resolve(entries)
    }
  })
}
