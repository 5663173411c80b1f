import { expect, test } from 'vitest'

import { connectAgent, refusal } from '../../../../test/drivers/agentDriver.ts'
import { unit } from '../../../../test/drivers/smallRecords.ts'

const duty = (responsibility: string, raci: string, more: object = {}) => ({ responsibility, raci, ...more })
const acme = {
  elements: [unit('board', { unitTypeId: 'domain' })],
  unitTypes: [
    { id: 'domain', name: 'Domain', top: true, within: [], slots: [{ role: 'head', min: 1 }] },
    { id: 'team', name: 'Team', within: ['domain'], slots: [{ role: 'lead', min: 1 }] },
  ],
  roles: [
    { id: 'head', name: 'Head', manages: true, duties: [duty('plan', 'A', { alsoResponsible: true })] },
    { id: 'lead', name: 'Lead', duties: [duty('plan', 'C'), duty('build', 'R')], description: 'Leads.' },
    { id: 'aide', name: 'Aide', duties: [duty('build', 'I')] },
  ],
  responsibilities: [
    { id: 'plan', name: 'Planning', group: 'Steering' },
    { id: 'build', name: 'Building' },
  ],
}
const connect = (more: Parameters<typeof connectAgent>[0] = {}) =>
  connectAgent({ open: '', scopes: { '': acme }, ...more })
type Agent = Awaited<ReturnType<typeof connect>>

const role = (agent: Agent, id: unknown) => agent.model().roles?.find((each) => each.id === id)

test('a unit type without a place of its own sits at the top, and takes the slots that are said', async () => {
  const agent = await connect()
  const slots = [{ roleId: 'aide', min: 0, max: 2, reportsTo: [{ roleId: 'head' }, { kind: 'dotted' }] }]
  const made = await agent.change('unitType.add', { name: ' Guild ', slots })
  expect(made).toMatchObject({
    name: 'Guild',
    lane: 1,
    top: true,
    slots: [
      {
        role: 'Aide',
        reportsTo: [
          { role: 'Head', kind: 'solid' },
          { by: 'nesting', kind: 'dotted' },
        ],
      },
    ],
  })
  const changes = { id: made.id, within: ['domain'], top: null, order: 2, until: '2030-01-01' }
  expect(await agent.change('unitType.update', { ...changes, successors: ['team'] })).toMatchObject({
    lane: 2,
    within: [{ id: 'domain', name: 'Domain' }],
    successors: [{ name: 'Team' }],
  })
  expect(agent.model().unitTypes?.at(-1)).toEqual({
    id: made.id,
    name: 'Guild',
    within: ['domain'],
    slots: [
      { role: 'aide', min: 0, max: 2, reportsTo: [{ kind: 'solid', role: 'head' }, { kind: 'dotted' }] },
    ],
    order: 2,
    until: '2030-01-01',
    successors: ['team'],
  })
})

test('the duties of a role are replaced, and what is not said of one stays', async () => {
  const agent = await connect()
  const duties = [{ responsibilityId: 'plan', raci: 'A' }]
  const said = await agent.change('role.update', { id: 'head', duties, short: 'H', manages: false })
  expect(said).toMatchObject({ duties: [{ responsibility: 'Planning', raci: 'A', alsoResponsible: true }] })
  expect(role(agent, 'head')).toEqual({
    id: 'head',
    name: 'Head',
    short: 'H',
    duties: [duty('plan', 'A', { alsoResponsible: true })],
  })
  const { id } = await agent.change('role.add', {
    name: 'Coach',
    reportsTo: [{ roleId: 'lead', within: true }],
  })
  expect(role(agent, id)?.reportsTo).toEqual([{ kind: 'solid', role: 'lead', within: true }])
})

test('a line that would have somebody manage themselves is refused with its chain', async () => {
  const agent = await connect({ scopes: { '': acme, care: { elements: [] } } })
  await agent.change('role.update', { id: 'lead', reportsTo: [{ roleId: 'head' }] })
  expect(await agent.call('role.update', { id: 'head', reportsTo: [{ roleId: 'lead' }] })).toEqual(
    refusal(
      'reportingLine.loop',
      expect.stringMatching(/^\w+ in \S+ \(\S+\) → .*, back to the first, on 2026/),
    ),
  )
  const itself = { id: 'head', reportsTo: [{ roleId: 'head', within: true }] }
  expect(await agent.call('role.update', itself)).toEqual(refusal('reportingLine.self'))
})

test('a responsibility goes with every part in it', async () => {
  const agent = await connect()
  const { id } = await agent.change('responsibility.add', { name: 'Running', group: 'Steering' })
  await agent.change('responsibility.update', { id, group: null })
  expect(agent.model().responsibilities?.at(-1)).toEqual({ id, name: 'Running' })
  expect(await agent.change('responsibility.remove', { id: 'build' })).toMatchObject({
    partsRemoved: [
      { roleId: 'lead', raci: 'R' },
      { roleId: 'aide', raci: 'I' },
    ],
  })
  expect(role(agent, 'aide')?.duties).toEqual([])
})

test('a rule names one role, and is cleared by none', async () => {
  const agent = await connect()
  const set = (roleId: string | null) => ({ kind: 'domainOwner', roleId })
  expect(await agent.change('operatingRule.set', set('head'))).not.toHaveProperty('was')
  expect(await agent.change('operatingRule.set', set('lead'))).toMatchObject({ role: 'Lead', was: 'head' })
  await agent.change('operatingRule.set', set(null))
  expect(await agent.call('operatingRule.set', set(null))).toMatchObject({ refusal: 'agent.unknownId' })
})

