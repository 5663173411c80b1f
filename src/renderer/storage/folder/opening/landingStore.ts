import { browserDatabase } from '#renderer/host/browserStorage.ts'

import { IndexedDbStore } from '../../transactions/indexedDbStore.ts'
import { keyOf } from '../../transactions/shelfKeys.ts'
import type { TransactionalStore } from '../../transactions/transactionalStore.ts'
import type { BegunLanding, LandingStore } from './folderOpening.ts'

/** The database of this browser, or of the desktop's own pages. */
export function storeHere(): TransactionalStore | undefined {
  const database = browserDatabase()
  return database && new IndexedDbStore(database)
}

/** Keeps what is landing in the folder of this key. */
export function landingStore(store: TransactionalStore, folderKey: () => Promise<string>): LandingStore {
  const key = async () => keyOf(await folderKey(), 'landing', '')
  return {
    async read() {
      const at = await key()
      const begun = await store.transaction(['folderData'], 'read', (tx) => tx.get('folderData', at))
      return begun as BegunLanding | undefined
    },
    async write(begun) {
      const at = await key()
      await store.transaction(['folderData'], 'write', async (tx) => {
        if (begun) tx.put('folderData', at, begun)
        else tx.delete('folderData', at)
      })
    },
  }
}
