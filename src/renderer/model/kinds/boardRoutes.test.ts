/*
 * Checks that a board's lines and bends survive being joined into rows and split again. One
 * fixture covers a bare line, a routed one, a pinned one without bends, and bends that have no
 * line.
 */
import { expect, test } from 'vitest'

import { diagramWithRoutes, edgeRoutesOf, manualRouteIds } from './boardRoutes.ts'
import type { StoredDiagram } from './diagram.ts'

const bend = { x: 1, y: 2 }
const diagram: StoredDiagram = {
  id: 'land',
  kind: 'layer7',
  name: 'Landscape',
  lines: [
    { relationId: 'bare' },
    { relationId: 'auto', source: 'auto' },
    { relationId: 'pinned', source: 'auto', pinned: true },
  ],
  members: [],
  geometry: {
    nodes: [],
    routes: [
      { relationId: 'drawn', waypoints: [bend] },
      { relationId: 'auto', waypoints: [bend], labelPosition: bend },
    ],
  },
}

test('a line is joined with its bends, and bends without a line come last', () => {
  const rows = edgeRoutesOf(diagram)
  expect(rows).toStrictEqual([
    { relationId: 'bare', waypoints: [] },
    { relationId: 'auto', source: 'auto', waypoints: [bend], labelPosition: bend },
    { relationId: 'pinned', source: 'auto', pinned: true, waypoints: [] },
    { relationId: 'drawn', waypoints: [bend] },
  ])
  // The same list object must come back, not merely an equal one, because the join is remembered
  // per pair of stored lists.
  expect(edgeRoutesOf(diagram)).toBe(rows)
  expect(edgeRoutesOf(diagramWithRoutes(diagram, rows))).toEqual(rows)
  // A line without a source counts as manual, and a pin keeps an automatic one; only 'auto' drops
  // out.
  expect([...manualRouteIds(diagram)]).toEqual(['bare', 'pinned', 'drawn'])
})

test('a board that was read again is written as before, in whatever order its lines were drawn', () => {
  // Reversed, 'drawn' comes first though it has no line. Writing must still put its bends after
  // those of 'auto', or the second write would swap them and differ.
  const rows = edgeRoutesOf(diagram).toReversed()
  const written = diagramWithRoutes(diagram, rows)
  expect(diagramWithRoutes(written, edgeRoutesOf(written))).toStrictEqual(written)
})