test('what any scope still uses is not removed, nor anything while a scope does not read', async () => {
  const agent = await connect()
  expect(await agent.call('unitType.remove', { id: 'team' })).toEqual(
    refusal(
      'agent.inUse',
      'unit care-team (care-team) in care is one; unit sales-team (sales-team) in sales is one',
    ),
  )
  expect(await agent.call('role.remove', { id: 'lead' })).toEqual(
    refusal('agent.inUse', 'unit type Team (team) has a slot for it'),
  )
  expect(await agent.change('role.remove', { id: 'aide' })).toMatchObject({
    partsRemoved: [{ responsibilityId: 'build', raci: 'I' }],
  })

  const { tree } = agent.session
  const unread = { ...tree, listing: () => ({ ...tree.listing(), unreadable: ['care'] }) }
  const blind = await connect({ session: { tree: unread } })
  expect(await blind.call('role.remove', { id: 'aide' })).toEqual(refusal('agent.notAllRead', 'care'))
})

test('cells of the matrix are set in one step, and the answer says where nobody is accountable', async () => {
  const agent = await connect()
  const cells = [
    { roleId: 'head', responsibilityId: 'plan', raci: 'R' },
    { roleId: 'lead', responsibilityId: 'plan', raci: null },
    { roleId: 'lead', responsibilityId: 'build', certainty: 'confirmed' },
    { roleId: 'aide', responsibilityId: 'build', raci: 'I' },
  ]
  expect(await agent.change('raci.set', { cells })).toMatchObject({
    set: 3,
    unchanged: 1,
    changed: [
      { raci: 'R', was: 'A', fields: ['alsoResponsible'] },
      { raci: null, was: 'C' },
      { raci: 'R', was: 'R', fields: ['certainty'] },
    ],
    findings: [
      { responsibilityId: 'plan', finding: 'nobody is accountable' },
      { responsibilityId: 'build', finding: 'nobody is accountable' },
    ],
  })
  expect(role(agent, 'lead')?.duties).toEqual([duty('build', 'R', { certainty: 'confirmed' })])
})

test('all that is wrong with cells is told at once', async () => {
  const agent = await connect()
  const cell = { roleId: 'head', responsibilityId: 'build' }
  const cells = [
    { ...cell, source: 'x' },
    { ...cell, raci: 'C', alsoResponsible: true },
    { ...cell, roleId: 'gone', raci: 'A' },
  ]
  expect(await agent.call('raci.set', { cells })).toEqual(
    refusal(
      'agent.unknownId',
      'role gone; cells[0]: Head has no letter in it: give raci; cells[1]: head in build is given twice; cells[1]: alsoResponsible is said beside an A, and the letter is C',
    ),
  )
  const many = Array.from({ length: 501 }, () => cell)
  expect(await agent.call('raci.set', { cells: many })).toEqual(
    refusal('agent.badArguments', '501 cells, the most is 500'),
  )
})

test.each([
  ['unitType.add', { name: ' ' }, '"name" must not be blank'],
  ['unitType.update', { id: 'team', within: ['team'] }, 'a unit type cannot sit in itself'],
  [
    'unitType.update',
    { id: 'team', slots: [{ roleId: 'lead', min: 2, max: 1 }] },
    'slots[0]: max 1 is less than min 2',
  ],
  [
    'unitType.update',
    { id: 'team', from: '2030-01-01', until: '2029-01-01' },
    '"until" must not be before "from"',
  ],
  ['unitType.update', { id: 'team', successors: ['team'] }, 'nothing follows itself'],
  [
    'role.update',
    { id: 'lead', reportsTo: [{ kind: 'solid' }] },
    "reportsTo[0]: a role's line names the role reported to",
  ],
  [
    'role.update',
    { id: 'lead', duties: [{ responsibilityId: 'plan', raci: 'R', alsoResponsible: true }] },
    'duties[0]: alsoResponsible is said beside an A, and the letter is R',
  ],
] as const)('%s %j is refused', async (tool, args, detail) => {
  const agent = await connect()
  expect(await agent.call(tool, args)).toEqual(refusal('agent.badArguments', detail))
})

test('the operating model is read from anywhere, and changed only in the organisation', async () => {
  const agent = await connect({ open: 'sales' })
  expect(await agent.call('role.update', { id: 'lead', short: 'L' })).toMatchObject({
    refusal: 'agent.scopeNotOpen',
  })
  expect(await agent.call('unitTypes.list')).toMatchObject({
    unitTypes: [{ id: 'domain' }, { id: 'team', lane: 2 }],
  })
  const { roles } = await agent.call('roles.list', { responsibilityId: 'plan' })
  expect(roles).toMatchObject([
    { id: 'head', heldIn: [{ id: 'domain' }] },
    { id: 'lead', described: true },
  ])
  expect(await agent.call('roles.list', { id: 'lead' })).toMatchObject({ roles: [{ description: 'Leads.' }] })
  expect(await agent.call('responsibilities.list', { group: 'Steering' })).toMatchObject({
    responsibilities: [{ id: 'plan', accountable: [{ id: 'head' }], responsible: [{ id: 'head' }] }],
  })
})
