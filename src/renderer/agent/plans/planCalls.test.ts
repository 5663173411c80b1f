import { expect, test } from 'vitest'

import { planTools } from '#shared/agentTools/tools/planTools.ts'
import { translator } from '#shared/words/translate.ts'
import { connectAgent, refusal, TODAY } from '#test/drivers/agentDriver.ts'
import { element, line, unit } from '#test/drivers/smallRecords.ts'

const decision = { id: 'adr', number: 1, title: 'Go', status: 'accepted', date: TODAY, body: '', signers: [] }
const plan = (id: string, number: number, more: object = {}) => ({
  id,
  number,
  title: id,
  status: 'draft',
  elements: [],
  decisions: [],
  milestones: [],
  body: '',
  ...more,
})
const named = (elementId: string, role: string) => ({ elementId, role })
const BAD = 'agent.badArguments'

const connect = (sales: object = {}, more: object = {}) =>
  connectAgent({ people: [{ name: 'Ann' }], scopes: { sales: { decisions: [decision], ...sales } }, ...more })
type Agent = Awaited<ReturnType<typeof connect>>
const held = (agent: Agent, id: unknown) => agent.model().transitions?.find((each) => each.id === id)

test('a plan is made as a draft, and its gate reads what the call gives with the status', async () => {
  const agent = await connect()
  const asked = { title: ' Move ', from: '2026-01-01', retires: ['shop', 'shop'], decisionIds: ['adr'] }
  const { id, label, ...said } = await agent.change('plan.create', asked)
  expect(label).toBe('TR-0001')
  expect(said).toMatchObject({ title: 'Move', status: 'draft', elements: [named('shop', 'retires')] })
  expect(held(agent, id)?.body).toContain('business-case')

  const agree = { id: label, status: 'agreed', to: '2026-12-31' }
  expect(await agent.call('plan.update', agree)).toEqual(
    refusal(BAD, 'the gate to agreed still needs: owner'),
  )
  expect(await agent.change('plan.update', { ...agree, owner: { person: 'p0' } })).toMatchObject({
    changed: ['to', 'owner', 'status'],
  })
  expect(
    await agent.change('plan.update', { id, status: 'agreed', from: null, changes: ['crm'] }),
  ).toMatchObject({
    changed: ['from', 'elements'],
    elements: [named('shop', 'retires'), named('crm', 'changes')],
  })
  await agent.change('plan.remove', { id: label })
  expect(agent.model().transitions ?? []).toEqual([])
})

test.each([
  [{ id: 'TR-0009' }, refusal('agent.unknownId', 'plan TR-0009')],
  [{ title: ' ' }, refusal(BAD, '"title" must not be blank')],
  [{ status: 'done' }, refusal(BAD, 'draft can only move to agreed, abandoned')],
  [{ from: 'May' }, refusal(BAD, '"from" must be yyyy-mm-dd')],
  [{ to: '2026-04-30' }, refusal(BAD, '"to" must not be before "from"')],
  [{ introduces: ['gone'] }, refusal('agent.unknownId', 'element gone')],
  [{ introduces: ['crm'] }, refusal(BAD, 'crm cannot be both introduces and retires')],
  [{ decisionIds: ['gone'] }, refusal('agent.unknownId', 'decision gone')],
])('a plan does not take %j', async (args, answer) => {
  const agent = await connect({
    transitions: [plan('p', 1, { from: '2026-05-01', elements: [named('crm', 'retires')] })],
  })
  expect(await agent.call('plan.update', { id: 'p', ...args })).toEqual(answer)
})

test('a plan that brings in an application of another scope ends by the days that are said there', async () => {
  const transitions = [plan('p', 1, { status: 'running', elements: [named('desk', 'introduces')] })]
  const elements = [element('desk', { ref: 'care' })]
  const finish = async (lifecycleDates: object) => {
    const care = { elements: [element('desk', { lifecycleDates })] }
    const agent = await connect({}, { scopes: { care, sales: { elements, transitions } } })
    return agent.call('plan.update', { id: 'p', status: 'done' })
  }
  expect(await finish({})).toEqual(refusal(BAD, 'the gate to done still needs: introducedLive'))
  expect(await finish({ live: '2026-01-01' })).toMatchObject({ changed: ['status', 'doneOn'] })
})

