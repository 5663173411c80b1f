/*
 * Renders the place hooks with and without a frame around them, to show whose choice wins. Inside
 * a frame the value is read from the context and a choice is passed on to it; outside, the hook's
 * own state holds both.
 */
import { act, renderHook } from '@testing-library/react'
import type { ReactNode } from 'react'
import { expect, test, vi } from 'vitest'

import { type PlaceTab, PlaceTabContext } from './placeContexts.ts'
import { usePlaceLook, usePlaceRecord, usePlaceTab, useViewFacets } from './placeHooks.ts'

/**
 * `chooseRecord` is not among the mocks, since its absence means a frame without records; a test
 * that needs it passes it in `held`.
 */
const frameWith = (held: Partial<PlaceTab>) => {
  const frame = { choose: vi.fn(), chooseLook: vi.fn(), chooseFor: vi.fn(), go: vi.fn(), ...held }
  const wrapper = ({ children }: { children: ReactNode }) => (
    <PlaceTabContext value={frame}>{children}</PlaceTabContext>
  )
  return { frame, wrapper }
}

test('a page shows the tab that its place names, and tells the frame of another', () => {
  const { frame, wrapper } = frameWith({ tab: 'services' })
  const { result } = renderHook(() => usePlaceTab('applications', 'register'), { wrapper })
  expect(result.current[0]).toBe('services')

  act(() => result.current[1]('platforms'))
  expect(frame.choose).toHaveBeenCalledWith('platforms', 'register')
})

test('without a frame a page keeps its own tab, look and facets', () => {
  const { result } = renderHook(() => ({
    tab: usePlaceTab('applications', 'register'),
    look: usePlaceLook('blocks'),
    facets: useViewFacets('chart'),
  }))
  act(() => {
    result.current.tab[1]('services')
    result.current.look[1]('at=north')
    result.current.facets[1]({ lines: 'dotted' })
  })
  // This needs its own `act`: the setter merges its patch into the facets of the last render, so
  // from the earlier result it would start at {} and lose `lines`.
  act(() => result.current.facets[1]({ focus: 'sales' }))
  expect(result.current.tab[0]).toBe('services')
  expect(result.current.look[0]).toBe('at=north')
  expect(result.current.facets[0]).toEqual({ lines: 'dotted', focus: 'sales' })
})

test('a record picked on another page is not picked on this one', () => {
  const held = { record: 'app-1', recordOf: 'register', chooseRecord: vi.fn() }
  // The frame holds records, so its answer counts and even the first value `p1` is passed over.
  const { result } = renderHook(() => usePlaceRecord('people', 'p1'), { wrapper: frameWith(held).wrapper })
  expect(result.current[0]).toBeUndefined()
})
