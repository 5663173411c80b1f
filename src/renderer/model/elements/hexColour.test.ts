/*
 * Pins down that a colour is exactly `#` and six hex digits, without even a line break after them.
 */
import { expect, test } from 'vitest'

import { isHexColour } from './hexColour.ts'

test.each([
  ['#12aBff', true],
  ['#12abf', false],
  ['#12abff;background:url(x)', false],
  ['#12abff\n', false],
  [undefined, false],
])('%j is a colour: %s', (value, holds) => {
  expect(isHexColour(value)).toBe(holds)
})
