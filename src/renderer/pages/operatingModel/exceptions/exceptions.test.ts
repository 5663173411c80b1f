import { expect, test } from 'vitest'

import { fromArrays } from '#renderer/model/kinds/workingModel.ts'
import { landsAndReturns } from '#test/drivers/landsAndReturns.ts'
import { holds, organisationOf } from '#test/drivers/organisationOf.ts'

import { backToTheModel } from '../facts/backToTheModel.ts'
import { organisationFacts } from '../facts/organisationFacts.ts'
import { operatingModelIn } from '../operatingModel.ts'
import { exceptionsOf, manySayTheSame } from './slotExceptions.ts'

const solid = (role: string) => ({ kind: 'solid', role }) as const
const toHead = { role: 'lead', kind: 'solid', to: { scope: '', unit: 'head', role: 'boss' } } as const
const toDesk = { kind: 'dotted', to: { scope: '', unit: 'gone', role: 'boss' } } as const
const { moves: _none, ...organisation } = organisationOf({
  unitTypes: {
    team: { slots: [{ role: 'lead', min: 2, reportsTo: [solid('chief')] }] },
    desk: {
      slots: [
        { role: 'lead', min: 1, reportsTo: [solid('chief')] },
        { role: 'lead', min: 0, reportsTo: [{ ...solid('chief'), from: '2031-01-01' }] },
        { role: 'clerk', min: 0, reportsTo: [solid('boss')] },
      ],
    },
  },
  roles: { clerk: { reportsTo: [solid('boss')] }, lead: { reportsTo: [solid('boss')] }, boss: {}, chief: {} },
  units: {
    head: { name: 'Head', unitTypeId: 'team' },
    north: { name: 'North', reportingLines: [toHead, { ...toHead, role: 'old', until: '2029-01-01' }] },
  },
  assignments: [
    holds('Ada', 'lead', 'north', { reportsTo: [toDesk] }),
    holds('Ada', 'lead', 'head'),
    holds('Bo', 'guest', 'north', { acting: true }),
    holds('Cy', 'lead', 'gone', { reportsTo: [toDesk] }),
  ],
})
const facts = organisationFacts({
  at: { organisation, unitAt: () => ({ scope: 'sales', name: '', type: '' }), assignmentAt: () => 'sales' },
  day: '2030-01-01',
  personName: ({ person }) => person.person,
})
const model = operatingModelIn(organisation)
const exceptions = exceptionsOf(model, facts)

test('whoever reports otherwise than the role says is listed once, by the order of the roles', () => {
  expect(exceptions.map(({ key, units }) => `${key} ${units}`)).toEqual([
    'outside/Bo guest north 1',
    'type/team/lead/solid/0 2',
    'type/desk/lead/solid/0 0',
    'type/desk/lead/solid/1 0',
    'unit/north/lead/solid 1',
    'holder/Ada lead north/dotted 1',
  ])
})

test('what several unit types say the same is offered to the role, without lines for a time only', () => {
  expect(manySayTheSame(exceptions)).toEqual([{ roleId: 'lead', line: solid('chief'), types: 2, units: 2 }])
})

test('a place counts who is missing, and a person in two units once', () => {
  const places = facts
    .placesOf('lead')
    .map(({ unit, holders, vacant }) => [unit.name, holders.length, vacant])
  expect(places).toEqual([
    ['Head', 1, 1],
    ['North', 1, 1],
  ])
  expect(facts.holdersOf('lead')).toEqual({ people: 2, units: ['North', 'Head', 'gone'] })
  expect(facts.holdersIn('north', 'guest')).toEqual([{ name: 'Bo', acting: true }])
})

test('taking a line back leaves those that others have added since', () => {
  const { units: elements, assignments } = organisation
  const added = { ...toHead, role: 'clerk' }
  const here = fromArrays({
    name: '',
    relations: [],
    diagrams: [],
    assignments,
    elements: elements.map((unit) => ({
      ...unit,
      ...(unit.reportingLines && { reportingLines: [...unit.reportingLines, added] }),
    })),
  })
  const left = exceptions.reduce(
    (now, exception) =>
      (backToTheModel(exception)?.(now) ?? []).reduce((each, command) => landsAndReturns(each, command), now),
    here,
  )
  expect(left.elements.get('north')?.reportingLines).toEqual([
    { ...toHead, role: 'old', until: '2029-01-01' },
    added,
  ])
  expect(left.assignments?.get('Ada lead north')).not.toHaveProperty('reportsTo')
  expect(exceptions.flatMap((exception) => backToTheModel(exception)?.(left) ?? [])).toEqual([])
})
