import { expect, test, vi } from 'vitest'

import { repositoriesIn } from '#renderer/storage/kept/keptRepositories.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'

import { changeScope, ensureScope } from '../repositories/changeScopes.ts'
import { describeScopeAt } from '../repositories/describeScopeAt.ts'
import { modelsOf, readScope } from '../repositories/readScopes.ts'
import { removeScopeAt } from '../repositories/removeScopeAt.ts'
import { createScopeAt } from '../treeIndex/createScopeAt.ts'
import { moveScopeUnder, scopesAMoveWrites } from '../treeIndex/moveScopeUnder.ts'
import { serveScopeBy } from '../treeIndex/serveScopeBy.ts'
import { indexScopes } from '../treeIndex/treeIndex.ts'

async function organisationOf(...paths: readonly string[]) {
  const repositories = repositoriesIn(new MemoryStore(), 'memory', 'me')
  for (const path of paths) await ensureScope(repositories.scopes, path, { name: path })
  return repositories
}

test.each([
  { name: 'Café Noir', parent: 'sales', path: 'sales/cafe-noir' },
  { name: '???', parent: '', path: 'element' },
  { name: 'Logos', parent: 'sales', path: 'sales/logos-2' },
  { name: 'Topics', parent: '', path: 'topics-2' },
  { name: 'Sales', parent: '', path: 'sales-2' },
  { name: 'C', parent: 'a/b', path: 'a/b/c' },
])('a scope called $name under “$parent” is filed at $path', async ({ name, parent, path }) => {
  const repositories = await organisationOf('sales')
  expect(await createScopeAt(repositories, { parent, name })).toMatchObject({ path, kind: 'domain' })
})

test('two people who make a scope of one name at once get two scopes, each with its board', async () => {
  const repositories = await organisationOf()
  const { scopes } = repositories
  const make = () => createScopeAt(repositories, { parent: '', name: 'Sales', board: 'Landscape' })
  const made = await Promise.all([make(), make()])
  expect(new Set(made.map((scope) => 'path' in scope && scope.path))).toEqual(new Set(['sales', 'sales-2']))
  expect(await readScope(scopes, 'sales-2')).toMatchObject({
    kind: 'landscape',
    activeDiagramId: 'landscape',
  })
  expect(await createScopeAt(repositories, { parent: 'gone', name: 'A', ancestorsRequired: true })).toEqual({
    refused: 'shell.scopeGone',
  })
})

test('an address that one place never answered for is none of another place', async () => {
  const [one, other] = [await organisationOf('sales'), await organisationOf()]
  vi.spyOn(one.scopes, 'create').mockRejectedValueOnce(new Error('offline'))
  const make = (into: typeof one) => createScopeAt(into, { parent: '', name: 'Sales' })
  await expect(make(one)).rejects.toThrow('offline')
  expect(await make(other)).toMatchObject({ path: 'sales' })
})

test('no scope takes over what is said of one that was removed, be it new or moved there', async () => {
  const repositories = await organisationOf('sales/north', 'sales/south', 'old/north', 'units', 'topic')
  const { scopes, index } = repositories
  const unit = { id: 'team', kind: 'actor', name: 'Team', lifecycle: 'live', scopes: ['sales/north/shop'] }
  await changeScope(scopes, 'units', () => [{ type: 'element.create', element: unit }])
  const links = { type: 'scope.describe', patch: { relevantTo: [{ path: 'sales/south' }] } }
  await changeScope(scopes, 'topic', () => [links])
  for (const name of ['North', 'South']) {
    await removeScopeAt(scopes, `sales/${name.toLowerCase()}`)
    const made = await createScopeAt(repositories, { parent: 'sales', name })
    expect(made).toMatchObject({ path: `sales/${name.toLowerCase()}-2` })
  }
  await removeScopeAt(scopes, 'sales/north-2')
  expect(await moveScopeUnder(scopes, index, 'old/north', 'sales')).toMatchObject({ to: 'sales/north-2' })
})

test('a header writes only what differs, and an empty text clears its field', async () => {
  const { scopes } = await organisationOf('sales')
  const describe = async (header: Parameters<typeof describeScopeAt>[2]) =>
    (await describeScopeAt(scopes, 'sales', header))?.changed
  expect(await describe({ name: 'sales', description: 'All of it', client: ' Acme ' })).toEqual([
    'description',
    'client',
  ])
  expect(await describe({ description: '  ', client: 'Acme' })).toEqual(['description'])
  expect(await readScope(scopes, 'sales')).toMatchObject({ client: 'Acme', model: { name: 'sales' } })
  expect(await describeScopeAt(scopes, 'gone', {})).toBeUndefined()
})

test('a scope moves with all below it, and whoever names it goes on naming it', async () => {
  const { scopes, index } = await organisationOf('a/b/c', 'x/b', 'units')
  const unit = { id: 'team', kind: 'actor', name: 'Team', lifecycle: 'live', scopes: ['a/b/c'] }
  await changeScope(scopes, 'units', () => [{ type: 'element.create', element: unit }])
  expect(await scopesAMoveWrites(scopes, index, 'a/b')).toEqual(['units'])

  expect(await moveScopeUnder(scopes, index, 'a/b', 'x')).toEqual({
    from: 'a/b',
    to: 'x/b-2',
    carried: ['units'],
    notCarried: [],
    units: [{ id: 'team', scope: 'units' }],
  })
  expect((await readScope(scopes, 'units'))?.model.elements).toMatchObject([{ scopes: ['x/b-2/c'] }])
})

test('only a leaf is removed where a leaf was asked for, else all below goes too', async () => {
  const { scopes } = await organisationOf('a/b/c')
  await expect(removeScopeAt(scopes, 'a/b', { leafOnly: true })).rejects.toThrow('shell.scopeHasChildren')
  expect(await removeScopeAt(scopes, 'a/b')).toEqual(['a/b', 'a/b/c'])
  expect(await removeScopeAt(scopes, 'a/b')).toBeUndefined()
})

test('a unit serves a scope, which takes its type, and both scopes are written or neither', async () => {
  const { scopes, index } = await organisationOf('sales', 'units')
  const unit = { id: 'team', kind: 'actor', name: 'Team', lifecycle: 'live', unitTypeId: 'squad' }
  await changeScope(scopes, 'units', () => [{ type: 'element.create', element: unit }])
  const serve = async (serving: boolean, writable = () => true) => {
    const read = indexScopes(modelsOf(await index.read()))
    return serveScopeBy({ scopes, index: read, writable, today: '2030-01-01' }, 'sales', 'team', serving)
  }
  const served = async () => (await readScope(scopes, 'units'))?.model.elements[0]?.scopes

  expect(await serve(true, () => false)).toEqual({ refused: 'shell.scopeReadOnly', scope: 'units' })
  expect(await serve(false)).toMatchObject({ written: false })
  expect(await served()).toBeUndefined()
  expect(await serve(true)).toEqual({ unit: 'team', keptIn: 'units', scopeType: 'squad', written: true })
  expect(await served()).toEqual(['units', 'sales'])
  expect((await readScope(scopes, 'sales'))?.unitTypeId).toBe('squad')
  expect(await serve(true)).toMatchObject({ written: false })
  expect(await serve(false)).toMatchObject({ written: true })
  expect(await served()).toEqual(['units'])
})
