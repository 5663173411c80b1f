import { expect, test } from 'vitest'

import { writeTyped } from '#renderer/kit/drafts/writeTyped.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { nodesOf, readScope } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { landed } from '#renderer/model/repositories/scopeWork.ts'
import { observation } from '#test/drivers/analysisRecords.ts'
import { openHostedPage } from '#test/drivers/hostedPage.ts'
import { salesServer } from '#test/drivers/hostedServer.ts'

import { leftToSettle } from '../conflicts/leftToSettle.ts'

const create = (id: string): Command => ({
  type: 'element.create',
  element: { id, kind: 'application', name: id, lifecycle: 'live' },
})

test('what was made offline in a scope that is gone never lands in another one at its address', async () => {
  const { environment } = await salesServer()
  const { scopes } = environment.repositoriesFor('Ada')
  const bo = await openHostedPage(environment, 'Bo')
  await environment.stop()
  bo.session.dispatch(create('offline'))

  const { id } = (await readScope(scopes, 'sales'))!
  landed(await scopes.remove(id))
  await ensureScope(scopes, 'sales', { name: 'Another' })
  for (const name of ['a', 'b']) await changeScope(scopes, 'sales', () => [create(name)])
  const paths = new Map(nodesOf((await scopes.tree()).root).map((node) => [node.id, node.address]))
  // A page reads the tree after each new connection, before anything goes out.
  bo.hosted.filed(paths)
  await environment.start()
  bo.backNow()
  await expect.poll(() => bo.work.pending()).toEqual([])
  expect((await readScope(scopes, 'sales'))?.model.elements.map(({ id: each }) => each)).toEqual(['a', 'b'])
  expect(bo.work.unresolved()).toMatchObject([{ command: create('offline') }])
})

const update = (patch: object): Command => ({ type: 'element.update', id: 'crm', patch })
const described = update({ description: 'Keeps\nand\nfinds' })
const bills = update({ description: 'Keeps\nand\nfinds bills' })
const clients = { description: 'Keeps clients\nand\nfinds' }

test.each<{
  what: string
  ours: readonly Command[]
  theirs: readonly Command[]
  vendor: string
  asked: number
}>([
  {
    what: 'replaces nothing that somebody else wrote, unasked, after a new record of one id',
    ours: [
      create('new'),
      { type: 'element.update', id: 'new', patch: { name: 'Ours' } },
      update({ vendor: 'Ours' }),
    ],
    theirs: [create('new'), update({ vendor: 'Theirs' })],
    vendor: 'Theirs',
    asked: 1,
  },
  {
    what: 'replaces nothing that somebody else wrote, unasked, after lines of one text',
    ours: [update(clients), update({ description: 'Keeps our clients\nand\nfinds', vendor: 'Ours' })],
    theirs: [bills, update({ vendor: 'Theirs' })],
    vendor: 'Theirs',
    asked: 1,
  },
  {
    what: 'stands as it was said last, after one that met somebody else’s',
    ours: [update({ ...clients, vendor: 'First' }), update({ vendor: 'Second' })],
    theirs: [bills],
    vendor: 'Second',
    asked: 0,
  },
])('a later change $what', async ({ ours, theirs, vendor, asked }) => {
  const { environment } = await salesServer()
  const { scopes } = environment.repositoriesFor('Ada')
  await changeScope(scopes, 'sales', () => [create('crm'), described])
  const bo = await openHostedPage(environment, 'Bo')
  await environment.stop()
  for (const command of ours) bo.session.dispatch(command)
  for (const command of theirs) await changeScope(scopes, 'sales', () => [command])
  await environment.start()
  bo.backNow()
  await expect.poll(() => bo.work.pending()).toEqual([])
  expect((await readScope(scopes, 'sales'))?.model.elements[0]).toMatchObject({ vendor })
  expect(bo.work.unresolved()).toHaveLength(asked)
})

test('what was removed offline by mistake is there again with what others wrote in it meanwhile', async () => {
  const { environment } = await salesServer()
  const { scopes } = environment.repositoriesFor('Ada')
  const line = { id: 'line', type: 'flow', sourceId: 'crm', targetId: 'erp' }
  const label: Command = { type: 'relation.update', id: 'line', patch: { label: 'bills' } }
  const were = [create('crm'), create('erp'), { type: 'relation.create', relation: line }]
  await changeScope(scopes, 'sales', () => were)
  const bo = await openHostedPage(environment, 'Bo')
  await environment.stop()
  await expect.poll(bo.isUp).toBe(false)
  bo.session.dispatch({ type: 'element.delete', id: 'crm' })
  bo.session.undo()
  await changeScope(scopes, 'sales', () => [label])
  await environment.start()
  bo.backNow()
  await expect.poll(() => bo.session.current().relations).toEqual([{ ...line, label: 'bills' }])
  expect(bo.work.unresolved()).toEqual([])
})

