import { act, renderHook, waitFor } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import { repositoriesIn } from '#renderer/storage/kept/keptRepositories.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { useHomeDialogs } from './useHomeDialogs.ts'

function openHome() {
  const repositories = repositoriesIn(new MemoryStore(), 'memory', 'me')
  const told = {
    notify: vi.fn<Notify>(),
    failed: vi.fn<(where: string, cause: unknown, key?: string) => void>(),
    treeChanged: vi.fn<() => void>(),
    goHome: vi.fn<(path: string) => void>(),
    openView: vi.fn<(path: string, view: object) => void>(),
  }
  const { result } = renderHook(() =>
    useHomeDialogs({ ...told, repositories, home: undefined, s: (key) => key }),
  )
  return { scopes: repositories.scopes, told, dialogs: result.current }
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
