/*
 * Checks that initials skip punctuation, accept digits and fall back to a question mark.
 */
import { expect, test } from 'vitest'

import { initialsOf } from './initialsOf.ts'

test.each([
  ['  mira van   Oldenkamp ', 'MO'],
  ['“Jonas” (Brede)', 'JB'],
  ['42nd', '4'],
  [' — ', '?'],
])('the initials of “%s” are %s', (name, initials) => {
  expect(initialsOf(name)).toBe(initials)
})
