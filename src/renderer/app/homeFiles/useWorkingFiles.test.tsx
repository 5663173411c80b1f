import { renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { bareScope } from '#renderer/model/scopes/scopeSummary.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import { translator } from '#shared/words/translate.ts'

import { useWorkingFiles } from './useWorkingFiles.tsx'

test.each([
  { kept: true, recorded: ['Before'] },
  { kept: false, recorded: [] },
])('what a file takes the place of is recorded only where a history is kept: $kept', async (row) => {
  const repositories = memoryRepositories()
  const id = await ensureScope(repositories.scopes, 'sales', { name: 'Sales' })
  const { result } = renderHook(() =>
    useWorkingFiles({
      props: { documents: {} as never, repositories, historyKept: async () => row.kept },
      tree: { path: '', name: 'Acme', children: [] } as never,
      openNow: () => undefined,
      copies: { note: vi.fn() },
      treeChanged: vi.fn(),
      readPeople: async () => {},
      home: '',
      writable: () => true,
      notify: vi.fn(),
      s: translator('en'),
    }),
  )
  const arriving = { top: { ...bareScope('sales', 'Selling'), path: 'sales' }, rest: [], unopened: [] }
  await result.current.writes.adoptScopes(arriving, { before: 'Before' })
  const { entries } = await repositories.history.entries({ scopes: [id] })
  expect(entries.map(({ subject }) => subject)).toEqual(row.recorded)
})
