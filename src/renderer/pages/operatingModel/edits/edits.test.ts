import { expect, test } from 'vitest'

import type { Command } from '#renderer/model/commands/command.ts'
import type { Duty } from '#renderer/model/kinds/role.ts'
import { fromArrays, type StoredModel, toArrays } from '#renderer/model/kinds/workingModel.ts'
import { landsAndReturns } from '#test/drivers/landsAndReturns.ts'
import { organisationOf } from '#test/drivers/organisationOf.ts'

import { itemOf, type OperatingModel, operatingModelIn } from '../operatingModel.ts'
import { setLimit, setSuccessors } from './fieldEdits.ts'
import { newResponsibility, newRole } from './newRecords.ts'
import { moveGroup, moveResponsibility, moveRole, moveUnitType } from './ordering.ts'
import { cycleRaci } from './raciEdits.ts'
import { removeItem } from './removals.ts'
import { moveLineToRole, setRule } from './roleEdits.ts'
import { setSlot } from './slotEdits.ts'

const duty = (responsibility: string, more: Partial<Duty> = {}): Duty => ({
  responsibility,
  raci: 'I',
  ...more,
})
const toBoss = { kind: 'solid', role: 'boss' } as const
const { unitTypes, roles } = organisationOf({
  unitTypes: {
    company: { top: true, slots: [{ role: 'boss', min: 1, max: 1 }] },
    team: {
      within: ['company', 'desk'],
      successors: ['desk'],
      slots: [
        { role: 'lead', min: 1, max: 2, reportsTo: [toBoss] },
        { role: 'clerk', min: 0, reportsTo: [toBoss, { kind: 'dotted', role: 'lead' }] },
        { role: 'lead', min: 0, max: 1, reportsTo: [{ ...toBoss, from: '2030-01-01' }] },
      ],
    },
    desk: { within: ['company'], slots: [] },
  },
  roles: {
    boss: { duties: [duty('plan'), duty('hire', { source: 'Sheet' })] },
    lead: { reportsTo: [{ kind: 'dotted', role: 'boss' }], successors: ['boss'] },
    clerk: { duties: [duty('plan')] },
  },
})
const responsibilities = [
  { id: 'plan', name: 'Plan', group: 'Work' },
  { id: 'pay', name: 'Pay', group: 'Money' },
  { id: 'hire', name: 'Hire', group: ' Work ' },
  { id: 'rest', name: 'Rest' },
].map((each, at) => ({ ...each, order: at + 1 }))
const stored: StoredModel = {
  name: '',
  elements: [],
  relations: [],
  diagrams: [],
  unitTypes,
  roles,
  responsibilities,
  operatingRules: [{ id: 'domainOwner', role: 'boss' }],
}
const model = operatingModelIn(stored)
const role = (id: string) => roles.find((each) => each.id === id)!
const type = (id: string) => unitTypes.find((each) => each.id === id)!

/** The operating model once the command has landed; undoing it is proved on the way. */
function after(command: Command | undefined): OperatingModel {
  return operatingModelIn(toArrays(landsAndReturns(fromArrays(stored), command!)))
}
const orderOf = (command: Command | undefined, list: 'responsibilities' | 'roles' | 'unitTypes') =>
  [...after(command)[list]].toSorted((one, other) => one.order! - other.order!).map(({ id }) => id)

test('a new record has an id of its own among all, and no blank group', () => {
  const made = newRole('New', () => 'team', model)
  expect(made.id).toBe('team-2')
  expect(after(made.command).roles.at(-1)).toEqual({ id: 'team-2', name: 'New', duties: [] })
  const filed = (group: string) =>
    after(newResponsibility('New', () => 'rs', model, group).command).responsibilities.at(-1)
  expect([filed('  ')?.group, filed(' Work')?.group]).toEqual([undefined, 'Work'])
})

