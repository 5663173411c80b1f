import { expect, test } from 'vitest'

import type { ToolName } from '#shared/agentTools/toolNames.ts'
import { connectAgent, refusal, TODAY } from '#test/drivers/agentDriver.ts'
import { cause, experiment, observation, solution } from '#test/drivers/analysisRecords.ts'

const PROOF = '## Why we think so\n\nSeen twice.\n\n## How to verify it\n\nCounted on 4 May.'

const SALES = {
  observations: [observation('late', { seen: 2 }), observation('slow', { number: 2, tone: 'problem' })],
  causes: [
    cause('rush', ['late']),
    cause('root', ['rush'], { number: 2, root: true }),
    cause('other', [], { number: 3 }),
  ],
  solutions: [
    solution('calm', ['root']),
    solution('fixed', ['root'], { number: 2, state: 'adopted', decision: 'signed' }),
    solution('tried', ['root'], { number: 3, state: 'testing' }),
    solution('ready', ['root'], { number: 4, state: 'shaped' }),
    solution('sure', ['root'], { number: 5, state: 'proven' }),
  ],
  experiments: [
    experiment('trial', ['tried']),
    experiment('proof', ['sure'], { number: 2, outcome: 'confirmed' }),
  ],
  decisions: [{ id: 'signed', number: 7, title: 'Signed', status: 'accepted', date: TODAY, body: '' }],
}
const connect = () => connectAgent({ scopes: { sales: SALES, 'sales/shop': { causes: [cause('till')] } } })

test.each<[ToolName, object, object]>([
  [
    'observation.record',
    { title: ' Late letters ', where: 'Depot', by: 'Ada', bright: true },
    { label: 'OB-0003', title: 'Late letters', tone: 'bright', date: TODAY, recordedBy: undefined },
  ],
  ['observation.update', { id: 'OB-0001', where: 'Desk', about: ['crm'] }, { where: 'Desk', about: ['crm'] }],
  ['observation.seen', { id: 'late' }, { seen: 3 }],
  ['observation.archive', { id: 'late' }, { archived: true }],
  ['observation.note', { id: 'slow', reason: 'Known' }, { noted: true }],
  ['observation.remove', { id: 'late' }, { label: 'OB-0001', removed: true }],
  [
    'observation.merge',
    { into: 'late', absorb: [{ id: 'OB-0002' }, { id: 'slow' }], values: { title: 'Both' } },
    { title: 'Both', seen: 3, absorbed: [{ label: 'OB-0002' }] },
  ],
  [
    'cause.add',
    {
      title: 'Haste',
      body: PROOF,
      state: 'verified',
      explains: [{ id: 'OB-0002' }, { id: 'till', scope: 'sales/shop', strength: 'weak' }],
    },
    { label: 'CA-0004', state: 'verified', explains: [{ id: 'slow' }, { id: 'till', scope: 'sales/shop' }] },
  ],
  ['cause.update', { id: 'other', root: true }, { label: 'RC-0003' }],
  ['cause.link', { id: 'other', explains: 'slow' }, { explains: [{ label: 'OB-0002' }] }],
  ['cause.unlink', { id: 'rush', explains: 'OB-0001' }, { explains: [] }],
  ['cause.remove', { id: 'RC-0002' }, { removed: true }],
  [
    'solution.propose',
    { title: 'Slow down', addresses: [{ id: 'RC-0002' }] },
    { state: 'idea', label: 'SO-0006' },
  ],
  [
    'solution.update',
    { id: 'calm', benefit: 'large', noneKnown: true },
    { benefit: 'large', noneKnown: true },
  ],
  [
    'solution.address',
    { id: 'tried', cause: 'root', strength: 'weak' },
    { addresses: [{ strength: 'weak' }] },
  ],
  ['solution.unaddress', { id: 'fixed', cause: 'root' }, { addresses: [] }],
  ['solution.move', { id: 'tried', to: 'shaped' }, { state: 'shaped' }],
  ['solution.waive', { id: 'calm', reason: 'Small' }, { waived: 'Small' }],
  ['solution.drop', { id: 'calm', note: 'No' }, { state: 'dropped' }],
  [
    'solution.decide',
    { id: 'calm' },
    { decision: { label: 'ADR-0008' }, proposed: { label: 'ADR-0008', status: 'proposed' } },
  ],
  ['solution.plan', { id: 'fixed' }, { plan: { label: 'TR-0001' }, started: { status: 'draft' } }],
  ['solution.remove', { id: 'tried' }, { removed: true }],
  [
    'experiment.plan',
    { title: 'Try', hypothesis: 'It works', tests: ['SO-0004'], strength: { ready: 'strong' } },
    { label: 'EX-0003', from: TODAY, tests: [{ id: 'ready', strength: 'strong', state: 'testing' }] },
  ],
  [
    'experiment.update',
    { id: 'trial', from: '2026-04-01', measure: 'Days' },
    { from: '2026-04-01', measure: 'Days' },
  ],
  ['experiment.conclude', { id: 'trial', outcome: 'running' }, { outcome: 'running', from: TODAY }],
  ['experiment.conclude', { id: 'proof', outcome: 'running' }, { proofWithdrawn: ['SO-0005'] }],
  ['experiment.remove', { id: 'EX-0001' }, { removed: true }],
])('%s changes the scope in one step, and tells what became of it', async (tool, args, said) => {
  const { change } = await connect()
  expect(await change(tool, args)).toMatchObject(JSON.parse(JSON.stringify(said)) as object)
})

