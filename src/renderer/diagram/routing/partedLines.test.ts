import { expect, test } from 'vitest'

import { drawnPolyline } from '#renderer/geometry/drawnPolyline.ts'
import type { Point } from '#renderer/geometry/rectangles.ts'

import { partedLines } from './partedLines.ts'
import { routingBoard } from './tiers.ts'
import { pathHitsObstacles, type Way } from './ways.ts'

const card = (id: string, x: number, y: number) => ({ id, rect: { x, y, width: 200, height: 100 } })
const cards = [card('a', 0, 0), card('b', 0, 200), card('c', 0, 400), card('x', 600, 0), card('y', 600, 400)]

/** Each line turns in the lane between the cards. */
const routes = new Map(
  Object.entries({ 'a y': [50, 450], 'b x': [250, 50], 'b y': [250, 450], 'c x': [450, 50] }).map(
    ([id, ys]) => [id, ys.map((y) => ({ x: 400, y }))],
  ),
)
const connections = [...routes.keys()].map((id) => ({ id, sourceId: id[0]!, targetId: id[2]! }))

const isBeside = (one: readonly Point[], other: readonly Point[], at: 'x' | 'y', along: 'x' | 'y') => {
  const [[from, to], [otherFrom, otherTo]] = [one, other].map((leg) =>
    leg.map((point) => point[along]).toSorted((a, b) => a - b),
  ) as [[number, number], [number, number]]
  const isLevel = [...one, ...other].every((point) => Math.abs(point[at] - one[0]![at]) < 3)
  return isLevel && Math.min(to, otherTo) - Math.max(from, otherFrom) > 1
}
const legsOf = (way: Way) => way.slice(1).map((to, i) => [way[i]!, to])
const runOver = (one: Way, other: Way) =>
  legsOf(one).some((leg) =>
    legsOf(other).some((beside) => isBeside(leg, beside, 'x', 'y') || isBeside(leg, beside, 'y', 'x')),
  )

test.each([
  { lane: 'an open lane', besides: [] },
  { lane: 'a lane with a card on either side', besides: [card('left', 180, 310), card('right', 420, 160)] },
])('lines are set apart in $lane, and run through no card', ({ besides }) => {
  const board = routingBoard({ nodes: [...cards, ...besides], groups: [], connections })
  const rectOf = (id: string) => board.nodes.get(id)!.rect
  const drawn = [...partedLines(board, routes)].map(([id, bends]) =>
    drawnPolyline(bends, rectOf(id[0]!), rectOf(id[2]!)),
  )

  expect(drawn.flatMap((one, i) => drawn.slice(i + 1).filter((other) => runOver(one, other)))).toEqual([])
  expect(
    drawn.map((way) =>
      pathHitsObstacles(
        way,
        Array.from(board.nodes.values(), ({ rect }) => rect),
      ),
    ),
  ).toEqual(drawn.map(() => 0))
})

test('a line keeps to its fixed side while others make room', () => {
  const fixed = connections.map((line) =>
    line.id === 'a y' ? { ...line, sourceSide: 'right' as const } : line,
  )
  const board = routingBoard({ nodes: cards, groups: [], connections: fixed })
  const leaving = [{ x: 200, y: 50 }, ...routes.get('a y')!]
  const parted = partedLines(board, new Map([...routes, ['a y', leaving]]))
  expect(parted.get('a y')![0]).toEqual({ x: 200, y: 50 })
  expect(parted.get('a y')![1]!.y).toBe(50)
})

test('a line along the edge of its card moves off, so that its head has room', () => {
  const along = [400, 700].map((x) => ({ x, y: 397 }))
  const board = routingBoard({ nodes: cards, groups: [], connections: connections.slice(0, 1) })
  const parted = partedLines(board, new Map([['a y', [{ x: 400, y: 50 }, ...along]]]))
  expect(parted.get('a y')!.at(-1)!.y).toBeLessThan(400 - 12)
})

test('opposite lines between level cards read as two, and keep off a line that stays', () => {
  const opposite = ['a x', 'x a'].map((id) => ({ id, sourceId: id[0]!, targetId: id[2]! }))
  const drawn = [
    [
      { x: 200, y: 50 },
      { x: 600, y: 50 },
    ],
  ]
  const board = routingBoard({ nodes: cards, groups: [], connections: opposite, drawn })
  const parted = partedLines(board, new Map(opposite.map(({ id }) => [id, []])))
  const heights = [50, ...Array.from(parted.values(), ([middle]) => middle?.y ?? 50)].toSorted(
    (a, b) => a - b,
  )
  expect(heights.slice(1).every((y, i) => y - heights[i]! >= 12)).toBe(true)

  const alone = partedLines(
    { ...board, connectors: board.connectors.slice(0, 1), drawn: [] },
    new Map([['a x', []]]),
  )
  expect(alone.get('a x')).toEqual([])
})
