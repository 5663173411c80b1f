/*
 * Exercises the store of refused writes, first alone and then behind watched repositories that
 * fill it. The first tests hand over retries with fixed outcomes and count what is called and
 * told. The later ones let apply throw or answer with a refusal, then check what is kept, what
 * another try writes, and when nothing is left behind. Each store counts its ids from 1, so the
 * ids expected here follow the order of arrival.
 */
import { expect, test, vi } from 'vitest'

import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import { addDuty } from '#test/drivers/storeContract.ts'

import { changeScope, ensureScope } from '../repositories/changeScopes.ts'
import { countWrite } from '../repositories/countWrite.ts'
import { moveScope } from '../repositories/moveScope.ts'
import { readScope, type ScopeSnapshot } from '../repositories/readScopes.ts'
import { refusalOf } from '../repositories/refusalTags.ts'
import { removeScopeAt } from '../repositories/removeScopeAt.ts'
import type { Applied, Refused, Repositories } from '../repositories/repositories.ts'
import { stepOf } from '../repositories/scopeWork.ts'
import { repositoryBeneath, watchRepositories } from '../repositories/watchRepositories.ts'
import { type RefusedWrite, writeRefusals } from './refusedWrites.ts'

/**
 * Hands over one refused write for each outcome, under the ids 1, 2 and so on; a retry gives its
 * outcome however often it is called.
 */
function storeWith(...outcomes: readonly boolean[]) {
  const told = { landed: vi.fn(), letGo: vi.fn() }
  const store = writeRefusals(told.landed, told.letGo)
  const retries = outcomes.map((lands) => vi.fn(async () => lands))
  store.handOver(retries.map((retry) => ({ cause: 'no', retry })))
  return { store, told, retries }
}
const ids = (refusals: readonly RefusedWrite[]) => refusals.map(({ id }) => id)

test('a pass makes every refused write again, and keeps those that do not land', async () => {
  const { store, told } = storeWith(true, false)
  const landed = vi.fn()
  store.watchLanded((refusals) => landed(ids(refusals)))

  const pass = store.retry()
  // The whole pass counts as one write, however many retries it makes.
  expect(store.underway()).toBe(1)
  expect(await pass).toBe(false)
  expect(store.underway()).toBe(0)
  // Only write 1 is told, in a single call after the pass.
  expect([landed.mock.calls, told.landed.mock.calls]).toEqual([[[[1]]], [[]]])
  expect(ids(store.list())).toEqual([2])
  // No write has the id 7, so nothing is tried, and a pass in which nothing failed answers true.
  expect(await store.retry(7)).toBe(true)
  expect(told.letGo).not.toHaveBeenCalled()
})

test('a write that two passes ask for at once is made once, and one let go meanwhile not at all', async () => {
  const { store, retries } = storeWith(true, true)
  const both = Promise.all([store.retry(1), store.retry()])
  // The first try of write 1 is still being awaited, and the second pass joins it instead of
  // calling retry again. Once the passes come to write 2 it is gone; they skip it, which does not
  // count as a failure.
  store.forget(2)
  expect(await both).toEqual([true, true])
  expect(retries.map((retry) => retry.mock.calls.length)).toEqual([1, 0])
})

test('letting go tells which, and once that nothing waits any more', () => {
  const { store, told } = storeWith(true, true, true)
  const putBack = vi.fn()
  store.watchPutBack(putBack)
  store.forget(1)
  // Nothing waits under this id any more, so nobody is told a second time.
  store.forget(1)
  store.forget()
  // Letting go without an id tells of all the remaining writes in one message; only then is the
  // list empty and letGo called.
  expect(putBack.mock.calls).toEqual([[[1]], [[2, 3]]])
  expect(told.letGo).toHaveBeenCalledOnce()
  expect(store.handOver([])).toEqual([])
  // Ids are not used again after the list has emptied: three were given, so the next is 4.
  expect(store.add({ cause: 'no', retry: async () => true })).toBe(4)
})

test('typed words count as work until they are sent', () => {
  const { store } = storeWith()
  const send = vi.fn()
  const release = store.keepUnsent(send)
  store.sendUnsent()
  // Sending does not release the edit. It counts as work until the function that keepUnsent gave
  // back is called.
  expect([send.mock.calls.length, store.underway()]).toEqual([1, 1])
  release()
  expect(store.underway()).toBe(0)
})

type Apply = Repositories['scopes']['apply']

/**
 * Watched scopes whose apply gives the answers in turn: an Error is thrown, anything else
 * returned. Once the answers run out, each write lands with revision 2.
 */
function watchedApply(...answers: (Applied | Refused | Error)[]) {
  const apply = vi.fn<Apply>(async () => {
    const answer = answers.shift() ?? { revisions: ['2'] }
    if (answer instanceof Error) throw answer
    return answer
  })
  const store = writeRefusals(vi.fn(), vi.fn())
  const scopes = {
    id: 'memory',
    apply,
    // Scope s stands at address a, which is the address that the later tests change.
    tree: async () => ({ revision: '1', root: { id: 's', address: 'a', children: [] } }),
    state: async () => ({ id: 's', address: 'a', revision: '1', model: { diagrams: [] }, images: [] }),
  }
  const repositories = { scopes, images: {}, settings: {}, people: {} } as unknown as Repositories
  return { apply, store, scopes: watchRepositories(repositories, store).scopes }
}
const work = [{ scope: 's', steps: [stepOf(addDuty('pay'))], expects: '1' }]
/**
 * A refusal that is returned and not thrown; both ways have to end up in the store.
 */
