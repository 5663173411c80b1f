import { expect, test } from 'vitest'

import { byId } from './order.ts'

test('ids stand in the order of their characters, whatever the language', () => {
  expect(['b', 'ä', 'B', 'a', 'a1', 'a'].toSorted(byId)).toEqual(['B', 'a', 'a', 'a1', 'b', 'ä'])
})
