import { act, renderHook } from '@testing-library/react'
import type { ReactNode } from 'react'
import { expect, test, vi } from 'vitest'

import { frameStore } from './frameStore.ts'
import type { HomeFacts, ScreenFacts, WorkspaceFacts } from './screenFacts.ts'
import { throughGuard } from './throughGuard.ts'
import { useFrameFacts } from './useFrameFacts.ts'
import { FrameStoreContext, useAsked, useChoose, usePlace } from './usePlace.ts'

const home: HomeFacts = { kind: 'home', path: '', name: 'Acme' }
const workspace: WorkspaceFacts = { kind: 'workspace', path: 'a', name: 'A', status: 'clean' }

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
  const moved = { place: { scope: 'a', page: 'board' }, lastScope: 'a' }
  store.set(moved)
  store.set({ ...moved, work: undefined })
  expect(heard).toHaveBeenCalledOnce()
  store.set({ lastScope: undefined })
  expect(store.get()).toEqual({ pinned: false, opening: 0, place: moved.place })
})

test('a page reads its place and changes it, and is drawn for nothing else', () => {
  const { store, wrapper } = openFrame()
  const drawn = vi.fn()
  const { result } = renderHook(
    () => {
      drawn()
      return { place: usePlace(), choose: useChoose() }
    },
    { wrapper },
  )
  act(() => result.current.choose({ tab: 'found', id: 'x' }))
  act(() => result.current.choose({ id: undefined }))
  expect(result.current.place).toEqual({ scope: '', page: 'home', tab: 'found' })
  act(() => {
    store.set({ pinned: true, lastScope: 'a' })
    result.current.choose({ tab: 'found' })
  })
  expect(drawn).toHaveBeenCalledTimes(3)
})

test('what was asked is handed over once, as soon as its screen is up', () => {
  const { store, wrapper } = openFrame()
  store.set({ asked: { select: 'crm' } })
  const take = vi.fn()
  const { rerender } = renderHook((isUp) => useAsked(isUp, take), { wrapper, initialProps: false })
  expect(take).not.toHaveBeenCalled()
  rerender(true)
  act(() => store.set({ asked: { select: 'crm' } }))
  expect(take.mock.calls).toEqual([[{ select: 'crm' }], [{ select: 'crm' }]])
  expect(store.get().asked).toBeUndefined()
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
