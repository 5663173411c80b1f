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
  { zone: 'landscape', kind: 'application' },
  { zone: 'actors', kind: 'actor' },
  { zone: 'externalSystems', kind: 'application' },
] as const)('a landscape grows for new cards where its $zone is full', ({ zone, kind }) => {
  const figureOf = (_id: string, in_: Zone = 'landscape') => nodeFigure({ kind }, in_)
  let board = empty
  for (let i = 0; i < 24; i++) {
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
