import { expect, test } from 'vitest'

import { connectAgent, refusal, TODAY } from '../../../../test/drivers/agentDriver.ts'
import { element, line, unit } from '../../../../test/drivers/smallRecords.ts'

const sales = {
  elements: [
    element('crm'),
    element('shop'),
    element('web', { kind: 'component', parentId: 'shop' }),
    element('cloud', { kind: 'platform' }),
    element('mail', { kind: 'platformService' }),
    unit('sales-team'),
    unit('squad'),
    element('sell', { kind: 'function' }),
  ],
  relations: [
    line('flow', 'shop', 'crm', { validFrom: '2026-01-01' }),
    line('interacts', 'squad', 'sales-team', { mode: 'service' }),
    line('uses', 'crm', 'cloud', { validUntil: '2025-01-01' }),
    line('uses', 'crm', 'mail'),
  ],
}
const care = { elements: [element('desk'), element('lake', { kind: 'platform' })] }
const connect = (more: object = {}) => connectAgent({ scopes: { care, sales: { ...sales, ...more } } })
type Agent = Awaited<ReturnType<typeof connect>>

const relation = (agent: Agent, id: unknown) => agent.model().relations.find((each) => each.id === id)

test('a connection is drawn as a person draws it, with what else is said of it', async () => {
  const agent = await connect()
  const asked = { sourceId: 'crm', targetId: 'shop', label: 'Orders', lineStyle: 'solid', color: '' }
  const { id } = await agent.change('connect', asked)
  const drawn = { id, type: 'flow', sourceId: 'crm', targetId: 'shop', isBidirectional: false }
  expect(relation(agent, id)).toEqual({ ...drawn, label: 'Orders' })
  expect(await agent.change('connect', { ...asked, label: 'orders' })).toMatchObject({ sameLabel: [id] })

  // A line of a container is part of the only interface there is between the applications.
  const landed = await agent.change('connect', { sourceId: 'web', targetId: 'crm' })
  expect(landed).toMatchObject({ refines: 'shop-crm' })
  const alone = await agent.change('connect', { sourceId: 'web', targetId: 'crm', refines: null })
  expect(relation(agent, alone.id)).not.toHaveProperty('refines')
})

test('several connections change as one step, each by what an earlier item made of it', async () => {
  const agent = await connect()
  const items = [{ id: 'shop-crm', validUntil: '2026-12-31' }]
  const late = [...items, { id: 'shop-crm', validFrom: '2027-01-01' }]
  expect(await agent.call('connections.update', { items: late })).toEqual(
    refusal('agent.badArguments', 'items[1]: validUntil must not be before validFrom'),
  )
  expect(await agent.change('connections.update', { items })).toMatchObject({
    updated: [{ id: 'shop-crm', changed: ['validUntil'] }],
  })
  await agent.change('connections.remove', { ids: ['shop-crm', 'shop-crm'] })
  expect(relation(agent, 'shop-crm')).toBeUndefined()
})

test('an interface that lines between containers imply is drawn, with all of them as its parts', async () => {
  const relations = [line('flow', 'web', 'crm', { label: 'Orders' }), line('flow', 'crm', 'web')]
  const agent = await connect({ relations })
  const { id, refinements } = await agent.change('interface.accept', { id: 'crm-web' })
  expect(refinements).toEqual(['web-crm', 'crm-web'])
  expect(relation(agent, id)).toMatchObject({ label: 'Orders', isBidirectional: true })
  expect(relation(agent, 'web-crm')?.refines).toBe(id)
  expect(await agent.call('interface.accept', { id })).toMatchObject({ refusal: 'agent.badArguments' })

  // Once it flows one way, what runs the other way is no part of it.
  await agent.change('connection.update', { id, isBidirectional: false })
  expect([relation(agent, 'web-crm')?.refines, relation(agent, 'crm-web')?.refines]).toEqual([id, undefined])
})

test('a relation of another type is held to the rules of a new one, and says no mode', async () => {
  const agent = await connect()
  const id = 'squad-sales-team'
  expect(await agent.call('relation.update', { id, type: 'uses' })).toEqual(
    refusal('agent.badArguments', 'uses does not run actor → actor'),
  )
  expect(await agent.change('relation.update', { id, type: 'serves' })).toMatchObject({
    changed: ['type', 'mode'],
  })
  expect(relation(agent, id)).toEqual(line('serves', 'squad', 'sales-team'))
  const across = { type: 'serves', sourceId: 'desk', targetId: 'crm', validFrom: TODAY }
  const added = await agent.change('relation.add', across)
  expect(relation(agent, added.id)).toEqual({ id: added.id, ...across })
  expect((await agent.call('connections.list')).connections).toContainEqual(
    expect.objectContaining({ id: added.id, source: 'desk', target: 'crm' }),
  )
  expect(await agent.change('relation.add', across)).toMatchObject({ sameLabel: [added.id] })
  await agent.change('relation.remove', { id })
})

