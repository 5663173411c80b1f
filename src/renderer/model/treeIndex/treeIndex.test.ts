import { expect, test } from 'vitest'

import type { ModelAt } from '../repositories/readScopes.ts'
import { scopeTree } from './scopeTree.ts'
import { indexScopes, takenUpBy } from './treeIndex.ts'
import { indexWithUnread, scopesUnread } from './unreadScopes.ts'

type Lists = Partial<Record<keyof ModelAt['model'], readonly object[]>>
const scope = (path: string, lists: Lists = {}) =>
  ({ path, model: { elements: [], relations: [], ...lists } }) as unknown as ModelAt
const element = (id: string, more = {}) => ({ id, kind: 'application', name: id, lifecycle: 'live', ...more })
const index = (scopes: Readonly<Record<string, Lists>>) =>
  indexScopes(Object.entries(scopes).map(([path, lists]) => scope(path, lists)))

test('the deepest definition is the master, and what says something else is stale', () => {
  const entry = index({
    'sales/web': { elements: [element('crm', { name: 'CRM', vendor: 'Acme', owner: ' ' })] },
    sales: { elements: [element('crm', { name: 'Customers' })] },
    '': { elements: [element('crm', { name: 'CRM', ref: 'sales' })] },
    it: { elements: [element('crm', { name: 'CRM', ref: 'sales/web' })] },
  }).lookup('crm')
  expect(entry).toEqual({
    id: 'crm',
    kind: 'application',
    name: 'CRM',
    vendor: 'Acme',
    master: 'sales/web',
    declarations: ['sales'],
    drawnIn: ['', 'it'],
    stale: ['', 'sales'],
  })
})

test('two scopes of one depth that claim an element are in conflict, about its kind too', () => {
  const unit = element('team', { kind: 'actor', unitTypeId: 'squad' })
  const claimed = index({ b: { elements: [unit] }, a: { elements: [element('team')] } })
  expect(claimed.lookup('team')).toMatchObject({ master: 'a', conflict: ['a', 'b'], kindClash: ['a', 'b'] })
  expect(claimed.units()).toEqual([{ scope: 'b', unit }])
})

test('an element of which only copies are left has no master', () => {
  const left = index({ a: { elements: [element('erp', { ref: 'gone' })] }, b: { elements: [] } })
  expect(left.lookup('erp')).toMatchObject({ cachedRef: 'gone', drawnIn: ['a'], stale: [] })
  expect(left.lookup('erp')).not.toHaveProperty('master')
  expect(takenUpBy(left, 'erp')).toEqual(['a'])
})

test('relations are found by their target, and once by each end', () => {
  const relation = (id: string, sourceId: string, targetId: string, type = 'flow') => ({
    id,
    type,
    sourceId,
    targetId,
  })
  const rows = index({
    a: { relations: [relation('r1', 'x', 'x'), relation('r2', 'y', 'x', 'uses')] },
    b: { relations: [relation('r3', 'x', 'y')] },
  })
  const ids = (found: ReturnType<typeof rows.rowsOf>) => found.map((row) => `${row.scope}:${row.relation.id}`)
  expect(ids(rows.rowsOf('x'))).toEqual(['a:r1', 'a:r2', 'b:r3'])
  expect(ids(rows.rowsTo('x'))).toEqual(['a:r1', 'a:r2'])
  expect(ids(rows.rowsTo('x', ['uses']))).toEqual(['a:r2'])
})

test('after any edits the index says the same as one that never saw what was before', () => {
  let seed = 7
  const pick = (below: number) => (seed = (seed * 16807) % 2147483647) % below
  const some = <T>(make: () => T) => Array.from({ length: pick(5) }, make)
  const id = () => `e${pick(8)}`
  const edited = () =>
    scope(['', 'sales', 'sales/web', 'it', 'hr'][pick(5)]!, {
      elements: some(() => element(id(), pick(3) ? { name: id() } : { ref: 'it' })),
      relations: some(() => ({ id: `r${pick(20)}`, type: 'flow', sourceId: id(), targetId: id() })),
    })
  const readings: (readonly ModelAt[])[] = [[]]
  for (let round = 0; round < 200; round += 1) {
    const next = edited()
    const others = readings.at(-1)!.filter(({ path }) => path !== next.path)
    readings.push(pick(4) ? [...others, next] : others)
  }
  const told = (scopes: readonly ModelAt[]) => {
    const read = indexScopes(scopes)
    const rows = Array.from({ length: 8 }, (_, at) => [read.lookup(`e${at}`), read.rowsOf(`e${at}`)])
    return [read.entries(), [...read.takenIds()].toSorted(), rows]
  }
  const inTurn = readings.map(told)
  expect(inTurn).toEqual(readings.map((scopes) => told(structuredClone(scopes) as ModelAt[])))
})

test('what lies below a scope leaves out the scope itself and siblings with a longer name', () => {
  const plans = { transitions: [{ id: 'p', number: 1, status: 'draft', initiative: true, elements: [] }] }
  const tree = index({ '': plans, sales: plans, 'sales/web': plans, 'sales-old': { ...plans, causes: [] } })
  const below = (path: string) => tree.initiativesBelow(path).map((each) => each.scope)
  expect(below('sales')).toEqual(['sales/web'])
  expect(below('')).toHaveLength(3)
  expect(tree.analysisBelow('')).toEqual([])
})

test('abandoned plans move no unit, and none moves under a unit that is gone', () => {
  const plan = (id: string, status: string, parentId: string, on: string) => ({
    id,
    number: 1,
    status,
    elements: [{ elementId: 'team', role: 'retires' }],
    moves: [{ unitId: 'team', parentId, on }],
  })
  const tree = index({
    '': {
      elements: ['team', 'sales', 'it'].map((id) => element(id, { kind: 'actor', unitTypeId: 'squad' })),
      transitions: [
        plan('late', 'draft', 'it', '2026-02-01'),
        plan('early', 'agreed', 'sales', '2026-01-01'),
        plan('dropped', 'abandoned', 'it', '2025-01-01'),
        plan('nowhere', 'draft', 'gone', '2026-03-01'),
      ],
    },
  })
  expect(tree.organisation().moves?.map(({ plan: { id } }) => id)).toEqual(['early', 'late'])
  expect(tree.unitPlans().map(({ plan: { id } }) => id)).toEqual(['late', 'early', 'nowhere'])
})

test('an analysis tells what scopes above explain of it, and what others took from it', () => {
  const observation = (id: string, history: readonly object[] = []) => ({ id, number: 1, title: id, history })
  const cause = { id: 'c', number: 1, explains: [{ id: 'o', scope: 'sales', strength: 'weak' }] }
  const absorbed = { kind: 'absorbed', id: 'o', scope: 'sales', date: '2026-01-01' }
  const tree = index({
    '': { causes: [cause], observations: [observation('big', [absorbed])] },
    sales: { observations: [observation('o')] },
  })
  expect(tree.explainedFromAbove('sales').get('o')).toEqual([{ scope: '', cause, strength: 'weak' }])
  expect(tree.absorbedFrom('sales').get('o')).toMatchObject({ by: '', into: 'big' })
})

test('scopes that are listed and were not read are known, once there is a listing', () => {
  const tree = index({ '': {}, sales: {} })
  const listing = scopeTree(['sales', 'it'].map((path) => ({ path, name: path, diagrams: 0, children: [] })))
  expect(scopesUnread(tree, { ...listing, unreadable: ['old'] })).toEqual(['it', 'old'])
  expect(indexWithUnread(tree, ['it']).unread()).toEqual(['it'])
})