test.each<[ToolName, object, string, RegExp]>([
  [
    'observation.record',
    { title: 'x', where: 'x', by: 'x', date: '2026-05-05' },
    'agent.badArguments',
    /future/,
  ],
  ['observation.record', { title: 'x', where: 'x', by: '' }, 'agent.badArguments', /"by" is required/],
  ['observation.update', { id: 'late', date: '2030-01-01' }, 'agent.badArguments', /future/],
  ['observation.update', { id: 'late', about: ['nothing'] }, 'agent.unknownId', /element nothing/],
  ['observation.seen', { id: 'late', date: '2020-01-01' }, 'agent.badArguments', /before it was first seen/],
  ['observation.merge', { into: 'late', absorb: [] }, 'merge.nothing', /^/],
  ['observation.merge', { into: 'late', absorb: [{ id: 'gone' }] }, 'agent.unknownId', /gone in sales/],
  [
    'observation.merge',
    { into: 'late', absorb: [{ id: 'slow' }], links: [{ key: 'x' }] },
    'agent.badArguments',
    /no link/,
  ],
  ['cause.add', { title: 'x', state: 'verified' }, 'agent.badArguments', /CA-0004 cannot be verified/],
  ['cause.add', { title: 'x', explains: [{ id: 'root' }] }, 'agent.badArguments', /RC-0002 is a root cause/],
  [
    'cause.add',
    { title: 'x', explains: [{ id: 'x', scope: '' }] },
    'agent.badArguments',
    /x in the organisation: .* never one of its own/,
  ],
  ['cause.link', { id: 'rush', explains: 'rush' }, 'agent.badArguments', /explain itself/],
  ['cause.update', { id: 'rush', root: true }, 'agent.badArguments', /explained by RC-0002 root/],
  ['cause.update', { id: 'root', root: false }, 'agent.badArguments', /addressed by SO-0001/],
  ['cause.update', { id: 'root', title: 'root' }, 'agent.badArguments', /nothing changed/],
  [
    'solution.propose',
    { title: 'x', addresses: [{ id: 'rush' }] },
    'agent.badArguments',
    /RC-0002 explains it/,
  ],
  ['solution.address', { id: 'tried', cause: 'other' }, 'agent.badArguments', /SO-0003 is testing/],
  ['solution.move', { id: 'calm', to: 'shaped' }, 'agent.badArguments', /benefit, cost/],
  ['solution.move', { id: 'fixed', to: 'proven' }, 'agent.badArguments', /supersede ADR-0007/],
  ['solution.move', { id: 'calm', to: 'testing' }, 'agent.badArguments', /one step at a time/],
  ['solution.drop', { id: 'fixed', note: '' }, 'agent.badArguments', /supersede its decision/],
  ['solution.decide', { id: 'fixed' }, 'agent.badArguments', /already rests on signed/],
  ['solution.plan', { id: 'calm' }, 'agent.badArguments', /builds an adopted/],
  [
    'experiment.plan',
    { title: 'x', hypothesis: 'x', tests: ['sure'] },
    'agent.badArguments',
    /back to testing first/,
  ],
  [
    'experiment.plan',
    { title: 'x', hypothesis: 'x', tests: ['tried'], to: '2020-01-01' },
    'agent.badArguments',
    /before it starts/,
  ],
  [
    'experiment.update',
    { id: 'trial', strength: { calm: 'weak' } },
    'agent.badArguments',
    /does not test SO-0001/,
  ],
  [
    'experiment.conclude',
    { id: 'trial', outcome: 'confirmed' },
    'agent.badArguments',
    /start it \(running\)/,
  ],
  ['observation.move', { id: 'late', to: 'nowhere' }, 'move.unknownScope', /nowhere/],
  ['observation.move', { id: 'late', to: 'sales' }, 'move.sameScope', /OB-0001/],
])('%s with %j is refused, and told what would be right', async (tool, args, key, detail) => {
  const { call, model } = await connect()
  const before = model()
  const said = await call(tool, args)
  expect(said).toMatchObject({ refusal: key })
  expect(said['detail'] ?? '').toMatch(detail)
  expect(model()).toBe(before)
})

