/*
 * Holds the memory store and the browser database store to the same behaviour by running one set
 * of cases against both. Each case opens a store of its own, mostly filled through `holding`, runs
 * a work, and often reads the shelf back in a later transaction to see what landed. The last test
 * stands outside that set and checks how shelf keys are built and ranged.
 */
import { IDBFactory, IDBKeyRange } from 'fake-indexeddb'
import { describe, expect, test } from 'vitest'

import { IndexedDbStore } from './indexedDbStore.ts'
import { MemoryStore } from './memoryStore.ts'
import { keyOf, numberIn, ofScope, sequenceKey } from './shelfKeys.ts'
import type { Entry, ReadRange, Transaction, TransactionalStore } from './transactionalStore.ts'

describe.each([
  { where: 'memory', open: (): TransactionalStore => new MemoryStore() },
  {
    where: 'the browser database',
    // A new factory for each store means an empty database each time, so no case sees the rows of
    // another.
    open: () => new IndexedDbStore({ factory: new IDBFactory(), keyRange: IDBKeyRange }),
  },
])('a store in $where', ({ open }) => {
  async function holding(...keys: string[]) {
    const store = open()
    await store.transaction(['people'], 'write', async (tx) => {
      for (const key of keys) tx.put('people', key, key.toUpperCase())
    })
    return store
  }

  const all = (store: TransactionalStore) =>
    store.transaction(['people'], 'read', (tx) => tx.range('people', {}))

  const keysOf = (entries: readonly Entry[]) => entries.map(({ key }) => key).join(' ')

  test.each<{ reads: string; writes?: (tx: Transaction) => void; range: ReadRange; keys: string }>([
    { reads: 'keys from a bound on, before another', range: { from: 'b', below: 'd' }, keys: 'b c' },
    { reads: 'the highest first', range: { reverse: true, limit: 2 }, keys: 'd c' },
    { reads: 'nothing from an empty span', range: { from: 'b', below: 'b' }, keys: '' },
    { reads: 'nothing to a limit of none', range: { limit: 0 }, keys: '' },
    {
      reads: 'past its own deletion, up to the limit',
      // Both a and b lie within the first two stored rows, so a read of just two rows would come
      // back one short after the deletion.
      writes: (tx) => tx.delete('people', 'b'),
      range: { limit: 2 },
      keys: 'a c',
    },
    {
      reads: 'its own new key in its place',
      writes: (tx) => tx.put('people', 'aa', 1),
      range: { limit: 2 },
      keys: 'a aa',
    },
    {
      reads: 'its own new key first, when the highest come first',
      // The new key lies above every stored one, so it must take a place within the limit and push
      // c out.
      writes: (tx) => tx.put('people', 'e', 1),
      range: { limit: 2, reverse: true },
      keys: 'e d',
    },
    {
      reads: 'past a range it deleted, with a key put back',
      // The span removes a, b and c; the later put brings b back, and d was never inside, as
      // `below` is exclusive.
      writes: (tx) => {
        tx.deleteRange('people', { below: 'd' })
        tx.put('people', 'b', 1)
      },
      range: { limit: 2 },
      keys: 'b d',
    },
  ])('a range reads $reads', async ({ writes, range, keys }) => {
    const store = await holding('a', 'b', 'c', 'd')
    const read = await store.transaction(['people'], 'write', async (tx) => {
      writes?.(tx)
      return tx.range('people', range)
    })
    expect(keysOf(read)).toBe(keys)
  })

  test('a work reads its own writes in their order, and all of them land', async () => {
    const store = await holding('old')
    const value = { list: [1] }
    const seen = await store.transaction(['people'], 'write', async (tx) => {
      tx.put('people', 'k1', 1)
      tx.put('people', 'k2', 2)
      // An empty span object has no bounds, so this removes the stored `old` as well as k1 and k2;
      // only the put after it survives.
      tx.deleteRange('people', {})
      tx.put('people', 'k2', value)
      // Changed after the put, so both the read and the landed row must still show the list as
      // [1].
      value.list.push(2)
      return [await tx.get('people', 'k1'), await tx.get('people', 'k2'), await tx.get('people', 'old')]
    })
    expect(seen).toEqual([undefined, { list: [1] }, undefined])
    expect(await all(store)).toEqual([{ key: 'k2', value: { list: [1] } }])
  })

  test('a work that fails leaves every shelf as it was, and the next one runs', async () => {
    const store = await holding('a')
    const failing = store.transaction(['people'], 'write', async (tx) => {
      tx.put('people', 'b', 1)
      // Waiting here lets the work fail after an answer has been delivered, with one write made
      // before it and one after.
      await tx.get('people', 'a')
      tx.delete('people', 'a')
      throw new Error('no')
    })
    // Asked for while the failing work is still unsettled, so this also shows that a failure does
    // not hold up what comes after it.
    const next = all(store)
    await expect(failing).rejects.toThrow('no')
    expect(keysOf(await next)).toBe('a')
  })

  test('works that write the same key wait for one another', async () => {
    const store = open()
    const addOne = () =>
      store.transaction(['people'], 'write', async (tx) => {
        const count = Number((await tx.get('people', 'count')) ?? 0)
        // A second wait between reading and writing gives the works room to interleave. If they
        // did, several could read the same count and the total would fall short of 3.
        await tx.range('people', {})
        tx.put('people', 'count', count + 1)
      })
    await Promise.all([addOne(), addOne(), addOne()])
    expect(await all(store)).toEqual([{ key: 'count', value: 3 }])
  })

  test.each<{ what: string; mode: 'read' | 'write'; work: (tx: Transaction) => unknown; name: string }>([
    {
      what: 'a call after waiting on something else',
      mode: 'write',
      work: async (tx) => {
        // The timer fires in a later task that delivers no answer of the transaction, so the call
        // after it comes too late.
        await new Promise((resolve) => setTimeout(resolve, 5))
        await tx.get('people', 'a')
      },
      name: 'TransactionInactiveError',
    },
    {
      what: 'a shelf it was not asked for',
      mode: 'write',
      // A shelf that exists in the list of shelves, but was not named when this transaction was
      // asked for.
      work: (tx) => tx.get('scopes', 'a'),
      name: 'NotFoundError',
    },
    {
      what: 'a write while reading',
      mode: 'read',
      work: (tx) => tx.put('people', 'a', 1),
      name: 'ReadOnlyError',
    },
  ])('refuses $what', async ({ mode, work, name }) => {
    const store = await holding('a')
    // The async wrapper turns an error thrown at once, as `put` does, into a rejection like that
    // of `get`.
    await expect(store.transaction(['people'], mode, async (tx) => work(tx))).rejects.toMatchObject({ name })
    expect(keysOf(await all(store))).toBe('a')
  })

  test('refuses every call once the work has answered', async () => {
    const store = open()
    const ended = await store.transaction(['people'], 'write', async (tx) => ({ tx }))
    // `put` returns no promise, so its refusal must be thrown at the call itself.
    expect(() => ended.tx.put('people', 'a', 1)).toThrow(
      expect.objectContaining({ name: 'TransactionInactiveError' }),
    )
    expect(await all(store)).toEqual([])
  })
})

// The range for a runs from "a" plus the separator to "a" plus the next character, which leaves
// out a1 and b. Padding to 16 digits puts 9 before 10, where plain text would put 10 first. As
// `keys` is written in sorted order, the comparison checks order as well as membership.
test('keys of one scope lie in one range that no other scope shares, and numbers sort as numbers', () => {
  const { from = '', below = '' } = ofScope('a')
  const keys = [keyOf('a', ''), keyOf('a', 9), keyOf('a', 10), keyOf('a', 'z/é.png')]
  expect(
    [...keys, keyOf('a1', 'x'), keyOf('b', '')].toSorted().filter((k) => k >= from && k < below),
  ).toEqual(keys)
  // A bare sequence key has no separator, so the whole of it is read as the last part.
  expect([numberIn(keyOf('a', 10)), numberIn(sequenceKey(7))]).toEqual([10, 7])
})
