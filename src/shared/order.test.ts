import { expect, test } from 'vitest'

import { byId, byName } from './order.ts'

test('ids stand in the order of their characters, whatever the language', () => {
  expect(['b', 'ä', 'B', 'a', 'a1', 'a'].toSorted(byId)).toEqual(['B', 'a', 'a', 'a1', 'b', 'ä'])
})

test('names stand as people look for them, with numbers as numbers', () => {
  const names = ['Line 10', 'öl', 'Line 2', 'Zug', 'line 1']
  expect(names.toSorted(byName)).toEqual(['line 1', 'Line 2', 'Line 10', 'öl', 'Zug'])
})
