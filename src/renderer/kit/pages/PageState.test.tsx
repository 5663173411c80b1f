/*
 * Checks when a loading state begins to speak, and the exact words and number of buttons of the
 * offline and unreadable states.
 */
import { act, render, screen } from '@testing-library/react'
import { beforeEach, expect, test, vi } from 'vitest'

import { PageState, type PageStateProps } from './PageState.tsx'

beforeEach(() => void vi.useFakeTimers())

const LOADING = 'Loading…'
const SLOW = 'This is taking longer than usual.'
test.each([
  { after: 999, shows: [] },
  { after: 1000, shows: [LOADING] },
  { after: 10_000, shows: [SLOW, LOADING, 'Close'] },
])('after $after ms loading shows $shows', ({ after, shows }) => {
  // Before the first second there is no element with the status role, so the list is empty. Later
  // the skeleton's empty text is filtered out.
  render(<PageState state="loading" wayOut={{ label: 'Close', onPress: () => {} }} />)
  act(() => void vi.advanceTimersByTime(after))
  const status = screen.queryByRole('status')
  expect([...(status?.children ?? [])].map((each) => each.textContent).filter(Boolean)).toEqual(shows)
})

/**
 * Gives the literals their type, so each is checked against the union.
 */
const given = (state: PageStateProps) => state
// The texts run together without spaces because textContent joins title, body and button as they
// stand.
test.each([
  { state: given({ state: 'offline' }), says: 'No connectionNothing is lost.', buttons: 0 },
  {
    state: given({ state: 'offline', title: 'Away', where: 'Here', retryIn: 1, onRetry: () => {} }),
    says: 'AwayHere does not answer. Nothing is lost. Next try in 1 second.Try now',
    buttons: 1,
  },
  {
    state: given({ state: 'unreadable' }),
    says: 'This cannot be readWhat is stored here was not understood. It has been left as it is.',
    buttons: 0,
  },
])('$state alerts “$says”', ({ state, says, buttons }) => {
  render(<PageState {...state} />)
  expect(screen.getByRole('alert').textContent).toBe(says)
  expect(screen.queryAllByRole('button')).toHaveLength(buttons)
})
