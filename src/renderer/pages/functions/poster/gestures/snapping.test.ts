/*
 * Pins down how moved and pulled rectangles snap to a neighbour or the grid, and how a screen
 * point becomes a tile cell. The rectangles are plain numbers, so each expected place can be
 * worked out by hand.
 */
import { expect, test } from 'vitest'

import { cellAt, landed, pulled } from './snapping.ts'

/**
 * Its upright lines are 200 and 300, and 190 and 310 a gap away.
 */
const other = { x: 200, y: 100, width: 100, height: 50 }
const corner = { x: 0, y: 0 }
const at = (x: number, y: number) => ({ x, y, width: 80, height: 40 })

// At zoom 0.5 the reach of 6 px becomes 12 units, so 210 still takes the line at 200. In the last
// case the corner wins over the grid, even though 186 is no multiple of 8.
test.each([
  ['on the grid', at(33, 37), {}, { x: 32, y: 40 }, {}],
  ['on whole units', at(33.4, 37.4), { free: true }, { x: 33, y: 37 }, {}],
  ['at the edge of another', at(203, 500), {}, { x: 200, y: 504 }, { x: 200 }],
  ['a gap beside another', at(312, 103), {}, { x: 310, y: 100 }, { x: 310, y: 100 }],
  ['with its end at an edge', at(122, 500), {}, { x: 120, y: 504 }, { x: 200 }],
  ['at an edge that looks near from afar', at(210, 500), { zoom: 0.5 }, { x: 200, y: 504 }, { x: 200 }],
  ['clear of the corner', at(-30, -30), { corner: { x: 186, y: 90 } }, { x: 186, y: 90 }, {}],
])('what is moved lands %s', (_, wanted, given, place, guides) => {
  const { corner: from = corner, ...rest } = given as { corner?: typeof corner }
  const answer = landed(wanted, from, { others: [other], zoom: 1, free: false, ...rest })
  expect(answer).toEqual({ rect: { ...wanted, ...place }, guides })
})

test('what is pulled takes an edge, and is never too small for what it holds', () => {
  const given = { others: [other], zoom: 1, free: false }
  const leastAt = (width: number) => ({ width: 100, height: width < 150 ? 90 : 40 })
  const pull = (width: number, height: number) => pulled({ x: 0, y: 0, width, height }, leastAt, given).rect
  expect(pull(203, 98)).toEqual({ x: 0, y: 0, width: 200, height: 100 })
  // Width 20 goes to 24 on the grid and is raised to 100; at that width the least height is 90.
  expect(pull(20, 20)).toEqual({ x: 0, y: 0, width: 100, height: 90 })
})

test('a point in a list of tiles is one of the cells that it has room for', () => {
  const list = { x: 100, y: 100, width: 300, height: 100 }
  const room = { across: 3, down: 2, rowHeight: 50 }
  // The first point gives 110 / 300 * 3 = 1.1 across and 60 / 50 = 1.2 down, so cell 1, 1; the
  // others are clamped.
  expect([
    cellAt({ x: 210, y: 160 }, list, room),
    cellAt({ x: 900, y: 900 }, list, room),
    cellAt({ x: 0, y: 0 }, list, room),
  ]).toEqual([
    { col: 1, row: 1 },
    { col: 2, row: 1 },
    { col: 0, row: 0 },
  ])
})
