import { act, renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import type { Place } from '#shared/places/place.ts'

import { frameStore } from '../frame/frameStore.ts'
import type { OpenSession } from '../parts/moves.ts'
import { useShareLink } from './useShareLink.ts'

const BOARD: Place = { scope: 'sales', page: 'board', id: 'main' }

function shareOf(address: () => string | undefined, place = BOARD, copyText = vi.fn(async () => {})) {
  const notify = vi.fn()
  const diagnostics = { report: vi.fn() }
  const session = { renderer: { selected: () => 'crm' } } as OpenSession
  const given = { address, copyText, notify, diagnostics, frame: frameStore({ place, session }) }
  const { result } = renderHook(() => useShareLink({ ...given, s: (key) => key }))
  return { result, notify, copyText, diagnostics }
}

test.each([
  { screen: 'a board', page: BOARD, link: 'https://x/#/sales/-/board/main?select=crm' },
  {
    screen: 'a page over it',
    page: { scope: 'sales', page: 'decisions' },
    link: 'https://x/#/sales/-/decisions',
  },
])('a link to $screen carries the selection only where there is one, and is copied', async (given) => {
  const { result, copyText, notify } = shareOf(() => 'https://x/', given.page)
  await act(async () => result.current.share())
  expect(result.current.answer).toEqual({ link: given.link })
  expect(copyText).toHaveBeenCalledWith(given.link)
  expect(notify).toHaveBeenCalledWith('share.copied', 'success')
})

test('without an address there is no link, and nothing is copied', () => {
  const silent = shareOf(() => '')
  act(() => silent.result.current.shareTo({ scope: 'sales' }))
  expect(silent.result.current.answer).toEqual({ refused: 'share.noAddress' })

  const failing = shareOf(() => {
    throw new Error('offline')
  })
  act(() => failing.result.current.share())
  expect(failing.result.current.answer).toEqual({ refused: 'share.noAddress' })
  expect(failing.diagnostics.report).toHaveBeenCalledTimes(1)
})

test('a link that cannot be copied stays to be copied by hand', async () => {
  const { result, notify } = shareOf(
    () => 'https://x/',
    BOARD,
    vi.fn().mockRejectedValue(new Error('refused')),
  )
  await act(async () => result.current.share())
  expect(notify).toHaveBeenCalledWith('share.copyFailed', 'warning')
  expect(result.current.answer).toHaveProperty('link')
})
