/*
 * Checks how codes and keys come from labels, how columns are tidied for keeping, and when a board
 * shows the standard ones.
 */
import { expect, test } from 'vitest'

import {
  aspectConfigFor,
  aspectKeyForLabel,
  aspectShortCode,
  normaliseAspectConfig,
} from './aspectColumns.ts'

test.each([
  { label: 'Mean time to repair', code: 'MTT', key: 'custom-mean-time-to-repair' },
  { label: 'Cost', code: 'COS', key: 'custom-cost-2' },
  { label: 'IT', code: 'IT', key: 'custom-it' },
  { label: 'Sécurité', code: 'SÉC', key: 'custom-securite' },
  { label: '…!', code: '', key: 'custom-aspect' },
])('a column "$label" is marked $code and kept as $key', ({ label, code, key }) => {
  // Without a code of its own, a column takes the initials of several words or the start of a
  // single one, cut to three characters.
  expect(aspectShortCode({ key, label })).toBe(code)
  // Since custom-cost is taken, Cost gets the ending 2; a label with no letters or digits falls
  // back to aspect.
  expect(aspectKeyForLabel(label, ['custom-cost'])).toBe(key)
})

test('columns are kept without blanks, each key once', () => {
  expect(
    normaliseAspectConfig([
      { key: 'a', label: ' First ', code: ' long ' },
      { key: 'a', label: 'Again' },
      { key: 'b', label: ' ' },
      { key: 'c', label: 'Third', code: ' ' },
    ]),
  ).toEqual([
    { key: 'a', label: 'First', code: 'lon' },
    { key: 'c', label: 'Third' },
  ])
})

test('a board without columns of its own shows the standard ones, and none while it hides them', () => {
  expect(aspectConfigFor({})).toHaveLength(5)
  expect(aspectConfigFor({ aspectConfig: [] })).toEqual([])
  expect(aspectConfigFor({ showAspects: false })).toEqual([])
})
