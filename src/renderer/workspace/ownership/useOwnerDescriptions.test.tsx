import { renderHook, waitFor } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { summaryOf } from '#renderer/model/repositories/readScopes.ts'
import { repositoriesIn } from '#renderer/storage/kept/keptRepositories.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'

import { useOwnerDescriptions } from './useOwnerDescriptions.ts'

const application = (id: string, more: object = {}) => ({
  id,
  kind: 'application' as const,
  name: id,
  lifecycle: 'live' as const,
  ...more,
})

test('an element is described by the scope that defines it, which is read once somebody looks', async () => {
  const { scopes } = repositoriesIn(new MemoryStore(), 'memory', 'me')
  await ensureScope(scopes, 'it', { name: 'IT' })
  const kept = [application('crm', { description: 'Keeps customers.' }), application('mail')]
  await changeScope(scopes, 'it', () => kept.map((element) => ({ type: 'element.create', element })))
  const state = vi.spyOn(scopes, 'state')
  const listed = async () => summaryOf(await scopes.tree())

  const { result, rerender } = renderHook((tree) => useOwnerDescriptions(scopes, tree), {
    initialProps: await listed(),
  })
  const said = () =>
    ['crm', 'mail', 'lost'].map((id) => result.current({ id, master: id === 'lost' ? 'gone' : 'it' }))
  expect(state).not.toHaveBeenCalled()
  expect(said()).toEqual([undefined, undefined, undefined])
  await waitFor(() => expect(said()).toEqual(['Keeps customers.', undefined, undefined]))
  expect(state).toHaveBeenCalledOnce()

  await changeScope(scopes, 'it', () => [
    { type: 'element.update', id: 'mail', patch: { description: 'Sends it.' } },
  ])
  state.mockRejectedValueOnce(new Error('offline'))
  rerender(await listed())
  expect(said()).toEqual(['Keeps customers.', undefined, undefined])
  await waitFor(() => expect(said()).toEqual(['Keeps customers.', 'Sends it.', undefined]))
})
