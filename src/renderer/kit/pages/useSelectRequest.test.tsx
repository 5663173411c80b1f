/*
 * Draws one hook repeatedly to test that useSelectRequest holds a request until it is given draws,
 * and then acts on a nonce a single time.
 */
import { renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { type SelectRequest, useSelectRequest } from './useSelectRequest.ts'

test('a request waits for the page, and is honoured once and only for what is drawn', () => {
  const selected = vi.fn<(id: string) => void>()
  const draws = (id: string) => id !== 'elsewhere'
  const { rerender } = renderHook(
    ({ request, laidOut }: { request: SelectRequest; laidOut: boolean }) =>
      useSelectRequest(request, laidOut ? draws : undefined, selected),
    { initialProps: { request: { id: 'billing', nonce: 1 }, laidOut: false } },
  )
  expect(selected).not.toHaveBeenCalled()
  for (const [id, nonce] of [
    ['billing', 1],
    ['billing', 1],
    ['billing', 2],
    ['elsewhere', 3],
  ] as const) {
    // The request object is new on each draw, so the selections can only follow the nonce: two for
    // 'billing', none for 'elsewhere'.
    rerender({ request: { id, nonce }, laidOut: true })
  }
  expect(selected.mock.calls).toEqual([['billing'], ['billing']])
})
