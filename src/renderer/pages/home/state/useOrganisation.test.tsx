import { act, renderHook, waitFor } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { type WriteRefusalStore, writeRefusals } from '#renderer/model/refusedWrites/refusedWrites.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import { removeScopeAt } from '#renderer/model/repositories/removeScopeAt.ts'
import { watchRepositories } from '#renderer/model/repositories/watchRepositories.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import type { SettingsPatch } from '#renderer/shell/parts/scopeSettings.ts'
import { repositoriesIn } from '#renderer/storage/kept/keptRepositories.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { useOrganisation } from './useOrganisation.ts'

const board = (id: string) => ({
  type: 'diagram.create',
  diagram: { id, name: id, kind: 'layer7', members: new Map(), geometry: { nodes: new Map() } },
})

async function openSales(refused?: WriteRefusalStore) {
  const repositories = repositoriesIn(new MemoryStore(), 'memory', 'me')
  const { scopes } = repositories
  await ensureScope(scopes, 'sales', { name: 'Sales' })
  await ensureScope(scopes, 'sales/web', { name: 'Web' })
  await ensureScope(scopes, 'shops', { name: 'Shops' })
  await changeScope(scopes, 'sales', () => [
    board('main'),
    board('other'),
    { type: 'scope.describe', patch: { activeDiagramId: 'main' } },
  ])
  const told = {
    notify: vi.fn<Notify>(),
    failed: vi.fn<(where: string, cause: unknown, key?: string) => void>(),
    renamed: vi.fn<(scope: string, id: string, name: string) => void>(),
    goHome: vi.fn<(path: string) => void>(),
    moved: () => {},
  }
  const { result } = renderHook(() =>
    useOrganisation({
      ...told,
      repositories: refused ? watchRepositories(repositories, refused) : repositories,
      s: (key, values) => [key, ...Object.values(values ?? {})].join(' '),
      home: 'sales/web',
      nameOfScope: (path) => path,
      treeChanged: () => {},
      openView: () => {},
    }),
  )
  const sales = async (path = 'sales') => {
    const { activeDiagramId, model } = (await readScope(scopes, path))!
    return { opens: activeDiagramId, views: model.diagrams.map(({ name }) => name) }
  }
  return { home: () => result.current, scopes, told, sales }
}

const MAIN = { id: 'main', name: 'main', kind: 'layer7' } as const

test('a deleted view and a new name are taken back one after the other, also after the scope has moved', async () => {
  const { home, told, sales } = await openSales()
  act(() => home().views.rename('sales', { ...MAIN, id: 'other', name: 'other' }, 'Second'))
  await waitFor(() => expect(told.renamed).toHaveBeenCalledWith('sales', 'other', 'Second'))
  act(() => home().views.remove('sales', MAIN))
  await waitFor(() => expect(home().undo?.name).toContain('org.undoDeleteView'))
  expect(await sales()).toEqual({ opens: 'other', views: ['Second'] })

  await act(() => home().applySettings('sales', { parent: 'shops' }))
  act(() => home().undo?.run())
  await waitFor(() => expect(home().undo?.name).toContain('org.undoRenameView'))
  expect(await sales('shops/sales')).toEqual({
    opens: 'main',
    views: expect.arrayContaining(['main', 'Second']),
  })
  act(() => home().undo?.run())
  await waitFor(() => expect(home().undo).toBeUndefined())
  expect((await sales('shops/sales')).views).toContain('other')
})

test('whoever renames a view that a colleague has just renamed hears of that name, and can give it back', async () => {
  const { home, scopes, told, sales } = await openSales()
  await changeScope(scopes, 'sales', () => [{ type: 'diagram.rename', id: 'main', name: 'Theirs' }])
  act(() => home().views.rename('sales', MAIN, 'Second'))
  await waitFor(() => expect(told.notify).toHaveBeenCalled())
  const [words, , offer] = told.notify.mock.calls[0]!
  expect([words, (await sales()).views]).toEqual(['common.namedMeanwhile Theirs', ['Second', 'other']])
  if (offer && 'undo' in offer) act(() => offer.undo.onPress())
  await waitFor(async () => expect((await sales()).views).toEqual(['Theirs', 'other']))
})