test('an application is replaced in one step, and its interfaces move on their days', async () => {
  const relations = [line('flow', 'shop', 'crm'), line('flow', 'crm', 'till', { validUntil: '2026-02-01' })]
  const elements = [element('crm'), element('old'), element('shop'), element('till')]
  const agent = await connect({ elements, relations })
  const days = { shadowFrom: '2026-06-01', cutover: '2026-09-01' }
  const asked = { elementId: 'crm', newName: 'Suite', alsoRetiring: ['old', 'crm', 'old'], ...days }
  const { planId, toId } = await agent.change('plan.replace', asked)
  expect(held(agent, planId)).toMatchObject({
    title: 'Replace crm with Suite',
    elements: [named('crm', 'retires'), named('old', 'retires'), named(String(toId), 'introduces')],
    milestones: [{ date: days.shadowFrom }, { date: days.cutover }],
  })
  expect(agent.element('crm')?.lifecycleDates?.retired).toBe(days.cutover)

  const ported = await agent.change('plan.port', { planId, on: days.cutover })
  expect(ported).toMatchObject({
    toId,
    moved: ['shop-crm'],
    skipped: [{ connectionId: 'crm-till', closedOn: '2026-02-01' }],
  })
  expect(agent.session.indexed().relations.get('shop-crm')?.validUntil).toBe('2026-08-31')
  expect(await agent.call('plan.port', { planId, on: days.cutover })).toMatchObject({
    refusal: BAD,
    detail: expect.stringContaining('planned already; 1 closed'),
  })
  const take = (connectionId: string) => ({ planId: 'TR-0001', connectionId })
  expect(await agent.call('plan.unport', take('crm-till'))).toMatchObject({ refusal: 'agent.planned' })
  await agent.change('plan.unport', take('shop-crm'))
  expect(agent.session.indexed().relations.get('shop-crm')).toEqual(relations[0])
  expect(await agent.call('plan.unport', take('shop-crm'))).toMatchObject({ refusal: BAD })
})

test('an abandoned plan takes back what was still to come of it, but for what another plan says too', async () => {
  const relations = [line('flow', 'shop', 'crm')]
  const elements = [element('crm'), element('old'), element('shop')]
  const transitions = [plan('other', 1, { elements: [named('old', 'retires')] })]
  const agent = await connect({ elements, relations, transitions })
  const asked = { elementId: 'crm', newName: 'Suite', alsoRetiring: ['old'], shadowFrom: '2026-06-01' }
  const { planId, toId } = await agent.change('plan.replace', { ...asked, cutover: '2026-09-01' })
  await agent.change('plan.port', { planId, on: '2026-09-01' })

  const steps = agent.session.history().length
  const { interfaces } = await agent.change('plan.update', { id: planId, status: 'abandoned' })
  expect(agent.session.history()).toHaveLength(steps + 1)
  expect(await agent.call('plan.read', { id: planId })).toMatchObject({ interfaces })
  expect(agent.model().relations.filter(({ sourceId }) => sourceId !== 'old')).toEqual(relations)
  expect(agent.element('crm')).toEqual({ ...elements[0], successorId: toId })
  expect(agent.element(String(toId))).toMatchObject({ lifecycle: 'planned' })
  expect(agent.element(String(toId))).not.toHaveProperty('lifecycleDates')
  expect(agent.element('old')?.lifecycleDates).toMatchObject({ retired: '2026-09-01' })
})

