/*
 * Checks what tabs tell each other once a write has landed, and what the browser is asked then.
 * The tabs share one repository in memory, so a message carries no data and only wakes listeners.
 * Work on a scope that does not exist is refused, and each test uses it to show that a refusal is
 * neither told nor counted.
 */
import { expect, test, vi } from 'vitest'

import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { addDuty } from '#test/drivers/storeContract.ts'

import { afterWrites } from './browserRepositories.ts'
import { memoryRepositories } from './memoryRepositories.ts'
import { type TabChannel, overOtherTabs } from './tabAnnouncements.ts'

/** Channels of one name: each hears what the others post. */
function channels(count: number): TabChannel[] {
  const tabs = Array.from({ length: count }, () => new EventTarget())
  return tabs.map((own) => ({
    addEventListener: own.addEventListener.bind(own),
    removeEventListener: own.removeEventListener.bind(own),
    postMessage(data) {
      // The sender is skipped, as a `BroadcastChannel` does not hear its own posts.
      for (const tab of tabs) if (tab !== own) tab.dispatchEvent(new MessageEvent('message', { data }))
    },
  })) as TabChannel[]
}

test('a tab hears of landed writes to its scope, and of every change where it watches the tree', async () => {
  const { scopes } = memoryRepositories()
  await ensureScope(scopes, 'a', { name: 'A' })
  const [mine, theirs] = channels(2)
  const other = overOtherTabs(scopes, theirs!).scopes
  const { changes } = overOtherTabs(scopes, mine!)
  const [ofScope, ofTree] = [vi.fn(), vi.fn()]
  changes('a', ofScope)
  const stop = changes('a', ofTree, true)
  // `scopes` is no list here, so the message is dropped before either listener is called.
  theirs!.postMessage({ scopes: 'not a write' })

  await changeScope(other, 'a', () => [addDuty('one')])
  // The listener for one scope is called only after the tree has been read, hence the wait.
  await vi.waitFor(() => expect(ofScope).toHaveBeenCalledTimes(1))
  const b = await ensureScope(other, 'b', { name: 'B' })
  await changeScope(other, 'b', () => [addDuty('one')])
  // `a` is passed as a scope that names the moved one, so its id is told as well; that makes the
  // second call for `a`.
  await other.move(b, 'c', undefined, ['a'])
  await vi.waitFor(() => expect(ofScope).toHaveBeenCalledTimes(2))
  await other.apply([{ scope: 'gone', steps: [] }])
  // The change to `a`, the creation of `b`, the change to `b` and its move make four.
  expect(ofTree).toHaveBeenCalledTimes(4)
  stop()
  await other.remove(b)
  // Gives a late look at the tree time to finish, so that a wrong call would be counted.
  await new Promise((resolve) => setTimeout(resolve))
  expect([ofScope.mock.calls.length, ofTree.mock.calls.length]).toEqual([2, 4])
})

test('what a tab writes itself reaches whoever there watches the tree, and not its open scope', async () => {
  const { scopes } = memoryRepositories()
  await ensureScope(scopes, 'a', { name: 'A' })
  // With a single channel nobody else is listening, so the one call below can only come from
  // `landedHere`.
  const mine = overOtherTabs(scopes, channels(1)[0]!)
  const [ofScope, ofTree] = [vi.fn(), vi.fn()]
  mine.changes('a', ofScope)
  mine.changes('', ofTree, true)
  await changeScope(mine.scopes, 'a', () => [addDuty('one')])
  await mine.scopes.apply([{ scope: 'gone', steps: [] }])
  expect([ofScope.mock.calls.length, ofTree.mock.calls.length]).toEqual([0, 1])
})

test('the browser is asked once to keep this site, after work has landed, and each time how full it is', async () => {
  const { scopes } = memoryRepositories()
  const database = {
    keep: vi.fn(async () => true),
    pressure: vi.fn(async () => ({ used: 1, budget: 2 })),
    persisted: async () => undefined,
    standing: () => 'open' as const,
    onStanding: () => () => {},
  }
  const heard = vi.fn()
  const written = afterWrites(scopes, database, heard, () => {})
  await ensureScope(written, 'a', { name: 'A' })
  await written.apply([{ scope: 'gone', steps: [] }])
  // Neither creating a scope nor refused work leads to the question; it waits for applied work.
  expect(database.keep).not.toHaveBeenCalled()

  await changeScope(written, 'a', () => [addDuty('one')])
  await changeScope(written, 'a', () => [addDuty('two')])
  // `keep` is asked once for the life of the wrapper, while the pressure is read and passed on
  // after each of the two writes.
  expect([database.keep.mock.calls.length, heard.mock.calls.length]).toEqual([1, 2])
})
