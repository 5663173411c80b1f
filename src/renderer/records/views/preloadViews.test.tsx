import { renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { usePreloadViews } from './preloadViews.ts'

const model = (kinds: readonly string[], more: object = {}) =>
  ({ diagrams: kinds.map((kind) => ({ kind })), ...more }) as unknown as StoredModel

test('what draws the views of a home is fetched once each, and not for a home that was left', () => {
  vi.useFakeTimers()
  const fetched: string[] = []
  const script = (name: string) => ({
    async preload() {
      fetched.push(name)
      throw new Error('offline')
    },
  })
  const scripts = new Map(['sheet', 'chart', 'observations'].map((name) => [name, script(name)]))
  const home = model(['sheet', 'layer7', 'sheet'], { observations: [{}] })
  const { rerender } = renderHook(({ of }) => usePreloadViews(of, scripts), {
    initialProps: { of: model(['chart']) },
  })
  rerender({ of: home })
  vi.runAllTimers()
  expect(fetched).toEqual(['sheet', 'observations'])
})