test('a view that gets its new name on another try bears it wherever it is listed', async () => {
  const refused = writeRefusals(vi.fn(), vi.fn())
  const { home, scopes, told } = await openSales(refused)
  vi.spyOn(scopes, 'apply').mockRejectedValueOnce(new ShellError('shell.folderUnavailable'))
  act(() => home().views.rename('sales', MAIN, 'Second'))
  await waitFor(() => expect(told.failed).toHaveBeenCalled())
  expect(told.renamed).not.toHaveBeenCalled()
  await refused.retry()
  expect(told.renamed).toHaveBeenCalledWith('sales', 'main', 'Second')
})

test('where the place for topics cannot be made, no other try makes it without the new topic', async () => {
  const refused = writeRefusals(vi.fn(), vi.fn())
  const { home, scopes } = await openSales(refused)
  vi.spyOn(scopes, 'create').mockRejectedValueOnce(new ShellError('shell.folderUnavailable'))
  const answer = await act(() => home().applySettings('shops', { type: 'kind:topic' }))
  expect([answer, refused.list()]).toEqual([{ ok: false }, []])
})

test.each([
  { fails: 'tree', isOpen: true },
  { fails: 'apply', isOpen: false },
] as const)(
  'words of a field that met a failing $fails reach their scope on another try, wherever that stands by then',
  async ({ fails, isOpen }) => {
    const refused = writeRefusals(vi.fn(), vi.fn())
    const { home, scopes } = await openSales(refused)
    const scope = (await readScope(scopes, 'shops'))!.id
    vi.spyOn(scopes, fails).mockRejectedValueOnce(new Error('signed out'))
    const landed = { saw: { description: '' }, scope, isOpen: () => isOpen }
    await act(() => home().applySettings('shops', { description: 'Sell' }, landed))
    await scopes.move(scope, 'stores')
    await ensureScope(scopes, 'shops', { name: 'Others' })

    expect(await refused.retry()).toBe(true)
    const [moved, others] = [await readScope(scopes, 'stores'), await readScope(scopes, 'shops')]
    expect([moved?.model.description, others?.model.description]).toEqual(['Sell', undefined])
  },
)

test.each([
  { isOpen: false, waiting: 0 },
  { isOpen: true, waiting: 1 },
])(
  'whoever tries again is told once others have written something else there, and only an open field (here: $isOpen) keeps the words',
  async ({ isOpen, waiting }) => {
    const refused = writeRefusals(vi.fn(), vi.fn())
    const { home, scopes, told } = await openSales(refused)
    const scope = (await readScope(scopes, 'shops'))!.id
    vi.spyOn(scopes, 'apply').mockRejectedValueOnce(new Error('signed out'))
    const landed = { undo: 'Describe', saw: { description: '' }, scope, isOpen: () => isOpen }
    await act(() => home().applySettings('shops', { description: 'Sell' }, landed))
    const theirs = { type: 'project.settings', patch: { description: 'Theirs' } }
    await changeScope(scopes, 'shops', () => [theirs])

    expect([await refused.retry(), refused.list().length]).toEqual([false, waiting])
    expect(told.notify).toHaveBeenCalledWith('settings.passed Describe', 'warning')
    expect((await readScope(scopes, 'shops'))?.model.description).toBe('Theirs')
  },
)

test('a change that could not be taken back is still offered', async () => {
  const { home, scopes, told } = await openSales()
  act(() => home().views.remove('sales', MAIN))
  await waitFor(() => expect(home().undo).toBeDefined())
  vi.spyOn(scopes, 'apply').mockRejectedValueOnce(new ShellError('shell.scopeReadOnly'))
  act(() => home().undo?.run())
  await waitFor(() => expect(told.notify).toHaveBeenCalledWith('shell.scopeReadOnly', 'error'))
  await waitFor(() => expect(home().undo).toBeDefined())
})

test('a change in a scope that is gone does not bar the way back to earlier ones', async () => {
  const { home, scopes, told } = await openSales()
  await act(() => home().applySettings('sales', { name: 'Selling' }, { undo: 'sales' }))
  await act(() => home().applySettings('shops', { name: 'Stores' }, { undo: 'shops' }))
  await removeScopeAt(scopes, 'shops')

  act(() => home().undo?.run())
  await waitFor(() => expect(told.notify).toHaveBeenCalledWith('shell.scopeGone', 'error'))
  await waitFor(() => expect(home().undo?.name).toBe('sales'))
  act(() => home().undo?.run())
  await waitFor(() => expect(home().undo).toBeUndefined())
  expect(told.notify).toHaveBeenLastCalledWith('org.undone Selling sales', 'info')
  expect((await readScope(scopes, 'sales'))?.model.name).toBe('Sales')
})

