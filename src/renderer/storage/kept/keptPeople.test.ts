/*
 * Runs the register of people over stores in memory: what a reader hears after a run of changes,
 * and what remains when two tabs write to one store.
 */
import { expect, test } from 'vitest'

import { landed } from '#renderer/model/repositories/scopeWork.ts'

import { MemoryStore } from '../transactions/memoryStore.ts'
import { repositoriesIn } from './keptRepositories.ts'

test('a reader of the register is told what changed since, and to read all when that cannot be told', async () => {
  const { people } = repositoriesIn(new MemoryStore(), 'memory', 'me')
  const other = repositoriesIn(new MemoryStore(), 'memory', 'me').people
  const { person: ada, revision } = landed(await people.add({ name: 'Ada' }))
  const { person: bob } = landed(await people.add({ name: 'Bob' }))
  const { pair } = landed(await people.answerDistinct(ada.id, bob.id, '2026-01-01'))
  expect(await people.since(revision)).toMatchObject({ changed: [bob], removed: [], distinct: [pair] })
  // A revision begins with the nonce of its store, so another store cannot answer for it.
  expect(await other.since(revision)).toBeUndefined()

  landed(await people.forget(bob.id, '2026-01-02'))
  landed(await people.remove(bob.id))
  // Bringing in a person who was removed does not bring them back: the listing below still has Ada
  // alone.
  await people.bringIn([bob])
  const listing = await people.list()
  expect(listing).toMatchObject({ people: [ada], removed: [bob.id], distinct: [] })
  // Bob was added, paired and removed since that revision, yet only how things stand now is told.
  expect(await people.since(revision)).toEqual({
    revision: listing.revision,
    changed: [],
    removed: [bob.id],
    distinct: [],
  })
  // A refused change writes nothing, so the revision stays as it was.
  expect(await people.leave(bob.id, '2026-01-02')).toEqual({ refused: 'people.unknown' })
  expect((await people.list()).revision).toBe(listing.revision)
})

test('two tabs that add people by turns have them all', async () => {
  const store = new MemoryStore()
  const tabs = [repositoriesIn(store, 'memory', 'me').people, repositoriesIn(store, 'memory', 'me').people]
  for (const name of ['Ada', 'Bob', 'Cy', 'Di']) {
    // The second tab goes first, and both change each new person, so a tab often writes after the
    // other has. Four names from two tabs make eight people.
    for (const tab of tabs.toReversed()) {
      const { person } = landed(await tab.add({ name }))
      for (const other of tabs) landed(await other.change(person.id, { name: `${name} Quist` }))
    }
  }
  const names = (await tabs[0]!.list()).people.map(({ name }) => name)
  expect(names).toHaveLength(8)
  expect(new Set(names)).toEqual(new Set(['Ada Quist', 'Bob Quist', 'Cy Quist', 'Di Quist']))
})
