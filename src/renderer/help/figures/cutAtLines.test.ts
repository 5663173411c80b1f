import { expect, test } from 'vitest'

import { cutAtLines, spanAtLines } from './cutAtLines.ts'

test.each([
  { what: 'without text all of it shows', wanted: [20, 40], runs: [], span: [0, 100] },
  {
    what: 'a clear edge stays',
    wanted: [30, 60],
    runs: [
      [0, 20],
      [70, 90],
    ],
    span: [30, 60],
  },
  {
    what: 'an edge near the first words takes them in',
    wanted: [23, 60],
    runs: [
      [10, 20],
      [70, 90],
    ],
    span: [0, 60],
  },
  {
    what: 'between close lines it goes halfway',
    wanted: [24, 60],
    runs: [
      [10, 20],
      [24, 90],
    ],
    span: [22, 100],
  },
  { what: 'a cap lets go of empty room', wanted: [0, 40], runs: [[10, 30]], most: 45, span: [0, 40] },
  { what: 'what is wanted is never cut', wanted: [0, 80], runs: [[10, 70]], most: 45, span: [0, 100] },
])('$what', ({ wanted: [from = 0, to = 0], runs, most, span }) => {
  const lines = runs.map(([start = 0, end = 0]) => ({ from: start, to: end }))
  expect(spanAtLines(from, to, lines, 100, most)).toEqual({ from: span[0], to: span[1] })
})

test('only the lines beside a cut move its edges', () => {
  const lines = [
    { x: 10, y: 10, width: 80, height: 10 },
    { x: 10, y: 45, width: 20, height: 10 },
    { x: 70, y: 45, width: 20, height: 10 },
  ]
  const cut = cutAtLines({ x: 5, y: 38, width: 40, height: 30 }, lines, { width: 100, height: 100 })
  expect(cut).toEqual({ x: 0, y: 38, width: 45, height: 62 })
})
