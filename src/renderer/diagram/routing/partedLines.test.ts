import { expect, test } from 'vitest'

import { drawnPolyline } from '#renderer/geometry/drawnPolyline.ts'
import type { Point } from '#renderer/geometry/rectangles.ts'

import { partedLines } from './partedLines.ts'
import { routingBoard } from './tiers.ts'
import { pathHitsObstacles, type Way } from './ways.ts'

const card = (id: string, x: number, y: number) => ({ id, rect: { x, y, width: 200, height: 100 } })
const cardsBeside = (width: number) => [
  ...['a', 'b', 'c'].map((id, i) => card(id, 0, i * 200)),
  ...['x', 'y'].map((id, i) => card(id, 200 + width, i * 400)),
]
/** Each line turns in the lane between the cards. */
const routesIn = (width: number) =>
  new Map(
    Object.entries({ 'a y': [50, 450], 'b x': [250, 50], 'b y': [250, 450], 'c x': [450, 50] }).map(
      ([id, ys]) => [id, ys.map((y) => ({ x: 200 + width / 2, y }))],
    ),
  )
const [cards, routes] = [cardsBeside(400), routesIn(400)]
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
  { lane: 'an open lane', width: 400, besides: [] },
  {
    lane: 'a lane with a card on either side',
    width: 400,
    besides: [card('left', 180, 310), card('right', 420, 160)],
  },
  { lane: 'a lane with little more room than for heads', width: 40, besides: [] },
])('lines are set apart in $lane, and run through no card', ({ width, besides }) => {
  const board = routingBoard({ nodes: [...cardsBeside(width), ...besides], groups: [], connections })
  const rectOf = (id: string) => board.nodes.get(id)!.rect
  const drawn = [...partedLines(board, routesIn(width))].map(([id, bends]) =>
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

test('lines that come to run over each other as they make room are parted again', () => {
  const level = new Map([55, 63, 71, 79].map((y, i) => [`line ${i}`, [{ x: 400, y }]]))
  const staying = [
    { x: 200, y: 92 },
    { x: 216, y: 92 },
  ]
  const board = routingBoard({
    nodes: cards,
    groups: [],
    connections: Array.from(level.keys(), (id) => ({ id, sourceId: 'a', targetId: 'x' })),
    drawn: [staying],
  })
  const parted = Array.from(partedLines(board, level).values(), ([middle]) => middle!.y)
  const heights = [92, ...parted].toSorted((a, b) => a - b)
  expect(Math.min(...heights.slice(1).map((y, i) => y - heights[i]!))).toBeGreaterThanOrEqual(12)
})

test('a line without room beside one that stays passes on its other side', () => {
  const drawn = [[400, 600].map((x) => ({ x, y: 92 }))]
  const board = routingBoard({ nodes: cards, groups: [], connections: connections.slice(1, 2), drawn })
  const bends = [250, 95].map((y) => ({ x: 400, y }))
  expect(
    partedLines(board, new Map([['b x', bends]]))
      .get('b x')!
      .at(-1)!.y,
  ).toBeLessThanOrEqual(80)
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

test.each([
  { where: 'along the edge of its card', last: { x: 700, y: 397 }, most: 400 - 12 },
  { where: 'to the corner of its card', last: { x: 400, y: 496 }, most: 500 - 8 },
])('a line $where moves off, so that its head has room', ({ last, most }) => {
  const bends = [{ x: 400, y: 50 }, { x: 400, y: last.y }, ...(last.x === 400 ? [] : [last])]
  const board = routingBoard({ nodes: cards, groups: [], connections: connections.slice(0, 1) })
  const parted = partedLines(board, new Map([['a y', bends]]))
  expect(parted.get('a y')!.at(-1)!.y).toBeLessThanOrEqual(most)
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
