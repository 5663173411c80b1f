import { expect, test } from 'vitest'

import { categoryBands, categoryLayerMoves } from './categoryRows.ts'

const box = (id: string, x: number, y: number, category?: string, height = 100) => ({
  id,
  x,
  y,
  width: 200,
  height,
  category,
})

test('categories stand below each other from the highest down, and what has none comes last', () => {
  const boxes = [
    box('d', 0, 400, ' Data '),
    box('none', 0, 0),
    box('c', 500, 400, 'Data', 150),
    box('b', 300, 200, 'Web'),
    box('a', 300, 200, 'Web'),
  ]
  expect(categoryLayerMoves(boxes)).toEqual([
    { id: 'a', x: 120, y: 0 },
    { id: 'b', x: 348, y: 0 },
    { id: 'd', x: 120, y: 196 },
    { id: 'c', x: 348, y: 196 },
    { id: 'none', x: 120, y: 442 },
  ])
})

test('rows that keep apart have a band each, with room for its name', () => {
  expect(categoryBands([box('a', 120, 0, 'Web'), box('b', 120, 200, 'Data')])).toEqual([
    { category: 'Web', rect: { x: 6, y: -12, width: 326, height: 124 } },
    { category: 'Data', rect: { x: 6, y: 188, width: 326, height: 124 } },
  ])
})

test.each([
  {
    why: 'one box has no category',
    boxes: [box('a', 0, 0, 'Web'), box('b', 0, 200, 'Data'), box('c', 0, 400)],
  },
  { why: 'all are of one category', boxes: [box('a', 0, 0, 'Web'), box('b', 0, 200, 'Web')] },
  { why: 'two rows overlap', boxes: [box('a', 0, 0, 'Web'), box('b', 300, 99, 'Data')] },
])('there are no bands when $why', ({ boxes }) => {
  expect(categoryBands(boxes)).toEqual([])
})
