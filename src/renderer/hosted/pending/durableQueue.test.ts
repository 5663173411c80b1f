import { IDBDatabase, IDBFactory } from 'fake-indexeddb'
import { expect, test, vi } from 'vitest'

import { StepQueues } from '#main/hosted/stepQueues.ts'
import type { PageServices } from '#renderer/storage/heldSteps/openPages.ts'
import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { browserQueue } from './browserQueue.ts'
import { conflictOf } from './conflict.ts'
import { desktopQueue } from './desktopQueue.ts'
import { durableQueue } from './durableQueue.ts'
import type { PendingStep } from './pendingStep.ts'
import { NOTHING_KEPT, type QueueRecord, type QueueStore, queueKey, queueRecordIn } from './queueRecord.ts'
import { workAtStart } from './workAtStart.ts'

const key = queueKey('https://a.example')
const step = (changeId: string, fields: Partial<PendingStep> = {}): PendingStep => ({
  scope: 'sales',
  changeId,
  stepId: `step-${changeId}`,
  base: 1,
  command: { type: 'element.update', id: 'crm', patch: { owner: undefined } },
  at: 5,
  ...fields,
})
const namesIn = ({ pending }: QueueRecord) => pending.map(({ changeId }) => changeId)

/** As the desktop's host answers a page: what they say to each other is JSON. */
async function desktopStore() {
  const queues = new StepQueues(await temporaryFolder())
  return desktopQueue({
    async queue(of) {
      const { key: asked, steps } = JSON.parse(JSON.stringify(of)) as typeof of
      if (steps !== undefined) await queues.write(asked, steps)
      return { steps: await queues.read(asked) }
    },
  })
}

const openPagesAre = (...pages: readonly string[]): PageServices => ({
  locks: {
    query: async () => ({ held: pages.map((page) => ({ name: `tolmar.page:${page}` })) }),
    request: async () => undefined,
  } as unknown as LockManager,
})
const browserStore = (page: string, factory = new IDBFactory(), ...open: readonly string[]) =>
  browserQueue({ database: { factory }, page: { id: page }, services: openPagesAre(page, ...open) })

/** In memory, and as broken as a test wants it. */
function brittleStore(kept: QueueRecord = NOTHING_KEPT) {
  const store = { kept, writes: 0, isBroken: false }
  const working = () => (store.isBroken ? Promise.reject(new Error('broken')) : Promise.resolve())
  const queueStore: QueueStore = {
    read: () => working().then(() => store.kept),
    write: (_, record) =>
      working().then(() => {
        store.writes += 1
        store.kept = record
      }),
  }
  return { ...queueStore, store }
}

test.each([
  { where: 'in a file of the desktop', open: desktopStore },
  { where: 'in the database of a browser', open: async () => browserStore('a') },
])('work is there again $where, and what it clears is still cleared', async ({ open }) => {
  const store = await open()
  const conflict = conflictOf(step('two'), 'command.taken')
  const queue = durableQueue({ store, key, onFailure: expect.unreachable })
  queue.keep([step('one', { state: 'sent' })], [conflict])
  await queue.settled()
  const next = durableQueue({ store, key, onFailure: expect.unreachable })
  expect(await next.recover()).toStrictEqual({
    pending: [step('one')],
    resolutions: [conflict],
  })
})

test('a burst of changes is written once, after what was kept has been read', async () => {
  const { store, ...queues } = brittleStore({ pending: [step('old')], resolutions: [] })
  const queue = durableQueue({ store: queues, key, onFailure: expect.unreachable })
  for (const last of ['a', 'b', 'c']) queue.keep([step(last)])
  expect(namesIn(await queue.recover())).toEqual(['old'])
  await queue.settled()
  expect([store.writes, namesIn(store.kept)]).toEqual([1, ['c']])
})