test('a cause that is removed is no longer addressed', async () => {
  const { change, model } = await connect()
  await change('cause.remove', { id: 'root' })
  expect(model().solutions?.every(({ addresses }) => addresses.length === 0)).toBe(true)
})

test('a merge and a move over several scopes are planned first, and then land in all of them', async () => {
  const scopes = { sales: SALES, 'sales/shop': { observations: [observation('queue', { number: 4 })] } }
  const { call, model, stored } = await connectAgent({ scopes })
  const merge = { into: 'late', absorb: [{ id: 'OB-0004', scope: 'sales/shop' }] }
  expect(await call('merge.plan', { kind: 'observation', ...merge })).toMatchObject({
    writes: ['sales', 'sales/shop'],
    elsewhere: true,
    commentsNotCounted: ['sales/shop'],
  })
  expect(await call('observation.merge', merge)).toMatchObject({
    label: 'OB-0001',
    changed: ['sales/shop', 'sales'],
  })
  expect(model().observations?.[0]).toMatchObject({ seen: 3 })
  expect((await stored('sales/shop')).model.observations).toMatchObject([{ history: [{ kind: 'merged' }] }])

  const move = { id: 'late', to: 'care' }
  expect(await call('move.plan', move)).toMatchObject({
    label: 'OB-0001',
    cut: [{ cause: { label: 'CA-0001' }, solutions: expect.any(Array) as object }],
  })
  expect(await call('observation.move', move)).toMatchObject({ scope: 'care', from: { label: 'OB-0001' } })
  expect((await stored('care')).model.observations).toMatchObject([{ id: 'late', seen: 3 }])
})

test('where only the open scope can be written, a merge that reaches out is refused', async () => {
  const scopes = { sales: SALES, 'sales/shop': { observations: [observation('queue')] } }
  const merge = { into: 'late', absorb: [{ id: 'queue', scope: 'sales/shop' }] }
  const alone = await connectAgent({ scopes, session: { landAnalysis: undefined as never } })
  expect(await alone.call('observation.merge', merge)).toMatchObject({ refusal: 'agent.scopeNotOpen' })
  expect(await alone.call('observation.move', { id: 'late', to: 'care' })).toMatchObject({
    refusal: 'agent.scopeNotOpen',
  })
  const script = await connectAgent({ scopes, session: { inScript: true } })
  expect(await script.call('observation.merge', merge)).toMatchObject({ refusal: 'agent.notInScript' })
})

test('lists show what stands, and what was put away only when asked', async () => {
  const { call } = await connectAgent({
    scopes: {
      sales: {
        ...SALES,
        observations: [
          ...SALES.observations,
          observation('old', { number: 3, archived: true }),
          observation('twin', { number: 4, history: [{ date: TODAY, kind: 'merged', id: 'late' }] }),
        ],
      },
      'sales/shop': { observations: [observation('queue', { by: { person: 'p0' } })] },
    },
    people: [{ id: 'p0', name: 'Ada Quist' }],
    session: { me: () => 'p0' },
  })
  const ids = async (tool: ToolName, args: object, list: string) =>
    ((await call(tool, args))[list] as { readonly id: string }[]).map(({ id }) => id)
  const seen = (args: object) => ids('observations.list', args, 'observations')
  expect(await seen({})).toEqual(['late', 'slow'])
  expect(await seen({ includeMerged: true, includeArchived: true })).toHaveLength(4)
  expect(await seen({ analysed: false, below: true })).toEqual(['slow', 'queue'])
  expect(await seen({ recordedBy: 'me', below: true })).toEqual(['queue'])
  expect(await ids('causes.list', { root: true }, 'causes')).toEqual(['root'])
  expect(await ids('solutions.list', { phase: 'dropped' }, 'solutions')).toEqual([])
  expect(await ids('solutions.list', { causeId: 'CA-0002' }, 'solutions')).toHaveLength(5)
  expect(await ids('experiments.list', { solutionId: 'SO-0003' }, 'experiments')).toEqual(['trial'])
  expect(await call('cause.read', { id: 'CA-0002' })).toMatchObject({
    id: 'root',
    label: 'RC-0002',
    body: '',
  })
  expect(await call('solution.read', { id: 'calm' })).toMatchObject({
    alternatives: [{ id: 'fixed' }, { id: 'tried' }, { id: 'ready' }, { id: 'sure' }],
  })
  expect(await call('solutions.list', { causeId: 'gone' })).toEqual(refusal('agent.unknownId', 'cause gone'))
})

