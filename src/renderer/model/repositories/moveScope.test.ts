/*
 * Checks, on an in-memory store, what becomes of references when a scope moves and its connection
 * fails, its move is tried again or one of its writes is refused. The tests start from scope 'x'
 * naming 'a' and replace single store methods, so that the failure comes at a chosen step. What
 * the store holds is then read back, or what the callbacks were told is compared.
 */
import { expect, test, vi } from 'vitest'

import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import { ShellError } from '#shared/words/shellError.ts'
import { addDuty } from '#test/drivers/storeContract.ts'

import { writeRefusals } from '../refusedWrites/refusedWrites.ts'
import { changeScope, ensureScope } from './changeScopes.ts'
import { moveScope } from './moveScope.ts'
import { readScope } from './readScopes.ts'
import { watchRepositories } from './watchRepositories.ts'

/** A store that leaves it to whoever moves a scope to have others name it where it is. */
async function storeWithLink() {
  const { scopes, index } = memoryRepositories()
  const move = scopes.move.bind(scopes)
  // moveScope hands over the naming scopes as a fourth argument; leaving it out here means that
  // only carryInto rewrites them.
  scopes.move = (scope, to, expects) => move(scope, to, expects)
  await ensureScope(scopes, 'a', { name: 'A' })
  await ensureScope(scopes, 'x', { name: 'X' })
  const link = { type: 'scope.describe', patch: { relevantTo: [{ path: 'a' }] } }
  await changeScope(scopes, 'x', () => [link])
  const loseConnection = () => vi.spyOn(scopes, 'tree').mockRejectedValue(new Error('lost'))
  return { scopes, index, loseConnection }
}

test('a scope that has moved is not told as left where it was when the connection is lost after that', async () => {
  const { scopes, index, loseConnection } = await storeWithLink()
  const move = scopes.move.bind(scopes)
  // The tree must still be readable before the move, since moveScope looks up 'a' there, so the
  // connection goes only once the move has answered.
  vi.spyOn(scopes, 'move').mockImplementation(async (...asked) => {
    const answer = await move(...asked)
    loseConnection()
    return answer
  })
  const refused = vi.fn()
  expect(await moveScope(scopes, index, 'a', 'b', { carried: vi.fn(), refused })).toBe(true)
  // The lost connection throws a plain Error without a key, so the fallback key is told, while the
  // move itself still answers true.
  expect(refused.mock.calls).toEqual([['x', 'common.pick.notWritten']])
})

test.each([
  { when: 'was refused', lands: false },
  { when: 'had landed unheard', lands: true },
])('after another try of a move that $when, the scope is named where it then is', async ({ lands }) => {
  const kept = await storeWithLink()
  const move = kept.scopes.move.bind(kept.scopes)
  // Only the first try fails. Where it had landed, a second move that is refused still counts as
  // done, because the tree shows the same id at 'b'.
  vi.spyOn(kept.scopes, 'move').mockImplementationOnce(async (...asked) => {
    if (lands) await move(...asked)
    throw new ShellError('shell.folderUnavailable')
  })
  const refused = writeRefusals(vi.fn(), vi.fn())
  const { scopes } = watchRepositories({ ...memoryRepositories(), scopes: kept.scopes }, refused)
  await expect(moveScope(scopes, kept.index, 'a', 'b')).rejects.toThrow('shell.folderUnavailable')
  // The retry runs the move and the carrying again, with the list of naming scopes gathered before
  // the first try.
  expect(await refused.retry()).toBe(true)
  expect(await readScope(kept.scopes, 'x')).toMatchObject({ relevantTo: [{ path: 'b' }] })
})

test('all that name a moved scope are written at once, and one by one where one of them is refused', async () => {
  const { scopes, index } = await storeWithLink()
  await ensureScope(scopes, 'y', { name: 'Y' })
  await changeScope(scopes, 'y', () => [{ type: 'scope.describe', patch: { relevantTo: [{ path: 'a' }] } }])
  // Work names its scopes by id, not by path, so the refusal below has to match on the id.
  const y = (await readScope(scopes, 'y'))!.id
  const named = async () =>
    (await Promise.all(['x', 'y'].map((path) => readScope(scopes, path)))).map((scope) => scope?.relevantTo)
  const lands = scopes.apply.bind(scopes)
  const apply = vi.spyOn(scopes, 'apply')
  await moveScope(scopes, index, 'a', 'b')
  expect(apply).toHaveBeenCalledOnce()
  expect(await named()).toEqual([[{ path: 'b' }], [{ path: 'b' }]])

  // Any work that includes y is refused: first the joint write of x and y, then y's own, while x's
  // own goes through to the real apply.
  apply.mockImplementation(async (work, how) =>
    work.some(({ scope }) => scope === y) ? { refused: 'step.refused', scope: y } : lands(work, how),
  )
  const [carried, refused] = [vi.fn(), vi.fn()]
  await moveScope(scopes, index, 'b', 'c', { carried, refused })
  expect([carried.mock.calls, refused.mock.calls]).toEqual([[['x']], [['y', 'step.refused']]])
  // The move to 'c' stands although y was refused, so y keeps naming 'b'.
  expect(await named()).toEqual([[{ path: 'c' }], [{ path: 'b' }]])
})

test('a change that has landed is not told as failed when it cannot be read back', async () => {
  const { scopes, loseConnection } = await storeWithLink()
  const apply = scopes.apply.bind(scopes)
  vi.spyOn(scopes, 'apply').mockImplementation(async (work) => {
    const answer = await apply(work)
    loseConnection()
    return answer
  })
  expect(await changeScope(scopes, 'a', () => [addDuty('one')])).toMatchObject({ path: 'a' })

  // Until the spies are undone, tree would go on rejecting and the landed duty could not be read.
  vi.restoreAllMocks()
  expect((await readScope(scopes, 'a'))?.model.responsibilities).toHaveLength(1)
})
