/*
 * Compares small variations of one model with the model itself and checks the exact rows of
 * changes. The fixtures are one board, one relation and three elements, and each case replaces
 * only the part it is about. Later tests look at references to other scopes, at sheets, and at the
 * helpers that compare fields and name records.
 */
import { expect, test } from 'vitest'

import type { StoredDiagram } from '../kinds/diagram.ts'
import type { Element } from '../kinds/element.ts'
import type { Relation } from '../kinds/relation.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { countChanges } from './change.ts'
import { changedFields } from './changedFields.ts'
import { diffModels, recordName } from './diffModels.ts'

const application = (id: string, more: Partial<Element> = {}): Element => ({
  id,
  kind: 'application',
  name: id.toUpperCase(),
  lifecycle: 'live',
  ...more,
})
/**
 * Its ends are on the board and in the model, so its name reads 'CRM → ERP' in the rows below.
 */
const flow: Relation = { id: 'f', type: 'flow', sourceId: 'crm', targetId: 'erp' }
const board: StoredDiagram = {
  id: 'b',
  kind: 'layer7',
  name: 'Board',
  members: [{ id: 'crm' }, { id: 'erp' }],
  geometry: {
    nodes: [
      { id: 'crm', x: 0, y: 0 },
      { id: 'erp', x: 9, y: 0 },
    ],
  },
}
/**
 * 'old' is in the model but not on the board, so a case can place it without making it.
 */
const model: StoredModel = {
  name: 'Acme',
  elements: [application('crm'), application('erp'), application('old')],
  relations: [flow],
  diagrams: [board],
}
/**
 * The merge is shallow: a case that passes `geometry` or `members` replaces that part whole.
 */
const withBoard = (next: Partial<StoredDiagram>): StoredModel => ({
  ...model,
  diagrams: [{ ...board, ...next }],
})

test('a model does not differ from a copy of itself', () => {
  expect(diffModels(model, structuredClone(model))).toEqual([])
  expect(countChanges([])).toEqual({ added: 0, removed: 0, changed: 0, moved: 0 })
})

// Rows are compared in order: the project, records, memberships, then layouts. The marks are given
// as 'f x', 'crm', 'gone' but expected by id. 'f x' is cut at its space, and 'f' finds the
// relation; 'gone' finds nothing and stands for itself. In the rearranged board only crm counts,
// because erp left the layout and new came to it.
test.each<{ change: string; after: StoredModel; rows: unknown[] }>([
  {
    change: 'a scope with another name has changed',
    after: { ...model, name: 'Acme Group' },
    rows: [{ kind: 'changed', what: 'project', id: '', name: 'Acme Group', fields: ['name'] }],
  },
  {
    change: 'an element made and placed in one step is told once',
    after: {
      ...withBoard({ members: [...board.members, { id: 'new' }] }),
      elements: [...model.elements, application('new')],
    },
    rows: [{ kind: 'added', what: 'element', id: 'new', name: 'NEW' }],
  },
  {
    change: 'an element placed later is told by its board',
    after: withBoard({ members: [{ id: 'crm', zone: 'landscape' }, { id: 'old' }] }),
    rows: [
      { kind: 'changed', what: 'membership', id: 'crm', name: 'CRM', on: 'Board', onId: 'b' },
      { kind: 'removed', what: 'membership', id: 'erp', name: 'ERP', on: 'Board', onId: 'b' },
      { kind: 'added', what: 'membership', id: 'old', name: 'OLD', on: 'Board', onId: 'b' },
    ],
  },
  {
    change: 'a removed line is named by its ends, also those that went with it',
    after: { ...model, elements: [application('crm'), application('old')], relations: [] },
    rows: [
      { kind: 'removed', what: 'element', id: 'erp', name: 'ERP' },
      { kind: 'removed', what: 'relation', id: 'f', name: 'CRM → ERP', relationType: 'flow' },
    ],
  },
  {
    change: 'a board that was renamed and rearranged is told in two rows',
    after: withBoard({
      name: 'New',
      geometry: {
        nodes: [
          { id: 'crm', x: 1, y: 0 },
          { id: 'new', x: 0, y: 0 },
        ],
      },
    }),
    rows: [
      { kind: 'changed', what: 'diagram', id: 'b', name: 'New', fields: ['name'] },
      { kind: 'changed', what: 'geometry', id: 'b', name: 'New', count: 1 },
    ],
  },
  {
    change: 'marks are named by what they are about',
    after: {
      ...model,
      checkMarks: ['f x', 'crm', 'gone'].map((key) => ({ check: 'c', key, on: '2026-01-01' })),
    },
    rows: [
      { kind: 'added', what: 'checkMark', id: 'c crm', name: 'CRM' },
      { kind: 'added', what: 'checkMark', id: 'c f x', name: 'CRM → ERP' },
      { kind: 'added', what: 'checkMark', id: 'c gone', name: 'gone' },
    ],
  },
  {
    change: 'an assignment is named by its unit, never by its person',
    after: { ...model, assignments: [{ id: 'a', unitId: 'crm', slotId: 's', person: { id: 'p' } } as never] },
    rows: [{ kind: 'added', what: 'assignment', id: 'a', name: 'CRM' }],
  },
])('$change', ({ after, rows }) => {
  expect(diffModels(model, after)).toEqual(rows)
})

test('an element tells when another scope begins or ceases to define it', () => {
  const standIn: StoredModel = {
    ...model,
    elements: [application('crm', { ref: '' }), ...model.elements.slice(1)],
  }
  // Gaining a `ref` names the other scope in `to`. Losing it gives an empty object, which is still
  // not the same as having no `refChanged`.
  expect(diffModels(model, standIn)[0]).toMatchObject({ fields: ['ref'], refChanged: { to: '' } })
  expect(diffModels(standIn, model)[0]?.refChanged).toEqual({})
})

test('on a sheet places that come and go count as moves', () => {
  // The members stay as they are and only the cells change, so no membership row can blur the
  // count.
  const sheet = (ids: string[]) =>
    withBoard({ kind: 'sheet', geometry: { nodes: [], cells: ids.map((id) => ({ id, col: 0, row: 0 })) } })
  // The cell of crm goes and that of old comes, which makes 2; erp keeps its place and adds
  // nothing.
  const changes = diffModels(sheet(['crm', 'erp']), sheet(['old', 'erp']))
  expect(countChanges(changes)).toEqual({ added: 0, removed: 0, changed: 0, moved: 2 })
})

test('a field without a value counts as absent, whatever its name', () => {
  // `JSON.parse` makes `__proto__` an own key, whereas an object literal would set the prototype
  // and leave no field to compare.
  const hostile = JSON.parse('{"__proto__":{},"constructor":1}') as object
  // `a` is undefined on one side and absent on the other, so it is equal; `id` is skipped; the
  // empty list in `b` is a value and differs from absence.
  expect(changedFields({ a: undefined, id: 1, b: [] }, { id: 2, c: 0 })).toEqual(['b', 'c'])
  // A plain property lookup on `{}` would find the inherited constructor and report a difference.
  expect(changedFields({}, { constructor: undefined })).toEqual([])
  expect(changedFields({}, hostile)).toEqual(['__proto__', 'constructor'])
})

test('a reference to nothing has no name', () => {
  expect(recordName(model, { kind: 'element', id: 'crm' })).toBe('CRM')
  // A word that every object inherits must not pass for a kind of record.
  expect(recordName(model, { kind: 'constructor', id: 'crm' })).toBeUndefined()
  // The kind is valid here, but the model holds no list of decisions.
  expect(recordName(model, { kind: 'decision', id: 'crm' })).toBeUndefined()
})
