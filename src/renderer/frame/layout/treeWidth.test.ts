import { expect, test } from 'vitest'

import { treeWidth } from './treeWidth.ts'

test.each([
  { of: 'nobody dragged', window: 1600, textSize: 100, value: 300 },
  { of: 'larger text', window: 1600, textSize: 150, dragged: 260, value: 390 },
  { of: 'a narrow window', window: 400, textSize: 100, dragged: 500, value: 240 },
  { of: 'a window narrower than any tree', window: 200, textSize: 200, value: 400 },
])('the tree with $of is $value wide', ({ window, textSize, dragged, value }) => {
  expect(treeWidth(window, textSize, dragged).value).toBe(value)
})
