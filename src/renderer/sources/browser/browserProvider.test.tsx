/*
 * Opens the browser source over a fake IndexedDB and texts in memory, and follows a start to its
 * end through `settled`. The cases are a database that works, one that is absent or throws, one
 * that another connection holds up and one that never answers. Steps left by an earlier page run
 * through most of them, because they may be handed out only when the database has answered.
 */
import { IDBFactory, IDBKeyRange } from 'fake-indexeddb'
import { expect, test, vi } from 'vitest'

import type { DiagnosticsReport } from '#renderer/host/diagnosticLines.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { stepOf } from '#renderer/model/repositories/scopeWork.ts'
import type { ProviderParts } from '#renderer/shell/sources/providerParts.ts'
import { heldSteps } from '#renderer/storage/heldSteps/heldSteps.ts'
import { browserTexts } from '#test/drivers/browserTexts.ts'
import { addDuty } from '#test/drivers/storeContract.ts'

import type { BrowserOwn } from './browserOwn.ts'
import { BROWSER_STORAGE_SOURCE } from './browserProvider.ts'

const older = { path: 'old', model: { name: 'Old', elements: [], relations: [], diagrams: [] } }

/**
 * An undefined factory leaves out the database altogether, which is the way without any attempt to
 * open one. Reports are collected so that warnings can be counted.
 */
function opened(factory: IDBFactory | undefined, storage = browserTexts()) {
  const reports: DiagnosticsReport[] = []
  const diagnostics = { report: (report: DiagnosticsReport) => void reports.push(report), recent: () => [] }
  const database = factory && { factory, keyRange: IDBKeyRange }
  const parts = BROWSER_STORAGE_SOURCE.open({ storage, database }, { diagnostics }) as ProviderParts
  return { parts, own: parts.own as BrowserOwn, reports, storage }
}

const names = async ({ repositories }: ProviderParts) =>
  (await repositories.scopes.tree()).root.children.map(({ name }) => name)

/** What a page that is gone left of its work. */
function leftWork(storage = browserTexts()) {
  const steps = [stepOf(addDuty('one'))]
  // Held under the id of another page, so the source that is opened later meets these steps as
  // somebody else's.
  heldSteps('browser', storage, { page: { id: 'gone' } }).hold({ address: 'a' }, 'r', steps)
  return storage
}

test('work is kept in the database, and the next page finds it with the steps that were held', async () => {
  // The lock manager reports no lock as held.
  const locks = { query: async () => ({ held: [] }), request: async () => undefined }
  vi.spyOn(navigator, 'locks', 'get').mockReturnValue(locks as unknown as LockManager)
  const factory = new IDBFactory()
  const storage = leftWork()
  const first = opened(factory, storage)
  const settled = await first.parts.settled!()
  await ensureScope(settled.repositories.scopes, 'a', { name: 'A' })
  await changeScope(settled.repositories.scopes, 'a', () => [addDuty('one')])
  await settled.preferences!.write({ density: 'compact' })

  // A second opening over the same factory and texts stands for the next page; only what was
  // really stored can reach it.
  const next = opened(factory, storage).parts
  expect(await names(next)).toEqual(['A'])
  expect(await next.preferences!.read()).toEqual({ density: 'compact' })
  expect(await next.heldSteps!.left()).toHaveLength(1)
  expect(settled.source).toEqual({ provider: 'browserStorage', name: '', key: '' })
})

// Without a database nothing is tried, so nothing is reported. An `open` that throws is a failure
// on the way and gives one warning. Both must end in the same state.
test.each([
  { where: 'without a database', factory: undefined, warnings: 0 },
  {
    where: 'whose database does not open',
    factory: {
      open() {
        throw new DOMException('refused', 'SecurityError')
      },
    } as unknown as IDBFactory,
    warnings: 1,
  },
])('a browser $where works in memory, shows older work and says that it keeps nothing', async (row) => {
  const storage = leftWork(browserTexts({ 'tolmar.scope.old': JSON.stringify(older) }))
  const { parts, own, reports } = opened(row.factory, storage)
  const settled = await parts.settled!()
  expect(settled).toMatchObject({ source: { transient: true }, historyNoteKey: 'memory.historyNote' })
  expect(settled.heldSteps).toBeUndefined()
  expect(await names(settled)).toEqual(['Old'])
  // These are two separate states: the one given at once and the one that comes with the settled
  // parts. Both have to say that nothing is kept, since a notice may be drawn from either.
  expect([own, settled.own as BrowserOwn].map((each) => each.keepsNothing())).toEqual([true, true])
  expect((settled.own as BrowserOwn).shownFromOlder()).toBe(true)
  expect(reports).toHaveLength(row.warnings)
  expect((await parts.heldSteps?.left()) ?? []).toEqual([])
  // The steps are not offered, yet their text stays in the storage for a later start that has a
  // database.
  expect(storage.keys().some((key) => key.startsWith('tolmar.pending:'))).toBe(true)
})

test('a start does not wait for a database that another tab holds up', async () => {
  const factory = new IDBFactory()
  await new Promise((resolve) => {
    // This connection is never closed, so the source's own opening is held up and its standing
    // becomes 'blocked'.
    factory.open('tolmar.repositories', 1).onsuccess = resolve
  })
  const { parts, own } = opened(factory, leftWork())
  // Being blocked ends the wait before the time limit does. The source remains the database one,
  // not memory, and `stillAnswering` stays false because only a late answer sets it.
  expect((await parts.settled!()).source.transient).toBeUndefined()
  expect([own.database.standing(), own.stillAnswering()]).toEqual(['blocked', false])
  expect(await parts.heldSteps!.left()).toEqual([])
})

test('a database that is slow to answer holds the start for a while only', async () => {
  vi.useFakeTimers()
  // The request returned here never fires an event, so the database neither opens nor fails.
  const { parts, own } = opened({ open: () => ({}) } as unknown as IDBFactory)
  const settling = parts.settled!()
  // The limit is 4000 ms: at 3999 the start still waits, and one more millisecond settles it with
  // the database's own parts.
  await vi.advanceTimersByTimeAsync(3999)
  expect(own.stillAnswering()).toBe(false)
  await vi.advanceTimersByTimeAsync(1)
  expect((await settling).own).toBe(own)
  expect(own.stillAnswering()).toBe(true)
})
