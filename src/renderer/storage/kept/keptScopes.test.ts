import { expect, test, vi } from 'vitest'

import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { moveScope } from '#renderer/model/repositories/moveScope.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import { everyScope } from '#renderer/model/repositories/readWhole.ts'
import { landed, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { withApply } from '#renderer/model/repositories/withApply.ts'
import { emptyContent } from '#renderer/model/scopes/scopeContent.ts'
import { addDuty } from '#test/drivers/storeContract.ts'

import { MemoryStore } from '../transactions/memoryStore.ts'
import { repositoriesIn, repositoriesOver } from './keptRepositories.ts'
import { Source } from './source.ts'

async function scopeHolding(stored?: object) {
  const source = new Source(new MemoryStore(), { id: 'memory', by: 'me' })
  const repositories = repositoriesOver(source)
  const id = await ensureScope(repositories.scopes, 'a', { name: 'A' })
  if (stored) await source.write(async (tx) => tx.put('contents', id, stored))
  const send = (command: Parameters<typeof stepOf>[0]) =>
    repositories.scopes.apply([{ scope: id, steps: [stepOf(command)] }])
  return { ...repositories, id, send }
}

const putBack = {
  type: 'scope.replace',
  content: emptyContent('Whole again'),
  putBack: { subject: 'Put back' },
}

test('a scope that does not read takes no change but being put back whole, and what it held is kept', async () => {
  const torn = { format: 4, model: { name: 'A', elements: 'torn' } }
  const { scopes, history, images, index, id, send } = await scopeHolding(torn)
  expect(await scopes.state(id)).toMatchObject({
    unreadable: ['its model could not be read'],
    model: { name: 'A' },
  })
  expect(await send(addDuty('one'))).toEqual({ refused: 'shell.unreadableNotSaved', scope: id })

  await expect(everyScope({ scopes, images })).rejects.toMatchObject({
    key: 'shell.exportUnreadable',
    params: { paths: 'a' },
  })

  const { revision, scopes: indexed } = await index.read()
  expect(indexed.map(({ address }) => address)).toEqual([''])

  landed(await send(putBack))
  expect(await scopes.state(id)).toMatchObject({ model: { name: 'Whole again' } })
  expect(await index.since(revision)).toMatchObject({ changed: [{ id }], removed: [] })
  expect((await scopes.state(id))?.unreadable).toBeUndefined()
  const [entry] = (await history.entries({ scopes: [id] })).entries
  expect(entry).toMatchObject({ subject: 'Put back', unread: true })
  expect(JSON.parse((await history.unreadAt?.(id, entry!.id))?.text ?? '')).toEqual(torn)
})

test('a scope that a later version wrote is not even put back', async () => {
  const { scopes, id, send } = await scopeHolding({ format: 99, model: { name: 'A' } })
  expect(await scopes.state(id)).toMatchObject({
    later: true,
    unreadable: ['written by a later version (format 99)'],
  })
  expect(await send(putBack)).toEqual({ refused: 'shell.laterNotReplaced', scope: id })
})

test('only what the tree tells of a scope changes the tree, and what changes nothing changes no revision', async () => {
  const { scopes, send } = await scopeHolding()
  const { revision } = await scopes.tree()
  const changed = landed(await send(addDuty('one')))
  expect(landed(await send({ type: 'scope.describe', patch: { client: null } }))).toEqual(changed)
  expect((await scopes.tree()).revision).toBe(revision)

  await changeScope(scopes, 'a', () => [{ type: 'project.settings', patch: { name: 'New' } }])
  expect((await scopes.tree()).revision).not.toBe(revision)
  expect((await scopes.tree()).root.children[0]?.name).toBe('New')
})

test('a scope was last changed when somebody changed it, not when they looked at another view', async () => {
  const { scopes } = repositoriesIn(new MemoryStore(), 'memory', 'me')
  const scope = await ensureScope(scopes, 'sales', { name: 'Sales' })
  const { updatedAt } = (await scopes.state(scope))!
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 86_400_000)
  const command = { type: 'scope.describe', patch: { activeDiagramId: 'chart' } }
  landed(await scopes.apply([{ scope, steps: [stepOf(command)] }]))
  expect(await scopes.state(scope)).toMatchObject({ activeDiagramId: 'chart', updatedAt })
})

test('a page that closes right after a move leaves no scope that names the place it has left', async () => {
  const { scopes, index } = repositoriesIn(new MemoryStore(), 'memory', 'me')
  for (const path of ['a', 'b', 'a/c']) await ensureScope(scopes, path, { name: path })
  const pointing = { type: 'scope.describe', patch: { relevantTo: [{ path: 'a' }] } }
  for (const path of ['b', 'a/c']) await changeScope(scopes, path, () => [pointing])

  const closing = withApply(scopes, () => new Promise(() => {}))
  void moveScope(closing, index, 'a', 'z')
  await vi.waitFor(async () => expect(await readScope(scopes, 'z')).toBeDefined())
  const named = await Promise.all(['b', 'z/c'].map((path) => readScope(scopes, path)))
  expect(named.map((scope) => scope?.relevantTo)).toEqual([[{ path: 'z' }], [{ path: 'z' }]])
})
