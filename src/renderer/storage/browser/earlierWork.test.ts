/*
 * Checks how work in the browser's texts is taken into a store when a source starts, and how a
 * person's answers settle what was not taken. `started` plays one opening of the page: with a
 * store passed on it is a reload, without one it is a database that holds nothing yet. The tests
 * change the texts or the store between such starts, then read scopes, history and standing.
 */
import { expect, test } from 'vitest'

import type { KeyValueStore } from '#renderer/host/browserStorage.ts'
import { changeScope } from '#renderer/model/repositories/changeScopes.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import { browserTexts } from '#test/drivers/browserTexts.ts'
import { PNG, addDuty } from '#test/drivers/storeContract.ts'

import { repositoriesOver } from '../kept/keptRepositories.ts'
import { Source } from '../kept/source.ts'
import { MemoryStore } from '../transactions/memoryStore.ts'
import { bringingEarlier, earlierOf } from './earlierWork.ts'
import { readEarlier } from './readEarlier.ts'

/**
 * `more` is spread last, so a test can add an image library or replace the whole model.
 */
const snapshot = (path: string, name: string, more: object = {}) =>
  JSON.stringify({ path, model: { name, elements: [], relations: [], diagrams: [] }, ...more })

/**
 * The root scope has the empty path, so its key is the bare prefix.
 */
const earlierTexts = () =>
  browserTexts({ 'tolmar.scope.': snapshot('', 'Acme'), 'tolmar.scope.sales': snapshot('sales', 'Sales') })

/** A start of the page over what the browser holds. */
async function started(storage: KeyValueStore, store = new MemoryStore()) {
  // No words are passed, so the history carries the default subjects that the first test expects.
  const source = new Source(store, { id: 'browser storage', by: 'me', bring: bringingEarlier(storage) })
  await source.ready()
  const { scopes, history, images } = repositoriesOver(source)
  const at = (address: string) => readScope(scopes, address)
  return {
    store,
    scopes,
    images,
    at,
    earlier: earlierOf(source, storage),
    // Undefined where no scope is at the address, which is how the emptied database shows below.
    name: async (address: string) => (await at(address))?.model.name,
    subjects: async (address: string) =>
      (await history.entries({ scopes: [(await at(address))!.id] })).entries.map(({ subject }) => subject),
  }
}

test('a new database takes what earlier versions kept, and what they save later', async () => {
  const storage = earlierTexts()
  const first = await started(storage)
  expect([await first.name(''), await first.name('sales')]).toEqual(['Acme', 'Sales'])
  // The two scopes and the marker: bringing work over adds to the texts and removes nothing.
  expect(storage.texts.size).toBe(3)

  storage.setItem('tolmar.scope.sales', snapshot('sales', 'Sales and service'))
  // With the first store this start is not fresh, so only scopes whose entry in `seen` differs
  // from the note come over.
  const second = await started(storage, first.store)
  expect(await second.name('sales')).toBe('Sales and service')
  // Newest entry first.
  expect(await second.subjects('sales')).toEqual([
    'Brought over again from this browser’s earlier storage',
    'Brought over from this browser’s earlier storage',
  ])
  expect(await second.earlier.standing()).toEqual({ asking: false, left: [], refused: [], diverged: [] })
})

test('a database that was emptied asks before earlier work comes back', async () => {
  const storage = earlierTexts()
  await started(storage)
  // The store is new but the texts still hold the marker, so `prepare` takes no scopes and notes
  // that it is asking.
  const emptied = await started(storage)
  expect([await emptied.name('sales'), (await emptied.earlier.standing()).asking]).toEqual([undefined, true])

  // While the note asks, a further start prepares nothing, so the question stays open until it is
  // answered.
  const again = await started(storage, emptied.store)
  // Without addresses, an answer to the open question covers every address that was read, and the
  // new note no longer asks.
  expect(await again.earlier.bringOver()).toEqual({ refused: [], diverged: [] })
  expect([await again.name('sales'), (await again.earlier.standing()).asking]).toEqual(['Sales', false])
})

