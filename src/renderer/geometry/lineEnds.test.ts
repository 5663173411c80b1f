import { expect, test } from 'vitest'

import { endLegAttaches, routeEndAnchor, routeEndLeg } from './lineEnds.ts'
import type { Side } from './sides.ts'

const card = { x: 0, y: 0, width: 200, height: 100 }

test.each([
  { where: 'level with the card', bend: { x: 300, y: 20 }, anchor: { position: 'right', x: 200, y: 20 } },
  { where: 'off both spans', bend: { x: 260, y: 400 }, anchor: { position: 'bottom', x: 200, y: 100 } },
  { where: 'inside the card', bend: { x: 90, y: 90 }, anchor: { position: 'bottom', x: 90, y: 100 } },
])('a line to a bend $where leaves from the nearest place', ({ bend, anchor }) => {
  expect(routeEndAnchor(card, bend)).toEqual(anchor)
})

test.each<{ where: string; side: Side; bend: [number, number]; way: [number, number][] }>([
  { where: 'in front', side: 'top', bend: [150, -40], way: [[150, 0]] },
  {
    where: 'just in front, beside the card',
    side: 'top',
    bend: [300, -10],
    way: [
      [100, 0],
      [100, -10],
    ],
  },
  {
    where: 'behind, beside the card',
    side: 'top',
    bend: [300, 50],
    way: [
      [100, 0],
      [100, -24],
      [300, -24],
    ],
  },
  {
    where: 'straight behind',
    side: 'top',
    bend: [100, 300],
    way: [
      [100, 0],
      [100, -24],
    ],
  },
  {
    where: 'behind a side that stands upright',
    side: 'left',
    bend: [300, 20],
    way: [
      [0, 50],
      [-24, 50],
      [-24, 20],
    ],
  },
])('a line fixed to the $side leaves by it to a bend $where', ({ side, bend: [x, y], way }) => {
  const { anchor, stubs } = routeEndLeg(card, { x, y }, side)
  expect(anchor.position).toBe(side)
  expect([anchor, ...stubs].map((point) => [point.x, point.y])).toEqual(way)
})

test.each([
  { where: 'straight below', bend: { x: 150, y: 300 }, attaches: true },
  { where: 'off both spans', bend: { x: 300, y: 300 }, attaches: false },
  { where: 'inside the card', bend: { x: 150, y: 50 }, attaches: false },
])('the end leg of a bend $where attaches: $attaches', ({ bend, attaches }) => {
  expect(endLegAttaches(card, bend)).toBe(attaches)
})
