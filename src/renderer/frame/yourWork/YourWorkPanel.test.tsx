/*
 * Draws the whole panel inside a framed app and checks it by the buttons and words that a person
 * meets. The helper hands back the store of refusals and the frame store, so a test can change
 * either after drawing and watch the panel follow. Changes made straight to a store are wrapped in
 * act, so that React has drawn them before the next check.
 */
import { act, render, screen, waitFor } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { writeRefusals } from '#renderer/model/refusedWrites/refusedWrites.ts'
import { frameStore } from '#renderer/shell/frame/frameStore.ts'
import type { WorkspaceFacts } from '#renderer/shell/frame/screenFacts.ts'
import { snapshotsTaken } from '#renderer/shell/sources/snapshotsTaken.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import { ShellError } from '#shared/words/shellError.ts'
import { AppAround, type FramedOptions, scopeNamed } from '#test/drivers/frameDriver.tsx'

import { YourWorkPanel } from './YourWorkPanel.tsx'

/**
 * The stores are made here so that the test and the panel share them; parts given in the options
 * are spread last and win.
 */
function drawPanel(options: FramedOptions = {}) {
  const refusals = writeRefusals(
    () => {},
    () => {},
  )
  const frame = frameStore(options.frame)
  render(
    <AppAround options={{ ...options, parts: { refusals, frame, ...options.parts } }}>
      <YourWorkPanel />
    </AppAround>,
  )
  return { refusals, frame }
}

const names = () => screen.getAllByRole('button').map(({ textContent }) => textContent)
const press = (name: string) => userEvent.click(screen.getByRole('button', { name }))

// Runs through both ways out in turn: two refusals, one landing at a time, then a third that is
// put back.
test('what was refused stands until another try has landed or it was put back', async () => {
  const { refusals } = drawPanel()
  // An object, so that the retry below reads the value of the moment when it runs.
  const disk = { isFull: true }
  const cause = new Error('The disk is full.')
  act(() => {
    refusals.add({ cause, retry: async () => true })
    refusals.add({ cause, summary: { key: 'work.refusedSetting' }, retry: async () => !disk.isFull })
  })
  // Two rows with two buttons each, and two more for all of them: 2 × 2 + 2 = 6.
  expect(names().filter((name) => /again|back/i.test(name))).toHaveLength(6)
  expect(screen.getByText(/The disk is full/)).toBeTruthy()

  // The first write lands and leaves the list; the second answers false while the disk is full, so
  // one refusal remains.
  await press('Try all again')
  expect(await screen.findByText(/Still not saved/)).toBeTruthy()
  expect(refusals.list()).toHaveLength(1)

  disk.isFull = false
  // With one row left, the main button loses its "all" and the row has no buttons, so this name
  // matches a single button.
  await press('Try again')
  await waitFor(() => expect(screen.queryByText('Could not be saved')).toBeNull())
  // The section went with its last row, and the focus must have moved to the panel instead of
  // being lost.
  expect(document.activeElement?.className).toBe('kit-panel__body')

  act(() => void refusals.add({ cause, retry: async () => false }))
  await press('Put back')
  expect(refusals.list()).toEqual([])
})

const OPEN: WorkspaceFacts = {
  kind: 'workspace',
  path: 'sales',
  name: 'Sales',
  status: 'dirty',
  saveFailed: true,
}

test('whoever asks to see their work stands on the way to try again', async () => {
  const retry = vi.fn(async () => true)
  const notWritten = { rows: [], retry, putBack: vi.fn() }
  const { frame } = drawPanel({ frame: { screen: { ...OPEN, notWritten } } })
  act(() => frame.set({ workFocus: 1 }))
  // Enter reaches the retry only if the focus already stands on the main button, so this checks
  // the focus without naming it.
  await userEvent.keyboard('{Enter}')
  expect(retry).toHaveBeenCalledTimes(1)
  expect(frame.get().workFocus).toBeUndefined()

  // This try rejects instead of answering false, and the words expected below must come from the
  // error itself.
  retry.mockRejectedValueOnce(new ShellError('shell.unsettledFirst'))
  await press('Try again')
  expect(await screen.findByText(/Still not saved.*Choose which version stays/)).toBeTruthy()
})

test('the panel says that the history has begun as soon as there is a snapshot', async () => {
  const repositories = memoryRepositories()
  const taken = { id: '1', scope: 'a', at: 1, by: 'Ada', labels: [] }
  const read = vi.spyOn(repositories.history, 'entries').mockResolvedValue({ entries: [] })
  drawPanel({ scopes: [scopeNamed('', 'Acme', { id: 'a' })], props: { repositories } })
  await screen.findByText('not started yet')
  // The new answer alone changes nothing on the screen; the call to tell is what makes the panel
  // read again.
  read.mockResolvedValue({ entries: [taken] })
  act(() => snapshotsTaken.tell())
  expect(await screen.findByText('is kept')).toBeTruthy()
})

test('a place lately opened is offered, but not the one that is open, and so is the way back', async () => {
  const onReopen = vi.fn()
  const recent = [
    { key: '/work', label: 'architecture' },
    { key: '/old', label: 'archive' },
  ]
  // The key matches the first recent place, so of the two only the archive may be offered.
  const source = { provider: 'folder', name: 'architecture', key: '/work' }
  const waysIn = [{ kind: 'folder', labelKey: 'menu.connect', onConnect: vi.fn(), recent, onReopen }]
  const back = vi.fn()
  drawPanel({ props: { source, waysIn, back } })
  expect(names().filter((name) => name?.startsWith('Work from'))).toEqual(['Work from archive'])
  await press('Back to where you worked before')
  expect(back).toHaveBeenCalledTimes(1)
})

test('a folder that only bears the name of the open one is offered', () => {
  const recent = [
    { key: '/work', label: 'architecture' },
    { key: '/other', label: 'architecture' },
  ]
  // Name and key agree with the first place, but only the name with the second, which must
  // therefore stay on offer.
  const source = { provider: 'folder', name: 'architecture', key: '/work' }
  const waysIn = [{ kind: 'folder', labelKey: 'menu.connect', onConnect: vi.fn(), recent, onReopen: vi.fn() }]
  drawPanel({ props: { source, waysIn } })
  expect(names().filter((name) => name?.startsWith('Work from'))).toEqual(['Work from architecture'])
})
