/*
 * Checks, with fake timers, that held changes lie over newer stored values, drop away once the
 * store shows them, and give way when their time runs out.
 */
import { act, renderHook } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'

import { HELD_FOR, useAhead } from './useAhead.ts'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

interface Levels {
  readonly a: number
  readonly b: number
}

test('changes show at once over what others store, until they have landed or clearly will not', () => {
  const { result, rerender } = renderHook((stored: Levels) => useAhead(stored), {
    initialProps: { a: 0, b: 0 },
  })
  const shown = () => result.current[0]
  const set = (a: number) => act(() => result.current[1]((now) => ({ ...now, a })))
  set(1)
  set(2)
  // Storing 1 lands the first change only, so 2 still lies over it, while `b` follows the store.
  rerender({ a: 1, b: 7 })
  expect(shown()).toEqual({ a: 2, b: 7 })
  rerender({ a: 2, b: 7 })
  rerender({ a: 5, b: 7 })
  expect(shown()).toEqual({ a: 5, b: 7 })

  set(3)
  expect(shown().a).toBe(3)
  act(() => void vi.advanceTimersByTime(HELD_FOR))
  expect(shown().a).toBe(5)
})
