/*
 * Tests how long a notice stays, what closes it, in which order its button works, where it stands
 * beside an open dialog and when its live region is switched off. Time is moved by hand through
 * wait, which needs a test to have called useFakeTimers first. The exact milliseconds mirror the
 * durations in Toast, ToastBar and useHeardBefore.
 */
import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { Dialog } from '../dialogs/Dialog.tsx'
import { Toast } from './Toast.tsx'
import { ToastBar } from './ToastBar.tsx'

/**
 * act lets React apply what the timers set off before the next expectation.
 */
const wait = (ms: number) => act(() => void vi.advanceTimersByTime(ms))

test('a toast stays while the pointer rests on it, and its full time after that', () => {
  vi.useFakeTimers()
  const onClose = vi.fn<() => void>()
  render(<Toast toast={{ key: 1, message: 'Removed', undo: { onPress: () => {} } }} onClose={onClose} />)
  // One millisecond short of the 6000. Had the pointer only paused the clock, 1 ms would be left
  // after it leaves; the second 5999 shows that the count starts anew.
  wait(5999)
  fireEvent.pointerEnter(screen.getByText('Removed').parentElement!)
  wait(60_000)
  fireEvent.pointerLeave(screen.getByText('Removed').parentElement!)
  wait(5999)
  expect(onClose).not.toHaveBeenCalled()
  wait(1)
  expect(onClose).toHaveBeenCalledTimes(1)
})

test('a dialog that opens closes a toast that takes something back, and no other notice', async () => {
  const [undone, notice] = [vi.fn<() => void>(), vi.fn<() => void>()]
  render(<Toast toast={{ key: 1, message: 'Removed', undo: { onPress: () => {} } }} onClose={undone} />)
  render(<ToastBar open toast={{ key: 1, message: 'Saved' }} onClose={notice} onExited={notice} />)
  // Appended straight to the body, since the observer watches only the body's own children. It is
  // told after this code yields, by when the inner dialog is there.
  const dialog = document.body.appendChild(document.createElement('div'))
  dialog.innerHTML = '<div role="dialog"></div>'
  await vi.waitFor(() => expect(undone).toHaveBeenCalledTimes(1))
  expect(notice).not.toHaveBeenCalled()
  dialog.remove()
})

test.each([
  { offer: 'undo', toast: { undo: { onPress: () => {} } }, says: 'RemovedUndo' },
  {
    offer: 'shared undo',
    toast: { undo: { onPress: () => {}, shared: true } },
    says: 'RemovedPut back',
  },
  { offer: 'action', toast: { action: { label: 'Show', onClick: () => {} } }, says: 'RemovedShow' },
])('the notice with an $offer is gone before it acts', ({ toast, says }) => {
  const steps: string[] = []
  const acts = () => steps.push('act')
  // Whichever offer the case has, its callback is swapped for one that records the step.
  const given = {
    key: 1,
    message: 'Removed',
    ...('undo' in toast
      ? { undo: { ...toast.undo, onPress: acts } }
      : { action: { ...toast.action, onClick: acts } }),
  }
  render(
    <ToastBar open toast={given} onClose={() => steps.push('close')} onExited={() => steps.push('exited')} />,
  )
  expect(screen.getByRole('status').textContent).toBe(says)
  // The offer comes first; a plain notice has its close button after it.
  fireEvent.click(screen.getAllByRole('button')[0]!)
  expect(steps).toEqual(['close', 'exited', 'act'])
})

test('an error that is raised again stays its full time from then', () => {
  vi.useFakeTimers()
  const onClose = vi.fn<() => void>()
  const bar = (repeats?: number) => (
    <ToastBar
      open
      toast={{ key: 1, message: 'Not saved', severity: 'error', repeats }}
      onClose={onClose}
      onExited={() => {}}
    />
  )
  const { rerender } = render(bar())
  wait(11_000)
  // The key stays 1, so the same toast lives on and the changed repeats alone restarts its 12,000
  // ms.
  rerender(bar(1))
  wait(11_999)
  expect(onClose).not.toHaveBeenCalled()
  wait(1)
  expect(onClose).toHaveBeenCalledTimes(1)
})

test('a notice stands in the dialog that is open, where it can be reached and heard', async () => {
  render(
    <>
      <ToastBar open toast={{ key: 1, message: 'Saved' }} onClose={() => {}} onExited={() => {}} />
      <Dialog open title="Question" onClose={() => {}} />
    </>,
  )
  const said = await within(screen.getByRole('dialog')).findByRole('status')
  expect(said.textContent).toBe('Saved')
})

test('a notice that has been heard is not said again as a dialog opens over it and closes', async () => {
  // Timeouts stay real, as waitFor relies on them.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  const at = (dialogIsOpen: boolean, key = 1) => (
    <>
      <ToastBar open toast={{ key, message: `Saved ${key}` }} onClose={() => {}} onExited={() => {}} />
      <Dialog open={dialogIsOpen} title="Question" onClose={() => {}} />
    </>
  )
  const region = (words: string) => screen.getByText(words).closest('[aria-live]')!
  const isRead = (words: string) => region(words).getAttribute('aria-live') !== 'off'
  const { rerender } = render(at(false))
  // After this second the key counts as heard, though the region that said it stays on.
  wait(1000)
  expect(isRead('Saved 1')).toBe(true)

  rerender(at(true))
  await waitFor(() => expect(region('Saved 1').parentElement).toBe(screen.getByRole('dialog')))
  // The move mounted a new region, which started out with key 1 as heard.
  expect(isRead('Saved 1')).toBe(false)
  rerender(at(false))
  await waitFor(() => expect(region('Saved 1').parentElement).toBe(document.body))
  expect(isRead('Saved 1')).toBe(false)

  rerender(at(false, 2))
  expect(isRead('Saved 2')).toBe(true)
  // Key 2 has cleared what was heard before, so key 1 is news again.
  rerender(at(false))
  expect(isRead('Saved 1')).toBe(true)
})
