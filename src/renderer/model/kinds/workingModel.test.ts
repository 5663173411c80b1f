import { expect, test } from 'vitest'

import type { StoredDiagram } from './diagram.ts'
import { fromDiagram, placedOn, toDiagram } from './workingBoard.ts'
import {
  commentList,
  decisionList,
  decisionsOf,
  fromArrays,
  type StoredModel,
  toArrays,
} from './workingModel.ts'

const bend = { x: 5, y: 6 }
const node = (id: string) => ({ id, x: 1, y: 2 })
const box = (id: string) => ({ ...node(id), width: 3, height: 4 })

const landscape: StoredDiagram = {
  id: 'b1',
  kind: 'layer7',
  name: 'Landscape',
  groups: [
    { id: 'g2', name: 'Two' },
    { id: 'g1', name: 'One' },
  ],
  lines: [{ relationId: 'r2' }, { relationId: 'r1', source: 'auto' }],
  members: [{ id: 'crm', zone: 'landscape' }, { id: 'billing' }],
  geometry: {
    nodes: [node('crm'), node('billing')],
    canvas: { width: 900, height: 600 },
    groups: [box('g2'), box('g1')],
    routes: [
      { relationId: 'r1', waypoints: [bend], labelPosition: bend },
      { relationId: 'r3', waypoints: [bend] },
    ],
  },
}
const sheet: StoredDiagram = {
  id: 's1',
  kind: 'sheet',
  name: 'Functions',
  members: [],
  geometry: {
    nodes: [box('area'), box('band')],
    groups: [box('rail')],
    cells: [{ id: 'tile', col: 0, row: 1 }],
    items: [box('note')],
  },
}
const stored: StoredModel = {
  name: 'Sales',
  description: 'What we sell',
  elements: [
    { id: 'constructor', kind: 'application', name: 'Constructor', lifecycle: 'live' },
    { id: '__proto__', kind: 'application', name: 'Odd', lifecycle: 'live' },
  ],
  relations: [],
  diagrams: [landscape, sheet, { id: 'd1', kind: 'drawing', name: 'Sketch', members: [] }],
  checkMarks: [{ check: 'check.owner', key: 'crm', on: '2025-01-01' }],
}

test('a stored model comes back from the working form as it was', () => {
  const model = fromArrays(stored)
  expect(toArrays(model)).toStrictEqual(stored)
  expect(model.checkMarks?.has('check.owner crm')).toBe(true)
  expect(decisionsOf(model).size).toBe(0)
  expect([...decisionList(model), ...commentList(model)]).toEqual([])
})

test('of two records with one id the later stands in the place of the earlier', () => {
  const named = (id: string, name: string) => ({ id, name })
  const model = fromArrays({
    ...stored,
    responsibilities: [named('a', 'old'), named('b', 'b'), named('a', 'new')],
  })
  expect(toArrays(model).responsibilities).toEqual([named('a', 'new'), named('b', 'b')])
})

test('a board keeps only places of what stands on it, and a sheet keeps all its nodes in order of id', () => {
  const nodes = [node('stray'), node('crm'), node('billing')]
  const groups = [box('rail'), box('g1')]
  const changed = (board: StoredDiagram) =>
    fromDiagram(toDiagram({ ...board, geometry: { nodes, groups, routes: [] } })).geometry

  expect(changed(landscape)).toEqual({ nodes: [node('crm'), node('billing')], groups: [box('g1')] })
  expect(changed(sheet)).toEqual({
    nodes: [node('billing'), node('crm'), node('stray')],
    groups: [box('rail')],
  })
})

test('an unchanged board is the same stored board each time', () => {
  const board = toDiagram(landscape)
  expect(fromDiagram(board)).toBe(fromDiagram(board))
  expect(fromDiagram({ ...board })).not.toBe(fromDiagram(board))
})

test('a member without a place stands at the corner', () => {
  const board = toDiagram({ ...landscape, geometry: { nodes: [] } })
  expect(placedOn(board, 'crm')).toEqual({ id: 'crm', zone: 'landscape', x: 0, y: 0 })
  expect(placedOn(board, 'nobody')).toBeUndefined()
})