test.each([
  ['connect', { sourceId: 'crm', targetId: 'crm' }, 'agent.badArguments'],
  ['connect', { sourceId: 'crm', targetId: 'desk' }, 'agent.unknownId'],
  ['connection.update', { id: 'shop-crm', color: 'red' }, 'agent.badArguments'],
  ['connection.update', { id: 'shop-crm', validUntil: '2025-12-31' }, 'agent.badArguments'],
  ['connection.remove', { id: 'gone' }, 'agent.unknownId'],
  ['relation.add', { type: 'serves', sourceId: 'desk', targetId: 'lake' }, 'agent.badArguments'],
  [
    'relation.add',
    { type: 'serves', sourceId: 'crm', targetId: 'shop', mode: 'service' },
    'agent.badArguments',
  ],
  ['relation.add', { type: 'hostedOn', sourceId: 'shop', targetId: 'cloud' }, 'command.hostedOnContainers'],
  ['relation.add', { type: 'hostedOn', sourceId: 'crm', targetId: 'mail' }, 'command.technologyEnds'],
  ['relation.add', { type: 'interacts', sourceId: 'crm', targetId: 'squad' }, 'command.interactsEnds'],
  ['technology.use', { elementId: 'crm', targetIds: ['shop'] }, 'command.technologyEnds'],
  ['technology.use', { elementId: 'crm', targetIds: ['desk'] }, 'agent.unknownId'],
  ['technology.use', { elementId: 'squad', targetIds: [] }, 'command.technologyEnds'],
] as const)('%s %j is refused', async (tool, args, key) => {
  const agent = await connect()
  expect(await agent.call(tool, args)).toMatchObject({ refusal: key })
})

test('an application uses what is listed from now on, and what it used once stays said', async () => {
  const agent = await connect()
  const use = (...targetIds: string[]) => ({ elementId: 'crm', targetIds })
  expect(await agent.change('technology.use', use('cloud', 'lake', 'crm'))).toMatchObject({
    uses: ['cloud', 'lake'],
    written: [{ targetId: 'cloud' }, { targetId: 'lake' }],
    removed: [{ id: 'crm-mail', targetId: 'mail' }],
    standIns: ['lake'],
  })
  expect(relation(agent, 'crm-cloud')?.validUntil).toBe('2025-01-01')
  expect(agent.element('lake')).toMatchObject({ kind: 'platform', ref: 'care' })

  const steps = agent.session.history().length
  expect(await agent.call('technology.use', use('cloud', 'lake'))).toMatchObject({ written: [], removed: [] })
  expect(agent.session.history()).toHaveLength(steps)
})

test('functions are rated on the scales of the organisation, which only it keeps', async () => {
  const scale = { key: 'worth', label: 'Worth', min: 0, max: 3 }
  const scopes = { sales, '': { aspectScales: [scale] } }
  const agent = await connectAgent({ scopes })
  const rate = (value: number | null, id = 'sell') => ({ id, aspect: 'worth', value })
  expect(await agent.change('element.rate', rate(2))).toMatchObject({ value: 2, scale })
  expect(agent.element('sell')?.ratings).toEqual({ worth: 2 })
  await agent.change('element.rate', rate(null))
  expect(agent.element('sell')).not.toHaveProperty('ratings')
  expect(await agent.call('element.rate', rate(4))).toEqual(
    refusal('agent.badArguments', 'worth runs from 0 to 3'),
  )
  expect(await agent.call('element.rate', rate(1, 'crm'))).toMatchObject({ refusal: 'agent.badArguments' })
  expect(await agent.call('aspectScale.remove', { key: 'worth' })).toMatchObject({
    refusal: 'agent.scopeNotOpen',
  })

  const root = await connectAgent({ scopes, open: '' })
  await root.change('aspectScale.set', { key: 'worth', label: 'Value' })
  expect(root.model().aspectScales).toEqual([{ ...scale, label: 'Value' }])
  expect(await root.call('aspectScale.set', { key: 'x', label: 'X', min: 9 })).toEqual(
    refusal('command.badScale'),
  )
  await root.change('aspectScale.remove', { key: 'worth' })
  expect(root.model()).not.toHaveProperty('aspectScales')
})
