import { render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { DEFAULT_TRANSLATE as s } from '#shared/words/translate.ts'
import { element, unit } from '#test/drivers/smallRecords.ts'

import { RolesEndedHere } from './RolesEndedHere.tsx'
import { sheetClaims } from './sheetClaims.ts'
import { sheetDomains } from './sheetDomains.ts'
import { sheetResponsible } from './sheetResponsible.ts'

const DAY = '2030-06-01'
const fn = (id: string, more: object = {}) => element(id, { kind: 'function', ...more })
const modelOf = (elements: readonly object[], more: object = {}) =>
  ({ name: '', elements, relations: [], diagrams: [], ...more }) as unknown as StoredModel

const here = modelOf(
  [unit('ops'), element('guests', { kind: 'actor' }), fn('sell', { ref: 'a' }), fn('own')],
  { assignments: [{ id: 'h', person: { person: 'Ada' }, roleId: 'lead', unitId: 'ops' }] },
)
const index = indexScopes([
  { path: '', model: modelOf([unit('it', { scopes: ['a'] })]) },
  { path: 'a', model: modelOf([fn('trade'), fn('sell', { parentId: 'trade' })]) },
  { path: 'a/x', model: here },
  { path: 'a/x/y', model: modelOf([element('crm')]) },
])
const nameOfScope = (path: string) => path.toUpperCase()
const at = { index, scope: 'a/x', s, nameOfScope }

test('units answer for the functions of the scopes that they serve, and anybody else for all', () => {
  const { choices, serves, unit: unitOf } = sheetResponsible({ ...at, model: here, day: DAY })
  expect(choices.map(({ id }) => id)).toEqual(['it', 'ops', 'guests'])
  const answered = ['it', 'ops', 'guests'].map((actor) => [serves(actor, 'sell'), serves(actor, 'own')])
  expect(answered).toEqual([
    [true, false],
    [false, true],
    [true, true],
  ])
  expect(unitOf('it')).toEqual({ name: 'it', keptIn: '', serves: [{ scope: 'a', name: 'A' }] })
  expect(unitOf('guests')).toBeUndefined()
})

test('functions are handed to the scopes below', () => {
  const { choices, known, applicationsIn } = sheetDomains(index, 'a', nameOfScope)
  expect(choices({ scopes: ['a/x'] }).map(({ id }) => id)).toEqual(['a/x/y'])
  expect(['', 'a/x', 'b'].map(known)).toEqual([true, true, false])
  expect(applicationsIn('a/x/y').map(({ id }) => id)).toEqual(['crm'])
})

test('a sheet takes up what it is offered, and tells why it does not', () => {
  const dispatch = vi.fn()
  const notify = vi.fn()
  const { choices, claim } = sheetClaims({ ...at, session: { current: () => here, dispatch }, notify })
  expect(choices.map(({ id, group }) => [id, group])).toEqual([['trade', 'A']])
  claim('sell')
  claim('own')
  expect(notify.mock.calls.map(([, tone]) => tone as string)).toEqual(['info', 'warning'])
  expect(dispatch).not.toHaveBeenCalled()
  claim('trade')
  expect(dispatch).toHaveBeenCalledOnce()
})

test('whose roles end with a unit is said before it goes', () => {
  const roles = [{ id: 'lead', name: 'Lead', duties: [] }]
  const { container, rerender } = render(
    <RolesEndedHere actorId="ops" model={here} roles={roles} today={DAY} />,
  )
  expect(screen.getByTestId('role-ended').textContent).toMatch(/Lead.*ops/)
  rerender(<RolesEndedHere actorId="guests" model={here} roles={roles} today={DAY} />)
  expect(container.textContent).toBe('')
})