test('what is undone and made again offline does not go out, and can still be undone', async () => {
  const { environment } = await salesServer()
  await changeScope(environment.repositoriesFor('Ada').scopes, 'sales', () => [create('crm')])
  const bo = await openHostedPage(environment, 'Bo')
  const name = () => bo.session.indexed().elements.get('crm')?.name
  bo.session.dispatch(update({ name: 'Mine' }))
  await expect.poll(() => bo.work.pending()).toEqual([])
  await bo.hosted.settledAt('sales')
  await environment.stop()
  await expect.poll(bo.isUp).toBe(false)
  bo.session.undo()
  bo.session.redo()
  expect([name(), bo.work.pending()]).toEqual(['Mine', []])
  bo.session.undo()
  expect([name(), bo.work.pending().length]).toEqual(['crm', 1])
})

const inLeak = (patch: object): Command => ({ type: 'observation.update', id: 'leak', patch })
const again = inLeak({ seen: 2, body: 'It drips', history: [{ date: '2026-01-02', kind: 'seen' }] })
const about = { kind: 'observation', id: 'leak' }
const comment: Command = {
  type: 'comment.add',
  comment: { id: 'c', about, by: { person: 'bo' }, at: '2026-01-02T10:00:00Z', body: 'Since when?' },
}
const moved = { date: '2026-01-01', kind: 'moved', scope: 'care', id: 'leak' }
const merged = { date: '2026-01-01', kind: 'merged', id: 'flood' }

test.each([
  { said: 'written in', command: again, left: moved, how: 'moved to another scope' },
  { said: 'written in', command: inLeak({ body: 'It drips' }), left: merged, how: 'merged into another one' },
  { said: 'said about', command: comment, left: moved, how: 'moved to another scope' },
  { said: 'said about', command: comment, left: merged, how: 'merged into another one' },
])('what was $said an observation while it was $how stays with its author', async ({ command, left }) => {
  const { environment } = await salesServer()
  const { scopes } = environment.repositoriesFor('Ada')
  await changeScope(scopes, 'sales', () => [{ type: 'observation.add', observation: observation('leak') }])
  const bo = await openHostedPage(environment, 'Bo')
  await environment.stop()
  bo.session.dispatch(command)
  await changeScope(scopes, 'sales', () => [inLeak({ history: [left] })])
  await environment.start()
  bo.backNow()
  await expect.poll(() => bo.work.unresolved()).toMatchObject([{ command }])
  expect(leftToSettle(bo.work.unresolved(), bo.session.indexed()).ask).toHaveLength(1)
})

test.each<[string, (scopes: ScopeRepository) => Promise<unknown>]>([
  [
    'in a scope that is gone',
    async (scopes) => landed(await scopes.remove((await readScope(scopes, 'sales'))!.id)),
  ],
  ['where others were first', (scopes) => changeScope(scopes, 'sales', () => [update({ vendor: 'Theirs' })])],
])('what was written over a change %s does not wait for it for good', async (_, meet) => {
  const { environment } = await salesServer()
  const { scopes } = environment.repositoriesFor('Ada')
  await changeScope(scopes, 'sales', () => [create('crm')])
  const bo = await openHostedPage(environment, 'Bo')
  await environment.stop()
  bo.session.dispatch({ ...update({ vendor: 'First' }), unattended: true })
  bo.session.dispatch(update({ vendor: 'Second' }))
  bo.leave()
  await meet(scopes)
  await environment.start()
  bo.backNow()
  await expect.poll(() => bo.work.pending()).toEqual([])
  expect(bo.work.unresolved()).toHaveLength(2)
})

test('words typed over newer ones are asked about, also where a page has read its scope again', async () => {
  const { environment } = await salesServer()
  const { scopes } = environment.repositoriesFor('Ada')
  await changeScope(scopes, 'sales', () => [create('crm')])
  const bo = await openHostedPage(environment, 'Bo')
  const vendor = () => bo.session.indexed().elements.get('crm')?.vendor
  const says = (words: string): Command => ({ type: 'element.update', id: 'crm', patch: { vendor: words } })

  await environment.stop()
  await changeScope(scopes, 'sales', () => [says('Theirs')])
  environment.loseLog()
  await environment.start()
  bo.backNow()
  await expect.poll(vendor).toBe('Theirs')

  // The field was open all the while.
  writeTyped(true, () => bo.session.dispatch(says('Mine')))
  await expect.poll(() => bo.work.pending()).toEqual([])
  expect((await readScope(scopes, 'sales'))?.model.elements).toMatchObject([{ vendor: 'Theirs' }])
  expect(bo.work.unresolved()).toMatchObject([{ command: says('Mine') }])
})
