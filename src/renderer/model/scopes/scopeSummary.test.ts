/*
 * Checks what a stored scope passes on to the tree, which view opens, and how a stored scope is
 * recognised. The scopes start from bareScope, so each case adds only the fields it is about.
 */
import { expect, test } from 'vitest'

import { resolveActive } from './activeView.ts'
import { bareScope, isStoredScope, says, summarise } from './scopeSummary.ts'

test('the tree hears what a scope says of itself, and no more', () => {
  const scope = bareScope('', 'Acme')
  // The empty updatedAt is left out because summarise tests it for truth; the model shows only as
  // its name and a count of views.
  expect(summarise({ ...scope, kind: 'organisation', client: 'Bee', updatedAt: '' })).toEqual({
    path: '',
    name: 'Acme',
    kind: 'organisation',
    client: 'Bee',
    diagrams: 0,
    children: [],
  })
})

test('a change of elements alone changes nothing that the tree hears', () => {
  const scope = bareScope('', 'Acme')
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

// Without a preference the sheet is passed over for the board, but it opens when asked for. An
// unknown id falls back likewise, and no views give an empty id.
test.each([
  [[views.sheet, views.board], undefined, 'board'],
  [[views.sheet, views.board], 'sheet', 'sheet'],
  [[views.map, views.sheet], 'gone', 'map'],
  [[], 'gone', ''],
])('of the views %j, asked for %s, opens "%s"', (diagrams, preferred, opened) => {
  expect(resolveActive({ diagrams }, preferred)).toBe(opened)
})

test('a stored scope is known by the views of its model', () => {
  expect(isStoredScope(bareScope('a', 'A'))).toBe(true)
  for (const value of [undefined, null, 'a', {}, { model: null }]) expect(isStoredScope(value)).toBe(false)
})
