import { act, renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { frameStore } from '../frame/frameStore.ts'
import { useHostFacts } from './useHostFacts.ts'

test('the host hears what its menus depend on, each only when it changes', () => {
  const frame = frameStore()
  const told = { onScopeOpen: vi.fn(), onThemeMode: vi.fn(), onLanguage: vi.fn() }
  const { rerender } = renderHook(
    (isScopeOpen: boolean) =>
      useHostFacts({ ...told, isScopeOpen, frame, themeMode: 'system', language: 'de' }),
    { initialProps: false },
  )
  const facts = { kind: 'workspace', path: 'sales', name: 'Sales', status: 'clean', openSearch() {} } as const
  act(() => frame.set({ screen: { ...facts, boardUp: true } }))
  rerender(true)

  expect(told.onScopeOpen.mock.calls).toEqual([
    [false, { picture: false }],
    [true, { picture: true }],
  ])
  expect(told.onThemeMode.mock.calls).toEqual([['system']])
  expect(told.onLanguage.mock.calls).toEqual([['de']])
})
