/*
 * Runs the hook on a frame store under fake timers and checks both the address and how often a
 * place settles.
 */
import { act, renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { frameStore } from '../frame/frameStore.ts'
import { SETTLE_MS } from './placeHistory.ts'
import { usePlaceHistory } from './usePlaceHistory.ts'

test('the address follows the place, which settles once whatever else the frame is told then', () => {
  vi.useFakeTimers()
  const frame = frameStore()
  // Writes to the frame while settling, which calls its subscribers again with the same place
  // object; a second settling would show as a second call.
  const settled = vi.fn(() => frame.set({ lastViews: {} }))
  const moves = { open: vi.fn(), nearest: vi.fn(), failed: vi.fn(), unknown: vi.fn(), settled }
  const { unmount } = renderHook(() => usePlaceHistory(frame, moves))
  const home = { scope: 'north', page: 'home' }

  act(() => {
    frame.set({ place: { scope: 'north', page: 'roadmap' } })
    frame.set({ place: home })
    vi.advanceTimersByTime(SETTLE_MS * 10)
  })
  expect(location.hash).toBe('#/north/-/home')
  expect(settled.mock.calls).toEqual([[home]])

  // Unmounting comes before the settling time has passed, so the address still names the home
  // without its list.
  frame.set({ place: { ...home, list: 'sort=name' } })
  unmount()
  vi.advanceTimersByTime(SETTLE_MS)
  expect(location.hash).toBe('#/north/-/home')
  vi.useRealTimers()
})
