import type { Avoid } from 'libavoid-js'
import { expect, test } from 'vitest'

import { drawnPolyline } from '#renderer/geometry/drawnPolyline.ts'
import { expandRect, unionRects } from '#renderer/geometry/rectangles.ts'
import type { Connection } from '#renderer/geometry/sides.ts'

import { loadAvoid } from './loadAvoid.ts'
import { routeWithLibavoidInProcess, routingWith } from './orthogonalRouting.ts'
import type { RoutingInput } from './routingTypes.ts'
import { pathHitsObstacles } from './ways.ts'

const card = (id: string, x: number, y: number, group?: string) => ({
  id,
  rect: { x, y, width: 200, height: 100 },
  ...(group && { group }),
})
const line = (ends: string, sides: Partial<Connection> = {}): Connection => {
  const [sourceId, targetId] = ends.split(' ') as [string, string]
  return { id: ends, sourceId, targetId, ...sides }
}
const two = [card('a', 0, 0), card('b', 600, 0)]

/** Cards in a grid with narrow lanes, the first two columns and the last two a group each. */
const crowded: RoutingInput = {
  nodes: Array.from({ length: 12 }, (_, i) => {
    const column = Math.floor(i / 3)
    return card(`n${i}`, column * 280, (i % 3) * 160, column < 2 ? 'west' : 'east')
  }).concat(card('low', 140, 560)),
  groups: [
    { id: 'west', x: -28, y: -42, width: 536, height: 490 },
    { id: 'east', x: 532, y: -42, width: 536, height: 490 },
  ],
  connections: [
    ...['n0 n9', 'n1 n9', 'n2 n9', 'n1 n10', 'n10 n1', 'n4 n7'].map((ends) => line(ends)),
    ...['n0 n2', 'n0 n5', 'low n0', 'low n11', 'n3 low'].map((ends) => line(ends)),
    line('n1 n6', { sourceSide: 'left', targetSide: 'right' }),
    line('low n6', { sourceSide: 'bottom' }),
    line('n1 n11', { sourceSide: 'top' }),
  ],
}

test('lines run level and upright from card to card, around all others', async () => {
  const { routes } = await routeWithLibavoidInProcess(crowded)
  const rects = new Map(crowded.nodes.map(({ id, rect }) => [id, rect]))

  const faulty = crowded.connections.filter(({ id, sourceId, targetId, ...sides }) => {
    const bends = routes.get(id)
    const drawn = drawnPolyline(bends ?? [], rects.get(sourceId)!, rects.get(targetId)!, sides)
    const slants = drawn.some((to, i) => {
      const from = drawn[i - 1] ?? to
      return Math.min(Math.abs(to.x - from.x), Math.abs(to.y - from.y)) > 0.02
    })
    return !bends || slants || pathHitsObstacles(drawn, [...rects.values()]) > 0
  })
  expect(faulty).toEqual([])
  expect([...routes].filter(([, bends]) => bends.length === 0).map(([id]) => id)).toEqual(['n4 n7'])
  const places = [...routes.values()].flat().flatMap(({ x, y }) => [x, y])
  expect(places.filter((place) => place !== Number(place.toFixed(2)))).toEqual([])
  expect(routes.get('n1 n6')?.[0]?.x).toBe(0)
  expect(routes.get('n1 n6')?.at(-1)?.x).toBe(760)
})

test('the same board gives the same routes, in whatever order it is told', async () => {
  const reversed = {
    nodes: crowded.nodes.toReversed(),
    groups: crowded.groups.toReversed(),
    connections: crowded.connections.toReversed(),
  }
  const told = await routeWithLibavoidInProcess(crowded)
  expect(await routeWithLibavoidInProcess(reversed)).toEqual(told)
})

test('a straight line has no bends but counts as routed, and a fixed side stays in its route', async () => {
  const connections = [line('a b'), line('b a', { sourceSide: 'top' })]
  const { routes } = await routeWithLibavoidInProcess({ nodes: two, groups: [], connections })
  expect(routes.get('a b')).toEqual([])
  expect(routes.get('b a')?.[0]).toEqual({ x: 700, y: 0 })
})

