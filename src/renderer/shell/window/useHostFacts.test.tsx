import { act, renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { frameStore } from '../frame/frameStore.ts'
import { useHostFacts } from './useHostFacts.ts'

test('the host hears what its menus depend on, each only when it changes', () => {
  const frame = frameStore()
  const host = { reportScopeOpen: vi.fn(), reportTheme: vi.fn(), reportLanguage: vi.fn() }
  const { rerender } = renderHook(
    (isScopeOpen: boolean) => useHostFacts({ host, isScopeOpen, frame, themeMode: 'system', language: 'de' }),
    { initialProps: false },
  )
  const facts = { kind: 'workspace', path: 'sales', name: 'Sales', status: 'clean' } as const
  act(() => frame.set({ screen: { ...facts, boardUp: true } }))
  rerender(true)

  expect(host.reportScopeOpen.mock.calls).toEqual([
    [false, { picture: false }],
    [true, { picture: true }],
  ])
  expect(host.reportTheme.mock.calls).toEqual([['system']])
  expect(host.reportLanguage.mock.calls).toEqual([['de']])
})
