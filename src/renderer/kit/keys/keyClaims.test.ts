/*
 * Checks which modifier counts as the command key on each platform, and when a key press counts as
 * claimed.
 */
import { expect, test } from 'vitest'

import { claimKey, commandKey, keyClaimed } from './keyClaims.ts'

test.each([
  { held: 'Control', ctrlKey: true, metaKey: false, mac: false, elsewhere: true },
  { held: 'Command', ctrlKey: false, metaKey: true, mac: true, elsewhere: false },
  { held: 'both', ctrlKey: true, metaKey: true, mac: false, elsewhere: false },
])('$held is the command key on a Mac: $mac, elsewhere: $elsewhere', ({ mac, elsewhere, ...key }) => {
  expect([commandKey(key, true), commandKey(key, false)]).toEqual([mac, elsewhere])
})

test('a key is claimed by whoever cancels what it does by default', () => {
  // `preventDefault` does nothing to an event that is not cancelable, so without this flag none of
  // the three would read as claimed.
  const key = () => new Event('keydown', { cancelable: true })
  const [claimed, cancelled, free] = [key(), key(), key()]
  claimKey(claimed)
  cancelled.preventDefault()
  expect([claimed, cancelled, free].map(keyClaimed)).toEqual([true, true, false])
})
