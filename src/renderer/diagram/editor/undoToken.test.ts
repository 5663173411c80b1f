/*
 * Checks whether tokenFor takes the caller's token, keeps the newest step's or counts up to a new
 * one.
 */
import { expect, test } from 'vitest'

import { NO_TOKENS, tokenFor } from './undoToken.ts'

/**
 * Two tokens are given and the second is current, so amending step-1 matches nothing and yields
 * step-3.
 */
const afterTwo = { current: 'step-2', given: 2 }

test.each([
  { change: 'a first gesture', held: NO_TOKENS, asks: {}, token: 'step-1' },
  { change: 'a pass after the newest step', held: afterTwo, asks: { amend: 'step-2' }, token: 'step-2' },
  { change: 'a pass after an older step', held: afterTwo, asks: { amend: 'step-1' }, token: 'step-3' },
  { change: 'a pass after no step at all', held: NO_TOKENS, asks: { amend: '' }, token: 'step-1' },
  {
    change: 'a change with a token of its own',
    held: afterTwo,
    asks: { coalesce: 'asOf:board', amend: 'step-2' },
    token: 'asOf:board',
  },
])('$change carries $token', ({ held, asks, token }) => {
  expect(tokenFor(held, asks).token).toBe(token)
})
