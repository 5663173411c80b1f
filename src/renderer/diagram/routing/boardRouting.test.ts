import { expect, test } from 'vitest'

import type { EdgeRoute } from '#renderer/geometry/lineRoutes.ts'
import { rectContains, rectsIntersect } from '#renderer/geometry/rectangles.ts'
import { diagramWithRoutes } from '#renderer/model/kinds/boardRoutes.ts'
import type { StoredDiagram, StoredGeometry } from '#renderer/model/kinds/diagram.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import { chipAt, groupContaining, preservedRouteIds, routeDiagramEdges } from './boardRouting.ts'

const line = (ends: string, more: Partial<Relation> = {}): Relation => {
  const [sourceId, targetId] = ends.split(' ') as [string, string]
  return { id: ends, type: 'flow', sourceId, targetId, ...more }
}
const model = (...relations: Relation[]) =>
  ({
    elements: [
      ...['a', 'b', 'c', 'far'].map((id) => ({ id, kind: 'application', name: id })),
      ...['web', 'db'].map((id) => ({ id, kind: 'component', name: id, parentId: 'a' })),
      { id: 'inB', kind: 'component', name: 'inB', parentId: 'b' },
    ],
    relations,
    diagrams: [],
  }) as unknown as StoredModel

const board = (
  places: Readonly<Record<string, readonly [x: number, y: number]>>,
  more: Partial<StoredDiagram> = {},
  geometry: Partial<StoredGeometry> = {},
): StoredDiagram => ({
  id: 'board',
  kind: 'layer7',
  name: 'Board',
  members: Object.keys(places).map((id) => ({ id })),
  geometry: { nodes: Object.entries(places).map(([id, [x, y]]) => ({ id, x, y })), ...geometry },
  ...more,
})
const row = (route: Omit<EdgeRoute, 'waypoints'> & Partial<EdgeRoute>): EdgeRoute => ({
  waypoints: [{ x: 300, y: 500 }],
  ...route,
})

const inARow = board({ a: [0, 0], b: [400, 0], c: [800, 0] })

test('a routed line keeps its fixed sides and loses its pin, and a kept one stays as it is', async () => {
  const byHand = row({ relationId: 'a b', source: 'manual', labelPosition: { x: 1, y: 2 } })
  const pinned = row({ relationId: 'a c', source: 'auto', pinned: true, sourceSide: 'bottom' })
  const stored = diagramWithRoutes(inARow, [byHand, pinned])
  const lines = model(line('a c'), line('a b'), line('b c'), line('a far'), line('c b', { type: 'uses' }))

  const kept = await routeDiagramEdges({
    model: lines,
    diagram: stored,
    preserveRoutesFor: preservedRouteIds(stored, true),
  })
  expect(kept.edgeRoutes.map(({ relationId }) => relationId)).toEqual(['a b', 'a c', 'b c'])
  expect(kept.edgeRoutes.slice(0, 2)).toEqual([byHand, pinned])

  const { edgeRoutes } = await routeDiagramEdges({
    model: lines,
    diagram: stored,
    routeOnlyAt: new Set(['a']),
  })
  const waypoints = expect.any(Array) as unknown
  expect(edgeRoutes).toEqual([
    { relationId: 'a b', source: 'auto', waypoints },
    { relationId: 'a c', source: 'auto', sourceSide: 'bottom', waypoints },
  ])
  expect(edgeRoutes[1]!.waypoints[0]).toEqual({ x: 100, y: 130 })
})

test('a line that is not led keeps its stored route, or loses all but its sides', async () => {
  const many = Array.from({ length: 301 }, (_, i) => line('a b', { id: `line ${i}` }))
  const held = row({ relationId: 'line 7', source: 'auto', sourceSide: 'top' })
  const stored = diagramWithRoutes(inARow, [held])

  const { edgeRoutes, skipped } = await routeDiagramEdges({ model: model(...many), diagram: stored })
  expect(edgeRoutes).toEqual([held])
  expect(skipped).toMatchObject([{ connectorCount: 301 }])
  const cleared = await routeDiagramEdges({ model: model(...many), diagram: stored, whenDeclined: 'clear' })
  expect(cleared.edgeRoutes).toHaveLength(301)
  expect(cleared.edgeRoutes).toContainEqual({
    relationId: 'line 7',
    waypoints: [],
    source: 'auto',
    sourceSide: 'top',
  })
})