test('a line meets the sides that are fixed for it in their middle, where it has room', async () => {
  const nodes = [card('a', 0, 0), card('b', 600, 30)]
  const connections = [line('a b', { sourceSide: 'right', targetSide: 'left' })]
  const { routes } = await routeWithLibavoidInProcess({ nodes, groups: [], connections })
  expect([routes.get('a b')?.[0], routes.get('a b')?.at(-1)]).toEqual([
    { x: 200, y: 50 },
    { x: 600, y: 80 },
  ])
})

test('a line leaves its card where it can run straight', async () => {
  const aside = [card('a', 0, 0), card('b', 600, 30), card('c', 600, 200)]
  const connections = [line('a b'), line('c b')]
  const { routes } = await routeWithLibavoidInProcess({ nodes: aside, groups: [], connections })
  const drawn = drawnPolyline(routes.get('a b')!, aside[0]!.rect, aside[1]!.rect)
  expect(drawn.length).toBeGreaterThan(1)
  expect(new Set(drawn.map(({ y }) => y)).size).toBe(1)
  expect(routes.get('c b')).toEqual([])
})

test('a line into a group keeps off its name', async () => {
  const title = { x: 8, y: 12, width: 200, height: 4 }
  const { routes } = await routeWithLibavoidInProcess({
    nodes: [card('above', 28, -300), card('in', 28, 48, 'group')],
    groups: [{ id: 'group', x: 0, y: 0, width: 256, height: 176, title }],
    connections: [line('above in')],
  })
  const [from, to] = [card('above', 28, -300).rect, card('in', 28, 48).rect]
  expect(pathHitsObstacles(drawnPolyline(routes.get('above in')!, from, to), [title])).toBe(0)
})

test('a line runs straight through a group where no card of it is in the way', async () => {
  const within = [card('above', 450, -200, 'group'), card('below', 450, 200, 'group')]
  const groups = [{ id: 'group', x: 400, y: -250, width: 300, height: 600 }]
  const nodes = [card('a', 0, 0), card('b', 900, 0), ...within]
  const { routes } = await routeWithLibavoidInProcess({ nodes, groups, connections: [line('a b')] })
  expect(routes.get('a b')).toEqual([])
})

test('no lines of one card cross, however many cards it talks to', async () => {
  const nodes = Array.from({ length: 15 }, (_, i) => card(`n${i}`, (i % 5) * 300, Math.floor(i / 5) * 180))
  const connections = nodes.filter(({ id }) => id !== 'n7').map(({ id }) => line(`n7 ${id}`))
  const { routes } = await routeWithLibavoidInProcess({ nodes, groups: [], connections })
  const legs = connections.flatMap(({ id, targetId }) => {
    const target = nodes.find((node) => node.id === targetId)!
    const way = drawnPolyline(routes.get(id)!, nodes[7]!.rect, target.rect)
    return way.slice(1).map((to, i) => ({ id, way: [way[i]!, to] }))
  })
  const isCrossed = ({ id, way }: (typeof legs)[number]) => {
    const leg = expandRect(unionRects(way.map((at) => ({ ...at, width: 0, height: 0 })))!, 0.5)
    return legs.some((other) => other.id !== id && pathHitsObstacles(other.way, [leg]) > 0)
  }
  expect(legs.filter(isCrossed)).toEqual([])
})

test.each([
  { what: 'that nobody has set in rows', step: [280, 190], shift: 50, distance: 3 },
  { what: 'that stand close', step: [216, 116], shift: 4, distance: 0 },
])('lines keep off cards $what', async ({ step, shift, distance }) => {
  const nodes = Array.from({ length: 25 }, (_, i) => {
    const [column, row] = [i % 5, Math.floor(i / 5)]
    const aside = (by: number) => ((i * by) % 11) / 11 - 0.5
    return card(`n${i}`, column * step[0]! + aside(7) * shift, row * step[1]! + aside(4) * shift)
  })
  const connections = nodes.map(({ id }, i) => line(`${id} n${(i * 7 + 8) % 25}`))
  const { routes } = await routeWithLibavoidInProcess({ nodes, groups: [], connections })
  const rects = new Map(nodes.map(({ id, rect }) => [id, rect]))
  const faulty = connections.filter(({ id, sourceId, targetId }) => {
    const others = nodes.filter((node) => node.id !== sourceId && node.id !== targetId)
    const bends = routes.get(id)
    const drawn = drawnPolyline(bends ?? [], rects.get(sourceId)!, rects.get(targetId)!)
    const near = others.map(({ rect }) => expandRect(rect, distance))
    return sourceId !== targetId && (!bends || pathHitsObstacles(drawn, near) > 0)
  })
  expect(faulty).toEqual([])
})

