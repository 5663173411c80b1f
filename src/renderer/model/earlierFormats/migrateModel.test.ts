/*
 * Feeds small format-3 models and boards to the migration and compares the whole result. A full
 * old model goes first, then models already in the current form, where identity matters as much as
 * content. The later cases call viewFromV3 and groupIds directly, for layouts that are partly
 * missing and for group names that repeat.
 */
import { expect, test } from 'vitest'

import { migrateModel } from './migrateModel.ts'
import { groupIds, viewFromV3 } from './viewFromV3.ts'

const board = { id: 'b', kind: 'layer7', name: 'Board' }

// Broken records stand among the good ones: a null element, a placement without an elementId, a
// route without a connectionId. Those are dropped and the rest goes on.
test('a model of format 3 is read into the current form', () => {
  const old = {
    name: 'Acme',
    elements: [{ id: 'crm', kind: 'application', name: 'CRM', lifecycle: 'planned' }, { id: 'erp' }, null],
    connections: [{ id: 'c', sourceId: 'crm', targetId: 'erp', label: 'orders' }],
    diagrams: [
      {
        ...board,
        layoutConfig: {
          canvas: { width: 9, height: 9 },
          domainGroups: [{ name: 'Sales', color: 'red', x: 1, y: 2, width: 3, height: 4 }],
        },
        placements: [
          { elementId: 'crm', x: 5, y: 6, width: 7, zone: 'landscape', domainGroup: 'Sales' },
          { elementId: 'erp', x: 'far', domainGroup: 'sales' },
          { x: 1, y: 1 },
        ],
        edgeRoutes: [
          { connectionId: 'c', waypoints: [{ x: 1, y: 1 }], sourceSide: 'top' },
          { connectionId: 'bare', waypoints: [] },
          { waypoints: [] },
        ],
      },
    ],
  }
  const current = migrateModel(old)

  // Sales and sales differ as names but claim the same key, so the second becomes sales-2. The x
  // of erp is text and its y is absent, so both read as 0. The route bare has no bends and stays
  // only as a line.
  expect(current).toEqual({
    name: 'Acme',
    elements: [old.elements[0], { id: 'erp', lifecycle: 'live' }],
    relations: [{ id: 'c', type: 'flow', sourceId: 'crm', targetId: 'erp', label: 'orders' }],
    diagrams: [
      {
        ...board,
        groups: [
          { id: 'sales', name: 'Sales', color: 'red' },
          { id: 'sales-2', name: 'sales' },
        ],
        lines: [{ relationId: 'c', sourceSide: 'top' }, { relationId: 'bare' }],
        members: [
          { id: 'crm', zone: 'landscape', group: 'sales' },
          { id: 'erp', group: 'sales-2' },
        ],
        geometry: {
          nodes: [
            { id: 'crm', x: 5, y: 6, width: 7 },
            { id: 'erp', x: 0, y: 0 },
          ],
          canvas: { width: 9, height: 9 },
          groups: [{ id: 'sales', x: 1, y: 2, width: 3, height: 4 }],
          routes: [{ relationId: 'c', waypoints: [{ x: 1, y: 1 }] }],
        },
      },
    ],
  })
  expect(migrateModel({ ...current })).toEqual(current)
})

test('a current model stays the very same, drawings included', () => {
  // A drawing has no geometry, and that must not make it count as changed.
  const drawing = { id: 'd', kind: 'drawing', name: 'Sketch', members: [{ id: 'crm' }] }
  const model = {
    elements: [{ id: 'crm', lifecycle: 'live' }],
    relations: [],
    diagrams: [drawing, { ...board, members: [], geometry: { nodes: [] } }],
  }
  expect(migrateModel(model)).toBe(model)
  // Even an empty connections field marks a model as old, so a new object comes back, equal but
  // without that field.
  expect(migrateModel({ ...model, connections: [] })).toEqual(model)
})

test('a current board that lost its layout keeps what stands on it', () => {
  const bare = { ...board, members: [{ id: 'crm' }] }
  expect(migrateModel({ diagrams: [bare] }).diagrams).toEqual([
    { ...bare, geometry: { nodes: [], needsLayout: true } },
  ])
})

// Absent and empty routes differ: the geometry has the key only when the layout had it.
test.each([
  { what: 'no layout at all', layout: undefined, geometry: { nodes: [], needsLayout: true } },
  { what: 'no say on lines', layout: { placements: [] }, geometry: { nodes: [] } },
  { what: 'no line left', layout: { placements: [], routes: [] }, geometry: { nodes: [], routes: [] } },
])('a board with $what is read', ({ layout, geometry }) => {
  expect(viewFromV3(board, layout)).toEqual({ ...board, members: [], geometry })
})

// The name 7 is no text and claims nothing.
test('rectangles of one name are one group, in the colour of the first', () => {
  const { groups, idOf } = groupIds(
    [{ name: 'Ops', color: 'red' }, { name: 'Ops', color: 'blue' }, { name: 7 }],
    [{ domainGroup: '!' }],
  )
  expect(groups).toEqual([
    { id: 'ops', name: 'Ops', color: 'red' },
    { id: 'element', name: '!' },
  ])
  expect(idOf.get('!')).toBe('element')
})
