import { expect, test } from 'vitest'

import { connectAgent, refusal, TODAY } from '../../../../test/drivers/agentDriver.ts'
import { element, unit } from '../../../../test/drivers/smallRecords.ts'

const held = (id: string, unitId: string, roleId: string, person: string, more: object = {}) => ({
  id,
  unitId,
  roleId,
  person: { person },
  from: '2026-01-01',
  ...more,
})
/** The domain's two heads share a unit, in which a team sits with its lead. */
const scopes = {
  '': {
    elements: [unit('board', { unitTypeId: 'domain' })],
    roles: [
      { id: 'head', name: 'Head', duties: [], manages: true },
      { id: 'lead', name: 'Lead', duties: [] },
    ],
    unitTypes: [
      { id: 'domain', name: 'Domain', top: true, within: [], slots: [{ role: 'head', min: 2 }] },
      { id: 'team', name: 'Team', within: ['domain'], slots: [{ role: 'lead', min: 2 }] },
    ],
    assignments: [held('h1', 'board', 'head', 'p0'), held('h2', 'board', 'head', 'p1')],
  },
  sales: {
    elements: [unit('sales-team', { parentId: 'board' }), element('crm'), unit('care-team', { ref: 'care' })],
    assignments: [
      held('a1', 'sales-team', 'lead', 'p2', { share: 0.4 }),
      held('a2', 'sales-team', 'lead', 'old', { until: '2026-05-03' }),
    ],
  },
}
const people = [
  { name: 'Ann' },
  { name: 'Bob' },
  { name: 'Cy' },
  { name: 'Dee', state: 'left' as const },
  { id: 'old', mergedInto: 'p2' },
  { id: 'leaver', name: 'Eve', state: 'left' as const, leftOn: '2026-09-30' },
]
const connect = () => connectAgent({ scopes, people })
type Agent = Awaited<ReturnType<typeof connect>>

const assignment = (agent: Agent, id: unknown) => agent.model().assignments?.find((each) => each.id === id)

test('a person is put into a role of a unit from today, by the entry that stands for them', async () => {
  const agent = await connect()
  const asked = { unitId: 'sales-team', roleId: 'lead', personId: 'old', share: 100 }
  const { id } = await agent.change('assignment.add', asked)
  expect(assignment(agent, id)).toEqual({
    id,
    unitId: 'sales-team',
    roleId: 'lead',
    person: { person: 'p2' },
    from: TODAY,
  })
  const beside = await agent.change('assignment.add', { ...asked, roleId: 'head', share: 40, acting: true })
  expect(beside).toMatchObject({ exception: true, note: expect.stringContaining('Say so to the person') })
  expect(assignment(agent, beside.id)).toMatchObject({ share: 0.4, acting: true })
  expect(await agent.change('assignment.add', asked)).toMatchObject({ heldAlready: ['a1', id] })
  const leaving = await agent.change('assignment.add', { ...asked, personId: 'leaver' })
  expect(assignment(agent, leaving.id)).toMatchObject({
    until: '2026-09-30',
    endedByLeaving: {},
  })
})

test('only what changes of an assignment is written, and its own lines go again', async () => {
  const agent = await connect()
  const lines = [{ to: { unitId: 'board', roleId: 'head', person: 'p1' } }]
  expect(await agent.change('assignment.update', { id: 'a1', share: 40, reportsTo: lines })).toMatchObject({
    changed: ['reportsTo'],
    override: true,
    reportsTo: [{ to: { scope: '', unitId: 'board', person: 'p1' }, kind: 'solid' }],
  })
  const { assignments } = await agent.call('assignments.list', { personId: 'p2' })
  expect(assignments).toMatchObject([
    { id: 'a1', managedBy: [{ personId: 'p1', via: 'override' }, { personId: 'p0' }] },
  ])

  expect(await agent.change('assignment.update', { id: 'a1', reportsTo: null })).toMatchObject({
    reportsTo: [],
    note: expect.stringContaining('where the model says'),
  })
  expect(assignment(agent, 'a1')).not.toHaveProperty('reportsTo')
  await agent.change('assignment.end', { id: 'a1', on: '2026-01-01' })
  expect(assignment(agent, 'a1')?.until).toBe('2026-01-01')
})

