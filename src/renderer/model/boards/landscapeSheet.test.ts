import { expect, test } from 'vitest'

import type { Zone } from '#renderer/geometry/boardLimits.ts'
import { nodeFigure, placementRect } from '#renderer/geometry/cardFigures.ts'
import { rectHolds, rectsIntersect } from '#renderer/geometry/rectangles.ts'
import { zoneRect } from '#renderer/geometry/zones.ts'

import type { StoredDiagram } from '../kinds/diagram.ts'
import { type Placement, placedNodes } from '../kinds/placements.ts'
import { placeForNewCard } from './landscapeSheet.ts'

const empty: StoredDiagram = {
  id: 'board',
  kind: 'layer7',
  name: 'Board',
  members: [],
  geometry: { nodes: [] },
}

const withCard = (board: StoredDiagram, { id, zone, x, y }: Placement, patch = {}): StoredDiagram => ({
  ...board,
  members: [...board.members, { id, ...(zone && { zone }) }],
  geometry: { ...board.geometry, ...patch, nodes: [...board.geometry!.nodes, { id, x, y }] },
})

test.each([
  // More than stand below one another on the tallest canvas.
  { zone: 'landscape', kind: 'application', cards: 120 },
  { zone: 'actors', kind: 'actor', cards: 24 },
  { zone: 'externalSystems', kind: 'application', cards: 24 },
] as const)('a landscape grows for new cards where its $zone is full', ({ zone, kind, cards: count }) => {
  const figureOf = (_id: string, in_: Zone = 'landscape') => nodeFigure({ kind }, in_)
  let board = empty
  for (let i = 0; i < count; i++) {
    const { placement, sheet } = placeForNewCard({ kind, zone }, board, `card ${i}`, figureOf)
    const moved = new Map(sheet?.moved.map((card) => [card.id, card]))
    const nodes = board.geometry!.nodes.map((node) => ({ ...node, ...moved.get(node.id) }))
    board = withCard({ ...board, geometry: { ...board.geometry, nodes } }, placement, sheet?.patch)
  }
  const cards = placedNodes(board).map((card) => placementRect(nodeFigure({ kind }, zone), card))
  expect(cards.filter((card) => !rectHolds(zoneRect(zone, board.geometry!), card))).toEqual([])
  expect(cards.filter((card, i) => cards.slice(0, i).some((other) => rectsIntersect(card, other)))).toEqual(
    [],
  )
})

test('new cards cover no other card and no domain group, wherever a person has put those', () => {
  const groups = [
    { id: 'sales', x: 298, y: 494, width: 420, height: 280 },
    { id: 'metering', x: 736, y: 198, width: 420, height: 280 },
  ]
  const figureOf = () => 'application' as const
  let board = withCard(empty, { id: 'by hand', x: 278, y: 886 }, { groups })
  for (let i = 0; i < 16; i++) {
    const asked = [{ kind: 'application' }, board, `card ${i}`, figureOf, { groups }] as const
    const { placement, sheet } = placeForNewCard(...asked)
    board = withCard(board, placement, sheet?.patch)
  }
  const boxes = [...placedNodes(board).map((card) => placementRect('application', card)), ...groups]
  expect(boxes.filter((box, i) => boxes.slice(0, i).some((other) => rectsIntersect(box, other)))).toEqual([])
})
