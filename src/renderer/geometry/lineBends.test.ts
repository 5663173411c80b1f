import { expect, test } from 'vitest'

import { dragSegment, dragStraight } from './dragSegment.ts'
import { followNodeMove } from './followNodeMove.ts'
import { attachEnds, jogFromStraight, moveSegment, snapOrthogonal, squareBends } from './lineBends.ts'
import type { Point } from './rectangles.ts'

const source = { x: 0, y: 0, width: 200, height: 100 }
const target = { x: 600, y: 300, width: 200, height: 100 }
type Pair = [number, number]
const points = (...pairs: Pair[]) => pairs.map(([x, y]) => ({ x, y }))
const pairs = (given: readonly Point[] | undefined) => given?.map(({ x, y }) => [x, y])

test('a leg moves across its axis, with the legs that run on in its line', () => {
  const u = points([0, 0], [0, 100], [50, 100], [100, 100], [100, 0])
  expect(pairs(moveSegment(u, 1, { x: 9, y: 20 }))).toEqual([
    [0, 0],
    [0, 120],
    [50, 120],
    [100, 120],
    [100, 0],
  ])
  for (const [index, delta] of [
    [-1, { x: 9, y: 20 }],
    [4, { x: 9, y: 20 }],
    [1, { x: 9, y: 0 }],
  ] as const) {
    expect(moveSegment(u, index, delta)).toBe(u)
  }
})

test('each point snaps to the one before it', () => {
  expect(pairs(snapOrthogonal(points([0, 0], [100, 0.6], [100.8, 50])))).toEqual([
    [0, 0],
    [100, 0],
    [100, 50],
  ])
})

test.each<{ what: string; ends: [Pair, Pair]; delta: Pair; axis: 'horizontal' | 'vertical'; bends: Pair[] }>([
  {
    what: 'a short level line',
    ends: [
      [0, 0],
      [40, 0],
    ],
    delta: [5, 30],
    axis: 'horizontal',
    bends: [
      [10, 30],
      [30, 30],
    ],
  },
  {
    what: 'a long upright line',
    ends: [
      [0, 400],
      [0, 0],
    ],
    delta: [30, 5],
    axis: 'vertical',
    bends: [
      [30, 376],
      [30, 24],
    ],
  },
  {
    what: 'an elbow',
    ends: [
      [0, 0],
      [100, 80],
    ],
    delta: [10, 5],
    axis: 'horizontal',
    bends: [
      [60, 0],
      [60, 80],
    ],
  },
  {
    what: 'a line pulled along itself',
    ends: [
      [0, 0],
      [100, 0],
    ],
    delta: [10, 0],
    axis: 'horizontal',
    bends: [],
  },
])('a drag of $what gives it the bends $bends', ({ ends, delta, axis, bends }) => {
  const [start, end, by] = points(...ends, delta)
  expect(pairs(jogFromStraight(start!, end!, by!, axis))).toEqual(bends)
})

test.each<{ what: string; bends: Pair[]; attached: Pair[] }>([
  { what: 'bends in reach of their cards', bends: [[100, 350]], attached: [[100, 350]] },
  {
    what: 'a leg that begins beside its card',
    bends: [
      [300, 200],
      [500, 200],
      [500, 350],
    ],
    attached: [
      [300, 50],
      [300, 200],
      [500, 200],
      [500, 350],
    ],
  },
  {
    what: 'a leg that ends beside its card',
    bends: [
      [300, 50],
      [300, 200],
      [500, 200],
    ],
    attached: [
      [300, 50],
      [300, 200],
      [500, 200],
      [500, 350],
    ],
  },
])('$what: the line meets both cards square on', ({ bends, attached }) => {
  expect(pairs(attachEnds(points(...bends), source, target))).toEqual(attached)
})