test('a unit has one line of its own of each kind for a role, until they are taken away', async () => {
  const agent = await connect()
  const set = { unitId: 'sales-team', roleId: 'lead' }
  const to = { unitId: 'board', roleId: 'head' }
  await agent.change('reportingLine.set', { ...set, to, kind: 'dotted' })
  await agent.change('reportingLine.set', { ...set, to })
  expect(await agent.change('reportingLine.set', set)).toMatchObject({ by: 'nesting', override: true })
  expect(agent.element('sales-team')?.reportingLines).toEqual([
    { role: 'lead', kind: 'dotted', to: { scope: '', unit: 'board', role: 'head' } },
    { role: 'lead', kind: 'solid' },
  ])
  expect(await agent.call('reportingLine.set', { ...set, to: { ...set } })).toEqual(
    refusal('reportingLine.self'),
  )
  expect(await agent.change('reportingLine.remove', set)).toMatchObject({ removed: 2 })
  expect(agent.element('sales-team')).not.toHaveProperty('reportingLines')
  expect(await agent.call('reportingLine.remove', set)).toMatchObject({ refusal: 'agent.unknownId' })
})

const add = { unitId: 'sales-team', roleId: 'lead', personId: 'p0' }
const toLead = { to: { unitId: 'board', roleId: 'head' } }

test.each([
  ['assignment.add', { ...add, unitId: 'care-team' }, 'agent.scopeNotOpen', /kept in care; its people/],
  ['assignment.add', { ...add, unitId: 'crm' }, 'agent.badArguments', /is not a unit/],
  ['assignment.add', { ...add, unitId: 'board' }, 'agent.unknownId', /^element board is kept in the org/],
  ['assignment.add', { ...add, roleId: 'gone' }, 'agent.unknownId', /^role gone$/],
  ['assignment.add', { ...add, personId: 'gone' }, 'agent.unknownId', /^person gone$/],
  ['assignment.add', { ...add, personId: 'p3' }, 'agent.badArguments', /^p3 has left/],
  [
    'assignment.add',
    { ...add, personId: 'leaver', from: '2026-10-01' },
    'agent.badArguments',
    /^leaver leaves on 2026-09-30$/,
  ],
  ['assignment.add', { ...add, from: null }, 'agent.badArguments', /^"from" must be yyyy-mm-dd$/],
  ['assignment.add', { ...add, reportsTo: [toLead, toLead] }, 'agent.badArguments', /two solid lines/],
  [
    'assignment.add',
    { ...add, reportsTo: [{ to: { ...toLead.to, person: 'p2' } }] },
    'agent.badArguments',
    /^reportsTo\[0\]: p2 holds no head in board/,
  ],
  ['assignment.update', { id: 'a1', share: 40 }, 'agent.badArguments', /already says that$/],
  [
    'assignment.update',
    { id: 'a1', reportsTo: [{ ...toLead, until: '' }] },
    'agent.badArguments',
    /^"until" must be yyyy-mm-dd$/,
  ],
  [
    'reportingLine.set',
    { unitId: 'sales-team', roleId: 'lead', from: '' },
    'agent.badArguments',
    /^"from" must be yyyy-mm-dd$/,
  ],
  ['assignment.update', { id: 'a1', from: null }, 'agent.badArguments', /may be moved and not cleared/],
  ['assignment.update', { id: 'a1', from: '' }, 'agent.badArguments', /^"from" must be yyyy-mm-dd$/],
  ['assignment.update', { id: 'h1', share: 40 }, 'agent.unknownId', /one this scope keeps/],
  ['assignment.end', { id: 'a1', on: '2025-12-31' }, 'agent.badArguments', /was never held/],
  ['assignment.end', { id: 'a2' }, 'agent.badArguments', /ended on 2026-05-03 already$/],
] as const)('%s %j is refused', async (tool, args, key, detail) => {
  const agent = await connect()
  expect(await agent.call(tool, args)).toEqual(refusal(key, expect.stringMatching(detail)))
})

test('who holds what is read over all scopes, with who manages them, and what a unit is to hold', async () => {
  const agent = await connect()
  const { assignments, total } = await agent.call('assignments.list')
  expect(total).toBe(3)
  // Two who lead a unit together are above each other, and neither above themselves.
  expect(assignments).toMatchObject([
    { id: 'h1', scope: '', person: 'Ann', managedBy: [{ personId: 'p1' }] },
    { id: 'h2', managedBy: [{ personId: 'p0' }] },
    { id: 'a1', share: 40, runs: true, managedBy: [{ personId: 'p0', via: 'nesting' }, { personId: 'p1' }] },
  ])
  const asked = { unitId: 'sales-team', personId: 'p2', all: true }
  for (const tool of ['assignments.list', 'reportingLines.list'] as const) {
    expect(await agent.call(tool, { unitId: 'gone' })).toEqual(refusal('agent.unknownId', 'unit gone'))
  }
  expect(await agent.call('assignments.list', asked)).toMatchObject({
    assignments: [{ id: 'a1' }, { id: 'a2', runs: false }],
    unit: { unitType: 'Team', parentId: 'board', slots: [{ role: 'Lead', min: 2, held: 1 }] },
  })
})
