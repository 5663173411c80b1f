import { act, renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { frameStore } from '#renderer/shell/frame/frameStore.ts'

import { pageWrites, writesOf } from './pageWrites.ts'
import { useClosingTold } from './useClosingTold.ts'

test('the host is told of work in any screen and of what any source refused', async () => {
  const frame = frameStore()
  const told = { onUnsavedWork: vi.fn(), onRefusedWork: vi.fn() }
  const { rerender } = renderHook(
    ({ isKeptNowhere }) => useClosingTold(told, frame, pageWrites, isKeptNowhere),
    { initialProps: { isKeptNowhere: false } },
  )
  const last = () => [told.onUnsavedWork.mock.lastCall?.[0], told.onRefusedWork.mock.lastCall?.[0]]
  expect(last()).toEqual([false, 0])

  act(() => frame.set({ unsaved: true }))
  expect(last()).toEqual([true, 0])
  const notWritten = { rows: [], retry: async () => true, putBack() {} }
  const screen = {
    kind: 'workspace',
    path: '',
    name: '',
    status: 'dirty',
    notWritten,
  } as const
  act(() => frame.set({ screen }))
  expect(last()).toEqual([false, 1])
  act(() => frame.set({ screen: undefined, work: { state: 'failed' } }))
  expect(last()).toEqual([true, 0])
  act(() => frame.set({ unsaved: undefined, work: undefined }))
  expect(last()).toEqual([false, 0])

  const left = writesOf('folder:/left').store
  const write = left.countWrite(Promise.resolve())
  expect(last()).toEqual([true, 0])
  await write
  left.add({ cause: 'full', retry: async () => true })
  expect(last()).toEqual([false, 1])
  expect(writesOf('folder:/left').store.list()).toHaveLength(1)
  const isAsked = () => !window.dispatchEvent(new Event('beforeunload', { cancelable: true }))
  expect(isAsked()).toBe(true)
  left.forget()
  expect(isAsked()).toBe(false)
  rerender({ isKeptNowhere: true })
  expect(isAsked()).toBe(true)
})
