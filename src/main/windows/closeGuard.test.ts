import { beforeEach, expect, test, vi } from 'vitest'

import { hostWindow } from '#test/drivers/hostWindow.ts'

import { quitWith } from '../start/quitHost.ts'
import { guardUnsavedWork, PAGE_ANSWERS_MS, PAGE_SAYS_MS, SAVE_BEFORE_CLOSE_MS } from './closeGuard.ts'
import { ASKS_AGAIN_MS } from './hangingPage.ts'

beforeEach(() => void vi.useFakeTimers())

function guarded() {
  const window = hostWindow()
  const lines: string[] = []
  let open = true
  const closeWindows = vi.fn<() => void>()
  const quit = quitWith({ closeWindows, end: async () => {}, staysWithoutWindows: false, log: () => {} })
  window.on('closed', () => (open = false))
  const guard = guardUnsavedWork(window, {
    quit,
    // Texts come back as their keys, so nothing here depends on wording.
    say: (key) => key,
    askBeside: window.message,
    log: (_, line) => lines.push(line),
  })
  // Puts the commands told to the page into short words: a closing command with saving set to true
  // reads "closing true".
  const commands = () =>
    window.told.map(([, command]) => {
      const { type, saving } = command as { type: string; saving?: boolean }
      return saving === undefined ? type : `${type} ${saving}`
    })
  return { window, guard, quit, closeWindows, lines, commands, isOpen: () => open }
}

test('a clean page closes at once and hears nothing', () => {
  const { window, commands, lines, isOpen } = guarded()
  window.close()
  expect([isOpen(), commands(), lines]).toEqual([false, [], []])
})

test('a page writes first, and the person is not asked when it is quick', () => {
  const { window, guard, commands, lines, isOpen } = guarded()
  guard.reportUnsaved('write', 0)
  window.close()
  window.close()
  // Two closes in a row send the page one set of commands, not two.
  expect([isOpen(), commands()]).toEqual([true, ['save', 'closing true']])
  vi.advanceTimersByTime(300)
  guard.reportUnsaved('clean', 0)
  // The page reports clean after 300 ms, before the limit is reached, so no box has shown.
  expect([isOpen(), window.boxes, lines.at(-1)]).toEqual([false, [], 'closing: written in 300 ms'])
})

test.each([
  { answer: 'closes anyway', button: 0, open: false },
  { answer: 'keeps it open', button: 1, open: true },
])('when a write takes too long the person $answer', async ({ button, open }) => {
  const { window, guard, quit, commands, isOpen } = guarded()
  guard.reportUnsaved('write', 0)
  quit.ask()
  window.close()
  vi.advanceTimersByTime(SAVE_BEFORE_CLOSE_MS + 200)
  expect(window.boxes).toHaveLength(1)
  window.boxes[0]?.answer(button)
  // Advancing by nothing lets the promises behind the answer run before the result is looked at.
  await vi.advanceTimersByTimeAsync(0)
  expect(isOpen()).toBe(open)
  if (!open) return
  expect(commands().at(-1)).toBe('closing false')
  // Keeping the window open also ends the quit that wanted it closed.
  expect(quit.isUnderWay()).toBe(false)
  window.close()
  // The next close starts over: the page is told again to save, and that it is closing.
  expect(commands().slice(-2)).toEqual(['save', 'closing true'])
})

test('a write that ends while the question is open withdraws it and closes', async () => {
  const { window, guard, isOpen } = guarded()
  guard.reportUnsaved('write', 0)
  window.close()
  vi.advanceTimersByTime(SAVE_BEFORE_CLOSE_MS + 200)
  guard.reportUnsaved('clean', 0)
  await vi.advanceTimersByTimeAsync(0)
  expect([isOpen(), window.boxes[0]?.withdrawn()]).toEqual([false, true])
})

test('refused changes are asked about at once, until they are settled', async () => {
  const { window, guard, lines, isOpen } = guarded()
  guard.reportUnsaved('refused', 3)
  window.close()
  // There is no writing to wait for, so the box shows without the clock being advanced.
  expect([lines, window.boxes.length]).toEqual([['closing: 3 refused changes; asked'], 1])
  guard.reportUnsaved('clean', 0)
  await vi.advanceTimersByTimeAsync(0)
  expect([isOpen(), window.boxes[0]?.withdrawn()]).toEqual([false, true])
})

