/*
 * Checks how `keptPreferences` lays changes over a shared record, using the in-memory store and
 * replacing its `read` or `write` to imitate failures. The cases cover two writers on one store,
 * writes that fail and are carried along, and a store that answers with no record.
 */
import { expect, test } from 'vitest'

import { seamKept } from './fields/widths.ts'
import { InMemoryPreferencesStore } from './inMemoryPreferences.ts'
import { keptPreferences } from './keptPreferences.ts'

test('two tabs that opened with the same preferences keep what each of them chose', async () => {
  const initial = { language: 'nl', density: 'compact', workingDirectory: '/work' }
  const store = new InMemoryPreferencesStore(initial)
  // Both begin from the same record and share one store, as two tabs would; a failed write would
  // end the test.
  const [one, other] = [0, 1].map(() => keptPreferences(store, initial, () => expect.unreachable()))

  await one?.write({ language: 'de' })
  await one?.write(seamKept('frame.tree', 301.6))
  await other?.write(seamKept('frame.aside', 200))
  await other?.write({ workingDirectory: undefined })

  const kept = { language: 'de', density: 'compact', seams: { 'frame.tree': 302, 'frame.aside': 200 } }
  expect(await store.read()).toEqual(kept)
  // The last write of `other` read the store first, so it also knows the language and the seam
  // that `one` chose.
  expect(other?.read()).toEqual(kept)
})

test('a choice that could not be written holds in the page and goes with the next one', async () => {
  const store = new InMemoryPreferencesStore({ language: 'nl' })
  const write = store.write.bind(store)
  let failures = 0
  const kept = keptPreferences(store, { language: 'nl' }, () => failures++)

  store.write = () => Promise.reject(new Error('full'))
  // The change appends to what it is given, so applying it twice to one record would show as [1,
  // 1]. Each read starts again from the stored record, which has no `times` yet, and gives [1].
  await kept.write(({ kept: list }) => ({ kept: { times: [...((list as { times?: [] })?.times ?? []), 1] } }))
  expect(kept.read()).toEqual({ language: 'nl', kept: { times: [1] } })

  await kept.write({ density: 'compact' })

  // Two changes are waiting by now, and the next write lands them together with its own.
  store.write = write
  await kept.write({ themeMode: 'dark' })
  const all = { language: 'nl', density: 'compact', themeMode: 'dark', kept: { times: [1] } }
  expect(await store.read()).toEqual(all)
  // Two writes failed in a row, but only the first of such a run is reported.
  expect(failures).toBe(1)
})

test('where the store has lost its record, the one in the page stands in for it', async () => {
  const store = new InMemoryPreferencesStore()
  const kept = keptPreferences(store, 'not a record', () => expect.unreachable())
  await kept.write({ density: 'compact' })
  expect(await store.read()).toEqual({ density: 'compact' })

  await store.write({})
  // With no record from the store, the page falls back on the one it last wrote, which still has
  // the density.
  store.read = () => Promise.resolve(undefined)
  await kept.write({ themeMode: 'dark' })
  expect(kept.read()).toEqual({ density: 'compact', themeMode: 'dark' })
})
