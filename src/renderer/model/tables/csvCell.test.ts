/*
 * Checks the two steps of csvCell in order: a formula first gets its apostrophe, then quotes wrap
 * what holds a comma, quote or line break.
 */
import { expect, test } from 'vitest'

import { csvCell } from './csvCell.ts'

test.each([
  ['Metering', 'Metering'],
  ['Read, write', '"Read, write"'],
  ['The "big" one, too', '"The ""big"" one, too"'],
  ['Two\rlines', '"Two\rlines"'],
  ['=HYPERLINK("http://x")', `"'=HYPERLINK(""http://x"")"`],
  ['-1', "'-1"],
  ['\tTab', "'\tTab"],
  ['\n=1+1', `"'\n=1+1"`],
])('%j stands in a table as %j', (text, cell) => {
  expect(csvCell(text)).toBe(cell)
})
