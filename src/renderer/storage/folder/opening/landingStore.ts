import { keyOf } from '../../transactions/shelfKeys.ts'
import type { TransactionalStore } from '../../transactions/transactionalStore.ts'
import type { BegunLanding, LandingStore } from './folderOpening.ts'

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
