import { act, renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { SETTLE_MS } from './placeHistory.ts'
import type { Screen } from './screenOf.ts'
import { usePlaceHistory } from './usePlaceHistory.ts'

test('the address follows the screens, and a screen that stays is told', () => {
  vi.useFakeTimers()
  const settled = vi.fn()
  const moves = { open: vi.fn(), nearest: vi.fn(), failed: vi.fn(), unknown: vi.fn(), settled }
  const { result, unmount } = renderHook(() => usePlaceHistory(moves))
  const home: Screen = { home: { path: 'north', name: 'North' } }

  act(() => {
    result.current({ open: { path: 'north', name: 'North' } })
    result.current(home)
    vi.advanceTimersByTime(SETTLE_MS)
  })
  expect(location.hash).toBe('#/north/-/home')
  expect(settled.mock.calls).toEqual([[home]])

  result.current({ home: { path: 'south', name: 'South' } })
  unmount()
  vi.advanceTimersByTime(SETTLE_MS)
  expect(location.hash).toBe('#/north/-/home')
  vi.useRealTimers()
})
