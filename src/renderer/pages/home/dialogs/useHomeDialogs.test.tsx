import { act, renderHook, waitFor } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { writeRefusals } from '#renderer/model/refusedWrites/refusedWrites.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import { watchRepositories } from '#renderer/model/repositories/watchRepositories.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import { repositoriesIn } from '#renderer/storage/kept/keptRepositories.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { useHomeDialogs } from './useHomeDialogs.ts'

function openHome() {
  const kept = repositoriesIn(new MemoryStore(), 'memory', 'me')
  const ignore = () => {}
  const refused = writeRefusals(ignore, ignore)
  const repositories = watchRepositories(kept, refused)
  const told = {
    notify: vi.fn<Notify>(),
    failed: vi.fn<(where: string, cause: unknown, key?: string) => void>(),
    treeChanged: vi.fn<() => void>(),
    goHome: vi.fn<(path: string) => void>(),
    openView: vi.fn<(path: string, view: object) => void>(),
  }
  const { result } = renderHook(() => useHomeDialogs({ ...told, repositories, home: '', s: (key) => key }))
  return { scopes: kept.scopes, refused, told, dialogs: result.current }
}

test('a scope whose type is refused is shown, with a warning', async () => {
  const { scopes, told, dialogs } = openHome()
  vi.spyOn(scopes, 'apply').mockRejectedValue(new ShellError('shell.scopeReadOnly'))
  const scope = { parent: '', name: 'Sales', type: 'kind:team', withBoard: false } as const
  act(() => dialogs.create(scope, async () => {}))
  await waitFor(() => expect(told.goHome).toHaveBeenCalledWith('sales'))
  expect(told.treeChanged).toHaveBeenCalled()
  expect(told.notify.mock.calls).toEqual([[expect.stringContaining('shell.scopeReadOnly'), 'warning']])
})

test('a scope that was not made at first is made on another try with all that was asked for it', async () => {
  const { scopes, refused, told, dialogs } = openHome()
  vi.spyOn(scopes, 'create').mockRejectedValueOnce(new ShellError('shell.folderUnavailable'))
  const serve = vi.fn(async () => {})
  const scope = { parent: '', name: 'Sales', type: 'kind:team', withBoard: true, servedBy: 'desk' } as const
  act(() => dialogs.create(scope, serve))
  await waitFor(() => expect(told.failed).toHaveBeenCalled())
  expect(refused.list()).toMatchObject([{ summary: { name: 'Sales' } }])
  expect(await refused.retry()).toBe(true)
  expect(await readScope(scopes, 'sales')).toMatchObject({ kind: 'team', model: { diagrams: [{}] } })
  expect(serve).toHaveBeenCalledWith('sales', 'desk', 'Sales')
  expect((await scopes.tree()).root.children).toHaveLength(1)
})

test('a view is made in a scope that is there, and brings back none that was removed', async () => {
  const { scopes, told, dialogs } = openHome()
  act(() => dialogs.createView('', 'Underneath', 'technology'))
  await waitFor(() =>
    expect(told.openView).toHaveBeenCalledWith('', { id: 'shell-newtechnology', kind: 'technology' }),
  )
  act(() => dialogs.createView('removed', 'Overview'))
  await waitFor(() =>
    expect(told.failed).toHaveBeenCalledWith('organisation.board', 'shell.scopeGone', 'shell.scopeGone'),
  )
  expect((await scopes.tree()).root.children).toEqual([])
})
