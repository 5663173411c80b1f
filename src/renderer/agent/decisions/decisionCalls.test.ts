import { expect, test } from 'vitest'

import { startedEvaluation } from '#renderer/model/evaluations/evaluationCommands.ts'

import { connectAgent, refusal, TODAY } from '../../../../test/drivers/agentDriver.ts'

const BODY = `## Context and Problem Statement

Two shops.

## Considered Options

* Merge
* Keep both

## Decision Outcome

Chosen option: "Merge", since it is cheaper.

### Consequences

* Good, because there is one shop.
`
const decision = (id: string, status: string, more: object = {}) => ({
  id,
  number: 1,
  title: id,
  status,
  date: '2026-01-01',
  body: BODY,
  signers: [],
  ...more,
})
const principle = (id: string, more: object = {}) => ({
  id,
  number: 1,
  title: id,
  statement: id,
  aspects: [{ id: `${id}-a1`, number: 1, text: 'x', nature: 'design' }],
  lastAspect: 1,
  groups: [],
  regime: 'flexible',
  status: 'accepted',
  ...more,
})
const evaluation = { ...startedEvaluation({ scope: '', id: 'x' }, []), options: ['a', 'b'] }
const signed = { name: { person: 'p0' }, verdict: 'approved', signedAt: '2026-01-02', signedAs: 'Ann' }
const sales = {
  decisions: [
    decision('one', 'accepted', { number: 4 }),
    decision('two', 'accepted', { number: 5 }),
    decision('open', 'reviewing', {
      number: 6,
      supersedes: ['one', 'two'],
      signers: [signed],
      proposedBy: { person: 'p0' },
      chooses: { evaluation: evaluation.id, option: 'b' },
    }),
    decision('draft', 'proposed', { number: 7 }),
    decision('no', 'rejected', { number: 8, supersededBy: 'draft' }),
    decision('parted', 'reviewing', {
      number: 3,
      signers: [signed, { ...signed, name: 'Ben', verdict: 'rejected' }],
    }),
  ],
  evaluations: [evaluation],
  transitions: [{ id: 'plan', number: 3, title: 'Plan', status: 'draft', elements: [], decisions: ['one'] }],
}
const scopes = { sales, '': { principles: [principle('whole', { regime: 'fixed' }), principle('plain')] } }
const connect = () => connectAgent({ scopes, people: [{ name: 'Ann' }, { name: 'Bob' }] })
type Agent = Awaited<ReturnType<typeof connect>>

const held = (agent: Agent, id: unknown) => agent.model().decisions?.find((each) => each.id === id)

test('a decision is proposed from the template, under the next number, and linked to its plans', async () => {
  const agent = await connect()
  const signers = [{ name: { person: 'p1' }, role: ' CTO ', verdict: 'approved' }]
  const asked = { title: ' One shop ', subjectId: 'shop', signers, supersedes: ['one', 'ADR-0004'] }
  const planIds = ['TR-0003', 'plan']
  const said = await agent.change('decision.propose', { ...asked, planIds, proposedBy: 'The team' })
  expect(said).toMatchObject({ label: 'ADR-0009', status: 'proposed', plans: ['plan'] })
  expect(held(agent, said.id)).toMatchObject({
    title: 'One shop',
    date: TODAY,
    subjectId: 'shop',
    supersedes: ['one'],
    proposedBy: 'The team',
    signers: [{ name: { person: 'p1' }, role: 'CTO', verdict: 'approved', signedAs: 'Bob' }],
    body: expect.stringContaining('##'),
  })
  expect(agent.model().transitions?.[0]?.decisions).toEqual(['one', said.id])
})

test('an open decision changes, and what is not said stays', async () => {
  const agent = await connect()
  const said = await agent.change('decision.update', { id: 'ADR-0006', supersedes: [], proposedBy: null })
  expect(said.changed).toEqual(['supersedes', 'proposedBy', 'signers'])
  const { supersedes: _gone, proposedBy: _nobody, ...rest } = sales.decisions[2] as Record<string, unknown>
  expect(held(agent, 'open')).toEqual(rest)
})