const TO_MERGE = {
  observations: [observation('late'), observation('slow', { number: 2 }), observation('lost', { number: 3 })],
  causes: [cause('rush', ['late']), cause('haste', [], { number: 2 })],
}

const principle = (id: string, number: number) => ({
  id,
  number,
  title: id,
  statement: id,
  aspects: [{ id: `${id}-a1`, number: 1, text: id, nature: 'design' }],
  lastAspect: 1,
  groups: [],
  regime: 'flexible',
  status: 'candidate',
})

test('what was merged or moved is history for an agent too, which is told where to go on', async () => {
  const { call, model } = await connectAgent({ scopes: { sales: TO_MERGE } })
  await call('observation.merge', { into: 'late', absorb: [{ id: 'slow' }] })
  await call('cause.merge', { into: 'rush', absorb: [{ id: 'haste' }] })
  await call('observation.move', { id: 'lost', to: 'care' })
  const before = model()
  const calls: [ToolName, object, string][] = [
    ['observation.seen', { id: 'slow' }, 'merge.merged'],
    ['observation.update', { id: 'lost', title: 'Other' }, 'move.moved'],
    ['observation.note', { id: 'lost', reason: 'Known' }, 'move.moved'],
    ['observation.archive', { id: 'slow' }, 'merge.merged'],
    ['comment.add', { about: { kind: 'observation', id: 'slow' }, body: 'Still?' }, 'merge.merged'],
    ['comment.add', { about: { kind: 'observation', id: 'lost' }, body: 'Still?' }, 'move.moved'],
    ['cause.update', { id: 'haste', title: 'Other' }, 'merge.merged'],
    ['cause.link', { id: 'rush', explains: 'slow' }, 'merge.merged'],
  ]
  for (const [tool, args, key] of calls) {
    expect({ tool, ...(await call(tool, args)) }).toMatchObject({ tool, refusal: key })
  }
  expect(model()).toBe(before)
})

test('a record on which the person is writing is neither merged away nor moved', async () => {
  const shop = { observations: [observation('queue', { number: 4 })] }
  const principles = ['one', 'two'].map((id, at) => principle(id, at + 1))
  const agent = await connectAgent({ scopes: { sales: { ...TO_MERGE, principles }, 'sales/shop': shop } })
  agent.now.isWriting = true
  agent.now.screen = { open: { path: 'sales', name: 'Sales' }, page: { page: 'observations', id: 'slow' } }
  const refused = { refusal: 'agent.draftOpen' }
  const into = (id: string, scope: string) => ({
    into: id,
    intoScope: scope,
    absorb: [{ id: 'slow', scope: 'sales' }],
  })
  expect(await agent.call('observation.merge', into('late', 'sales'))).toMatchObject(refused)
  expect(await agent.call('observation.merge', into('queue', 'sales/shop'))).toMatchObject(refused)
  expect(await agent.call('observation.move', { id: 'slow', to: 'care' })).toMatchObject(refused)
  expect(await agent.call('observation.move', { id: 'lost', to: 'care' })).toMatchObject({ scope: 'care' })

  agent.now.screen = { open: { path: 'sales', name: 'Sales' }, page: { page: 'principles', id: 'two' } }
  expect(await agent.call('principle.merge', { into: 'one', from: ['two'] })).toMatchObject(refused)
})

test('a merge over several scopes answers the record as it stands afterwards', async () => {
  const scopes = {
    sales: { causes: [cause('late', [])] },
    'sales/shop': { causes: [cause('slow', [], { number: 4 })] },
  }
  const agent = await connectAgent({ scopes })
  const said = await agent.call('cause.merge', {
    into: 'late',
    absorb: [{ id: 'slow', scope: 'sales/shop' }],
    values: { title: 'Joined' },
  })
  expect(agent.model().causes?.[0]).toMatchObject({ title: 'Joined' })
  expect(said).toMatchObject({ label: 'CA-0001', title: 'Joined' })
})
