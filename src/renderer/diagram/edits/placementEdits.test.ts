import { expect, test } from 'vitest'

import { distanceToSegment } from '#renderer/geometry/segments.ts'
import { edgeRoutesOf } from '#renderer/model/kinds/boardRoutes.ts'
import { placedNode } from '#renderer/model/kinds/placements.ts'
import { after, element, flow, landscape, openBoard } from '#test/drivers/openBoard.ts'

import { buildEdges } from '../items/buildLines.ts'
import { drawnRects } from '../items/drawnRects.ts'
import { inputsToRead } from '../items/inputsToRead.ts'
import { cornersOf } from '../lines/drawnLines.ts'
import { labelOn, lineWay } from '../lines/linePath.ts'
import { setCanvasSize, setZoneSize } from './landscapeSheet.ts'
import { movePlacements, resizePlacement } from './placementEdits.ts'
import { setEdgeLabelPosition } from './storedRoutes.ts'

const route = (source: 'auto' | 'manual') => ({
  relationId: source,
  source,
  waypoints: [
    { x: 600, y: 265 },
    { x: 600, y: 465 },
  ],
})
const open = openBoard({
  elements: [element('crm', 'application'), element('shop', 'application'), element('bank', 'application')],
  relations: [flow('manual', 'crm', 'shop'), flow('auto', 'crm', 'shop')],
  diagrams: [
    landscape('board', {
      members: [{ id: 'crm', group: 'sales' }, { id: 'shop' }, { id: 'bank', zone: 'externalSystems' }],
      geometry: {
        nodes: [
          { id: 'crm', x: 300, y: 200, width: 220 },
          { id: 'shop', x: 700, y: 400 },
          { id: 'bank', x: 1460, y: 300 },
        ],
        zones: { externalSystems: { size: 400 } },
      },
      lines: [
        { relationId: 'manual', source: 'manual' },
        { relationId: 'auto', source: 'auto' },
      ],
    }),
  ],
})
const drawn = after(open, {
  commands: [{ type: 'route.set', diagramId: 'board', routes: [route('manual'), route('auto')] }],
})

test('cards that move keep their size, take the band they land in, and take along the bends of their lines', () => {
  const { diagram } = after(
    drawn,
    movePlacements(drawn, [
      { id: 'crm', x: 300, y: 230 },
      { id: 'shop', x: 700, y: 450, group: 'web' },
      { id: 'gone', x: 0, y: 0 },
    ]),
  )
  expect(placedNode(diagram, 'crm')).toEqual({ id: 'crm', x: 300, y: 230, width: 220 })
  expect(placedNode(diagram, 'shop')).toEqual({ id: 'shop', group: 'web', x: 700, y: 450 })
  expect(edgeRoutesOf(diagram).map(({ waypoints }) => waypoints.map(({ y }) => y))).toEqual([
    [295, 515],
    [295, 515],
  ])
  expect(movePlacements(drawn, [{ id: 'gone', x: 0, y: 0 }])).toBeUndefined()
})

test('what the router led stays while lines are routed anew, and else never slants', () => {
  const bendsAfter = (autoRoute: boolean, y: number) => {
    const straight = { ...route('auto'), waypoints: [{ x: 600, y: 265 }] }
    const begun = after(open, {
      commands: [
        { type: 'diagram.update', id: 'board', patch: { autoRoute } },
        { type: 'route.set', diagramId: 'board', routes: [straight] },
      ],
    })
    const moved = after(begun, movePlacements(begun, [{ id: 'crm', x: 300, y }]))
    return edgeRoutesOf(moved.diagram).find(({ relationId }) => relationId === 'auto')?.waypoints
  }
  expect(bendsAfter(true, 800)).toEqual([{ x: 600, y: 265 }])
  expect(bendsAfter(false, 800)).toBeUndefined()
})

test.each([
  { to: { x: 300, y: 800 }, bends: ['560,865', '640,865', '640,465'] },
  { to: { x: 400, y: 400 }, bends: ['640,465'] },
])('a level line drawn by hand meets a card that moved to $to square on', ({ to, bends }) => {
  const beside = after(open, movePlacements(open, [{ id: 'crm', x: 300, y: 400 }]))
  const level = { ...route('manual'), waypoints: [560, 640].map((x) => ({ x, y: 465 })) }
  const begun = after(beside, {
    commands: [{ type: 'route.set', diagramId: 'board', routes: [level] }],
  })
  const moved = after(begun, movePlacements(begun, [{ id: 'crm', ...to }]))
  expect(edgeRoutesOf(moved.diagram)[0]?.waypoints.map(({ x, y }) => `${x},${y}`)).toEqual(bends)

  const box = { x: 300, y: 480, width: 220, height: 50 }
  const sized = after(begun, resizePlacement(begun, 'crm', box))
  expect(edgeRoutesOf(sized.diagram)[0]?.waypoints).toEqual([{ x: 560, y: 505 }, ...level.waypoints])
})

