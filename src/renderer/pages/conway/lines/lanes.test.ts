/*
 * Checks that long lines get lanes in which they do not touch, and that a lane and a track lead a
 * path through the expected points.
 */
import { expect, test } from 'vitest'

import { lanePath } from './lanePath.ts'
import { lanes } from './lanes.ts'

const line = (key: string, from: number, to: number) => ({ key, from, to })

test('lines that pass other columns never share a lane where they would meet', () => {
  // The longest goes first: 0 to 3 takes lane 0. 5 to 3 touches it at column 3 and needs lane 1,
  // while 8 to 6 lies clear and shares lane 0. 1 to 2 passes no column and gets none.
  const { laneOf, count } = lanes([
    line('near', 1, 2),
    line('late', 5, 3),
    line('long', 0, 3),
    line('far', 8, 6),
  ])
  expect([...laneOf]).toEqual([
    ['long', 0],
    ['late', 1],
    ['far', 0],
  ])
  expect(count).toBe(2)
})

const column = (x: number) => ({ x, y: 50, width: 100, height: 300 })
const card = (x: number, y: number) => ({ x, y, width: 100, height: 20 })

test('a line leaves its card into the gap beside it, and comes in from the gap beside the other', () => {
  const there = {
    source: card(0, 100),
    sourceColumn: column(0),
    target: card(300, 200),
    targetColumn: column(300),
  }
  const back = {
    source: there.target,
    sourceColumn: there.targetColumn,
    target: there.source,
    targetColumn: there.sourceColumn,
  }
  const path = (ends: typeof there, lane?: number) =>
    lanePath(ends, { lane, track: 1 }).map(({ x, y }) => [x, y])
  // Track 1 lies 8 + 5 = 13 beside the columns, so x is 113 and 287; lane 2 lies at 6 + 2 × 7 =
  // 20.
  expect(path(there, 2)).toEqual([
    [100, 110],
    [113, 110],
    [113, 20],
    [287, 20],
    [287, 210],
    [300, 210],
  ])
  expect(path(back, 2)).toEqual(path(there, 2).toReversed())
  expect(path(there)).toEqual([
    [100, 110],
    [113, 110],
    [113, 210],
    [300, 210],
  ])
})