test('a role goes with its places, its rules and all lines and successors that name it', () => {
  const left = after(removeItem(model, itemOf(model, 'boss')!))
  expect(left.operatingRules).toEqual([])
  expect(left.roles.map(({ id, reportsTo, successors }) => [id, reportsTo, successors])).toEqual([
    ['lead', undefined, undefined],
    ['clerk', undefined, undefined],
  ])
  expect(left.unitTypes.map(({ slots }) => slots)).toEqual([
    [],
    [
      { role: 'lead', min: 1, max: 2 },
      { role: 'clerk', min: 0, reportsTo: [{ kind: 'dotted', role: 'lead' }] },
      { role: 'lead', min: 0, max: 1 },
    ],
    [],
  ])
})

test('nothing names a unit type or a responsibility that was removed', () => {
  const withoutDesk = after(removeItem(model, itemOf(model, 'desk')!)).unitTypes
  expect(withoutDesk.map(({ within, successors }) => [within, successors])).toEqual([
    [[], undefined],
    [['company'], undefined],
  ])
  const withoutPlan = after(removeItem(model, itemOf(model, 'plan')!)).roles
  expect(withoutPlan.flatMap(({ duties }) => duties.map(({ responsibility }) => responsibility))).toEqual([
    'hire',
  ])
})

test('a line becomes the role’s own, and only the slots that say just the same give theirs up', () => {
  const next = after(moveLineToRole(model, role('lead'), toBoss))
  expect(next.roles.find(({ id }) => id === 'lead')?.reportsTo).toEqual([
    { kind: 'dotted', role: 'boss' },
    toBoss,
  ])
  expect(next.unitTypes.find(({ id }) => id === 'team')?.slots.map(({ reportsTo }) => reportsTo)).toEqual([
    undefined,
    type('team').slots[1]!.reportsTo,
    [{ ...toBoss, from: '2030-01-01' }],
  ])
})

test('records move among their own, and not beyond the ends', () => {
  expect(orderOf(moveRole(model, 'lead', -1), 'roles')).toEqual(['boss', 'lead', 'clerk'])
  expect(orderOf(moveResponsibility(model, 'plan', 1), 'responsibilities')).toEqual([
    'pay',
    'hire',
    'plan',
    'rest',
  ])
  expect(orderOf(moveGroup(model, 'Work', 1), 'responsibilities')).toEqual(['pay', 'plan', 'hire', 'rest'])
  const atAnEnd = [
    moveRole(model, 'boss', -1),
    moveResponsibility(model, 'plan', -1),
    moveResponsibility(model, 'pay', 1),
    moveGroup(model, 'Money', 1),
    moveUnitType(model, 'company', 1),
  ]
  expect(atAnEnd).toEqual(atAnEnd.map(() => undefined))
})

test.each([
  { change: { min: 3 }, slot: { min: 3, max: 3 } },
  { change: { min: -1 }, slot: { min: 0, max: 2 } },
  { change: { min: 2.7 }, slot: { min: 2, max: 2 } },
  { change: { max: undefined }, slot: { min: 1 } },
])('a slot for one or two people is changed by $change', ({ change, slot }) => {
  const changed = after(setSlot(type('team'), 0, change)).unitTypes.find(({ id }) => id === 'team')
  expect(changed?.slots[0]).toEqual({ role: 'lead', reportsTo: [toBoss], ...slot })
})

test('what says nothing new changes nothing, and nothing follows itself', () => {
  const rules = model.operatingRules
  expect([setRule(rules, 'domainOwner', 'boss'), setRule(rules, 'applicationOwner', undefined)]).toEqual([
    undefined,
    undefined,
  ])
  expect(after(setRule(rules, 'domainOwner', undefined)).operatingRules).toEqual([])
  expect(
    after(setSuccessors('role', 'lead', ['lead'])).roles.find(({ id }) => id === 'lead'),
  ).not.toHaveProperty('successors')
  expect(after(setLimit(type('desk'), 2.7)).unitTypes.find(({ id }) => id === 'desk')?.limit).toBe(2)
})

test('after its last letter a duty is gone, unless it says where it was read', () => {
  const duties = (responsibility: string) =>
    after(cycleRaci(role('boss'), responsibility)).roles.find(({ id }) => id === 'boss')?.duties
  expect(duties('plan')).toEqual([duty('hire', { source: 'Sheet' })])
  expect(duties('hire')).toEqual([duty('plan'), duty('hire', { raci: 'R', source: 'Sheet' })])
})
