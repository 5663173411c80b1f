import { expect, test } from 'vitest'

import { onOneLine } from './onOneLine.ts'

test('breaks become blanks, and a name of blanks alone holds nobody up', () => {
  const blanks = ' '.repeat(1_000_000)
  expect(onOneLine('a  b \r\n c')).toBe('a  b c')
  expect(onOneLine(blanks)).toBe(blanks)
})
