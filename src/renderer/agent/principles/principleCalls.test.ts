/*
 * Runs the principle, aspect, group and citation calls through a connected agent, and checks both
 * the answer and the model that results. The agent works in the scope sales, with one scope above
 * it and care beside it. Each test connects an agent of its own, so changes do not carry over.
 * Where a refusal is expected the tests use call and compare the whole answer; change serves the
 * calls that should go through.
 */
import { expect, test } from 'vitest'

import { connectAgent, refusal, TODAY } from '../../../../test/drivers/agentDriver.ts'

/**
 * The id has the same form that aspectId builds, so added aspects line up with these.
 */
const aspect = (principle: string, number: number) => ({
  id: `${principle}-a${number}`,
  number,
  text: `Claim ${number}`,
  nature: 'design',
})
/**
 * The extra fields are spread last, so they override the defaults.
 */
const principle = (id: string, more: object = {}) => ({
  id,
  number: 1,
  title: id,
  statement: id,
  aspects: [aspect(id, 1)],
  lastAspect: 1,
  groups: [],
  regime: 'flexible',
  status: 'candidate',
  ...more,
})
/**
 * In each of these the element "crm" supports the principle; only the scope and id of the
 * principle differ.
 */
const citation = (scope: string, id: string) => ({
  id: `cites-${id}`,
  about: { kind: 'element', id: 'crm' },
  principle: { scope, id },
  stance: 'supports',
  on: TODAY,
})
/**
 * The tests lean on these details: "open" has the highest number, 4; "agreed" is accepted and has
 * one aspect but lastAspect 3; "gone" is merged; care cites "cited" in sales, and sales cites its
 * own "agreed".
 */
const scopes = {
  '': { principles: [principle('above')] },
  care: { principles: [principle('beside')], citations: [citation('sales', 'cited')] },
  sales: {
    principleGroups: [
      { id: 'g1', name: 'Build' },
      { id: 'g2', name: 'Run' },
    ],
    principles: [
      principle('open', { groups: ['g1', 'g2'], number: 4 }),
      principle('agreed', { status: 'accepted', acceptedOn: '2026-01-01', lastAspect: 3 }),
      principle('cited'),
      principle('gone', { mergedInto: 'open' }),
    ],
    citations: [citation('sales', 'agreed')],
  },
}
const connect = () => connectAgent({ scopes })
type Agent = Awaited<ReturnType<typeof connect>>

/**
 * Reads the model anew at each call, so it shows the principle as it is after the latest change.
 */
const held = (agent: Agent, id: unknown) => agent.model().principles?.find((each) => each.id === id)

test('a principle is added with its claims, and the groups that the scope lacks', async () => {
  const agent = await connect()
  const asked = { title: ' Own data ', statement: 'We own it', aspects: [' ', 'One source'] }
  const said = await agent.change('principle.add', {
    ...asked,
    groups: ['build', 'Data'],
    status: 'accepted',
  })
  // The highest number in sales is 4, so the new principle gets 5, and its title loses the spaces
  // around it.
  expect(said).toMatchObject({ number: 5, title: 'Own data' })
  const groups = agent.model().principleGroups
  // "build" finds "Build" whatever the case, so only "Data" is made.
  expect(groups?.map(({ name }) => name)).toEqual(['Build', 'Run', 'Data'])
  // The blank claim is dropped before numbering, which makes "One source" number 1 and not 2.
  expect(held(agent, said.id)).toMatchObject({
    aspects: [{ id: `${String(said.id)}-a1`, number: 1, text: 'One source', nature: 'design' }],
    lastAspect: 1,
    groups: ['g1', groups?.[2]?.id],
    acceptedOn: TODAY,
  })
})

test('what was agreed is given other words only with a reason', async () => {
  const agent = await connect()
  const words = { id: 'agreed', statement: 'Sharper' }
  // "agreed" is accepted, so a new statement without a note is refused.
  expect(await agent.call('principle.update', words)).toEqual(refusal('command.sharpenNote'))
  expect(await agent.change('principle.update', { ...words, note: 'Audit' })).toMatchObject({
    changed: ['statement'],
  })
  expect(held(agent, 'agreed')?.sharpened).toEqual([{ on: TODAY, note: 'Audit' }])
  await agent.change('principle.update', { id: 'agreed', status: 'retired', note: 'Not needed' })
  // Retiring changes no wording, so its note adds no second entry to sharpened.
  expect(held(agent, 'agreed')?.sharpened).toHaveLength(1)
})

test('an aspect never gets a number that was given before', async () => {
  const agent = await connect()
  const of = { principle: 'agreed', note: 'Audit' }
  // The list holds one aspect, but the count goes on from lastAspect 3.
  expect(await agent.change('aspect.add', { ...of, text: ' New ' })).toMatchObject({ number: 4 })
  await agent.change('aspect.update', { ...of, number: 4, nature: 'behaviour', signal: 'A count' })
  await agent.change('aspect.remove', { ...of, number: 1 })
  expect(held(agent, 'agreed')).toMatchObject({
    aspects: [{ id: 'agreed-a4', number: 4, text: 'New', nature: 'behaviour', signal: 'A count' }],
    lastAspect: 4,
  })
  // Number 4 is the only aspect left by now, and a principle may not lose its last one.
  expect(await agent.call('aspect.remove', { ...of, number: 4 })).toEqual(refusal('command.aspectsEmpty'))
})

