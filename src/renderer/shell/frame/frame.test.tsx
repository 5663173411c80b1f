import { act, renderHook } from '@testing-library/react'
import type { ReactNode } from 'react'
import { expect, test, vi } from 'vitest'

import { frameStore } from './frameStore.ts'
import type { HomeFacts, ScreenFacts, WorkspaceFacts } from './screenFacts.ts'
import { throughGuard } from './throughGuard.ts'
import { FrameStoreContext, useFrameFacts, useFrameState } from './useFrameFacts.ts'
import { useHistoryPlace } from './useHistoryPlace.ts'

const openSearch = () => {}
const home: HomeFacts = { kind: 'home', path: '', name: 'Acme', openSearch }
const workspace: WorkspaceFacts = { kind: 'workspace', path: 'a', name: 'A', openSearch, status: 'clean' }

function openFrame() {
  const store = frameStore()
  const heard = vi.fn()
  store.subscribe(heard)
  const wrapper = ({ children }: { children: ReactNode }) => (
    <FrameStoreContext value={store}>{children}</FrameStoreContext>
  )
  return { store, heard, wrapper }
}

test('the frame tells of what changed, and of nothing else', () => {
  const { store, heard } = openFrame()
  const { result } = renderHook(() => useFrameState(store))
  act(() => store.set({ panel: 'work', tab: 'found' }))
  expect(result.current).toEqual({ pinned: false, panel: 'work', tab: 'found' })

  act(() => store.set({ panel: 'work', look: undefined }))
  expect(heard).toHaveBeenCalledOnce()
  act(() => store.set({ panel: undefined }))
  expect(result.current).toEqual({ pinned: false, tab: 'found' })
})

test('a screen reports itself once, and takes back only what is its own', () => {
  const { store, heard, wrapper } = openFrame()
  const report = (facts: ScreenFacts) =>
    renderHook((now) => useFrameFacts(now), { wrapper, initialProps: facts })

  const first = report(home)
  first.rerender({ ...home })
  expect(heard).toHaveBeenCalledOnce()

  const next = report(workspace)
  first.unmount()
  expect(store.get().screen).toEqual(workspace)
  next.unmount()
  expect(store.get().screen).toBeUndefined()
})

test('the history page and its place in the frame follow each other', () => {
  const { store, wrapper } = openFrame()
  const openPage = vi.fn()
  const closePage = vi.fn()
  const { rerender } = renderHook((pageOpen) => useHistoryPlace({ pageOpen, openPage, closePage }), {
    wrapper,
    initialProps: false,
  })

  rerender(true)
  expect(store.get().history).toBe(true)
  expect(openPage).not.toHaveBeenCalled()

  act(() => store.set({ history: false }))
  expect(closePage).toHaveBeenCalledOnce()
  rerender(false)
  act(() => store.set({ history: true }))
  expect(openPage).toHaveBeenCalledOnce()
})

test('a screen with work of its own may take a move over', () => {
  const store = frameStore()
  const go = vi.fn()
  const stay = vi.fn()
  store.set({ guard: (to) => to.scope === 'a' })
  throughGuard(store, { scope: 'a' }, go, stay)
  expect(go).not.toHaveBeenCalled()
  throughGuard(store, { scope: 'b' }, go, stay)
  expect(go).toHaveBeenCalledOnce()
})
