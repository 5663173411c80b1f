import { expect, test } from 'vitest'

import { relationRefusal } from '#renderer/model/elements/relationRefusals.ts'
import { edgeRoutesOf } from '#renderer/model/kinds/boardRoutes.ts'
import { fromArrays } from '#renderer/model/kinds/workingModel.ts'
import { after, element, flow, landscape, openBoard } from '#test/drivers/openBoard.ts'

import { landInterface, moveLanding } from './landingEdits.ts'
import { connect, reconnect, updateConnections } from './lineEdits.ts'
import { turnConnection } from './turnedLine.ts'

const open = openBoard({
  elements: [
    element('crm', 'application'),
    element('shop', 'application'),
    element('bank', 'application'),
    element('crm-web', 'component', { parentId: 'crm' }),
    element('crm-api', 'component', { parentId: 'crm' }),
    element('shop-web', 'component', { parentId: 'shop' }),
    element('bank-web', 'component', { parentId: 'bank' }),
  ],
  relations: [
    flow('orders', 'crm', 'shop', { protocol: 'https', technology: 'REST' }),
    flow('pays', 'crm', 'bank'),
    flow('refunds', 'crm', 'bank'),
  ],
  diagrams: [
    landscape('board', {
      kind: 'container',
      applicationElementId: 'crm',
      lines: [{ relationId: 'orders', source: 'manual', sourceSide: 'top' }],
      geometry: { nodes: [], routes: [{ relationId: 'orders', waypoints: [{ x: 1, y: 2 }] }] },
    }),
  ],
})

test.each([
  { ends: ['crm-web', 'shop-web'], refines: 'orders', why: 'the one interface of their applications' },
  { ends: ['crm-web', 'bank-web'], refines: undefined, why: 'no interface where there are two' },
  { ends: ['crm', 'bank'], refines: undefined, why: 'nothing between applications' },
])('a line from $ends is a part of $why', ({ ends: [sourceId, targetId], refines }) => {
  const edit = connect(open, { sourceId: sourceId!, targetId: targetId! }, { targetSide: 'left' })
  const { model, diagram } = after(open, edit)
  const id = edit?.lineId
  expect(model.relations.at(-1)).toMatchObject({ id, type: 'flow', sourceId, targetId })
  expect(model.relations.at(-1)?.refines).toBe(refines)
  expect(edgeRoutesOf(diagram)).toContainEqual({
    relationId: id,
    waypoints: [],
    source: 'auto',
    targetSide: 'left',
  })
})

test('a line needs two different cards that are there', () => {
  for (const targetId of ['crm', 'gone']) {
    expect(connect(open, { sourceId: 'crm', targetId })).toBeUndefined()
  }
  expect(reconnect(open, 'orders', { sourceId: 'shop', targetId: 'shop' })).toBeUndefined()
})

test('a line led elsewhere keeps the side of the end that stays', () => {
  const ends = { sourceId: 'crm', targetId: 'bank' }
  const { model, diagram } = after(open, reconnect(open, 'orders', ends, { targetSide: 'left' }))
  expect(model.relations[0]).toMatchObject(ends)
  expect(edgeRoutesOf(diagram)).toMatchObject([{ sourceSide: 'top', targetSide: 'left' }])
})

test('a bent line that is led to a card elsewhere runs plainly there, and lets go of the side it has left', () => {
  const bends = [
    { x: 300, y: 65 },
    { x: 300, y: 265 },
  ]
  const begun = openBoard({
    elements: ['crm', 'shop', 'near', 'far', 'between'].map((id) => element(id, 'application')),
    relations: [flow('orders', 'crm', 'shop')],
    diagrams: [
      landscape('board', {
        members: ['crm', 'shop', 'near', 'far', 'between'].map((id) => ({ id })),
        lines: [{ relationId: 'orders', source: 'manual', targetSide: 'left' }],
        geometry: {
          nodes: [
            { id: 'crm', x: 0, y: 0 },
            { id: 'shop', x: 400, y: 200 },
            { id: 'near', x: 700, y: 200 },
            { id: 'far', x: 400, y: 600 },
            { id: 'between', x: 250, y: 100 },
          ],
          routes: [{ relationId: 'orders', waypoints: bends }],
        },
      }),
    ],
  })
  const routesTo = (targetId: string) =>
    edgeRoutesOf(after(begun, reconnect(begun, 'orders', { sourceId: 'crm', targetId })).diagram)
  expect(routesTo('near')).toEqual([{ relationId: 'orders', source: 'manual', waypoints: bends }])
  expect([...routesTo('far'), ...routesTo('between')]).toEqual([])
})

test('an interface lands on a container by a line that takes over its way, and moves to another', () => {
  const edit = landInterface(open, 'orders', 'crm-web')
  const landed = after(open, edit)
  const id = edit!.selection!.connectionIds[0]!
  expect(landed.model.relations.at(-1)).toMatchObject({
    sourceId: 'crm-web',
    targetId: 'shop',
    refines: 'orders',
    protocol: 'https',
    technology: 'REST',
  })
  expect(edgeRoutesOf(landed.diagram)).toMatchObject([{ relationId: id, waypoints: [{ x: 1, y: 2 }] }])

  const moved = after(landed, moveLanding(landed, id, 'crm-api'))
  expect(moved.model.relations.at(-1)).toMatchObject({ sourceId: 'crm-api', targetId: 'shop' })
  for (const edited of [landInterface(open, 'orders', 'shop-web'), moveLanding(landed, 'pays', 'crm-api')]) {
    expect(edited).toBeUndefined()
  }
})

const boardWith = (isBidirectional: boolean, [from, to]: readonly [string, string]) =>
  openBoard({
    elements: [
      ...['crm', 'bank', 'shop'].map((id) => element(id, 'application')),
      element('web', 'component', { parentId: 'crm' }),
    ],
    relations: [
      flow('pays', 'crm', 'bank', { isBidirectional }),
      flow('part', from, to, { refines: 'pays' }),
    ],
    diagrams: [landscape('map', { members: ['crm', 'bank', 'shop'].map((id) => ({ id })) })],
  })
const oneWay = boardWith(false, ['web', 'bank'])
const twoWay = boardWith(true, ['bank', 'web'])

test.each([
  {
    change: 'is led to another application',
    board: oneWay,
    edit: reconnect(oneWay, 'pays', { sourceId: 'crm', targetId: 'shop' }),
  },
  { change: 'is turned', board: oneWay, edit: turnConnection(oneWay.model, 'pays') },
  {
    change: 'runs one way only',
    board: twoWay,
    edit: updateConnections(twoWay.model, ['pays'], { isBidirectional: false }),
  },
])('where an interface $change, no line between containers is a part of it that runs elsewhere', (row) => {
  const { model } = after(row.board, row.edit)
  const held = fromArrays(model)
  expect(model.relations.filter((line) => relationRefusal(held, line) !== undefined)).toEqual([])
})
