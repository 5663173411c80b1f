import { renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { readWhole } from '#renderer/model/repositories/readWhole.ts'
import { bareScope } from '#renderer/model/scopes/scopeSummary.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import { carryScopes } from '#renderer/storage/workingFile/packWorkingFile.ts'
import { WORKING_FILE_INTERCHANGE } from '#renderer/storage/workingFile/workingFileInterchange.ts'
import { translator } from '#shared/words/translate.ts'

import { useHomeFileDoors } from './useHomeFileDoors.ts'

test.each([
  { over: 'an empty organisation', made: [], asked: [] },
  { over: 'work', made: ['sales', 'sales/north'], asked: [{ below: 0 }] },
])('a file handed over as the page begins lands over $over, asking $asked.length times', async (row) => {
  const repositories = memoryRepositories()
  for (const path of row.made) await ensureScope(repositories.scopes, path, { name: path })
  const { bytes } = await carryScopes([bareScope('', 'Acme')])
  const askDestination = vi.fn(async () => 'here' as const)
  const notify = vi.fn()
  const { result } = renderHook(() =>
    useHomeFileDoors({
      workingFiles: {
        documents: {} as never,
        interchange: { ...WORKING_FILE_INTERCHANGE, accepts: '' },
        askPassword: async () => undefined,
        underWay: (_, work) => work(),
        landing: { askDestination, confirmReplace: async () => false },
        keepsHistory: async () => false,
      },
      writes: {
        carryOut: vi.fn(),
        adoptScopes: (opened) => WORKING_FILE_INTERCHANGE.bringIn(repositories, opened),
        readScopes: (paths) => readWhole(repositories, paths),
        treeChanged: vi.fn(),
      },
      scopes: repositories.scopes,
      home: '',
      writable: () => true,
      notify,
      s: translator('en'),
    }),
  )
  result.current.files.openDocument('acme.tolmar', bytes)
  await vi.waitFor(() => expect(notify.mock.lastCall?.[1]).toBe('success'))
  expect(askDestination.mock.calls).toMatchObject(row.asked.map((question) => [question]))
  expect((await repositories.scopes.tree()).root.name).toBe('Acme')
})
