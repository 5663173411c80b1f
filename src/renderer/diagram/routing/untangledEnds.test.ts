import { expect, test } from 'vitest'

import { routingBoard } from './tiers.ts'
import { untangledEnds } from './untangledEnds.ts'
import type { Way } from './ways.ts'

const card = (id: string, x: number, y: number) => ({ id, rect: { x, y, width: 200, height: 100 } })
const nodes = [card('left', 0, 0), card('right', 800, 120), card('above', 400, 0), card('below', 400, 400)]
const at = (...places: [number, number][]): Way => places.map(([x, y]) => ({ x, y }))

test.each<{ what: string; beside?: typeof nodes; ways: Record<string, Way>; untangled: Record<string, Way> }>(
  [
    {
      what: 'two that bend exchange their places',
      ways: { left: at([540, 50]), right: at([460, 170]) },
      untangled: { left: at([460, 50]), right: at([540, 170]) },
    },
    {
      what: 'a straight one slides as a whole',
      ways: { above: at([540, 250]), right: at([500, 170]) },
      untangled: { above: at([500, 250]), right: at([540, 170]) },
    },
    {
      what: 'none comes to run through a card',
      beside: [card('beside', 530, 200)],
      ways: { left: at([540, 50]), right: at([460, 170]) },
      untangled: { left: at([540, 50]), right: at([460, 170]) },
    },
    {
      what: 'those that do not cross stay',
      ways: { left: at([460, 50]), right: at([540, 170]) },
      untangled: { left: at([460, 50]), right: at([540, 170]) },
    },
  ],
)('of the lines at one side of a card, $what', ({ beside = [], ways, untangled }) => {
  const connections = Object.keys(ways).map((id) => ({ id, sourceId: id, targetId: 'below' }))
  const board = routingBoard({ nodes: [...nodes, ...beside], groups: [], connections })
  expect(Object.fromEntries(untangledEnds(board, new Map(Object.entries(ways))))).toEqual(untangled)
})

test('a straight line that slid at one of its cards can exchange its place at the other', () => {
  const ways = {
    down: at([540, 250]),
    out: at([460, 170]),
    fromLeft: at([500, 300]),
    fromRight: at([520, 330]),
  }
  const board = routingBoard({
    nodes: [...nodes, card('lowLeft', 0, 250), card('lowRight', 800, 280)],
    groups: [],
    connections: [
      { id: 'down', sourceId: 'above', targetId: 'below' },
      { id: 'out', sourceId: 'above', targetId: 'right' },
      { id: 'fromLeft', sourceId: 'lowLeft', targetId: 'below' },
      { id: 'fromRight', sourceId: 'lowRight', targetId: 'below' },
    ],
  })
  expect(Object.fromEntries(untangledEnds(board, new Map(Object.entries(ways))))).toEqual({
    down: at([500, 250]),
    out: at([540, 170]),
    fromLeft: at([460, 300]),
    fromRight: at([520, 330]),
  })
})