test('a smaller sheet stays large enough to draw on, and takes its bands and their cards along', () => {
  const { geometry } = after(open, setCanvasSize(open, { width: 100, height: 100 })).diagram
  expect(geometry?.canvas).toEqual({ width: 840, height: 520 })
  expect(geometry?.zones).toEqual({ externalSystems: { size: 286 } })
  expect(geometry?.nodes.find(({ id }) => id === 'bank')?.x).toBeLessThanOrEqual(840 - 180)
})

test('a band is as deep as the sheet allows, and leaves its cards where they stand', () => {
  const { geometry } = after(open, setZoneSize(open, 'externalSystems', 10)).diagram
  expect(geometry?.zones).toEqual({ externalSystems: { size: 120 } })
  expect(geometry?.nodes).toEqual(open.diagram.geometry?.nodes)
})

test('what stands beside an application steps aside for containers that widen it', () => {
  const web = element('web', 'component', { parentId: 'shop' })
  const inside = openBoard({
    elements: [
      element('shop', 'application'),
      web,
      element('bank', 'application'),
      element('crm', 'application'),
    ],
    diagrams: [
      landscape('inside', {
        kind: 'container',
        applicationElementId: 'shop',
        members: [{ id: 'shop' }, { id: 'web' }, { id: 'bank' }, { id: 'crm' }],
        geometry: {
          nodes: [
            { id: 'shop', x: 0, y: 0, width: 520, height: 360 },
            { id: 'web', x: 56, y: 56, width: 200, height: 120 },
            { id: 'bank', x: 560, y: 100 },
            { id: 'crm', x: -300, y: 100 },
          ],
        },
      }),
    ],
  })
  const placesAfter = (x: number) => {
    const { diagram } = after(inside, movePlacements(inside, [{ id: 'web', x, y: 56 }]))
    return ['bank', 'crm'].map((id) => placedNode(diagram, id)?.x)
  }
  expect(placesAfter(264)).toEqual([560, -300])
  expect(placesAfter(364)).toEqual([660, -300])
})

test('inside an application, the bends of a line follow the card that stands for its container elsewhere', () => {
  const inside = openBoard({
    elements: [
      element('crm', 'application'),
      element('api', 'component', { parentId: 'crm' }),
      element('shop', 'application'),
      element('web', 'component', { parentId: 'shop' }),
      element('clerk', 'actor'),
    ],
    relations: [flow('orders', 'api', 'web'), flow('asks', 'clerk', 'api')],
    diagrams: [
      landscape('inside', {
        kind: 'container',
        applicationElementId: 'crm',
        members: [{ id: 'crm' }, { id: 'api' }, { id: 'shop' }, { id: 'clerk' }],
        lines: ['orders', 'asks'].map((relationId) => ({ relationId, source: 'manual' })),
        geometry: {
          nodes: [
            { id: 'crm', x: 0, y: 0, width: 520, height: 360 },
            { id: 'api', x: 56, y: 56, width: 200, height: 120 },
            { id: 'shop', x: 800, y: 300 },
            { id: 'clerk', x: -300, y: 300 },
          ],
          routes: [
            { relationId: 'orders', waypoints: [116, 365].map((y) => ({ x: 600, y })) },
            // A person is drawn higher there than it is stored.
            { relationId: 'asks', waypoints: [390, 116].map((y) => ({ x: -50, y })) },
          ],
        },
      }),
    ],
  })
  const moves = [
    { id: 'shop', x: 800, y: 400 },
    { id: 'clerk', x: -300, y: 400 },
  ]
  const { diagram } = after(inside, movePlacements(inside, moves))
  expect(edgeRoutesOf(diagram).map(({ waypoints }) => waypoints.map(({ y }) => y))).toEqual([
    [116, 465],
    [490, 116],
  ])
})

test.each([
  { line: 'without bends', waypoints: [], label: { x: 600, y: 277 } },
  { line: 'with bends', waypoints: [400, 800].map((x) => ({ x, y: 100 })), label: { x: 600, y: 112 } },
])('a label that was put beside a line $line stays with it when a card moves', ({ waypoints, label: at }) => {
  const board = openBoard({
    elements: [element('shop', 'application'), element('crm', 'application')],
    relations: [flow('orders', 'shop', 'crm', { label: 'orders' })],
    diagrams: [
      landscape('board', {
        members: [{ id: 'shop' }, { id: 'crm' }],
        geometry: {
          nodes: [
            { id: 'shop', x: 300, y: 200 },
            { id: 'crm', x: 700, y: 200 },
          ],
          routes: [{ relationId: 'orders', waypoints }],
        },
      }),
    ],
  })
  const labelled = after(board, setEdgeLabelPosition(board, 'orders', at))
  const moved = after(labelled, movePlacements(labelled, [{ id: 'shop', x: 1100, y: 600 }]))

  const { model, diagram } = moved
  const [line] = buildEdges(inputsToRead(model, diagram, undefined))
  const rects = drawnRects(diagram, new Map(model.elements.map((each) => [each.id, each])))
  const way = lineWay(line!.data!, rects.get('shop')!, rects.get('crm')!)
  const corners = cornersOf(way.d)
  const label = labelOn(line!.data!, way)
  const off = corners.slice(1).map((to, i) => distanceToSegment(label, corners[i]!, to))
  expect(Math.min(...off)).toBeLessThan(60)
})
