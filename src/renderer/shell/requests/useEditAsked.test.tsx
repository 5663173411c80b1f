import { act, renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { askToEdit } from './editRequests.ts'
import { useEditAsked } from './useEditAsked.ts'

function openPage(id: string) {
  const start = vi.fn<() => void>()
  const { unmount } = renderHook(() => useEditAsked('document', id, start))
  return { starts: () => start.mock.calls.length, unmount }
}

test('a page starts writing when its own record was asked for, before it opened or since', () => {
  askToEdit('document', 'crm')
  expect(openPage('billing').starts()).toBe(0)
  const page = openPage('crm')
  expect(page.starts()).toBe(1)
  act(() => askToEdit('document', 'crm'))
  expect(page.starts()).toBe(2)
})

test.each([
  { asked: 'while it stood', after: 900, next: 1 },
  { asked: 'while it stood', after: 1100, next: 0 },
  { asked: 'before it opened', after: 0, next: 0 },
])(
  'a page asked $asked and replaced after $after ms leaves $next requests to the next',
  ({ asked, after, next }) => {
    vi.useFakeTimers()
    if (asked === 'before it opened') askToEdit('document', 'plan')
    const page = openPage('plan')
    if (asked === 'while it stood') act(() => askToEdit('document', 'plan'))
    vi.advanceTimersByTime(after)
    page.unmount()
    expect([page.starts(), openPage('plan').starts()]).toEqual([1, next])
  },
)
