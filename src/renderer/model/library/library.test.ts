import { expect, test } from 'vitest'

import type { Relation } from '../kinds/relation.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { indexedModel } from '../repositories/indexedModel.ts'
import { indexScopes } from '../treeIndex/treeIndex.ts'
import { libraryRows } from './libraryRows.ts'
import { planFromLibrary } from './planFromLibrary.ts'
import { rowsToImport } from './rowsToImport.ts'

type Held = StoredModel['elements'][number]

const held = (id: string, ref?: string, kind: Held['kind'] = 'application'): Held => ({
  id,
  kind,
  name: id,
  lifecycle: 'live',
  ...(ref !== undefined && { ref }),
})
const line = (id: string, sourceId: string, targetId: string, refines?: string): Relation => ({
  id,
  type: 'flow',
  sourceId,
  targetId,
  isBidirectional: false,
  ...(refines && { refines }),
})
const model = (elements: Held[], relations: Relation[] = []): StoredModel => ({
  name: '',
  elements,
  relations,
  diagrams: [],
})

const OPEN = model([held('till'), held('crm', 'sales'), held('pen', undefined, 'actor')])
const INDEX = indexScopes(
  Object.entries({
    shops: OPEN,
    sales: model(
      [held('crm'), held('billing'), held('cloud', undefined, 'platform')],
      [
        line('part', 'billing', 'crm', 'whole'),
        line('whole', 'billing', 'crm'),
        line('lost', 'till', 'billing', 'gone'),
        line('away', 'billing', 'cloud'),
      ],
    ),
    team: model([held('orphan', 'removed')]),
  }).map(([path, each]) => ({ path, model: indexedModel(each) })),
)
const BOARD = { kind: 'layer7', members: [{ id: 'till' }] } as const

test('what a board does not draw is offered by name, and what was chosen for a block stands first', () => {
  const rows = libraryRows(INDEX, OPEN, BOARD, new Map([['cloud', 'Chosen']]))
  expect(rows.map(({ id, held: isHeld }) => [id, isHeld])).toEqual([
    ['cloud', false],
    ['billing', false],
    ['crm', true],
    ['orphan', false],
  ])
})

test.each([
  { id: 'nobody', plan: { refused: 'library.unknownId' } },
  { id: 'till', plan: { refused: 'library.alreadyDrawn' } },
  { id: 'crm', plan: { kind: 'draw', element: held('crm', 'sales') } },
  { id: 'billing', plan: { kind: 'standIn', element: held('billing', 'sales'), owner: 'sales' } },
  { id: 'orphan', plan: { kind: 'unowned', own: held('orphan'), drawOnly: held('orphan', 'removed') } },
])('bringing $id onto the board means $plan.kind $plan.refused', ({ id, plan }) => {
  expect(planFromLibrary({ id, scope: 'shops', model: OPEN, diagram: BOARD, index: INDEX })).toEqual(plan)
})

test('nothing is brought onto a view that is no board', () => {
  const diagram = { kind: 'sheet', members: [] } as const
  const asked = { id: 'billing', scope: 'shops', model: OPEN, diagram, index: INDEX }
  expect(planFromLibrary(asked)).toEqual({ refused: 'library.notABoard' })
})

test('lines come along to what the scope holds, each after the line that it refines', () => {
  expect(rowsToImport(INDEX.rowsOf('billing'), 'billing', OPEN)).toEqual([
    line('whole', 'billing', 'crm'),
    line('lost', 'till', 'billing'),
    line('part', 'billing', 'crm', 'whole'),
  ])
})
