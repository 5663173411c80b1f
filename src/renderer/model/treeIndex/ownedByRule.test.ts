import { expect, test } from 'vitest'

import { holds, organisationOf } from '../../../../test/drivers/organisationOf.ts'
import { scopesWith, scopesWithout, typeLinkOf, typeToFollow } from '../organisation/servedScopes.ts'
import {
  domainOwnerOn,
  servesDomainOn,
  servingUnitFiledHighest,
  servingUnits,
} from '../organisation/servingUnits.ts'
import { ownedByRule } from './ownedByRule.ts'
import { heldAssignments, reportingOf } from './personInOrganisation.ts'
import { indexScopes } from './treeIndex.ts'

const DAY = '2025-06-01'
const ended = { until: '2025-05-31' }
const filedIn = { sales: 'sales', desk: 'sales', board: '' } as Readonly<Record<string, string>>

const said = organisationOf({
  roles: { head: { manages: true, name: 'Head' }, member: {}, gone: ended },
  unitTypes: { team: { slots: [{ role: 'head', min: 1 }] } },
  units: {
    board: { scopes: ['it', 'sales'], name: 'Board' },
    sales: { parentId: 'board', name: 'Sales' },
    desk: { parentId: 'sales' },
    old: { lifecycleDates: { retired: DAY } },
  },
  assignments: [
    holds('ada', 'head', 'board'),
    holds('ada-merged', 'head', 'sales', { share: 0.5 }),
    holds('ada', 'head', 'old', ended),
    holds('bob', 'member', 'desk', {
      reportsTo: [{ kind: 'dotted', to: { scope: '', unit: 'board', role: 'head' } }],
    }),
    holds('cor', 'head', 'desk'),
  ],
})
const application = (id: string, more: object) => ({
  id,
  kind: 'application' as const,
  name: id,
  lifecycle: 'live' as const,
  ...more,
})
const { units, roles, unitTypes, assignments } = said
const index = indexScopes([
  {
    path: '',
    model: {
      elements: units.filter(({ id }) => !filedIn[id]),
      relations: [],
      roles,
      unitTypes,
      operatingRules: [
        { id: 'applicationOwner', role: 'head' },
        { id: 'domainOwner', role: 'head' },
      ],
      assignments: assignments.slice(0, 1),
    },
  },
  {
    path: 'sales',
    model: {
      elements: [
        ...units.filter(({ id }) => filedIn[id]),
        application('crm', { partyId: 'sales' }),
        application('shop', { partyId: 'sales', owner: 'Eva' }),
        application('mail', { partyId: 'desk' }),
      ],
      relations: [],
      assignments: assignments.slice(1),
    },
  },
])
const ada = new Set(['ada', 'ada-merged'])
const rules = index.operatingModel().operatingRules
const whereFiled = (unitId: string) => filedIn[unitId]

test('a person owns by their roles the applications of a unit and the domains that it serves, each once', () => {
  const owned = ownedByRule(index, ada, DAY, (path) => path.toUpperCase())
  expect(owned.map(({ kind, scope, name }) => [kind, scope, name])).toEqual([
    ['application', 'sales', 'crm'],
    ['domain', 'it', 'IT'],
    ['domain', 'sales', 'SALES'],
  ])
  expect(ownedByRule(index, new Set(['bob']), DAY, String)).toEqual([])
})

test('the unit kept in a scope speaks for it, else the one nearest to the top', () => {
  const chain = organisationOf({
    units: {
      top: { scopes: ['hr'] },
      middle: { parentId: 'top', scopes: ['hr'] },
      low: { parentId: 'middle', scopes: ['hr'] },
    },
  })
  const highest = (kept: string) =>
    servingUnitFiledHighest(chain, 'hr', DAY, (id) => (id === kept ? 'hr' : ''))?.id
  expect(['low', 'none'].map(highest)).toEqual(['low', 'top'])
})

test('a domain is owned by those who hold the role in that unit', () => {
  const ownersOf = (path: string) => {
    const { unitId, owners } = domainOwnerOn(said, rules, path, DAY, whereFiled)
    return [unitId, ...owners.map(({ person }) => person)]
  }
  expect(['sales', 'it', 'nowhere'].map(ownersOf)).toEqual([['board', 'ada'], ['board', 'ada'], [undefined]])
  const { units: serving, through } = servingUnits(said, 'sales', DAY, whereFiled)
  expect([serving, through].map((each) => each.map(({ id }) => id))).toEqual([['board'], ['desk', 'sales']])
  const serves = (path: string) => servesDomainOn(said, 'desk', path, DAY, whereFiled)
  expect(['', 'it', 'nowhere'].map(serves)).toEqual([true, true, false])
})

test('what somebody holds is told with their lines only for a day', () => {
  const [onBoard, inSales] = heldAssignments(index, ada)
  expect(onBoard).toEqual({ id: 'ada head board', scope: '', unit: 'Board', unitId: 'board', role: 'Head' })
  expect(inSales).toMatchObject({ scope: 'sales', share: 0.5 })
  expect(heldAssignments(index, new Set(['bob']), DAY)).toMatchObject([
    { exception: true, reportsTo: [{ kind: 'dotted', role: 'Head', unit: 'Board', override: true }] },
  ])
})

test('people report to the nearest manager, and along their dotted lines', () => {
  const told = (entries: ReturnType<typeof reportingOf>['manages']) =>
    entries.map(({ person, via, functional }) => [person, via, functional].filter(Boolean).join(' '))
  expect(told(reportingOf(index, ada, DAY).manages)).toEqual(['bob override true', 'cor nesting'])
  expect(told(reportingOf(index, ada, DAY).reportsTo)).toEqual([])
  expect(told(reportingOf(index, new Set(['bob']), DAY).reportsTo)).toEqual([
    'cor nesting',
    'ada-merged nesting',
    'ada nesting',
    'ada override true',
  ])
})

test('a unit serves the scope that keeps it until it says otherwise', () => {
  const sales = { id: 'sales' }
  expect(scopesWith(sales, 'it', whereFiled)).toEqual(['sales', 'it'])
  expect(scopesWith({ ...sales, scopes: ['', 'it'] }, 'it', whereFiled)).toEqual(['it'])
  expect(scopesWithout({ scopes: ['sales'] }, 'sales')).toEqual([])
})

test.each([
  { scope: {}, serving: ['team'], link: 'unsaid', follows: 'team' },
  { scope: { unitTypeId: 'lost' }, serving: ['team'], link: 'gone', follows: 'team' },
  { scope: { unitTypeId: 'squad' }, serving: [], link: 'unserved', follows: 'team' },
  { scope: { unitTypeId: 'squad' }, serving: ['team'], link: 'disagrees', follows: 'team' },
  { scope: { unitTypeId: 'squad' }, serving: ['team', 'squad'], link: 'agrees', follows: undefined },
])('the type of a scope $link with the units that serve it', ({ scope, serving, link, follows }) => {
  expect(typeLinkOf(scope, serving, (id) => id !== 'lost')).toBe(link)
  expect(typeToFollow(scope, 'team', serving)).toBe(follows)
})
