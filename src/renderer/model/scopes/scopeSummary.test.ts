import { expect, test } from 'vitest'

import { onView, resolveActive } from './activeView.ts'
import { bareScope, emptyScope, isStoredScope, says, summarise } from './scopeSummary.ts'

const names = { design: 'Acme', diagram: 'Landscape' }

test('a new organisation opens on its first board', () => {
  const scope = emptyScope('', names, 'organisation')
  expect(resolveActive(scope.model, scope.activeDiagramId)).toBe('landscape')
  expect(summarise({ ...scope, client: 'Bee', updatedAt: '' })).toEqual({
    path: '',
    name: 'Acme',
    kind: 'organisation',
    client: 'Bee',
    diagrams: 1,
    children: [],
  })
})

test('a change of elements alone changes nothing that the tree hears', () => {
  const scope = emptyScope('', names, 'organisation')
  expect(
    says({
      ...scope,
      model: {
        ...scope.model,
        elements: [{ id: 'crm', kind: 'application', name: 'CRM', lifecycle: 'live' }],
      },
    }),
  ).toEqual(says(scope))
})

const views = {
  board: { id: 'board', kind: 'container' },
  map: { id: 'map', kind: 'map' },
  sheet: { id: 'sheet', kind: 'sheet' },
} as const

test.each([
  [[views.sheet, views.board], undefined, 'board'],
  [[views.sheet, views.board], 'sheet', 'sheet'],
  [[views.map, views.sheet], 'gone', 'map'],
  [[], 'gone', ''],
])('of the views %j, asked for %s, opens "%s"', (diagrams, preferred, opened) => {
  expect(resolveActive({ diagrams }, preferred)).toBe(opened)
})

test('a scope is opened on a view that it holds, and stays itself otherwise', () => {
  const scope = { ...emptyScope('', names, 'organisation'), activeDiagramId: '' }
  expect(onView(scope, 'landscape').activeDiagramId).toBe('landscape')
  for (const id of [undefined, '', 'gone']) expect(onView(scope, id)).toBe(scope)
})

test('a stored scope is known by the views of its model', () => {
  expect(isStoredScope(bareScope('a', 'A'))).toBe(true)
  for (const value of [undefined, null, 'a', {}, { model: null }]) expect(isStoredScope(value)).toBe(false)
})
