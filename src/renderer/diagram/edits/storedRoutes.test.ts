import { expect, test } from 'vitest'

import { routeCommands } from '#renderer/model/boards/routeCommands.ts'
import { edgeRoutesOf } from '#renderer/model/kinds/boardRoutes.ts'
import type { RouteRow } from '#renderer/model/kinds/diagram.ts'

import { after, element, flow, landscape, openBoard } from '../../../../test/drivers/openBoard.ts'
import type { BoardEdit, OpenBoard } from './boardEdit.ts'
import {
  addBend,
  edgeRoutesEqual,
  resetEdgeRoute,
  setEdgeLabelPosition,
  setEdgeRoute,
  setRouteSides,
  setRouteSource,
} from './storedRoutes.ts'

const relationId = 'line'
const bend = { x: 1, y: 2 }
const plain = openBoard({
  elements: [element('a', 'application'), element('b', 'application')],
  relations: [flow(relationId, 'a', 'b')],
  diagrams: [landscape('board')],
})
const withRoute = (route: Partial<RouteRow>): OpenBoard =>
  after(plain, { commands: routeCommands('board', [{ relationId, waypoints: [], ...route }]) })

const bent = withRoute({ waypoints: [bend], source: 'auto' })
const sided = withRoute({ waypoints: [bend], source: 'manual', targetSide: 'left' })
const pinned = withRoute({ source: 'manual', pinned: true })

const inside = openBoard({
  elements: [
    element('shop', 'application'),
    element('web', 'component', { parentId: 'shop' }),
    element('bank', 'application'),
    element('api', 'component', { parentId: 'bank' }),
  ],
  relations: [flow(relationId, 'web', 'api')],
  diagrams: [
    landscape('board', {
      kind: 'container',
      applicationElementId: 'shop',
      members: [{ id: 'shop' }, { id: 'web' }, { id: 'bank' }],
      geometry: {
        nodes: [
          { id: 'shop', x: 0, y: 0 },
          { id: 'web', x: 40, y: 60 },
          { id: 'bank', x: 600, y: 60 },
        ],
      },
    }),
  ],
})

test.each<{
  what: string
  open: OpenBoard
  edit: (open: OpenBoard) => BoardEdit | undefined
  route: Partial<RouteRow> | undefined
}>([
  {
    what: 'a bend drawn by hand claims the line',
    open: bent,
    edit: (open) => setEdgeRoute(open, relationId, [bend, bend]),
    route: { waypoints: [bend, bend], source: 'manual' },
  },
  {
    what: 'a bend is added where a line runs, also to one whose end is drawn as its application',
    open: inside,
    edit: (open) => addBend(open, relationId, bend),
    route: { waypoints: [bend], source: 'manual' },
  },
  {
    what: 'a line without its last bend is plain',
    open: bent,
    edit: (open) => setEdgeRoute(open, relationId, []),
    route: undefined,
  },
  {
    what: 'a line without its last bend keeps its side',
    open: sided,
    edit: (open) => setEdgeRoute(open, relationId, []),
    route: { waypoints: [], source: 'auto', targetSide: 'left' },
  },
  {
    what: 'a label put in its place stays there',
    open: bent,
    edit: (open) => setEdgeLabelPosition(open, relationId, bend),
    route: { waypoints: [bend], labelPosition: bend, source: 'manual' },
  },
  {
    what: 'a line that was led only on the screen keeps that way with its label',
    open: plain,
    edit: (open) =>
      setEdgeLabelPosition(open, relationId, bend, { relationId, waypoints: [bend], source: 'auto' }),
    route: { waypoints: [bend], labelPosition: bend, source: 'manual' },
  },
  {
    what: 'a label that is let go leaves the bends',
    open: withRoute({ waypoints: [bend], labelPosition: bend }),
    edit: (open) => setEdgeLabelPosition(open, relationId),
    route: { waypoints: [bend], source: 'manual' },
  },
  {
    what: 'a plain line can be kept as it runs',
    open: plain,
    edit: (open) => setRouteSource(open, relationId, 'manual'),
    route: { waypoints: [], source: 'manual', pinned: true },
  },
  {
    what: 'a plain line that is given back is plain again',
    open: pinned,
    edit: (open) => setRouteSource(open, relationId, 'auto'),
    route: undefined,
  },
  {
    what: 'a side set free leaves the other and the bends',
    open: sided,
    edit: (open) => setRouteSides(open, relationId, { sourceSide: 'top', targetSide: undefined }),
    route: { waypoints: [bend], source: 'manual', sourceSide: 'top' },
  },
  {
    what: 'a line that is reset is plain',
    open: sided,
    edit: (open) => resetEdgeRoute(open, relationId),
    route: undefined,
  },
])('$what', ({ open, edit, route }) => {
  expect(edgeRoutesOf(after(open, edit(open)).diagram)).toEqual(route ? [{ relationId, ...route }] : [])
})

test('a line drawn by hand has the others led anew where that is automatic', () => {
  const automatic = { ...bent, diagram: { ...bent.diagram, autoRoute: true } }
  expect([bent, automatic].map((open) => setEdgeRoute(open, relationId, [bend]).movesThings)).toEqual([
    false,
    true,
  ])
})

test('sides that a line has already are no change', () => {
  expect(setRouteSides(sided, relationId, { targetSide: 'left' })).toBeUndefined()
  expect(setRouteSides(plain, relationId, { targetSide: undefined })).toBeUndefined()
  expect(setRouteSource(plain, relationId, 'auto')).toBeUndefined()
})

test('routes are equal when nobody could tell them apart', () => {
  const route: RouteRow = { relationId, waypoints: [bend], labelPosition: bend }
  expect(edgeRoutesEqual(route, { ...route, source: 'manual', waypoints: [{ x: 1.0005, y: 2 }] })).toBe(true)
  for (const other of [{ waypoints: [{ x: 1.01, y: 2 }] }, { pinned: true as const }, { waypoints: [] }]) {
    expect(edgeRoutesEqual(route, { ...route, ...other })).toBe(false)
  }
})