// Bringing over forces the text's model onto the scope, so the duty added here is gone. Leaving
// only settles the matter and keeps the model in the store.
test.each([
  { answer: 'bringOver', name: 'Theirs', duties: undefined },
  { answer: 'leave', name: 'Sales', duties: ['mine'] },
] as const)('where both sides were changed the person says: $answer', async ({ answer, name, duties }) => {
  const storage = earlierTexts()
  const { store, scopes } = await started(storage)
  // The store's copy is changed here and the text after it, so neither still matches what was
  // brought over.
  await changeScope(scopes, 'sales', () => [addDuty('mine')])
  storage.setItem('tolmar.scope.sales', snapshot('sales', 'Theirs'))

  const page = await started(storage, store)
  expect((await page.earlier.standing()).diverged).toEqual(['sales'])
  expect(await page.name('sales')).toBe('Sales')
  expect(await page.earlier[answer](['sales'])).toEqual({ refused: [], diverged: [] })

  // The answer has to outlast the page: with the text unchanged since, a third start must not ask
  // again.
  const next = await started(storage, store)
  const { model } = (await next.at('sales'))!
  expect([model.name, model.responsibilities?.map(({ id }) => id)]).toEqual([name, duties])
  expect((await next.earlier.standing()).diverged).toEqual([])
})

test('pictures are named by what they hold, also in texts, and what does not read is told', async () => {
  // PNG bytes that go under a `.jpg` name below, so the extension has to follow the content.
  const url = `data:image/png;base64,${btoa(String.fromCharCode(...PNG))}`
  // Two spellings of a reference, in angle brackets and percent-encoded, and a bare mention
  // outside an image link, which must stay as it is.
  const body = '![a](<image:my logo.jpg>) ![b](image:my%20logo.jpg) image:my logo.jpg'
  const storage = browserTexts({
    'tolmar.scope.a': snapshot('a', 'A', {
      model: { name: 'A', description: body, elements: [], relations: [], diagrams: [] },
      imageLibrary: [
        { file: 'my logo.jpg', url },
        { file: 'my-logo.png', url },
        { file: 'clip.gif', url: 'data:image/gif;base64,R0lG' },
      ],
    }),
    'tolmar.scope.torn': '{',
    'tolmar.project.g/p': JSON.stringify({
      ref: { group: 'g', project: 'p' },
      model: {
        name: 'Old',
        customerName: 'C',
        connections: [],
        elements: [],
        diagrams: [{ id: 'd', name: 'D' }],
      },
    }),
  })
  const page = await started(storage)
  const { images, model } = (await page.at('a'))!
  // `my logo.jpg` comes first in the library and becomes `my-logo.png`; the second file finds that
  // name taken and becomes `my-logo-2.png`. The list comes back in name order.
  expect(images.map(({ name }) => name)).toEqual(['my-logo-2.png', 'my-logo.png'])
  expect(model.description).toBe('![a](image:my-logo.png) ![b](image:my-logo.png) image:my logo.jpg')
  expect(await page.images.bytes((await page.at('a'))!.id, 'my-logo.png')).toMatchObject({ bytes: PNG })
  // The old project is found at its group and project, with the relations it lacked and its one
  // diagram active.
  expect(await page.at('g/p')).toMatchObject({ activeDiagramId: 'd', model: { relations: [], name: 'Old' } })
  expect((await page.earlier.standing()).left).toEqual([
    { path: 'a', why: 'pictures', pictures: ['clip.gif'] },
    { path: 'torn', why: 'unread' },
  ])
})

test('a storage that cannot be listed holds no earlier work', async () => {
  const refused = {
    ...browserTexts(),
    // Only the listing fails, and it has to end in an empty reading instead of a rejection.
    keys() {
      throw new Error('refused')
    },
  }
  expect(await readEarlier(refused)).toEqual({ scopes: [], seen: {}, left: [] })
})
