/*
 * Renders the hook over hand-made props and checks two things: which ways in it offers, and how a
 * scope's session travels to the source and the menus and is taken back on release. In both tests
 * one entry throws, to show that a failure stays with that entry.
 */
import { act, renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import type { AppProps, WayIn } from '../parts/appProps.ts'
import type { ScopeSession } from './scopeSession.ts'
import { useProviderParts } from './useProviderParts.ts'

const way = (kind: string, offer?: WayIn['offer']): WayIn => ({
  kind,
  labelKey: kind,
  firstLabelKey: `${kind}First`,
  onConnect() {},
  ...(offer && { offer }),
})
const throws = () => {
  throw new Error('broken')
}

function partsOf(given: Partial<AppProps>) {
  const report = vi.fn()
  const props = {
    kind: {},
    chromes: [],
    menus: [],
    waysIn: [],
    source: { provider: 'hosted', name: '', key: '' },
    diagnostics: { report },
    ...given,
  } as unknown as AppProps
  return { report, ...renderHook(() => useProviderParts(props, vi.fn())) }
}

test('ways in are offered as they say for the source that is open', () => {
  const waysIn = [
    way('plain'),
    way('renamed', () => ({ labelKey: 'other' })),
    way('hidden', () => null),
    way('broken', throws),
  ]
  const { result, report } = partsOf({ waysIn })
  // Null drops 'hidden' altogether. A new label also drops the first-screen label, hence undefined
  // beside 'other', while a throwing offer leaves its way as it was.
  expect(result.current.offered.map(({ labelKey, firstLabelKey }) => [labelKey, firstLabelKey])).toEqual([
    ['plain', 'plainFirst'],
    ['other', undefined],
    ['broken', 'brokenFirst'],
  ])
  // The message is the kind of the way that failed; the thrown error travels separately as
  // `cause`.
  expect(report).toHaveBeenCalledWith(expect.objectContaining({ where: 'sourceOffer', message: 'broken' }))
})

test('a source follows the open scope until it is released, and a menu that fails leaves the others', () => {
  const line = { key: 'line', labelKey: 'line', onSelect() {} }
  const menu = vi.fn(() => [line])
  const stop = vi.fn()
  const { result } = partsOf({
    menus: [
      { kind: 'broken', menu: throws },
      { kind: 'hosted', menu },
    ],
    onScopeSession: () => stop,
    readOnlyAt: (scope) => scope === 'sales',
  })
  // Its scope matches `readOnlyAt`, and the menu's kind 'hosted' matches the open source, so the
  // menu is given both the session and readOnly true.
  const session = { scope: 'sales' } as ScopeSession
  let release = () => {}
  // The session is kept in state, so `act` must apply the update before the menus are asked for
  // their lines.
  act(() => {
    release = result.current.takeScopeSession?.(session) ?? release
  })
  expect(result.current.sourceEntries()).toEqual([line])
  expect(menu).toHaveBeenCalledWith(expect.objectContaining({ session, readOnly: true }))

  act(() => release())
  expect([result.current.openScope, stop.mock.calls.length]).toEqual([undefined, 1])
})