test.each([
  [{}, 'give newName or existingId'],
  [{ newName: 'x', existingId: 'shop' }, 'give newName or existingId, not both'],
  [{ existingId: 'crm' }, 'an element cannot replace itself'],
  [{ existingId: 'shop', alsoRetiring: ['shop'] }, 'shop is the successor, and cannot retire into itself'],
  [{ newName: 'x', cutover: '2026-05-01' }, 'cutover must not be before shadowFrom'],
])('crm is not replaced by %j', async (args, why) => {
  const agent = await connect()
  const asked = { elementId: 'crm', shadowFrom: '2026-06-01', cutover: '2026-09-01', ...args }
  expect(await agent.call('plan.replace', asked)).toEqual(refusal(BAD, why))
})

test('milestones stand by their day, each under a name of its own', async () => {
  const agent = await connect({
    transitions: [plan('p', 1, { milestones: [{ date: '2026-06-01', name: 'Pilot' }] })],
  })
  const planId = 'TR-0001'
  const add = { planId, date: '2026-05-01', name: ' Start ' }
  const start = { date: '2026-05-01', name: 'Start' }
  const pilot = { date: '2026-06-01', name: 'Pilot' }
  expect(await agent.change('milestone.add', add)).toMatchObject({ milestones: [start, pilot] })
  expect(await agent.call('milestone.add', add)).toMatchObject({ refusal: BAD })
  expect(await agent.call('milestone.update', { planId, name: 'Start', newName: 'Pilot' })).toMatchObject({
    refusal: BAD,
  })
  const later = { planId, name: 'Start', newName: 'Start', date: '2026-07-01' }
  expect(await agent.change('milestone.update', later)).toMatchObject({
    milestones: [pilot, { date: '2026-07-01', name: 'Start' }],
  })
  expect(await agent.change('milestone.remove', { planId, name: 'Pilot' })).toMatchObject({
    milestones: [{ name: 'Start' }],
  })
  expect(await agent.call('milestone.remove', { planId, name: 'Pilot' })).toEqual(
    refusal('agent.unknownId', 'milestone Pilot of plan TR-0001'),
  )
})

test('a plan moves a unit of any scope once, and never under itself by what other plans do later', async () => {
  const later = { unitId: 'sales-team', parentId: 'care-team', on: '2026-09-01' }
  const agent = await connect({
    elements: [unit('sales-team'), unit('squad', { parentId: 'sales-team' })],
    transitions: [plan('p', 1), plan('q', 2, { moves: [later] })],
  })
  const move = { planId: 'p', unitId: 'care-team', parentId: 'squad', on: '2026-06-01' }
  expect(await agent.call('plan.move', move)).toMatchObject({
    refusal: BAD,
    detail: expect.stringContaining('would make a loop'),
  })
  await agent.change('plan.move', { ...move, parentId: 'board' })
  const { unitId, on } = move
  expect(await agent.change('plan.move', { planId: 'p', unitId, on })).toMatchObject({
    moves: [{ unitId, on }],
  })
  expect(await agent.change('plan.move', { planId: 'p', unitId, remove: true })).toMatchObject({ moves: [] })
  expect(held(agent, 'p')).not.toHaveProperty('moves')
  expect(await agent.call('plan.move', { ...move, unitId: 'crm' })).toMatchObject({
    refusal: 'agent.unknownId',
  })
})

test.each(['en', 'nl', 'de'] as const)(
  'the milestones that plan.replace speaks of are in its plan, also where people read %s',
  async (language) => {
    const agent = await connectAgent({ session: { translate: translator(language) } })
    const days = { shadowFrom: '2027-01-01', cutover: '2027-02-01' }
    const { planId } = await agent.call('plan.replace', { elementId: 'crm', newName: 'New', ...days })
    const { milestones } = await agent.call('plan.read', { id: planId })
    const rule = planTools['plan.replace'].rules.find((each) => each.includes('milestone')) ?? ''
    const named = Array.from(rule.matchAll(/"([^"]+)"/g), ([, name]) => name)
    expect((milestones as { name: string }[]).map(({ name }) => name)).toEqual(expect.arrayContaining(named))
  },
)