const inside = { kind: 'container', applicationElementId: 'a' } as const
const besideBoundary = board({ a: [0, 0], web: [100, 100], b: [1200, 100] }, inside, {
  nodes: [
    { id: 'a', x: 0, y: 0, width: 1000, height: 320 },
    { id: 'web', x: 100, y: 100 },
    { id: 'b', x: 1200, y: 100 },
  ],
})
const onItsMiddle = row({ relationId: 'a b', waypoints: [], labelPosition: { x: 1100, y: 160 } })

test.each([
  { of: 'lines that are led', stored: inARow, ends: ['a b', 'b a'] },
  {
    of: 'one that is not led',
    stored: diagramWithRoutes(besideBoundary, [onItsMiddle]),
    ends: ['a b', 'web b'],
  },
])('labels keep clear of each other: $of', async ({ stored, ends }) => {
  const lines = ends.map((each) => line(each, { label: 'a long list of orders' }))
  const { edgeRoutes } = await routeDiagramEdges({ model: model(...lines), diagram: stored })
  const [one, other] = edgeRoutes.map(({ labelPosition }, i) => chipAt(lines[i]!, labelPosition)!)
  expect(rectsIntersect(one!, other!)).toBe(false)
})

test('on a container board lines run through the boundary, and to the application of a container elsewhere', async () => {
  const boundary = { id: 'a', x: 0, y: 0, width: 1000, height: 400 }
  const places = { web: [100, 100], db: [500, 100], b: [1200, 120] } as const
  const nodes = Object.entries(places).map(([id, [x, y]]) => ({ id, x, y }))
  const containers = board(
    { a: [0, 0], ...places },
    { kind: 'container', applicationElementId: 'a' },
    { nodes: [boundary, ...nodes] },
  )
  const lines = model(line('web db', { label: 'reads' }), line('db b'), line('a b'), line('web inB'))
  const { edgeRoutes } = await routeDiagramEdges({ model: lines, diagram: containers })
  expect(edgeRoutes).toEqual([
    { relationId: 'db b', waypoints: expect.any(Array) as unknown, source: 'auto' },
    { relationId: 'web db', waypoints: [], source: 'auto', labelPosition: { x: 400, y: 160 } },
    { relationId: 'web inB', waypoints: expect.any(Array) as unknown, source: 'auto' },
  ])
})

test('lines between containers stay in their application, however many there are', async () => {
  const places = { web: [60, 60], c: [60, 260], db: [60, 460] } as const
  const nodes = Object.entries(places).map(([id, [x, y]]) => ({ id, x, y }))
  const boundary = { id: 'a', x: 0, y: 0, width: 320, height: 640 }
  const containers = board(
    { a: [0, 0], ...places },
    { kind: 'container', applicationElementId: 'a' },
    { nodes: [boundary, ...nodes] },
  )
  const lines = Array.from({ length: 6 }, (_, i) => line('web db', { id: `line ${i}` }))
  const { edgeRoutes } = await routeDiagramEdges({ model: model(...lines), diagram: containers })
  const bends = edgeRoutes.flatMap(({ waypoints }) => waypoints)
  expect(bends.length).toBeGreaterThan(lines.length)
  expect(bends.filter((bend) => !rectContains(boundary, bend))).toEqual([])
})

test('a card belongs to the group that holds its middle, of several to the first by id', () => {
  const box = (id: string, x: number) => ({ id, x, y: 0, width: 300, height: 300 })
  const card = { x: 150, y: 0, width: 200, height: 100 }
  expect(groupContaining([box('b', 0), box('a', 200)], card)?.id).toBe('a')
  expect(groupContaining([box('b', 300)], card)).toBeUndefined()
})
