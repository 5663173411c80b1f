import { expect, test } from 'vitest'

import { type AlignAxis, alignNodes, distributeNodes } from './alignment.ts'

const box = (id: string, x: number, y: number, width = 100, height = 50) => ({ id, x, y, width, height })

test.each<{ axis: AlignAxis; updates: object[] }>([
  { axis: 'left', updates: [{ id: 'b', x: 0, y: 80 }] },
  { axis: 'right', updates: [{ id: 'a', x: 50, y: 0 }] },
  {
    axis: 'centerX',
    updates: [
      { id: 'a', x: 25, y: 0 },
      { id: 'b', x: 45, y: 80 },
    ],
  },
  { axis: 'top', updates: [{ id: 'b', x: 90, y: 0 }] },
  { axis: 'bottom', updates: [{ id: 'a', x: 0, y: 80 }] },
  {
    axis: 'centerY',
    updates: [
      { id: 'a', x: 0, y: 40 },
      { id: 'b', x: 90, y: 40 },
    ],
  },
])('cards line up by $axis', ({ axis, updates }) => {
  expect(alignNodes([box('a', 0, 0), box('b', 90, 80, 60)], axis)).toEqual(updates)
})

test('one card has nothing to line up with', () => {
  expect(alignNodes([box('a', 0, 0)], 'centerX')).toEqual([])
})

test.each([
  { what: 'three cards get equal gaps', xs: [0, 10, 300], moved: [150] },
  { what: 'cards without room overlap evenly', xs: [0, 10, 20, 90], moved: [30, 60] },
  { what: 'two cards stay', xs: [0, 300], moved: [] },
])('$what', ({ xs, moved }) => {
  const boxes = xs.map((x, i) => box(String(i), x, 7))
  expect(distributeNodes(boxes, 'horizontal').map(({ x }) => x)).toEqual(moved)
})

test('cards spread downwards too, in the order in which they lie', () => {
  const boxes = [box('low', 0, 400), box('high', 0, 0), box('middle', 5, 60)]
  expect(distributeNodes(boxes, 'vertical')).toEqual([{ id: 'middle', x: 5, y: 200 }])
})