test('settings sent one after the other all land, and the home goes along with its scope', async () => {
  const { home, scopes, told } = await openSales()
  const [named, moved] = await act(() =>
    Promise.all([
      home().applySettings('sales', { name: ' Selling ', client: 'Board' }),
      home().applySettings('sales', { parent: 'shops' }),
    ]),
  )
  expect([named, moved]).toEqual([{ ok: true }, { ok: true }])
  expect(await readScope(scopes, 'shops/sales')).toMatchObject({
    client: 'Board',
    model: { name: 'Selling' },
  })
  expect(told.goHome.mock.calls).toEqual([['shops/sales/web']])
  expect(told.notify.mock.calls.map(([words]) => words)).toEqual([
    'group.renamed Selling',
    'settings.moved Selling',
  ])
  expect(await act(() => home().applySettings('gone', { name: 'x' }))).toEqual({ ok: false })
})

test('settings are taken back as they stood before, the newest first', async () => {
  const { home, scopes } = await openSales()
  const links = [{ label: 'Wiki', url: 'https://wiki.example' }]
  await act(() => home().applySettings('sales', { name: 'Selling' }, { undo: 'name' }))
  await act(() => home().applySettings('sales', { client: 'Board', links }, { undo: 'client' }))
  for (const [change, client, name] of [
    ['client', undefined, 'Selling'],
    ['name', undefined, 'Sales'],
  ]) {
    expect(home().undo?.name).toBe(change)
    act(() => home().undo?.run())
    await waitFor(async () => {
      const scope = await readScope(scopes, 'sales')
      expect([scope?.client, scope?.links, scope?.model.name]).toEqual([client, undefined, name])
    })
    await waitFor(() => expect(home().undo?.name).not.toBe(change))
  }
  expect(home().undo).toBeUndefined()
})

test('what a colleague has named anew since is not taken back', async () => {
  const { home, scopes, told } = await openSales()
  await act(() => home().applySettings('sales', { name: 'Selling' }, { undo: 'name' }))
  await changeScope(scopes, 'sales', () => [{ type: 'project.settings', patch: { name: 'Trade' } }])
  act(() => home().undo?.run())
  await waitFor(() => expect(told.notify).toHaveBeenCalledWith('shell.undoPassed', 'error'))
  await waitFor(() => expect(home().undo).toBeUndefined())
  expect((await readScope(scopes, 'sales'))?.model.name).toBe('Trade')
})

test('of the links of a scope people write and take back only their own, and of two texts one is chosen', async () => {
  const { home, scopes } = await openSales()
  const write = (patch: SettingsPatch, saw: SettingsPatch, more = {}) =>
    act(() => home().applySettings('sales', patch, { saw, ...more }))
  const link = (label: string) => ({ label, url: `https://${label}.example` })
  await write({ links: [link('mine')] }, { links: [] }, { undo: 'mine' })
  await write({ links: [link('theirs')] }, { links: [] })
  const links = async () => (await readScope(scopes, 'sales'))?.links?.map(({ label }) => label)
  expect(new Set(await links())).toEqual(new Set(['mine', 'theirs']))
  act(() => home().undo?.run())
  await waitFor(() => expect(home().undo).toBeUndefined())
  expect(await links()).toEqual(['theirs'])

  await write({ description: 'Theirs' }, { description: '' })
  const mine = [{ description: 'Mine' }, { description: '' }] as const
  expect(await write(...mine)).toEqual({ ok: false, isPassed: true })
  expect(await write(...mine, { keepsOwn: true })).toEqual({ ok: true })
  expect((await readScope(scopes, 'sales'))?.model.description).toBe('Mine')
})

test('a scope that becomes a topic is filed among the topics', async () => {
  const { home, scopes } = await openSales()
  await act(() => home().applySettings('shops', { type: 'kind:topic' }))
  expect(await readScope(scopes, 'topics/shops')).toMatchObject({ kind: 'topic' })
})
