import type {
  KeySpan,
  Mode,
  Shelf,
  Transaction,
  TransactionalStore,
} from '../../transactions/transactionalStore.ts'

type Request = (stores: (shelf: string) => IDBObjectStore) => readonly IDBRequest[]

interface Noted {
  readonly shelves: readonly Shelf[]
  readonly mode: Mode
  readonly requests: Request[]
}

/** Notes what is asked of a store, so that the bare database can be asked the same. */
export function notedStore(store: TransactionalStore) {
  let noted: Noted[] = []
  const noting: TransactionalStore = {
    transaction(shelves, mode, work) {
      const requests: Request[] = []
      noted.push({ shelves, mode, requests })
      return store.transaction(shelves, mode, (tx) => work(notedTransaction(tx, requests)))
    },
  }
  return {
    store: noting,
    /** All that was asked since the last call. */
    taken() {
      const taken = noted
      noted = []
      return taken
    },
  }
}

function notedTransaction(tx: Transaction, requests: Request[]): Transaction {
  return {
    get(shelf, key) {
      requests.push((storeOf) => [storeOf(shelf).get(key)])
      return tx.get(shelf, key)
    },
    range(shelf, range) {
      const { limit, reverse } = range
      requests.push((storeOf) => {
        const store = storeOf(shelf)
        if (reverse) return [store.openCursor(spanOf(range), 'prev')]
        return [store.getAllKeys(spanOf(range), limit), store.getAll(spanOf(range), limit)]
      })
      return tx.range(shelf, range)
    },
    put(shelf, key, value) {
      requests.push((storeOf) => [storeOf(shelf).put(value, key)])
      tx.put(shelf, key, value)
    },
    delete(shelf, key) {
      requests.push((storeOf) => [storeOf(shelf).delete(key)])
      tx.delete(shelf, key)
    },
    deleteRange(shelf, span) {
      requests.push((storeOf) => {
        const keys = spanOf(span)
        return keys ? [storeOf(shelf).delete(keys)] : []
      })
      tx.deleteRange(shelf, span)
    },
  }
}

function spanOf({ from, below }: KeySpan): IDBKeyRange | undefined {
  if (from === undefined) return below === undefined ? undefined : IDBKeyRange.upperBound(below, true)
  return below === undefined ? IDBKeyRange.lowerBound(from) : IDBKeyRange.bound(from, below, false, true)
}

/** Each read waits for the one before, as what it asks for may depend on that. */
export async function askAgain(database: IDBDatabase, noted: readonly Noted[]): Promise<void> {
  for (const { shelves, mode, requests } of noted) {
    const transaction =
      mode === 'write'
        ? database.transaction(shelves, 'readwrite', { durability: 'strict' })
        : database.transaction(shelves, 'readonly')
    const ended = new Promise((resolve, reject) => {
      transaction.oncomplete = resolve
      transaction.onabort = () => reject(transaction.error ?? new Error('a measured transaction was ended'))
    })
    for (const request of requests) {
      await Promise.all(request((shelf) => transaction.objectStore(shelf)).map(answered))
    }
    await ended
  }
}

function answered(request: IDBRequest): Promise<unknown> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error ?? new Error('a measured request was refused'))
  })
}
