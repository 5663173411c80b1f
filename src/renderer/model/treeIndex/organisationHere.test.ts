import { expect, test } from 'vitest'

import { holds } from '../../../../test/drivers/organisationOf.ts'
import { element, line, unit } from '../../../../test/drivers/smallRecords.ts'
import { conwayMap } from '../organisation/conwayMap.ts'
import type { ModelAt } from '../repositories/readScopes.ts'
import { conwayInputAround, conwayInputHere } from './conwayInputHere.ts'
import { organisationHere } from './organisationHere.ts'
import { indexScopes } from './treeIndex.ts'
import { unitViewsHere } from './unitViewsHere.ts'

const DAY = '2030-06-01'

type Lists = Partial<Record<keyof ModelAt['model'], readonly object[]>>
const model = (lists: Lists) => ({ elements: [], relations: [], ...lists }) as unknown as ModelAt['model']
const indexOf = (scopes: Readonly<Record<string, Lists>>) =>
  indexScopes(Object.entries(scopes).map(([path, lists]) => ({ path, model: model(lists) })))

const ids = (records: readonly { readonly id: string }[]) => records.map(({ id }) => id)

const types = { unitTypes: [{ id: 'team', name: 'Team', within: [], slots: [] }] }
const sell = element('sell', { kind: 'function' })
const stored = {
  '': { ...types, elements: [unit('board')] },
  it: {
    elements: [
      unit('ops'),
      unit('old'),
      element('mail', { partyId: 'ops' }),
      element('gone', { partyId: 'ops' }),
    ],
    relations: [line('assigned', 'old', 'sell')],
    assignments: [holds('ada', 'lead', 'old')],
  },
  sales: { elements: [unit('shop'), sell], assignments: [holds('bob', 'lead', 'shop')] },
}

test('an open scope speaks for itself, also of what it has not stored yet', () => {
  const eve = holds('eve', 'lead', 'new')
  const at = organisationHere(
    indexOf(stored),
    'it',
    model({
      unitTypes: [{ id: 'stray', name: 'Stray', within: [], slots: [] }],
      elements: [
        unit('ops', { name: 'Operations' }),
        unit('new'),
        element('mail', { partyId: 'ops' }),
        { ...sell, ref: 'sales' },
      ],
      relations: [line('assigned', 'new', 'sell'), line('assigned', 'new', 'mail')],
      assignments: [eve],
      transitions: [
        { id: 'p', number: 1, status: 'agreed', moves: [{ unitId: 'new', parentId: 'board', on: DAY }] },
      ],
    }),
  )
  const { units, assignments, unitTypes, moves } = at.organisation
  expect(ids(units)).toEqual(['board', 'shop', 'ops', 'new'])
  expect(ids(assignments)).toEqual(['bob lead shop', 'eve lead new'])
  expect(ids(unitTypes)).toEqual(['team'])
  expect(moves).toMatchObject([{ unitId: 'new', plan: { id: 'p' } }])
  expect([at.unitAt('ops'), at.unitAt('shop')?.scope]).toEqual([
    { scope: 'it', name: 'Operations', type: 'team' },
    'sales',
  ])
  expect([at.assignmentAt(eve), at.owns('ops')]).toEqual(['it', 1])
  expect(at.assigned()).toMatchObject([{ scope: 'it', function: { id: 'sell', scope: 'sales' } }])
})

test('the organisation itself keeps the unit types, so its open model tells them', () => {
  const squad = { id: 'squad', name: 'Squad', within: [], slots: [] }
  expect(organisationHere(indexOf(stored), '', model({ unitTypes: [squad] })).organisation.unitTypes).toEqual(
    [squad],
  )
})

test('the views of a scope include the units kept in it and below, and those that serve it', () => {
  const retires = (id: string, number: number) => {
    return { id, number, status: 'agreed', elements: [{ elementId: 'ops', role: 'retires' }] }
  }
  const index = indexOf({
    it: { elements: [unit('ops', { scopes: ['sales/web'] }), element('dns', { outside: true })] },
    'it/net': { elements: [unit('ops')], transitions: [retires('first', 1)] },
    sales: { elements: [unit('shop'), unit('far', { scopes: ['it'] })] },
    'sales/web': { elements: [unit('web')] },
  })
  const open = model({
    elements: [
      unit('shop'),
      unit('far', { scopes: ['it'] }),
      { ...element('dns'), name: 'DNS', ref: 'it' },
      { ...unit('ops'), ref: 'it' },
    ],
    transitions: [retires('second', 2)],
  })
  const here = unitViewsHere(index, 'sales', open)
  expect(ids(here.at.organisation.units.filter(here.includes))).toEqual(['web', 'shop', 'far'])
  expect(['shop', 'dns', 'web', 'nobody'].map(here.scopeOf)).toEqual(['sales', 'it', 'sales/web', undefined])
  expect([here.name('dns'), here.outside('dns'), here.heldHere('dns')]).toEqual(['DNS', true, false])
  expect([here.plansOf('ops'), here.plansOf('shop')]).toEqual([{ retires: { id: 'first', number: 1 } }, {}])
})

const trade = {
  '': types,
  it: {
    elements: [unit('ops'), unit('net', { parentId: 'ops' }), element('mail', { partyId: 'net' })],
    relations: [line('flow', 'mail', 'crm'), line('interacts', 'ops', 'hr')],
  },
  hr: { elements: [unit('hr'), element('pay', { partyId: 'hr' })], relations: [line('flow', 'mail', 'pay')] },
  sales: {
    elements: [unit('shop'), element('crm', { partyId: 'shop' }), element('till', { partyId: 'ops' })],
  },
  'sales/web': { elements: [element('site', { partyId: 'hr' })] },
}

test('the Conway map of a scope shows its applications, and calls nothing unused that others need', () => {
  const index = indexOf(trade)
  const open = model({ ...trade.sales, relations: [line('flow', 'crm', 'till')] })
  const input = conwayInputHere(index, 'sales', open, unitViewsHere(index, 'sales', open), DAY)
  expect([ids(input.applications), ids(input.flows)]).toEqual([
    ['crm', 'till', 'site'],
    ['crm-till', 'mail-crm'],
  ])
  expect(conwayMap(input, DAY).findings).toMatchObject([{ kind: 'undeclared', flow: { id: 'crm-till' } }])
})

test('around some units stand their applications and all that these exchange data with', () => {
  const index = indexOf(trade)
  const open = model(trade.sales)
  const at = organisationHere(index, 'sales', open)
  const input = conwayInputAround(index, 'sales', open, at, new Set(['net']))
  expect([ids(input.applications), ids(input.flows)]).toEqual([
    ['mail', 'crm', 'pay'],
    ['mail-pay', 'mail-crm'],
  ])
})
