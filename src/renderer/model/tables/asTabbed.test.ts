/*
 * Checks that breaks inside a cell become one blank and formulas get a leading apostrophe.
 */
import { expect, test } from 'vitest'

import { asTabbed } from './asTabbed.ts'

test('a pasted table keeps its cells, and none of them runs', () => {
  const cells = ['a\tb\r\nc', '=1+1', '"=1+1"', '\n@SUM(A1)', '—']
  expect(asTabbed([cells, ['x']])).toBe(`a b c\t'=1+1\t'"=1+1"\t' @SUM(A1)\t—\nx\n`)
})
