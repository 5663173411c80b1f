import { expect, test } from 'vitest'

import { clearPlace, linesThroughBoxes, movesClear } from './crossings.ts'
import { slideAlong, slideOffLines, spreadLabels } from './spreadLabels.ts'

const label = (id: string, y: number, x = 0) => ({ id, x, y, width: 40, height: 10 })
const box = (id: string, x: number, y: number) => ({ id, x, y, width: 100, height: 60 })

test.each([
  { where: 'a label above the middle of a card', y: 4, moves: [['one', -17]] },
  { where: 'a label in the middle of a card', y: 10, moves: [['one', 23]] },
  { where: 'a label with a long way to go', y: 10, maxMove: 20, moves: [] },
  { where: 'a label beside the card', y: 40, moves: [] },
])('$where moves by $moves', ({ y, maxMove, moves }) => {
  const card = { x: 0, y: 0, width: 100, height: 30 }
  expect([...spreadLabels([label('one', y)], [card], maxMove)]).toEqual(moves)
})

test('labels on one place line up below each other', () => {
  const moves = spreadLabels([label('b', 0), label('a', 0), label('c', 0)], [])
  expect([...moves]).toEqual([
    ['b', 13],
    ['c', 26],
  ])
})

test('a label slides along its line until it covers no card', () => {
  const line = [0, 50, 100, 150, 200].map((x) => ({ x, y: 5 }))
  expect(slideAlong(label('one', 0, 30), line, [box('card', 0, 0)])).toEqual({ dx: 100, dy: 0 })
  expect(slideAlong(label('one', 0, 30), line.slice(0, 2), [box('card', 0, 0)])).toEqual({ dx: 0, dy: 0 })
})

test('a label slides along its line to where it hides fewer others, unless it was put beside its line', () => {
  const way = () => [0, 50, 100, 150, 200].map((x) => ({ x, y: 5 }))
  const own = { line: 'one', rect: { x: 0, y: 5, width: 200, height: 0 } }
  const crossing = (x: number) => ({ line: 'other', rect: { x, y: -50, width: 0, height: 100 } })
  const slide = (y: number, ...at: readonly number[]) =>
    slideOffLines(label('one', y, 80), way, [own, ...at.map(crossing)], [])
  expect(slide(0, 110)).toEqual({ dx: -50, dy: 0 })
  expect(slide(0, 110, 60)).toEqual({ dx: 50, dy: 0 })
  expect(slide(0, 110, 115, 60, 150)).toEqual({ dx: -50, dy: 0 })
  expect([slide(0), slide(30, 110), slide(0, 110, 60, 150)]).toEqual([undefined, undefined, undefined])
  const meeting = { ...own, ends: [way()[0]!, way().at(-1)!] }
  expect(slideOffLines(label('one', 0, 8), way, [meeting], [])).toEqual({ dx: 22, dy: 0 })
})

test('a line crosses the boxes that it runs through, not those at its ends or whose rim it touches', () => {
  const along = (y: number) => [0, 50, 150, 250].map((x) => ({ x, y }))
  const line = { id: 'line', source: 'from', target: 'to', points: along(30) }
  const boxes = [box('from', 0, 0), box('between', 110, 0), box('to', 220, 0)]
  expect(linesThroughBoxes([line], boxes)).toEqual(['line'])
  expect(linesThroughBoxes([{ ...line, points: along(58) }], boxes)).toEqual([])
})

test('boxes that cover each other move to the nearest clear place on their side of the boundary', () => {
  const boundary = { x: -20, y: -20, width: 400, height: 300 }
  const boxes = [box('a', 0, 0), box('b', 10, 10), box('c', 130, 0)]
  expect(movesClear(boxes, boundary).map(({ id, x, y }) => ({ id, x, y }))).toEqual([
    { id: 'b', x: 10, y: 84 },
  ])
  const outside = clearPlace(box('d', 370, 100), [], boundary)
  expect(outside).toEqual({ x: 380 + 24, y: 100 })
})