test('a line comes between cards that stand close to reach the side that is fixed for it', async () => {
  const nodes = [card('a', 0, 0), card('b', 215, 0), card('c', 0, 400)]
  const connections = [line('c b', { targetSide: 'left' })]
  const { routes } = await routeWithLibavoidInProcess({ nodes, groups: [], connections })
  const [beside, to, from] = nodes.map(({ rect }) => rect)
  const drawn = drawnPolyline(routes.get('c b')!, from!, to!, connections[0])
  expect(pathHitsObstacles(drawn, [beside!, to!])).toBe(0)
})

test('what cannot be routed is left out without loading the library', async () => {
  const route = routingWith(() => Promise.reject(new Error('loaded')))
  const far = card('far', 10_000_001, 0)
  const unknown = card('unknown', Number.NaN, 0)
  const connections = ['a a', 'a far', 'unknown b', 'a gone'].map((ends) => line(ends))
  const input = { nodes: [...two, far, unknown], groups: [], connections }
  expect(await route(input)).toEqual({ routes: new Map(), skipped: [] })
})

test('more than 300 lines at once are skipped and told, while others are routed', async () => {
  const inside = [card('c', 0, 400, 'group'), card('d', 600, 400, 'group')]
  const many = Array.from({ length: 301 }, (_, i) => ({
    ...line('a b'),
    id: `line ${String(i).padStart(3, '0')}`,
  }))
  const { routes, skipped } = await routeWithLibavoidInProcess({
    nodes: [...two, ...inside],
    groups: [{ id: 'group', x: -28, y: 358, width: 856, height: 170 }],
    connections: [...many.toReversed(), line('c d')],
  })
  expect([...routes.keys()]).toEqual(['c d'])
  expect(skipped).toEqual([{ connectorCount: 301, connectionIds: many.map(({ id }) => id) }])
})

const input = { nodes: [card('a', 0, 0), card('b', 600, 400)], groups: [], connections: [line('a b')] }
const failing = (cause: unknown) =>
  class {
    constructor() {
      throw cause
    }
  }

test.each([
  {
    cause: 'program has already aborted!',
    said: /^Edge routing is unavailable .*\(program has already aborted!\)$/,
  },
  { cause: undefined, said: /^Edge routing is unavailable .* restore automatic routing\.$/ },
])('after the library aborted twice with $cause, every call fails at once', async ({ cause, said }) => {
  const broken = { Router: failing(cause), Point: failing(cause) } as unknown as Avoid
  let loads = 0
  const route = routingWith(() => Promise.resolve((loads++, broken)))

  await expect(route(input)).rejects.toThrow(said)
  await expect(route(input)).rejects.toThrow(/restore automatic routing\.$/)
  expect(loads).toBe(2)
})

test('a board on which the library aborts is routed by a new one', async () => {
  const avoid = await loadAvoid()
  const aborted = { Router: failing('aborted'), Point: failing('aborted') } as unknown as Avoid
  const route = routingWith((instead) => Promise.resolve(instead === aborted ? avoid : aborted))
  expect((await route(input)).routes.size).toBe(1)
})

test('after any other failure the next call routes again', async () => {
  const avoid = await loadAvoid()
  const libraries = [{ ...avoid, Router: failing(new Error('out of luck')) } as unknown as Avoid, avoid]
  const route = routingWith(() => Promise.resolve(libraries.shift()!))

  await expect(route(input)).rejects.toThrow(/^out of luck$/)
  expect((await route(input)).routes.size).toBe(1)
})
