/*
 * Tests two hooks that act once for each new thing they are given: useSelectRequest by nonce,
 * useFreshFor by the identity of its subject.
 */
import { renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { useFreshFor } from './useFreshFor.ts'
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
  // Nonce 1 selects on the first of these draws and is ignored on the second. Nonce 2 selects the
  // same id again, and nonce 3 selects nothing because draws refuses its id.
  for (const [id, nonce] of [
    ['billing', 1],
    ['billing', 1],
    ['billing', 2],
    ['elsewhere', 3],
  ] as const) {
    rerender({ request: { id, nonce }, laidOut: true })
  }
  expect(selected.mock.calls).toEqual([['billing'], ['billing']])
})

test('a form starts anew for every record it is opened for, and keeps what is typed while it is drawn again', () => {
  const reset = vi.fn<(record: { id: string }) => void>()
  const { rerender } = renderHook(
    ({ id }: { id: string | undefined }) =>
      useFreshFor(id ? { id } : undefined, (record) => record.id, reset),
    { initialProps: { id: 'a' as string | undefined } },
  )
  for (const id of ['a', 'b', undefined, 'b']) rerender({ id })
  // The repeated 'a' resets nothing. Passing through undefined changes the identity, so the second
  // 'b' counts as newly opened.
  expect(reset.mock.calls.map(([record]) => record.id)).toEqual(['a', 'b', 'b'])
})
