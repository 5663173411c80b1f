import { expect, test } from 'vitest'

import { abreast, straightWay } from './straightLines.ts'
import { routingBoard } from './tiers.ts'
import type { Way } from './ways.ts'

const card = (id: string, x: number, y: number) => ({ id, rect: { x, y, width: 200, height: 100 } })
const cards = [card('a', 0, 0), card('b', 600, 60), card('c', 0, 400)]
const between = (...ids: string[]) => ids.map((id) => ({ id, sourceId: id[0]!, targetId: id[2]! }))

const named = {
  id: 'g',
  x: 580,
  y: 0,
  width: 240,
  height: 180,
  title: { x: 588, y: 70, width: 90, height: 4 },
}

test.each([
  { what: 'that steps aside runs straight', way: [{ x: 400, y: 76 }] },
  { what: 'runs beside the name of a group', groups: [named], way: [{ x: 400, y: 84 }] },
  { what: 'keeps its step where a card is in the way', besides: [card('d', 300, 75)], way: undefined },
])('a line $what', ({ besides = [], groups = [], way }) => {
  const nodes = [...cards, ...besides].map((node) => (node.id === 'b' ? { ...node, group: 'g' } : node))
  const board = routingBoard({ nodes, groups, connections: between('a b') })
  expect(straightWay(board, board.connectors[0]!)).toEqual(way)
})

test.each<{ what: string; routes: Record<string, Way>; places: number[] }>([
  { what: 'share the whole side', routes: { 'a c': [], 'c a': [] }, places: [58, 142] },
  {
    what: 'leave room for the end of another',
    routes: { 'a c': [{ x: 110, y: 250 }], 'c a': [{ x: 126, y: 250 }], 'b a': [{ x: 64, y: 110 }] },
    places: [106, 158],
  },
])('opposite lines $what', ({ routes, places }) => {
  const board = routingBoard({ nodes: cards, groups: [], connections: between(...Object.keys(routes)) })
  const apart = abreast(board, new Map(Object.entries(routes)))
  expect(['a c', 'c a'].map((id) => apart.get(id)![0]?.x)).toEqual(places)
})
