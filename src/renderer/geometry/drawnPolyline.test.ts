import { expect, test } from 'vitest'

import { drawnPolyline, insertionIndexOnDrawnPolyline, roundedPolylinePath } from './drawnPolyline.ts'

const source = { x: 0, y: 0, width: 200, height: 100 }
const target = { x: 600, y: 300, width: 200, height: 100 }
const points = (...pairs: [number, number][]) => pairs.map(([x, y]) => ({ x, y }))

test('a line is drawn from card to card, and past a fixed side by its stub', () => {
  const bends = points([400, 50], [400, 350])
  expect(drawnPolyline(bends, source, target)).toEqual(points([200, 50], [400, 50], [400, 350], [600, 350]))
  expect(drawnPolyline(bends, source, target, { targetSide: 'top' })).toEqual(
    points([200, 50], [400, 50], [400, 350], [400, 276], [700, 276], [700, 300]),
  )
  expect(drawnPolyline([], source, target)).toEqual([])
})

test('a bend that lies on its card is drawn once', () => {
  expect(drawnPolyline(points([200, 50], [600, 350]), source, target)).toEqual(points([200, 50], [600, 350]))
})

test.each([
  { radius: 8, path: 'M 0,0 L 92,0 Q 100,0 100,8 L 100,100' },
  { radius: 0, path: 'M 0,0 L 100,0 L 100,100' },
  { radius: 80, path: 'M 0,0 L 50,0 Q 100,0 100,50 L 100,100' },
])('a corner is rounded by $radius as far as half of its legs', ({ radius, path }) => {
  expect(roundedPolylinePath(points([0, 0], [100, 0], [100, 100]), radius)).toBe(path)
})

test('a path holds no exponents', () => {
  expect(roundedPolylinePath(points([-1.5e-9, -3.25]))).toBe('M -0.0000000015,-3.25')
  expect(roundedPolylinePath([])).toBe('')
})

test.each([
  { at: { x: 300, y: 40 }, index: 0 },
  { at: { x: 410, y: 200 }, index: 1 },
  { at: { x: 500, y: 360 }, index: 2 },
])('a new bend at $at goes to place $index', ({ at, index }) => {
  const bends = points([400, 50], [400, 350])
  expect(insertionIndexOnDrawnPolyline(bends, source, target, at)).toBe(index)
})