test('accepting a decision supersedes what it replaces, and says what it chooses', async () => {
  const agent = await connect()
  expect(await agent.change('decision.transition', { id: 'open', status: 'accepted' })).toMatchObject({
    status: 'accepted',
    date: TODAY,
    superseded: ['one', 'two'],
    warning: expect.stringContaining('second reader'),
  })
  expect(held(agent, 'two')).toMatchObject({ status: 'superseded', supersededBy: 'open', date: TODAY })
  expect(agent.model().evaluations?.[0]).toMatchObject({ chosen: 'b', decidedBy: 'open' })
})

test('a decision that goes is nobody’s successor any more', async () => {
  const agent = await connect()
  await agent.change('decision.remove', { id: 'draft' })
  expect(held(agent, 'draft')).toBeUndefined()
  expect(held(agent, 'no')).not.toHaveProperty('supersededBy')
})

test('principles are cited in the same step, and alone also for a decision that is closed', async () => {
  const agent = await connect()
  const principles = [
    { id: 'plain', scope: '', stance: 'deviates', reason: 'Cost' },
    { id: 'whole', scope: '' },
  ]
  const { id, cited } = await agent.change('decision.propose', { title: 'New', principles })
  expect(cited).toMatchObject([
    { stance: 'deviates' },
    { principle: { scope: '', id: 'whole' }, stance: 'supports' },
  ])
  expect(agent.model().citations).toMatchObject([
    { about: { kind: 'decision', id }, reason: 'Cost', on: TODAY },
    { principle: { id: 'whole' } },
  ])
  await agent.change('decision.update', { id: 'one', principles: principles.slice(1) })
  expect(agent.model().citations).toHaveLength(3)

  const steps = agent.session.history().length
  const fixed = [...principles, { id: 'whole', scope: '', stance: 'deviates', reason: 'x' }]
  expect(await agent.call('decision.propose', { title: 'New', principles: fixed })).toEqual(
    refusal('agent.badArguments', expect.stringMatching(/^principles\[2\]: the principle is fixed/)),
  )
  expect(agent.session.history()).toHaveLength(steps)
})

test.each([
  ['decision.propose', { title: ' ' }, 'agent.badArguments', /must not be blank/],
  ['decision.propose', { title: 'x', subjectId: 'gone' }, 'agent.unknownId', /^element gone$/],
  ['decision.propose', { title: 'x', planIds: ['gone'] }, 'agent.unknownId', /^plan gone$/],
  [
    'decision.propose',
    { title: 'x', supersedes: ['draft'] },
    'agent.badArguments',
    /only an accepted record/,
  ],
  ['decision.propose', { title: 'x', signers: [{ name: '' }] }, 'agent.badArguments', /^signers\[0\]\.name/],
  ['decision.update', { id: 'one', title: 'x' }, 'agent.locked', /^one$/],
  ['decision.transition', { id: 'no', status: 'accepted' }, 'agent.locked', /^no$/],
  [
    'decision.transition',
    { id: 'draft', status: 'accepted' },
    'agent.badArguments',
    /only move to reviewing, rejected$/,
  ],
  ['decision.transition', { id: 'draft', status: 'rejected' }, 'agent.badArguments', /still needs: reason$/],
  ['decision.transition', { id: 'parted', status: 'accepted' }, 'agent.badArguments', /signer rejected it/],
  [
    'decision.transition',
    { id: 'one', status: 'superseded' },
    'agent.badArguments',
    /"supersededBy" is required/,
  ],
  ['decision.remove', { id: 'one' }, 'agent.locked', /^one$/],
] as const)('%s %j is refused', async (tool, args, key, detail) => {
  const agent = await connect()
  expect(await agent.call(tool, args)).toEqual(refusal(key, expect.stringMatching(detail)))
})
