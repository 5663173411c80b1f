import { browserDatabase, openStore } from '#renderer/host/browserStorage.ts'
import {
  type PageIdentity,
  type PageServices,
  pageOf,
  pagesGone,
  pageServices,
} from '#renderer/storage/heldSteps/openPages.ts'
import { oneByOne } from '#shared/oneByOne.ts'

import {
  holdsWork,
  joined,
  NOTHING_KEPT,
  type QueueRecord,
  type QueueStore,
  queueRecordIn,
} from './queueRecord.ts'

const DATABASE = 'tolmar.hosted'
const STORE = 'queues'

interface BrowserQueueSettings {
  readonly database?: { readonly factory: IDBFactory } | undefined
  readonly services?: PageServices
  readonly page?: PageIdentity
}

/**
 * Keeps the work in the browser's database, a record for each page: two tabs on one server would write over each
 * other's. A new page takes over what those left that are no longer open.
 */
export function browserQueue({
  database = browserDatabase(),
  services = pageServices(),
  page = pageOf(services),
}: BrowserQueueSettings = {}): QueueStore {
  const opened = database
    ? openStore(database.factory, DATABASE, STORE)
    : Promise.reject(new Error('no database here'))
  // Whoever uses it hears of the failure.
  opened.catch(() => {})
  const inTurn = oneByOne()

  async function takeOver(key: string): Promise<QueueRecord> {
    const connection = await opened.catch(() => undefined)
    if (!connection) return NOTHING_KEPT
    const keys = await transact(connection, 'readonly', (store) => answerOf(store.getAllKeys()))
    const pages = keys.flatMap((kept) => {
      const [queue, id] = Array.isArray(kept) ? kept : []
      return queue === key && typeof id === 'string' && id !== page.id ? [id] : []
    })
    // The question comes back only after this page's own lock is held, so nobody takes over what it writes.
    const gone = await pagesGone(new Set(pages), page, services)
    return transact(connection, 'readwrite', async (store) => {
      const own = [key, page.id]
      let record = queueRecordIn(await answerOf(store.get(own)))
      for (const left of [key, ...[...gone].map((id) => [key, id])]) {
        record = joined(queueRecordIn(await answerOf(store.get(left))), record)
        store.delete(left)
      }
      const inOrder = {
        pending: record.pending.toSorted(byTime),
        resolutions: record.resolutions.toSorted(byTime),
      }
      store.put(inOrder, own)
      return inOrder
    })
  }

  return {
    read: (key) => inTurn(() => takeOver(key)),
    write: (key, record) =>
      inTurn(async () => {
        const connection = await opened.catch((cause: unknown) => {
          if (holdsWork(record)) throw cause
        })
        if (connection) {
          await transact(connection, 'readwrite', (store) => {
            const kept = answerOf(store.put(record, [key, page.id]))
            // Left to commit by itself, it would be abandoned where the page goes first.
            store.transaction.commit()
            return kept
          })
        }
      }),
  }
}

const byTime = (one: { readonly at: number }, other: { readonly at: number }) => one.at - other.at

/** Answers once all is on disk. */
async function transact<Answer>(
  database: IDBDatabase,
  mode: IDBTransactionMode,
  work: (store: IDBObjectStore) => Promise<Answer>,
): Promise<Answer> {
  const transaction = database.transaction(STORE, mode)
  const ended = new Promise<void>((resolve, reject) => {
    transaction.oncomplete = () => resolve()
    transaction.onabort = () => reject(transaction.error ?? new Error('the transaction was abandoned'))
  })
  const [answer] = await Promise.all([work(transaction.objectStore(STORE)), ended])
  return answer
}

function answerOf<Answer>(request: IDBRequest<Answer>): Promise<Answer> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error ?? new Error('the database did not answer'))
  })
}
