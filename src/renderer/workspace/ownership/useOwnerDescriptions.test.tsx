import { renderHook, waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'

import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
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

test('elements drawn here are described by the scopes that define them, as far as these can be read', async () => {
  const { scopes } = repositoriesIn(new MemoryStore(), 'memory', 'me')
  await ensureScope(scopes, 'it', { name: 'IT' })
  const kept = [application('crm', { description: 'Keeps customers.' }), application('mail')]
  await changeScope(scopes, 'it', () => kept.map((element) => ({ type: 'element.create', element })))
  const index = indexScopes([
    {
      path: '',
      model: { elements: ['crm', 'mail', 'lost'].map((id) => application(id, { ref: 'it' })), relations: [] },
    },
    { path: 'it', model: { elements: kept, relations: [] } },
    { path: 'unreadable', model: { elements: [application('lost')], relations: [] } },
  ])

  const { result, rerender } = renderHook(useOwnerDescriptions, {
    initialProps: { scope: '', index, answered: false, scopes },
  })
  expect(result.current.size).toBe(0)
  rerender({ scope: '', index, answered: true, scopes })
  await waitFor(() => expect([...result.current]).toEqual([['crm', 'Keeps customers.']]))
})
