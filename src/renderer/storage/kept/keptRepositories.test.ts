import { IDBFactory, IDBKeyRange } from 'fake-indexeddb'

import { storeContract } from '#test/drivers/storeContract.ts'

import { IndexedDbStore } from '../transactions/indexedDbStore.ts'
import { MemoryStore } from '../transactions/memoryStore.ts'
import { repositoriesIn } from './keptRepositories.ts'

storeContract('memory', async () => {
  const store = new MemoryStore()
  const open = () => repositoriesIn(store, 'memory', 'this session')
  return { repositories: open(), again: async () => open() }
})

storeContract('the browser database', async () => {
  const factory = new IDBFactory()
  const open = () =>
    repositoriesIn(new IndexedDbStore({ factory, keyRange: IDBKeyRange }), 'browser storage', 'this browser')
  return { repositories: open(), again: async () => open() }
})
