import { browserDatabase } from '#renderer/host/browserStorage.ts'

import { IndexedDbStore } from './indexedDbStore.ts'
import type { TransactionalStore } from './transactionalStore.ts'

/** The database of this browser, or of the desktop's own pages. */
export function storeHere(): TransactionalStore | undefined {
  const database = browserDatabase()
  return database && new IndexedDbStore(database)
}
