import { act, renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { ShellError } from '#shared/words/shellError.ts'
import { translator } from '#shared/words/translate.ts'

import { refusalReason } from './refusalReason.ts'
import { useGlobalErrors } from './useGlobalErrors.ts'
import { notKeptSentence, useKeepNotice } from './useKeepNotice.ts'
import { type Notify, useToasts } from './useToasts.ts'

const s = translator('en')

test('the same notice said again while it stands is one notice, unless it offers something', () => {
  const { result } = renderHook(() => useToasts())
  const say = (...notice: Parameters<typeof result.current.notify>) =>
    act(() => result.current.notify(...notice))

  say('Copied')
  say('Copied')
  expect(result.current).toMatchObject({ open: true, toast: { key: 1, message: 'Copied', repeats: 1 } })

  say('Copied', 'info', { label: 'Show', onClick: () => {} })
  expect(result.current.toast).toMatchObject({ key: 2, action: { label: 'Show' } })

  act(() => result.current.close())
  say('Copied', 'info', { undo: { onPress: () => {} } })
  expect(result.current).toMatchObject({ open: true, toast: { key: 3 } })
  act(() => result.current.exited())
  expect(result.current.toast?.key).toBe(3)
})

test.each<{ told: Parameters<Notify>; isOpen: boolean }>([
  { told: ['Moved', 'success'], isOpen: false },
  { told: ['Others have changed it since'], isOpen: true },
  { told: ['Marked in all scopes', 'success', { undo: { onPress() {} } }], isOpen: true },
])('once a step is undone “$told.0” stays: $isOpen', ({ told, isOpen }) => {
  const { result } = renderHook(() => useToasts())
  act(() => result.current.notify('Moved', 'success'))
  act(() => {
    result.current.notify(...told)
    result.current.turned()
  })
  expect(result.current.open).toBe(isOpen)
})

test('a run of failed writes is told once, and so is the first that lands after it', () => {
  const notify = vi.fn()
  const seeYourWork = { label: 'See', onClick: () => {} }
  const notKept = (cause?: unknown) => notKeptSentence(s, undefined, cause)
  const { result } = renderHook(() => useKeepNotice({ notify, s, notKept, seeYourWork }))

  for (const landed of [true, false, false, false, true, true]) result.current(landed, new Error('full'))
  expect(notify.mock.calls).toEqual([
    [`${s('shell.notKept')} ${s('shell.refusalSaid', { message: 'full' })}`, 'error', seeYourWork],
    [s('shell.keptAgain'), 'success'],
  ])

  for (const landed of [false, 'letGo', true] as const) result.current(landed)
  expect(notify).toHaveBeenCalledTimes(3)
})

test('errors that nothing caught are all reported, and told at most once in a while', () => {
  const notify = vi.fn()
  const diagnostics = { report: vi.fn() }
  let now = 0
  renderHook(() => useGlobalErrors({ diagnostics, notify, s, now: () => now }))
  const raise = (at: number, message: string) => {
    now = at
    window.dispatchEvent(new ErrorEvent('error', { message }))
  }

  raise(0, 'ResizeObserver loop completed with undelivered notifications.')
  expect(diagnostics.report).not.toHaveBeenCalled()

  raise(0, 'one')
  raise(3000, 'two')
  expect(notify).toHaveBeenCalledTimes(1)
  raise(11_000, 'three')
  expect(notify).toHaveBeenCalledTimes(2)
  expect(diagnostics.report.mock.calls.map(([{ cause }]) => cause)).toEqual(['one', 'two', 'three'])
})

test.each([
  { cause: undefined, reason: undefined },
  { cause: new TypeError('x is not a function'), reason: undefined },
  {
    cause: new ShellError('shell.scopeTaken', { path: 'sales' }),
    reason: s('shell.scopeTaken', { path: 'sales' }),
  },
  { cause: { refused: 'shell.scopeMoved' }, reason: s('shell.scopeMoved') },
  { cause: new Error(' '), reason: undefined },
])('of $cause a person reads $reason', ({ cause, reason }) => {
  expect(refusalReason(cause, s)).toBe(reason)
})