test('the page asks about drafts; leaving them lets the quit or restart go on, keeping them ends it', () => {
  const { window, guard, quit, closeWindows, commands, isOpen } = guarded()
  guard.reportUnsaved('draft', 0)
  quit.askRestart()
  window.close()
  expect(commands()).toEqual(['closing false', 'closeAsked'])
  // The quit has ended as soon as the page is asked, before the person decides about the drafts.
  expect(quit.isUnderWay()).toBe(false)
  guard.keepWriting()
  guard.leaveAnyway()
  // Once the person keeps writing, a late leaveAnyway has nothing left to close.
  expect([isOpen(), quit.isRestart()]).toEqual([true, false])

  quit.askRestart()
  window.close()
  guard.leaveAnyway()
  // Leaving the drafts takes the request up again, and as a restart, not a plain quit.
  expect([isOpen(), quit.isUnderWay(), quit.isRestart()]).toEqual([false, true, true])
  expect(closeWindows).toHaveBeenCalledTimes(3)
})

test('a window whose page hangs stays as long as it holds work, and the person is asked beside it', async () => {
  const { window, guard, isOpen } = guarded()
  const hold = vi.fn<() => void>()
  window.emit('unresponsive', { hold })
  // A page without unsaved work is neither held nor asked about.
  expect([hold.mock.calls.length, window.boxes.length]).toEqual([0, 0])

  guard.reportUnsaved('write', 0)
  window.emit('unresponsive', { hold })
  expect([hold.mock.calls.length, window.boxes.length]).toEqual([1, 1])
  window.emit('responsive')
  expect(window.boxes[0]?.withdrawn()).toBe(true)

  window.emit('unresponsive', { hold })
  window.boxes[1]?.answer(1)
  await vi.advanceTimersByTimeAsync(ASKS_AGAIN_MS)
  // Answer 1 keeps the window, and since the page still hangs, a third box shows after
  // ASKS_AGAIN_MS.
  expect([isOpen(), window.boxes.length]).toEqual([true, 3])
  window.boxes[2]?.answer(0)
  await vi.advanceTimersByTimeAsync(0)
  expect(isOpen()).toBe(false)
})

test('no close waits forever on a silent page', () => {
  const { window, guard, isOpen } = guarded()
  const overridden = vi.fn<() => void>()
  // The close is emitted by hand, so the window stays open until the guard itself closes it.
  const closing = { hold: vi.fn<() => void>() }

  window.emit('close', closing)
  window.emit('objection', { override: overridden })
  vi.advanceTimersByTime(PAGE_SAYS_MS / 2)
  guard.reportUnsaved('draft', 0)
  guard.keepWriting()
  vi.advanceTimersByTime(PAGE_ANSWERS_MS * 2)
  // The page spoke up in time and the person keeps writing, so no limit may close the window, even
  // after twice PAGE_ANSWERS_MS.
  expect([isOpen(), overridden.mock.calls.length]).toEqual([true, 0])

  guard.reportUnsaved('clean', 0)
  window.emit('close', closing)
  // A clean page's close is not held, yet the window must be gone once PAGE_ANSWERS_MS has passed
  // without its closing.
  expect(closing.hold).not.toHaveBeenCalled()
  vi.advanceTimersByTime(PAGE_ANSWERS_MS)
  expect(isOpen()).toBe(false)
})

test('a page that crashes while it writes is not taken as written', () => {
  const { window, guard, quit, lines, isOpen } = guarded()
  guard.reportUnsaved('write', 0)
  quit.ask()
  window.close()
  window.emit('crashed', { reason: 'oom', exitCode: 5 })
  vi.advanceTimersByTime(1000)
  // No line says that anything was written, the window stays open, and the quit has ended.
  expect([isOpen(), lines]).toEqual([true, ['closing: waiting for the page to write']])
  expect(quit.isUnderWay()).toBe(false)
})
