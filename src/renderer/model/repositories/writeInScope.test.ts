import { expect, test, vi } from 'vitest'

import { repositoriesIn } from '#renderer/storage/kept/keptRepositories.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'
import { addDuty } from '#test/drivers/storeContract.ts'

import { ensureScope } from './changeScopes.ts'
import { readScope } from './readScopes.ts'
import { refusalKey, writeIn, writeInEach } from './writeInScope.ts'

async function organisation() {
  const { scopes } = repositoriesIn(new MemoryStore(), 'memory', 'me')
  for (const path of ['a', 'b']) await ensureScope(scopes, path, { name: path })
  const dutiesAt = async (path: string) =>
    (await readScope(scopes, path))?.model.responsibilities?.map(({ id }) => id)
  return { where: { scopes, writable: (path: string) => path !== 'closed' }, dutiesAt }
}
const add = (path: string, id: string) => ({ path, change: () => [addDuty(id)] })

test('changes to several scopes land together, those of one scope in their order', async () => {
  const { where, dutiesAt } = await organisation()
  expect(await writeInEach(where, [add('a', 'one'), add('b', 'two'), add('a', 'three')])).toEqual({
    ok: true,
  })
  expect([await dutiesAt('a'), await dutiesAt('b')]).toEqual([['one', 'three'], ['two']])
})

test.each([
  { what: 'a closed scope among them', path: 'closed', key: 'shell.scopeReadOnly' },
  { what: 'a scope that is not there', path: 'gone', key: 'shell.scopeGone' },
  { what: 'a refused command', path: 'b', id: 'held', key: 'command.taken' },
])('$what writes nothing anywhere, and the person hears why', async ({ path, id = 'x', key }) => {
  const { where, dutiesAt } = await organisation()
  await writeIn(where, 'b', () => [addDuty('held')])
  const written = await writeInEach(where, [add('a', 'one'), add(path, id)])
  expect(refusalKey(written)).toBe(key)
  expect([await dutiesAt('a'), await dutiesAt('b')]).toEqual([undefined, ['held']])
})

test('a change that asks for nothing is none, and says nothing', async () => {
  const { where } = await organisation()
  const apply = vi.spyOn(where.scopes, 'apply')
  const written = await writeIn(where, 'a', () => undefined)
  expect([written, refusalKey(written)]).toEqual([{ ok: false, reason: 'unchanged' }, undefined])
  expect(apply).not.toHaveBeenCalled()
  expect(refusalKey({ ok: false, reason: 'odd' })).toBe('common.pick.notWritten')
})
