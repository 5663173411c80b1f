/*
 * Checks that only a literal true under git counts: the text 'yes', a list in place of a record
 * and a missing git all read as false.
 */
import { expect, test } from 'vitest'

import { syncSettingsOf } from './syncSettings.ts'

test.each([
  { settings: { git: { pullOnOpen: true, pushAfterSnapshot: 'yes' } }, pullOnOpen: true },
  { settings: { git: [true] }, pullOnOpen: false },
  { settings: {}, pullOnOpen: false },
])('$settings sync a folder only where they say so plainly', ({ settings, pullOnOpen }) => {
  expect(syncSettingsOf(settings)).toEqual({ pullOnOpen, pushAfterSnapshot: false })
})