test('the groups are set whole, and principles leave those that go', async () => {
  const agent = await connect()
  const groups = [{ name: 'New' }, { id: 'g2', name: 'Operate', description: 'Day to day' }]
  // "Build" is not in the new list and goes, while g2 is found by its id and keeps it under a new
  // name. "open" was in both, so it is left with g2.
  expect(await agent.change('principleGroups.set', { groups })).toMatchObject({
    groups: [{ name: 'New' }, { id: 'g2', name: 'Operate' }],
    removed: ['Build'],
    takenOff: ['open'],
  })
  expect(held(agent, 'open')?.groups).toEqual(['g2'])
})

test('a principle is related to one here or above, once in each way', async () => {
  const agent = await connect()
  const relate = (kind: string, to: object) => ({ id: 'open', kind, to })
  await agent.change('principle.relate', relate('refines', { scope: '', id: 'above' }))
  await agent.change('principle.relate', relate('tension', { id: 'agreed' }))
  // Saying the same relation again adds no second one but moves it behind the tension, as the
  // expected order shows.
  await agent.call('principle.relate', relate('refines', { scope: '', id: 'above' }))
  expect(held(agent, 'open')?.relations).toEqual([
    { kind: 'tension', to: { scope: 'sales', id: 'agreed' } },
    { kind: 'refines', to: { scope: '', id: 'above' } },
  ])
  await agent.change('principle.unrelate', relate('tension', { id: 'agreed' }))
  expect(held(agent, 'open')?.relations).toHaveLength(1)
})

test('principles are folded into one, with what this scope says of them', async () => {
  const agent = await connect()
  // The citation in care is only reported, while the one that sales holds of "agreed" is moved to
  // "open".
  expect(await agent.change('principle.merge', { into: 'open', from: ['agreed', 'cited'] })).toMatchObject({
    absorbed: ['agreed', 'cited'],
    citedElsewhere: [{ scope: 'care', principle: 'cited' }],
  })
  expect(held(agent, 'cited')?.mergedInto).toBe('open')
  expect(agent.model().citations?.[0]?.principle).toEqual({ scope: 'sales', id: 'open' })
})

test('a record cites a principle that is in force, and takes it back', async () => {
  const agent = await connect()
  const cite = { about: { kind: 'element', id: 'crm' }, stance: 'supports' }
  const { id } = await agent.change('citation.add', {
    ...cite,
    principle: { scope: '', id: 'above' },
    aspect: 1,
  })
  expect(agent.model().citations?.at(-1)).toMatchObject({ id, aspect: 1, on: TODAY })
  await agent.change('principle.uncite', { id })
  // Back to the one citation that the fixture starts with.
  expect(agent.model().citations).toHaveLength(1)

  const decision = await agent.change('decision.propose', { title: 'Buy it' })
  // The decision is named by its label, yet the answer has to give its id.
  const about = { kind: 'decision', id: decision.label }
  const principle = { id: 'open' }
  expect(await agent.change('citation.add', { about, principle, stance: 'supports' })).toMatchObject({
    about: { kind: 'decision', id: decision.id },
  })
})

const cite = { about: { kind: 'element', id: 'crm' }, stance: 'supports' }

// Each row gives a tool, its arguments, the key of the refusal and a pattern for its detail. The
// arguments are otherwise in order, so that the check meant is the one that refuses.
test.each([
  [
    'principle.add',
    { title: 'x', statement: 'y', aspects: [' '] },
    'agent.badArguments',
    /at least one aspect/,
  ],
  ['principle.update', { id: 'gone', title: 'x' }, 'agent.unknownId', /merged into open$/],
  ['principle.update', { id: 'open', title: ' ' }, 'agent.badArguments', /^nothing to change$/],
  ['principle.remove', { id: 'cited' }, 'agent.principleCited', /^cited in care$/],
  ['principle.merge', { into: 'open', from: ['open'] }, 'agent.badArguments', /does not absorb itself$/],
  [
    'principle.relate',
    { id: 'open', kind: 'refines', to: { id: 'open' } },
    'agent.badArguments',
    /relate to itself$/,
  ],
  [
    'principle.relate',
    { id: 'open', kind: 'refines', to: { scope: 'care', id: 'beside' } },
    'agent.badArguments',
    /in a scope above$/,
  ],
  [
    'principleGroups.set',
    { groups: [{ name: 'A' }, { name: 'a' }] },
    'agent.badArguments',
    /is listed twice$/,
  ],
  [
    'citation.add',
    { ...cite, principle: { scope: 'care', id: 'beside' } },
    'agent.badArguments',
    /does not hold here/,
  ],
  [
    'citation.add',
    { ...cite, principle: { id: 'open' }, aspect: 9 },
    'agent.badArguments',
    /has no aspect 9$/,
  ],
  [
    'citation.add',
    { ...cite, principle: { id: 'open' }, stance: 'holds' },
    'agent.badArguments',
    /that stance$/,
  ],
] as const)('%s %j is refused', async (tool, args, key, detail) => {
  const agent = await connect()
  expect(await agent.call(tool, args)).toEqual(refusal(key, expect.stringMatching(detail)))
})

test('a principle that nothing cites is removed, unless a scope could not be asked', async () => {
  const agent = await connect()
  await agent.change('principle.remove', { id: 'open' })
  expect(held(agent, 'open')).toBeUndefined()

  // The second agent starts from the same fixtures, so it has "open" again. Its index answers as
  // before, except that care counts as unread; with no known citation of "open", that alone has to
  // stop the removal.
  const { tree } = agent.session
  const unread = { ...tree, index: () => ({ ...tree.index(), unread: () => ['care'] }) }
  const blind = await connectAgent({ scopes, session: { tree: unread } })
  expect(await blind.call('principle.remove', { id: 'open' })).toEqual(refusal('agent.notAllRead', 'care'))
})