const moved = { refused: 'shell.scopeMoved' }
const application = (id: string) => ({ id, kind: 'application', name: id, lifecycle: 'live' })

test('a write that fails gives its outcome to the caller, and is kept under the id that this names', async () => {
  const failure = new Error('disk')
  const { store, scopes } = watchedApply({ revisions: ['2'] }, failure, moved)
  await scopes.apply(work)
  expect(store.list()).toEqual([])

  await expect(scopes.apply(work)).rejects.toBe(failure)
  const refused = await scopes.apply(work)
  expect(refused).toEqual(moved)
  // The caller can find the kept write from the error or the answer that it got. The first write
  // landed and used up no id, so these are 1 and 2.
  expect([refusalOf(failure), refusalOf(refused)]).toEqual([1, 2])
  expect(store.list()).toMatchObject([
    { cause: failure, scopeIds: ['s'], summary: { key: 'activity.responsibilityAdded' } },
    { key: 'shell.scopeMoved' },
  ])
})

test('a change to a scope that has moved on takes nothing from others on another try', async () => {
  const kept = memoryRepositories()
  await ensureScope(kept.scopes, 'a', { name: 'A' })
  await changeScope(kept.scopes, 'a', () => [{ type: 'element.create', element: application('crm') }])
  // Worked out from the scope as it is read: both the list of served scopes and the number of the
  // observation depend on what is already there.
  const change = (name: string) => (scope: ScopeSnapshot) => {
    const { elements, observations = [] } = scope.model
    const { scopes: served = [] } = elements[0]!
    const observation = { id: name, number: observations.length + 1, title: name, status: 'open' }
    return [
      { type: 'element.update', id: 'crm', patch: { scopes: [...served, name] } },
      { type: 'observation.add', observation: { ...observation, seen: 1, body: '', history: [] } },
    ]
  }
  const store = writeRefusals(vi.fn(), vi.fn())
  // Only the first apply fails; the later ones reach the memory repository.
  vi.spyOn(kept.scopes, 'apply').mockRejectedValueOnce(new Error('disk'))
  const { scopes } = watchRepositories(kept, store)
  await expect(changeScope(scopes, 'a', change('mine'))).rejects.toThrow('disk')
  // Goes past the watched scopes, so that the element and the observations differ by the time of
  // the retry, and the scope then stands at another address.
  await changeScope(kept.scopes, 'a', change('theirs'))
  await moveScope(kept.scopes, kept.index, 'a', 'b')

  expect(await store.retry()).toBe(true)
  const { elements, observations } = (await readScope(kept.scopes, 'b'))!.model
  // Sending the first steps again would have set the list to “mine” alone and used number 1 twice.
  // The change is worked out anew instead, so “theirs” stays and “mine” gets number 2.
  expect(elements[0]?.scopes?.toSorted()).toEqual(['mine', 'theirs'])
  expect(observations?.map(({ id, number }) => [id, number])).toEqual([
    ['theirs', 1],
    ['mine', 2],
  ])
})

test('a change whose scope is removed during another try is not told as landed', async () => {
  const kept = memoryRepositories()
  await ensureScope(kept.scopes, 'a', { name: 'A' })
  // In turn: the change itself fails, the retry is told that the scope has moved on, and the scope
  // is removed during the attempt after that.
  vi.spyOn(kept.scopes, 'apply')
    .mockRejectedValueOnce(new Error('disk'))
    .mockResolvedValueOnce(moved)
    .mockImplementationOnce(async () => {
      await removeScopeAt(kept.scopes, 'a')
      return moved
    })
  const store = writeRefusals(vi.fn(), vi.fn())
  const { scopes } = watchRepositories(kept, store)
  await expect(changeScope(scopes, 'a', () => [addDuty('pay')])).rejects.toThrow('disk')
  // A scope that is gone is no success: the write stays in the list.
  expect(await store.retry()).toBe(false)
  expect(store.list()).toHaveLength(1)
})

test('a change that is worked out anew after it met another leaves nothing behind, unless it gives up', async () => {
  // Two refusals, then the third attempt lands, and the refusals on the way are not kept.
  const lucky = watchedApply(moved, moved)
  await changeScope(lucky.scopes, 'a', () => [addDuty('pay')])
  expect(lucky.store.list()).toEqual([])

  // With a third refusal changeScope gives up and throws, which leaves one entry and not three.
  const unlucky = watchedApply(moved, moved, moved)
  await expect(changeScope(unlucky.scopes, 'a', () => [addDuty('pay')])).rejects.toThrow('shell.scopeMoved')
  expect(unlucky.store.list()).toHaveLength(1)
})

test('what belongs together counts as one write, and the repository beneath is not watched', async () => {
  const { apply, store, scopes } = watchedApply(moved)
  // The promise counts as one write from this call until it settles, and its result is passed
  // through.
  const counted = countWrite(scopes, Promise.resolve('done'))
  expect(store.underway()).toBe(1)
  expect(await counted).toBe('done')

  expect(repositoryBeneath(scopes).apply).toBe(apply)
  // Beneath the watching, the same refusal is answered but not recorded.
  await repositoryBeneath(scopes).apply(work)
  expect(store.list()).toEqual([])
})