test.each<{ what: string; bends: Pair[]; square: Pair[] }>([
  {
    what: 'a point above both cards, between them',
    bends: [[400, -50]],
    square: [
      [100, -50],
      [700, -50],
    ],
  },
  {
    what: 'a point beside both cards, between their heights',
    bends: [[900, 200]],
    square: [
      [900, 50],
      [900, 350],
    ],
  },
  {
    what: 'a point in a corner by itself',
    bends: [[900, -50]],
    square: [
      [100, -50],
      [900, -50],
      [900, 350],
    ],
  },
  {
    what: 'bends under its own cards',
    bends: [
      [150, 50],
      [300, 50],
      [300, 350],
      [700, 350],
    ],
    square: [
      [300, 50],
      [300, 350],
    ],
  },
])('a line by $what meets both cards square on', ({ bends, square }) => {
  expect(pairs(squareBends(points(...bends), source, target))).toEqual(square)
})

test('a dragged segment gives the line new bends that still meet the cards', () => {
  const drawn = points([200, 50], [400, 50], [400, 350], [600, 350])
  expect(pairs(dragSegment(drawn, 1, { x: 60, y: 9 }, source, target))).toEqual([
    [460, 50],
    [460, 350],
  ])
  expect(pairs(dragSegment(drawn, 0, { x: 0, y: 100 }, source, target))).toEqual([
    [100, 150],
    [400, 150],
    [400, 350],
  ])
  expect(dragSegment(drawn, 1, { x: 0, y: 9 }, source, target)).toBeUndefined()

  const [level, beside] = [points([200, 50], [400, 50], [600, 50]), { ...target, y: 0 }]
  expect(pairs(dragSegment(level, 0, { x: 0, y: -80 }, source, beside))).toEqual([
    [100, -30],
    [700, -30],
  ])
})

test('a straight line that is dragged becomes a jog', () => {
  const [start, end] = points([200, 50], [600, 50])
  const beside = { ...target, y: 0 }
  expect(pairs(dragStraight(start!, end!, 'horizontal', { x: 0, y: 30 }, source, beside))).toEqual([
    [224, 80],
    [576, 80],
  ])
  expect(dragStraight(start!, end!, 'horizontal', { x: 9, y: 0 }, source, beside)).toBeUndefined()
})

test.each<{ what: string; bends: Pair[]; by: Pair; label?: Pair; after: Pair[]; labelAfter?: Pair }>([
  {
    what: 'a level leg goes up and down with its card',
    bends: [
      [300, 50],
      [400, 50],
      [400, 350],
    ],
    by: [7, 40],
    label: [300, 60],
    after: [
      [300, 90],
      [400, 90],
      [400, 350],
    ],
    labelAfter: [300, 100],
  },
  {
    what: 'a leg does not follow along itself',
    bends: [
      [400, 50],
      [400, 350],
    ],
    by: [40, 0],
    after: [
      [400, 50],
      [400, 350],
    ],
  },
  {
    what: 'a bend on the card keeps its place there',
    bends: [
      [200, 50],
      [400, 50],
      [400, 350],
    ],
    by: [7, 40],
    label: [400, 300],
    after: [
      [207, 90],
      [400, 90],
      [400, 350],
    ],
    labelAfter: [400, 300],
  },
  {
    what: 'a slanting leg stays',
    bends: [
      [300, 200],
      [400, 350],
    ],
    by: [7, 40],
    after: [
      [300, 200],
      [400, 350],
    ],
  },
])('$what', ({ bends, by: [x, y], label, after, labelAfter }) => {
  const at = (pair?: Pair) => pair && { labelPosition: { x: pair[0], y: pair[1] } }
  const route = { relationId: 'a', waypoints: points(...bends), ...at(label) }
  expect(followNodeMove(route, source, { ...source, x, y }, true)).toEqual({
    relationId: 'a',
    waypoints: points(...after),
    ...at(labelAfter),
  })
  const reversed = { ...route, waypoints: route.waypoints.toReversed() }
  expect(pairs(followNodeMove(reversed, source, { ...source, x, y }, false).waypoints)).toEqual(
    after.toReversed(),
  )
})
