/*
 * Mounts both width hooks under a context whose `widthOf` and `keep` use the real `readSeam` and
 * `seamKept` on a local record. It follows widths from that record into the hooks and back.
 */
import { act, renderHook } from '@testing-library/react'
import type { ReactNode } from 'react'
import { expect, test } from 'vitest'

import { readSeam, seamKept } from './fields/widths.ts'
import type { StoredPreferences } from './storedPreferences.ts'
import { useSeamWidth, useSeamWidthsOf } from './useSeamWidth.ts'
import { SeamWidthsContext } from './useSeamWidths.ts'

test('a screen begins with the widths that a person gave it, and keeps new ones', () => {
  // A width of 0 does not count as kept, so `rail` begins at its fallback of 240. The part `list`
  // is found under 'page.list'.
  let stored: StoredPreferences = { seams: { rail: 0, 'page.list': 300 } }
  const seams = {
    widthOf: (seam: string) => readSeam(stored, seam),
    keep: (seam: string, width: number) => {
      stored = { ...stored, ...seamKept(seam, width)(stored) }
    },
  }
  const wrapper = ({ children }: { children: ReactNode }) => (
    <SeamWidthsContext value={seams}>{children}</SeamWidthsContext>
  )
  const { result } = renderHook(
    () => ({ rail: useSeamWidth('rail', 240), page: useSeamWidthsOf('page', { list: 200, notes: 180 }) }),
    { wrapper },
  )
  expect([result.current.rail[0], result.current.page[0]]).toEqual([240, { list: 300, notes: 180 }])

  act(() => {
    result.current.rail[1](251.4)
    result.current.page[1]('notes', 190)
  })
  expect(result.current.page[0]).toEqual({ list: 300, notes: 190 })
  // Widths are rounded on keeping, 251.4 to 251, and a new part leaves the entry of its neighbour
  // alone.
  expect(stored).toEqual({ seams: { rail: 251, 'page.list': 300, 'page.notes': 190 } })
})
