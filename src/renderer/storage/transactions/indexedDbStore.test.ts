/*
 * Drives IndexedDbStore over an IndexedDB in memory, through upgrades, tabs with other versions,
 * lost connections, full storage and the request to keep what is stored. The factory holds the
 * databases, so two stores over one factory act as two tabs. storeOver pairs a store with a log of
 * its standings, and the tests compare that log with what landed. watchTransactions patches the
 * factory's open, so it has to be called before the store opens the connection that is to be
 * watched.
 */
import { IDBFactory, IDBKeyRange, forceCloseDatabase } from 'fake-indexeddb'
import { expect, test, vi } from 'vitest'

import { ShellError } from '#shared/words/shellError.ts'

import { IndexedDbStore } from './indexedDbStore.ts'

const NAME = 'tolmar.repositories'

/** Opens the database as another tab does, at a version of its own. */
function openedElsewhere(factory: IDBFactory, version: number): Promise<IDBDatabase> {
  // No shelves are made here, so a database first opened this way is empty whatever its version.
  return new Promise((resolve, reject) => {
    const request = factory.open(NAME, version)
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })
}

function storeOver(factory = new IDBFactory()) {
  const store = new IndexedDbStore({ factory, keyRange: IDBKeyRange })
  const standings: string[] = []
  store.onStanding((standing) => standings.push(standing))
  return {
    factory,
    store,
    standings,
    put: (key: string) =>
      store.transaction(['people'], 'write', async (tx) => {
        // The read makes the work wait for the browser once before it puts.
        await tx.get('people', key)
        tx.put('people', key, true)
      }),
    keys: async () =>
      (await store.transaction(['people'], 'read', (tx) => tx.range('people', {}))).map(({ key }) => key),
  }
}

/** Tells of every transaction that a factory's connections begin from now on, before the store has it. */
function watchTransactions(factory: IDBFactory, told: (transaction: IDBTransaction) => void): void {
  // Kept from before the spy is set, as the replacement would otherwise call itself.
  const open = factory.open.bind(factory)
  vi.spyOn(factory, 'open').mockImplementation((...asked) => {
    const request = open(...asked)
    // Added before the request is handed back, so it runs ahead of any success handler of the
    // store, whose first transaction is then already watched.
    request.addEventListener('success', () => {
      const begin = request.result.transaction.bind(request.result)
      request.result.transaction = (...wanted) => {
        const transaction = begin(...wanted)
        told(transaction)
        return transaction
      }
    })
    return request
  })
}

const fails = (key: string) => ({ name: 'ShellError', key })

test('an upgrade adds the missing shelves and keeps what the others hold', async () => {
  const factory = new IDBFactory()
  const older = factory.open(NAME, 3)
  // Only one shelf exists at this older version, so the store has to add the others around it.
  older.onupgradeneeded = () => older.result.createObjectStore('people').put(true, 'a')
  await new Promise((resolve) => (older.onsuccess = resolve))
  older.result.close()

  const { store, keys } = storeOver(factory)
  expect(await keys()).toEqual(['a'])
  // Needs no expectation: a transaction that names a missing shelf would reject and fail the test.
  await store.transaction(['appliedSteps', 'folderData'], 'read', (tx) => tx.range('appliedSteps', {}))
})

test('waits while another tab holds an older version open, and says so', async () => {
  const factory = new IDBFactory()
  const older = await openedElsewhere(factory, 1)
  const { put, standings, keys } = storeOver(factory)
  const waiting = put('a')
  // The older connection takes no notice of the request to give way, so the upgrade stays blocked
  // until the test closes it.
  await vi.waitFor(() => expect(standings).toEqual(['blocked']))
  older.close()
  await waiting
  expect(standings).toEqual(['blocked', 'open'])
  expect(await keys()).toEqual(['a'])
})

test('gives way to a newer version, and from then on asks to be reloaded', async () => {
  const { factory, put, standings } = storeOver()
  await put('a')
  // A higher version opens only once the older connections are closed, so getting past this line
  // shows that the store has let go of its own.
  const newer = await openedElsewhere(factory, 7)
  await expect(put('b')).rejects.toMatchObject(fails('shell.storageReload'))
  expect(standings).toEqual(['reload'])

  // A store that starts after the upgrade never had a connection to lose, and must still end in
  // the same standing.
  const late = storeOver(factory)
  await expect(late.put('c')).rejects.toMatchObject(fails('shell.storageReload'))
  expect(late.standings).toEqual(['reload'])
  newer.close()
})