test('what somebody else left unsent waits for them', async () => {
  const kept = { pending: [step('ada', { account: 'ada' }), step('older')], resolutions: [] }
  const { store, ...queues } = brittleStore(kept)
  const nobody = durableQueue({ store: queues, key, account: '', onFailure: expect.unreachable })
  expect(namesIn(await nobody.recover())).toEqual([])
  const bo = durableQueue({ store: queues, key, account: 'bo', onFailure: expect.unreachable })
  expect(namesIn(await bo.recover())).toEqual(['older'])
  bo.keep([step('bo', { account: 'bo' })])
  await bo.settled()
  expect(namesIn(store.kept)).toEqual(['ada', 'bo'])
})

test('what could not be read is never written over, and what could not be written is told', async () => {
  const { store, ...queues } = brittleStore({ pending: [step('old')], resolutions: [] })
  store.isBroken = true
  let failures = 0
  const queue = durableQueue({ store: queues, key, onFailure: () => (failures += 1) })
  expect(await queue.recover()).toEqual(NOTHING_KEPT)
  queue.keep([step('new')])
  await queue.settled()
  queue.keep([])
  await queue.settled()
  expect(failures).toBe(2)
  store.isBroken = false
  queue.keep([step('new')])
  await queue.settled()
  expect(namesIn(store.kept)).toEqual(['old', 'new'])
})

test('a tab takes over the work of those that are gone, and of no other', async () => {
  const factory = new IDBFactory()
  const first = browserStore('first', factory)
  await first.read(key)
  await first.write(key, { pending: [step('late', { at: 9 })], resolutions: [] })
  const second = browserStore('second', factory, 'first')
  expect(namesIn(await second.read(key))).toEqual([])
  await second.write(key, { pending: [step('early', { at: 2 })], resolutions: [] })

  expect(namesIn(await browserStore('third', factory).read(key))).toEqual(['early', 'late'])
  expect(namesIn(await browserStore('fourth', factory, 'third').read(key))).toEqual([])
})

test('what is made as a tab goes is kept', async () => {
  const factory = new IDBFactory()
  const tab = browserStore('tab', factory)
  await tab.read(key)
  const begin = IDBDatabase.prototype.transaction
  const begun = vi.spyOn(IDBDatabase.prototype, 'transaction')
  begun.mockImplementation(function (this: IDBDatabase, ...of) {
    const transaction = begin.apply(this, of)
    queueMicrotask(() => {
      try {
        transaction.abort()
      } catch {
        // Once committed it lands, whether the tab is there or not.
      }
    })
    return transaction
  })
  await tab.write(key, { pending: [step('last')], resolutions: [] })
  begun.mockRestore()
  expect(namesIn(await browserStore('next', factory).read(key))).toEqual(['last'])
})

test('without a database nothing is said to be kept', async () => {
  const store = browserQueue({ database: undefined, page: { id: 'a' }, services: {} })
  expect(await store.read(key)).toEqual(NOTHING_KEPT)
  await expect(store.write(key, NOTHING_KEPT)).resolves.toBeUndefined()
  await expect(store.write(key, { pending: [step('a')], resolutions: [] })).rejects.toThrow('no database')
})

test('an earlier version kept a list of steps with other marks, and what is none is passed over', () => {
  const marked = [
    { ...step('a'), inFlight: true },
    { ...step('c'), inFlight: false, answered: 'command.overlap' },
  ]
  expect(queueRecordIn([...marked, null, { changeId: 'b' }])).toEqual({
    pending: [step('a'), step('c', { state: 'held' })],
    resolutions: [],
  })
  expect(queueRecordIn(undefined)).toEqual(NOTHING_KEPT)
})

test('whatever was refused is still there for the person after a restart', () => {
  const refused = conflictOf(step('a'), 'agent.readOnly')
  const atStart = workAtStart({
    pending: [step('b', { state: 'held' })],
    resolutions: [refused],
  })
  expect(atStart).toEqual({ pending: [], resolutions: [refused, conflictOf(step('b'), 'command.overlap')] })
})
