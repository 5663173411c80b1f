/*
 * Checks the pure geometry behind the lines with hand-made rectangles, so no DOM is needed. Where
 * the way is known it is compared as exact text, which ties these cases to the distances set in
 * the modules under test. The dense columns are checked by a rule instead: no leg may cut into a
 * box.
 */
import { expect, test } from 'vitest'

import { expandRect, type Point, type Rect, rectsIntersect } from '#renderer/geometry/rectangles.ts'

import { routesAround } from './routeAround.ts'
import { tagPlaces } from './tagPlaces.ts'
import { treeConnectors } from './treeConnectors.ts'

const box = (x: number, y: number, width = 100, height = 40): Rect => ({ x, y, width, height })
const said = (points: readonly Point[]) => points.map(({ x, y }) => `${x},${y}`).join(' ')

// The bend lies halfway between the facing edges: from 100 up to 40 gives y 70, from 100 across to
// 200 gives x 150.
test.each([
  { what: 'one above the other', from: box(0, 0), to: box(0, 100), way: '50,40 50,100' },
  {
    what: 'one above the other, aside',
    from: box(0, 100),
    to: box(200, 0),
    way: '50,100 50,70 250,70 250,40',
  },
  { what: 'side by side', from: box(0, 0), to: box(200, 10), way: '100,20 150,20 150,30 200,30' },
])('a line between boxes $what leads straight or in three legs', ({ from, to, way }) => {
  expect(said(routesAround([from, to])({ box: from }, { box: to }))).toBe(way)
})

test('a line between two people in one box leads around its edge', () => {
  const only = box(50, 0)
  const route = routesAround([only])({ box: only, at: { x: 90, y: 10 } }, { box: only, at: { x: 90, y: 30 } })
  expect(said(route)).toBe('50,10 36,10 36,30 50,30')
})

/** Columns of boxes, near to each other and of uneven heights, as under divisions. */
const columns = Array.from({ length: 12 }, (_, column) =>
  Array.from({ length: 6 }, (__, row) =>
    box(column * 114 + (row && 18), row * 50 + ((column * 7) % 5), 96, 40),
  ),
).flat()

test('a line crosses no box that a way leads around', () => {
  const route = routesAround(columns)
  const crossed = columns.flatMap((from, at) => {
    // 31 shares no factor with the 72 boxes, so each is the goal of exactly one line.
    const to = columns[(at * 31 + 7) % columns.length]!
    const points = route({ box: from, at: { x: from.x + 30, y: from.y + 30 } }, { box: to })
    const legs = points.slice(1).map((end, index) => {
      const start = points[index]!
      const [x, y] = [Math.min(start.x, end.x), Math.min(start.y, end.y)]
      return { x, y, width: Math.abs(start.x - end.x), height: Math.abs(start.y - end.y) }
    })
    // Shrunk by 1, since a leg may run along an edge. The boxes at both ends are checked too.
    const isCrossed = (each: Rect) => legs.some((leg) => rectsIntersect(leg, expandRect(each, -1)))
    return from === to ? [] : columns.filter(isCrossed)
  })
  expect(crossed).toEqual([])
})

test('a box that is shut in is reached all the same', () => {
  const [inner, outer] = [box(100, 100), box(400, 100)]
  // These four touch the inner box on all sides, so the plain way is kept, straight through the
  // right one.
  const ring = [box(80, 60, 140, 40), box(80, 140, 140, 40), box(60, 60, 40, 120), box(200, 60, 40, 120)]
  const route = routesAround([inner, outer, ...ring])({ box: inner }, { box: outer })
  expect(said(route)).toBe('200,120 400,120')
})

test('words stand on their line, clear of the boxes and of each other, or not at all', () => {
  const tag = {
    points: [
      { x: 0, y: 50 },
      { x: 400, y: 50 },
    ],
    width: 60,
    height: 18,
  }
  // The box covers x 180 to 280. The first tag fails at 200, 160 and 240 and fits at 120; the
  // second finds that taken and fits at 320.
  const places = tagPlaces([tag, tag], [box(180, 30)])
  expect(places).toEqual([
    { x: 120, y: 50 },
    { x: 320, y: 50 },
  ])
  expect(tagPlaces([tag], [box(-500, -500, 2000, 2000)])).toEqual([undefined])
})

// For across and grid the bus at y 50 is halfway from the foot at 40 to the first row at 60. The
// grid leaves out its child at 110.
test.each([
  { shape: 'hanging', children: [box(18, 60), box(18, 110)], path: 'M10,40V130M10,80H18M10,130H18' },
  {
    shape: 'across',
    children: [box(-60, 60), box(60, 60)],
    path: 'M50,40V50M-10,50H110M-10,50V60M110,50V60',
  },
  { shape: 'grid', children: [box(0, 60), box(0, 110)], path: 'M50,40V50M50,50H50M50,50V60' },
  { shape: 'across', children: [], path: '' },
] as const)(
  'the lines to units that are laid out $shape lead to each, or to the first row',
  ({ shape, children, path }) => {
    expect(treeConnectors(box(0, 0), children, shape)).toBe(path)
  },
)
