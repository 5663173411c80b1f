import { render, screen, waitFor } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import type { FolderSync } from '#renderer/storage/folder/opening/folderOpening.ts'
import { folderOwn } from '#renderer/storage/folder/sync/folderOwn.ts'

import { FolderPreferences } from './FolderPreferences.tsx'

function drawn(isKept: boolean) {
  const { settings } = memoryRepositories()
  const keeping = vi.fn(async () => isKept)
  const sync = { available: async () => true, keeping } as unknown as FolderSync
  const own = folderOwn({ settings, diagnostics: { report: vi.fn() }, sync })
  render(<FolderPreferences own={own} notify={vi.fn()} />)
  return { own, keeping }
}

test('a folder that git keeps is pulled and pushed as its person chooses', async () => {
  const { own } = drawn(true)
  await userEvent.click(await screen.findByRole('switch', { name: /when the folder opens/ }))
  await waitFor(async () =>
    expect(await own.readSettings()).toMatchObject({ pullOnOpen: true, pushAfterSnapshot: false }),
  )
})

test('a folder that git does not keep has nothing to choose', async () => {
  const { keeping } = drawn(false)
  await waitFor(() => expect(keeping).toHaveBeenCalled())
  expect(screen.queryByRole('switch')).toBeNull()
})