test.each([
  { times: 'once', losses: 1, failure: undefined, standings: [], keys: ['a', 'b'] },
  {
    times: 'twice',
    losses: 2,
    failure: new ShellError('shell.storageReload'),
    standings: ['reload'],
    keys: ['a'],
  },
])('a connection lost $times in the middle of a work', async ({ losses, failure, standings, keys }) => {
  const tab = storeOver()
  let running: IDBTransaction | undefined
  watchTransactions(tab.factory, (transaction) => (running = transaction))
  await tab.put('a')

  let runs = 0
  const work = tab.store.transaction(['people'], 'write', async (tx) => {
    runs += 1
    tx.put('people', 'b', true)
    // Asked for before the connection goes and awaited after it, so that the loss strikes while a
    // request is under way.
    const read = tx.get('people', 'a')
    // With one loss the second run goes through. With two the second run is lost as well, and the
    // store gives up.
    if (runs <= losses) {
      running!.abort()
      forceCloseDatabase(running!.db as never)
    }
    await read
  })

  // The catch turns a rejection into a value, so one expectation serves both cases: undefined for
  // success, the error for failure.
  await expect(work.catch((cause: unknown) => cause)).resolves.toEqual(failure)
  expect(tab.standings).toEqual(standings)
  // Read through a new store, as the old one may have no connection left. After two losses 'b' is
  // absent, although both runs had put it.
  expect(await storeOver(tab.factory).keys()).toEqual(keys)
})

test('a page whose browser let go of all that was kept asks to be reloaded', async () => {
  const { factory, put, standings } = storeOver()
  let running: IDBTransaction | undefined
  watchTransactions(factory, (transaction) => (running = transaction))
  await put('a')
  forceCloseDatabase(running!.db as never)
  await new Promise((resolve) => (factory.deleteDatabase(NAME).onsuccess = resolve))

  await expect(put('b')).rejects.toMatchObject(fails('shell.storageReload'))
  expect(standings).toEqual(['reload'])
  // The failed put must not have created the database anew, which would pass an empty store off as
  // the old one.
  expect(await factory.databases()).toEqual([])
})

test('a write without room lands nothing and says that the storage is full', async () => {
  const { factory, put, keys } = storeOver()
  let isFull = true
  watchTransactions(factory, (transaction) => {
    if (!isFull) return
    // A transaction hands out the same object store for the same name, so the store's own put
    // meets this replacement.
    transaction.objectStore('people').put = () => {
      throw new DOMException('no room', 'QuotaExceededError')
    }
  })
  await expect(put('a')).rejects.toMatchObject(fails('shell.storageFull'))
  // The watch stays in place for the read that follows, so it has to be switched off first.
  isFull = false
  expect(await keys()).toEqual([])
})

test('a database that never opened fails with the browser’s own error', async () => {
  const factory = new IDBFactory()
  vi.spyOn(factory, 'open').mockImplementation(() => {
    // The error comes out of open itself and not through a request, and must reach the caller
    // without being turned into a ShellError.
    throw new DOMException('not here', 'SecurityError')
  })
  await expect(storeOver(factory).put('a')).rejects.toMatchObject({ name: 'SecurityError' })
})

test('the browser is asked once to keep the storage, and an estimate without a budget says nothing', async () => {
  const persist = vi.fn(async () => true)
  // This persisted answers false throughout, so the true expected after keep has to come from what
  // the store remembers. With a quota of 0 there is nothing to measure the usage against.
  const manager = { persisted: async () => false, persist, estimate: async () => ({ usage: 5, quota: 0 }) }
  const store = new IndexedDbStore({ factory: new IDBFactory(), keyRange: IDBKeyRange, manager })
  expect(await store.persisted()).toBe(false)
  expect([await store.keep(), await store.keep(), await store.persisted()]).toEqual([true, true, true])
  expect(persist).toHaveBeenCalledOnce()
  expect(await store.pressure()).toBeUndefined()
})
