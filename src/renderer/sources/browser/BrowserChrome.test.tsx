/*
 * Renders the storage notices over a real `browserOwn` state, with a database and earlier work
 * that are faked. The tests move that state through the calls a source would use, then count the
 * strips by their status role or read what `notify` was given. Answers about earlier work go
 * through real clicks, so the order of flushing, bringing over and reading again is checked as
 * well.
 */
import { act, render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import type { SourceScreenProps } from '#renderer/shell/sources/sourceScreens.ts'
import type { DatabaseView } from '#renderer/storage/browser/browserRepositories.ts'
import type { EarlierStanding, EarlierWork } from '#renderer/storage/browser/earlierWork.ts'
import type { DatabaseStanding } from '#renderer/storage/transactions/indexedDbStore.ts'
import { ShellError } from '#shared/words/shellError.ts'

import { BrowserChrome } from './BrowserChrome.tsx'
import { browserOwn } from './browserOwn.ts'

function drawn(earlier?: EarlierWork) {
  let standing: DatabaseStanding = 'open'
  // Holds the listener that subscribed last, which is enough here because `StandingStrip` alone
  // listens to the database's standing.
  let told: (now: DatabaseStanding) => void = () => {}
  const database = {
    standing: () => standing,
    onStanding: (listener: typeof told) => ((told = listener), () => {}),
  } as DatabaseView
  const source = browserOwn(database, earlier)
  const asked = { notify: vi.fn(), reread: vi.fn(), flush: vi.fn(async () => {}) }
  const props = (own: unknown) => ({ ...asked, own }) as unknown as SourceScreenProps
  const { rerender } = render(<BrowserChrome {...props(source.own)} />)
  return {
    ...source,
    ...asked,
    // The standing is assigned before the listener runs, because the strip reads `standing()`
    // again when told and would see no change otherwise.
    stand: (now: DatabaseStanding) => act(() => told((standing = now))),
    close: () => rerender(<BrowserChrome {...props(undefined)} />),
    strips: () => screen.queryAllByRole('status').length,
  }
}

test('each trouble of the storage has its strip for as long as it stands', () => {
  const page = drawn()
  expect(page.strips()).toBe(0)
  page.stand('blocked')
  act(() => page.answering(true))
  expect(page.strips()).toBe(2)
  page.stand('open')
  act(() => page.answering(false))
  expect(page.strips()).toBe(0)
  act(() => page.fell(false))
  expect(page.strips()).toBe(1)
  page.close()
  expect(page.strips()).toBe(0)
})

test('a storage that fills up is told once, and again after there was room', () => {
  const { heard, notify } = drawn()
  // 79.6 of 100 is below the limit of 0.8 although it would round to 80, so the first notice comes
  // from 80.4. 85 stays silent, 50 makes room, and 81 is told again.
  for (const used of [79.6, 80.4, 85, 50, 81]) heard({ used, budget: 100 })
  // A budget of zero counts as a share of 0 instead of being divided by, so nothing is told.
  heard({ used: 9, budget: 0 })
  expect(notify.mock.calls.map(([text]) => /\d+/.exec(String(text))?.[0])).toEqual(['80', '81'])
})

function earlierWork(standing: Partial<EarlierStanding>) {
  let now: EarlierStanding = { asking: false, left: [], refused: [], diverged: [], ...standing }
  // The default is worked out at each call, so an answer without addresses settles whatever is
  // still diverged at that moment.
  const answered = async (addresses: readonly string[] = now.diverged) => {
    now = { ...now, asking: false, diverged: now.diverged.filter((each) => !addresses.includes(each)) }
    return now
  }
  return { standing: async () => now, bringOver: vi.fn(answered), leave: vi.fn(answered) }
}

test('a scope changed on both sides is asked about by itself, once what is open is written', async () => {
  const earlier = earlierWork({
    diverged: ['', 'team'],
    left: ['', 'team'].map((path) => ({ path, why: 'unread' })),
  })
  const { notify, reread, flush } = drawn(earlier)
  const bring = await screen.findByRole('button', { name: 'Bring it over: team' })
  // Both unread paths come in a single notice, with the empty one shown as '/'.
  expect(notify.mock.calls).toEqual([[expect.stringContaining('/, team'), 'info']])

  // When flushing fails, the error is told and nothing is brought over. The button must work again
  // afterwards, as the second click shows.
  flush.mockRejectedValueOnce(new ShellError('shell.storageFull'))
  await userEvent.click(bring)
  expect(notify).toHaveBeenLastCalledWith(expect.stringContaining('no room'), 'error')
  expect(earlier.bringOver).not.toHaveBeenCalled()

  await userEvent.click(bring)
  expect(earlier.bringOver).toHaveBeenCalledWith(['team'])
  // One reread after two clicks: the failed attempt did not get that far. The strip for the empty
  // address remains.
  expect(reread).toHaveBeenCalledTimes(1)
  await vi.waitFor(() => expect(screen.getAllByRole('status')).toHaveLength(1))
})

test('work that could not be brought over is not told as brought over', async () => {
  const earlier = earlierWork({ diverged: ['team'] })
  // The refusal is only in the answer, not in the standing, so the one expected warning comes from
  // the click and replaces the notice of success.
  earlier.bringOver.mockImplementation(async () => ({ ...(await earlier.standing()), refused: ['team'] }))
  const { notify } = drawn(earlier)
  await userEvent.click(await screen.findByRole('button', { name: 'Bring it over: team' }))
  await vi.waitFor(() => expect(notify.mock.calls).toEqual([[expect.stringContaining('team'), 'warning']]))
})

test('while all of it is asked about, one answer is for all', async () => {
  const earlier = earlierWork({ asking: true, diverged: ['team'] })
  drawn(earlier)
  await userEvent.click(await screen.findByRole('button', { name: 'Keep what is here' }))
  // Undefined addresses mean all of the earlier work, unlike the list with one address that a
  // single strip passes.
  expect(earlier.leave).toHaveBeenCalledWith(undefined)
  await vi.waitFor(() => expect(screen.queryByRole('status')).toBeNull())
})
