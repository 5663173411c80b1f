/*
 * Drives the pure step `nextFold` to rest with made-up widths, so the folding rule is tested
 * without a drawn row.
 */
import { expect, test } from 'vitest'

import { nextFold, type RowFold } from './useRowFold.ts'

/** A row of five controls, each 100 wide, of which three may fold. */
function settle(fold: RowFold, width: number): RowFold {
  // At 320, five controls (500) and then four (400) overflow, three (300) fit: two folds, widths
  // [320, 320].
  const next = nextFold(fold, { most: 3, width, overflows: (5 - fold.folded) * 100 > width })
  return next === fold ? fold : settle(next, width)
}

test('a row folds until it fits, and unfolds only past the width of each fold', () => {
  const open = settle({ folded: 0, widths: [] }, 500)
  expect(open.folded).toBe(0)

  const narrow = settle(open, 320)
  expect(narrow.folded).toBe(2)
  expect(settle(narrow, 100).folded).toBe(3)

  expect(nextFold(narrow, { most: 3, width: 320, overflows: false })).toBe(narrow)
  expect(nextFold(narrow, { most: 3, width: 330, overflows: false }).folded).toBe(1)
})
