import { render, screen, waitFor } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useEffect, useState } from 'react'
import { expect, test, vi } from 'vitest'

import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { modelsOf } from '#renderer/model/repositories/readScopes.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import { repositoriesIn } from '#renderer/storage/kept/keptRepositories.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'

import { ServedBy } from './ServedBy.tsx'
import { type ServedByAccess, useServedBy } from './useServedBy.ts'

const team = (id: string, scopes: readonly string[]) => ({
  type: 'element.create' as const,
  element: { id, kind: 'actor', name: id, lifecycle: 'live', unitTypeId: 'squad', scopes },
})

async function openSales({ readOnly = false } = {}) {
  const { scopes, index: stored } = repositoriesIn(new MemoryStore(), 'memory', 'me')
  for (const path of ['sales', 'units', 'locked']) await ensureScope(scopes, path, { name: path })
  await changeScope(scopes, 'units', () => [
    plainCommands('unitTypes').add({ id: 'squad', name: 'Squad', within: [], slots: [] }),
    team('Green', []),
  ])
  await changeScope(scopes, 'locked', () => [team('Red', ['sales'])])
  const notify = vi.fn<Notify>()
  const read = async () => indexScopes(modelsOf(await stored.read()))
  const first = await read()

  const told: { access?: ServedByAccess } = {}

  function Sales() {
    const [index, setIndex] = useState(first)
    const [changes, setChanges] = useState(0)
    useEffect(() => void read().then(setIndex), [changes])
    const access = useServedBy({
      index,
      scopes,
      notify,
      writable: (path) => !readOnly && path !== 'locked',
      onTreeChanged: () => setChanges((count) => count + 1),
      failed: () => {},
      onOpen: () => {},
      today: '2030-01-01',
      s: (key) => key,
      nameOfScope: (path) => path,
    })
    useEffect(() => void (told.access = access))
    return <ServedBy scope="sales" access={access} nameOfScope={(path) => path} />
  }
  render(<Sales />)
  return { notify, access: told.access! }
}

test('a unit is picked to serve a scope and let go again, but not one kept where nobody may write', async () => {
  const { notify } = await openSales()
  const removals = () => screen.queryAllByRole('button', { name: /serve/i })
  expect(screen.getByRole('button', { name: 'Red' })).toBeTruthy()
  expect(removals()).toEqual([])
  await userEvent.click(screen.getByRole('button', { name: /add/i }))
  await userEvent.keyboard('Green{Enter}')
  await waitFor(() => expect(screen.getByRole('button', { name: 'Green' })).toBeTruthy())
  await userEvent.click(removals()[0]!)
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Green' })).toBeNull())
  expect(notify.mock.calls.map(([text]) => text)).toEqual([
    expect.stringContaining('org.servedByAdded'),
    'org.servedByRemoved',
  ])
})

test('whoever only reads is offered no unit to add', async () => {
  await openSales({ readOnly: true })
  expect(screen.getByRole('button', { name: 'Red' })).toBeTruthy()
  expect(screen.queryByRole('button', { name: /add/i })).toBeNull()
})

test.each([
  { unit: 'Green', said: [] },
  { unit: 'Gone', said: ['command.gone org.newScopeNotLinked'] },
  { unit: 'Red', said: ['shell.scopeReadOnly org.newScopeNotLinked'] },
])('whoever made a scope hears it where $unit cannot serve it: $said', async ({ unit, said }) => {
  const { notify, access } = await openSales()
  await access.link('sales', unit, 'Sales')
  expect(notify.mock.calls.map(([text]) => text)).toEqual(said)
})
