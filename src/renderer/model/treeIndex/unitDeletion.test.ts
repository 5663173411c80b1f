import { expect, test } from 'vitest'

import { holds, organisationOf } from '../../../../test/drivers/organisationOf.ts'
import type { Element } from '../kinds/element.ts'
import type { UnitElement } from '../kinds/organisation.ts'
import type { Relation, RelationType } from '../kinds/relation.ts'
import { worldOf } from './deletionWorld.ts'
import { indexScopes } from './treeIndex.ts'
import { type UnitsChoice, unitDeletion, unitsChoiceOf } from './unitDeletion.ts'

const DAY = '2025-06-01'
const { units, unitTypes } = organisationOf({
  unitTypes: { division: { top: true }, team: { within: ['division'] }, squad: { within: ['team'] } },
  units: {
    top: { unitTypeId: 'division' },
    sales: { parentId: 'top', scopes: ['', 'shop'] },
    it: { parentId: 'top' },
    squad: { unitTypeId: 'squad', parentId: 'sales' },
    clerk: { parentId: 'squad' },
    moved: { unitTypeId: 'squad', parentId: 'sales' },
  },
})
const byId = new Map(units.map((unit) => [unit.id, unit]))
const pick = (...ids: readonly string[]) => ids.map((id): UnitElement => byId.get(id)!)
const application = (id: string): Element => ({
  id,
  kind: 'application',
  name: id,
  lifecycle: 'live',
  partyId: 'sales',
})
const line = (id: string, type: RelationType, sourceId: string, targetId: string): Relation => ({
  id,
  type,
  sourceId,
  targetId,
})

const here = {
  elements: [...pick('top', 'sales', 'it'), application('crm')],
  relations: [line('own', 'interacts', 'sales', 'it'), line('does', 'assigned', 'sales', 'selling')],
  assignments: [holds('ada', 'lead', 'sales'), holds('bob', 'lead', 'sales', { until: '2025-01-01' })],
}
const index = indexScopes([
  { path: '', model: { ...here, unitTypes } },
  {
    path: 'shop',
    model: {
      elements: [...pick('squad', 'clerk', 'moved'), application('till')],
      relations: [line('far', 'interacts', 'sales', 'clerk'), line('inner', 'interacts', 'clerk', 'squad')],
      assignments: [holds('cor', 'lead', 'clerk')],
      transitions: [
        {
          id: 'plan',
          number: 1,
          title: '',
          status: 'running',
          elements: [],
          decisions: [],
          milestones: [],
          body: '',
          moves: [
            { unitId: 'moved', parentId: 'it', on: '2025-02-01' },
            { unitId: 'sales', on: '2026-01-01' },
            { unitId: 'moved', parentId: 'sales', on: '2026-01-01' },
          ],
        },
      ],
    },
  },
])
const world = worldOf(index, '', { ...here, unitTypes }, DAY)

const stepsOf = (choice?: UnitsChoice) =>
  Object.fromEntries(
    Array.from(unitDeletion(world, ['sales'], choice, DAY)!.steps, ([scope, commands]) => [
      scope,
      commands.map(({ type, id, patch }) => [type, id, ...(patch ? [patch] : [])]),
    ]),
  )

test('the plan says all that goes with a unit, as it stands today', () => {
  expect(unitDeletion(world, ['sales', 'crm'], undefined, DAY)).toMatchObject({
    inside: [{ id: 'squad', scope: 'shop' }],
    up: { parentId: 'top', fits: false },
    into: [{ id: 'it' }],
    initial: 'into:it',
    below: [{ id: 'squad' }, { id: 'clerk' }],
    roles: [{ person: { person: 'ada' } }],
    earlierAssignments: 1,
    applications: [{ id: 'till', scope: 'shop' }],
    serves: ['shop'],
    responsibleFor: 1,
    movesInto: [{ move: { unitId: 'moved' } }],
    plans: [{ number: 1 }],
  })
  expect(unitDeletion(world, ['crm', 'squad', 'nobody'])).toBeUndefined()
})

const cleaned = [
  ['relation.delete', 'far'],
  ['element.update', 'till', { partyId: undefined }],
]
const crm = ['element.update', 'crm', { partyId: undefined }]
const leftEarlier = ['element.update', 'moved', { parentId: 'top' }]

test.each<{ what: string; choice?: UnitsChoice; steps: object }>([
  {
    what: 'into a unit of the same type',
    steps: { '': [crm], shop: [['element.update', 'squad', { parentId: 'it' }], leftEarlier, ...cleaned] },
  },
  {
    what: 'up, whether they fit or not',
    choice: 'up',
    steps: { '': [crm], shop: [['element.update', 'squad', { parentId: 'top' }], leftEarlier, ...cleaned] },
  },
  {
    what: 'away, the lowest first',
    choice: 'delete',
    steps: {
      '': [crm],
      shop: [['element.delete', 'clerk'], ['element.delete', 'squad'], leftEarlier, cleaned[1]],
    },
  },
  {
    what: 'as at first where the unit chosen is of another type',
    choice: 'into:top',
    steps: { '': [crm], shop: [['element.update', 'squad', { parentId: 'it' }], leftEarlier, ...cleaned] },
  },
])('the units inside go $what', ({ choice, steps }) => {
  expect(stepsOf(choice)).toEqual(steps)
})

test('a unit that has ended takes nobody in', () => {
  const ended = { ...byId.get('it')!, lifecycleDates: { retired: DAY } }
  const elements = [...pick('top', 'sales', 'squad'), ended]
  const closed = worldOf(indexScopes([]), '', { elements, relations: [], unitTypes }, DAY)
  expect(unitDeletion(closed, ['sales'], undefined, DAY)).toMatchObject({ into: [], initial: 'up' })
})

test('units that stand above each other lose each other', () => {
  const ring = organisationOf({ units: { a: { parentId: 'b' }, b: { parentId: 'a' } } }).units
  const round = worldOf(indexScopes([]), '', { elements: [...ring], relations: [] }, DAY)
  const plan = unitDeletion(round, ['a'])
  expect(plan?.steps.get('')).toEqual([{ type: 'element.update', id: 'b', patch: { parentId: undefined } }])
  expect(unitDeletion(round, ['a', 'b'])).toMatchObject({ inside: [], into: [], initial: 'up' })
})

test('a choice is read from what a person or an agent says', () => {
  expect(['up', 'delete', 'into:it', 'into:', 'away'].map(unitsChoiceOf)).toEqual([
    'up',
    'delete',
    'into:it',
    undefined,
    undefined,
  ])
})
