import { expect, test } from 'vitest'

import { containerBoxes, defaultContainerPosition } from './containerBoxes.ts'
import { domainGroupForPoint, groupRectAround } from './domainGroups.ts'
import { costOf, freeSlotIn } from './freeSlots.ts'
import type { Rect } from './rectangles.ts'

const rect = (x: number, y: number, width: number, height: number): Rect => ({ x, y, width, height })

/** Room for two rows of two actor cards. */
const area = rect(0, 0, 400, 190)
const slots = [
  [28, 28],
  [196, 28],
  [28, 100],
  [196, 100],
] as const
const cards = slots.map(([x, y]) => rect(x, y, 150, 56))
const wall = (x: number) => [
  { x, y: 0 },
  { x, y: 190 },
]

test.each([
  { what: 'the first row begins in the corner', occupied: [], at: [28, 28] },
  { what: 'a free place in the rows is taken', occupied: cards.toSpliced(2, 1), at: [28, 100] },
  { what: 'cards in a full area go on below it', occupied: cards, at: [28, 172] },
  {
    what: 'a place between the rows keeps clear of lines',
    occupied: [],
    avoid: { lines: [wall(40), wall(270)] },
    at: [52, 28],
  },
  {
    what: 'a place between the rows is as far from other cards as they are from each other',
    occupied: [rect(20, 20, 360, 30), rect(20, 118, 360, 30)],
    avoid: {},
    at: [28, 172],
  },
  {
    what: 'where lines are everywhere, the fewest decide',
    occupied: [],
    avoid: { lines: [wall(60), wall(90), wall(200), wall(160), wall(330)] },
    at: [220, 28],
  },
  {
    what: 'the edge of a group is worse than a line',
    occupied: [],
    avoid: { lines: [wall(270)], groups: [rect(0, 0, 60, 190)] },
    at: [64, 28],
  },
])('$what', ({ occupied, avoid, at: [x, y] }) => {
  expect(freeSlotIn(area, 'actor', occupied, undefined, avoid)).toEqual({ x, y })
})

test.each([
  { over: 'the edge of another card', occupied: [rect(100, 0, 50, 50)], cost: 0 },
  { over: 'a part of another card', occupied: [rect(99, 0, 50, 50)], cost: Infinity },
  { over: 'a group that holds it', avoid: { groups: [rect(0, 0, 100, 50)] }, cost: 0 },
  { over: 'the edge of a group', avoid: { groups: [rect(0, 0, 90, 50)] }, cost: 1000 },
  { over: 'a line that only touches its air', avoid: { lines: [wall(108)] }, cost: 1 },
])('a card over $over costs $cost', ({ occupied = [], avoid, cost }) => {
  expect(costOf(rect(0, 0, 100, 50), occupied, avoid)).toBe(cost)
})

test('small boxes of a container board grow to where they hide no other', () => {
  const stored = new Map([
    ['alone', rect(0, 0, 100, 60)],
    ['below', rect(500, 70, 200, 100)],
    ['above', rect(500, 0, 200, 60)],
  ])
  expect(containerBoxes(stored)).toEqual(
    new Map([
      ['alone', rect(0, 0, 120, 100)],
      ['below', rect(500, 70, 200, 100)],
      ['above', rect(500, -40, 200, 100)],
    ]),
  )
})

test.each([
  { figure: 'component', existing: 4, occupied: [], at: [320, 248] },
  { figure: 'component', existing: 0, occupied: [rect(80, 80, 200, 120)], at: [320, 80] },
  { figure: 'actor', existing: 1, occupied: [], at: [-280, 172] },
] as const)(
  'a new $figure beside $existing cards goes to $at',
  ({ figure, existing, occupied, at: [x, y] }) => {
    expect(defaultContainerPosition(figure, existing, occupied)).toEqual({ x, y })
  },
)

test('a group lies around its cards, and the smallest one holds a point', () => {
  expect(groupRectAround([rect(100, 100, 150, 56)])).toEqual(rect(72, 58, 206, 126))
  expect(groupRectAround([])).toBeUndefined()

  const groups = new Map([
    ['large', rect(0, 0, 300, 300)],
    ['b', rect(50, 50, 100, 100)],
    ['a', rect(60, 50, 100, 100)],
  ])
  expect(domainGroupForPoint({ x: 70, y: 70 }, groups)).toBe('a')
  expect(domainGroupForPoint({ x: 300, y: 70 }, groups)).toBeUndefined()
})
