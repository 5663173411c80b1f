import { expect, test } from 'vitest'

import { scopeNameIn } from './scopeNameIn.ts'

test.each([
  ['{"name": " Sales "}', 'Sales'],
  ['{"type": "brackwyn-architecture", "name": "Sales"}', 'Sales'],
  ['{"type": "another", "name": "Sales"}', undefined],
  ['{"name": " "}', undefined],
  ['{"name": 3}', undefined],
  ['["name"]', undefined],
  ['{"name": "Sal', undefined],
  [undefined, undefined],
])('the header %s names the scope %s', (header, name) => {
  expect(scopeNameIn(header)).toBe(name)
})
