import { expect, test } from 'vitest'

import { drawnPolyline } from '#renderer/geometry/drawnPolyline.ts'

import { fewerCrossings } from './fewerCrossings.ts'
import { routingBoard } from './tiers.ts'
import { pathHitsObstacles, type Way } from './ways.ts'

const card = (id: string, x: number, y: number) => ({ id, rect: { x, y, width: 200, height: 100 } })
/** A line from left to right across as many that run down, with room above them. */
const crossedBy = (count: number) => {
  const columns = Array.from({ length: count }, (_, i) => 300 + i * 250)
  const nodes = [
    card('alone', 0, -300),
    card('left', 0, 200),
    card('right', 300 + count * 250, 200),
    ...columns.flatMap((x, i) => [card(`above ${i}`, x, 0), card(`below ${i}`, x, 400)]),
  ]
  const across = { id: 'across', sourceId: 'left', targetId: 'right' }
  const down = columns.map((_, i) => ({ id: `down ${i}`, sourceId: `above ${i}`, targetId: `below ${i}` }))
  return { nodes, connections: [across, ...down], down: columns.map((x) => ({ x: x + 100, y: 250 })) }
}

test.each([
  { what: 'crosses one other', count: 1, isLedAround: false },
  { what: 'goes around five', count: 5, isLedAround: true },
  { what: 'goes around five that stay as they are', count: 5, areDrawn: true, isLedAround: true },
  {
    what: 'leaves by the side that is fixed for it, and goes around five',
    count: 5,
    isFixed: true,
    isLedAround: true,
  },
])('a line $what', ({ count, areDrawn = false, isFixed = false, isLedAround }) => {
  const { nodes, connections, down } = crossedBy(count)
  const [across, ...others] = connections
  const board = routingBoard({
    nodes,
    groups: [],
    connections: [
      { ...across!, ...(isFixed && { sourceSide: 'right' as const }) },
      ...(areDrawn ? [] : others),
    ],
    drawn: areDrawn ? down.map(({ x }) => [100, 400].map((y) => ({ x, y }))) : [],
  })
  const straight: Way = [{ x: 260, y: 250 }]
  const ways = new Map([['across', straight], ...others.map(({ id }): [string, Way] => [id, []])])
  const led = fewerCrossings(board, new Map([...ways].filter(([id]) => id === 'across' || !areDrawn)))

  expect(led.get('across') !== straight).toBe(isLedAround)
  const path = drawnPolyline(
    led.get('across')!,
    board.nodes.get('left')!.rect,
    board.nodes.get('right')!.rect,
  )
  expect(led.get('across')![0]!.x === 200).toBe(isFixed)
  const inTheWay = down.map(({ x }) => ({ x: x - 1, y: 100, width: 2, height: 300 }))
  expect(pathHitsObstacles(path, inTheWay)).toBe(isLedAround ? 0 : count)
  expect(
    pathHitsObstacles(
      path,
      nodes.map(({ rect }) => rect),
    ),
  ).toBe(0)
})

test('lines that cross before their card exchange their places there', () => {
  const nodes = [card('left', 0, 0), card('right', 800, 120), card('below', 400, 400)]
  const connections = ['left', 'right'].map((id) => ({ id, sourceId: id, targetId: 'below' }))
  const routes = new Map([
    ['left', [{ x: 540, y: 50 }]],
    ['right', [{ x: 460, y: 170 }]],
  ])
  const led = fewerCrossings(routingBoard({ nodes, groups: [], connections }), routes)
  expect(led.get('left')!.at(-1)!.x).toBeLessThan(led.get('right')!.at(-1)!.x)
})

test('lines that run close side by side, for want of room, stay where they are', () => {
  const nodes = [card('left', 0, 0), card('right', 800, 0)]
  const connections = ['one', 'other'].map((id) => ({ id, sourceId: 'left', targetId: 'right' }))
  const routes = new Map(connections.map(({ id }, i) => [id, [{ x: 500, y: 47 + i * 6 }]]))
  expect(fewerCrossings(routingBoard({ nodes, groups: [], connections }), routes)).toEqual(routes)
})
