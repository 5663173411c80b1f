import { act, render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import { changedPreferences, type PreferencesChange } from '#renderer/shell/preferences/preferences.ts'
import type { StoredPreferences } from '#renderer/shell/preferences/storedPreferences.ts'
import type { SourceScreenProps } from '#renderer/shell/sources/sourceScreens.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import type { FolderSync, SyncOutcome } from '#renderer/storage/folder/opening/folderOpening.ts'
import { folderOwn } from '#renderer/storage/folder/sync/folderOwn.ts'
import { addDuty } from '#test/drivers/storeContract.ts'

import { FolderChrome } from './FolderChrome.tsx'
import { FolderYourWork } from './FolderYourWork.tsx'

interface Given extends Partial<Parameters<typeof folderOwn>[0]> {
  readonly back?: () => void
}

function drawn({ back, ...given }: Given) {
  let stored: StoredPreferences = {}
  const { settings } = memoryRepositories()
  const own = folderOwn({ settings, diagnostics: { report: vi.fn() }, ...given })
  const asked = { notify: vi.fn(), reread: vi.fn(), flush: vi.fn(async () => {}), back }
  const preferences = {
    read: () => stored,
    write: (change: PreferencesChange) => void (stored = changedPreferences(stored, change)),
  }
  const props = { ...asked, preferences, own } as unknown as SourceScreenProps
  const { rerender } = render(<FolderChrome {...props} />)
  return {
    ...asked,
    own,
    preferences,
    leave: () => rerender(<FolderChrome {...props} own={undefined} />),
    openPanel: () => render(<FolderYourWork {...props} />),
  }
}

const press = async (name: string) => userEvent.click(await screen.findByRole('button', { name }))

test('a push that the remote rejects parts the two until somebody takes a side', async () => {
  const push = vi.fn(async (): Promise<SyncOutcome> => 'rejected')
  const resolve = vi.fn(async (): Promise<SyncOutcome> => 'unreachable')
  const { own, notify, reread, flush, openPanel } = drawn({
    sync: { push, resolve } as unknown as FolderSync,
  })
  await own.pushIfWanted()
  expect(push).not.toHaveBeenCalled()
  await own.writeSettings({ pushAfterSnapshot: true })
  await act(() => own.pushIfWanted())
  expect(screen.getByTestId('sync-notice')).toBeTruthy()

  await press('Take the remote’s')
  expect(notify).toHaveBeenLastCalledWith(expect.stringContaining('could not be reached'), 'warning')
  resolve.mockResolvedValue('done')
  openPanel()
  await userEvent.click(screen.getByTestId('work-take-theirs-remote'))
  expect([flush.mock.calls.length, reread.mock.calls.length]).toEqual([2, 1])
  expect([screen.queryByTestId('sync-notice'), screen.queryByTestId('work-remote')]).toEqual([null, null])
})

test('why a pull failed is said once, in the words of the person', () => {
  const pulled = { refused: 'shell.gitRefused: the folder is not yours' }
  const { notify } = drawn({ pulled, sync: {} as FolderSync })
  expect(notify.mock.calls).toEqual([[expect.stringContaining('the folder is not yours'), 'warning']])
})

test('what an edit has kept beside a file is named', () => {
  const { own, notify } = drawn({})
  own.keptBeside(['a/model.json.unread'])
  expect(notify.mock.calls).toEqual([[expect.stringContaining('a/model.json.unread'), 'warning']])
})

async function adoption() {
  const [from, into] = [memoryRepositories(), memoryRepositories()]
  await ensureScope(from.scopes, 'sales', { name: 'Sales' })
  await changeScope(from.scopes, 'sales', () => [addDuty('seller')])
  return { from, into, check: into, root: '/work', name: 'work' }
}

test('work kept in the browser is offered to a chosen folder once, and comes whole', async () => {
  const given = await adoption()
  const { preferences, reread } = drawn({ adoption: given })
  await press('Copy it')
  expect(await screen.findByText(/^Copied into “work” — scopes: 1/)).toBeTruthy()
  expect((await readScope(given.into.scopes, 'sales'))?.model.responsibilities).toHaveLength(1)
  expect(preferences.read()).toEqual({ adoptedFolders: ['/work'], migratedFolders: ['/work'] })
  expect(reread).toHaveBeenCalledOnce()
})

test('what the folder does not take is said back in the browser, and the folder is not resumed', async () => {
  const given = await adoption()
  await ensureScope(given.into.scopes, 'sales', { name: 'Sales' })
  await changeScope(given.into.scopes, 'sales', () => [addDuty('other')])
  const back = vi.fn()
  const { preferences, leave } = drawn({ adoption: given, back })
  await press('Copy it')
  await vi.waitFor(() => expect(back).toHaveBeenCalled())
  leave()
  expect(screen.getByText(/working in the browser again/)).toBeTruthy()
  expect(preferences.read()).toEqual({ adoptingFolders: ['/work'], declinedFolders: ['/work'] })
  await userEvent.click(screen.getByTestId('adopt-close'))
  expect(screen.queryByRole('dialog')).toBeNull()
})

test('whoever opens another place during the copy stays there', async () => {
  const [back, report] = [vi.fn(), vi.fn()]
  const { flush, leave } = drawn({ adoption: await adoption(), back, diagnostics: { report } })
  flush.mockImplementation(async () => leave())
  await press('Copy it')
  await vi.waitFor(() => expect(report).toHaveBeenCalled())
  expect(back).not.toHaveBeenCalled()
})
