import { expect, test } from 'vitest'

import { connectAgent, refusal } from '../../../../test/drivers/agentDriver.ts'

const comment = (id: string, by: string, more: object = {}) => ({
  id,
  about: { kind: 'cause', id: 'why' },
  by: { person: by },
  at: `2026-01-0${id.length}T10:00:00.000Z`,
  body: id,
  ...more,
})
const cause = (id: string, number: number) => ({
  id,
  number,
  title: id,
  state: 'assumed',
  body: '',
  explains: [],
})
const sales = {
  causes: [cause('why', 3), cause('twin', 4), cause('other', 4)],
  comments: [comment('q', 'p0'), comment('re', 'p1', { replyTo: 'q' })],
}
const connect = (session: NonNullable<Parameters<typeof connectAgent>[0]>['session'] = {}) =>
  connectAgent({
    scopes: { sales },
    people: [{ name: 'Ann' }, { name: 'Bob' }],
    session: { me: () => 'p0', ...session },
  })

const about = { kind: 'cause', id: 'RC-0003' }

test('a thread is read by either label of its record, and an answer to a reply goes under the same comment', async () => {
  const agent = await connect()
  const said = await agent.change('comment.add', { about, body: 'And then?', replyTo: 're' })
  expect(said).toMatchObject({ by: { person: 'p0' }, replyTo: 'q', via: 'Scribe' })
  expect(await agent.call('comments.list', { about: { kind: 'cause', id: 'CA-0003' } })).toMatchObject({
    about: { id: 'why', title: 'why' },
    count: 3,
    thread: [{ id: 'q', replies: [{ id: 're' }, { id: said.id }] }],
  })
  expect(await agent.call('comments.list')).toMatchObject({ total: 3, comments: [{ id: said.id }, {}, {}] })
})

test('a comment is edited by its author, and removed with a mark in its place', async () => {
  const agent = await connect()
  await agent.change('comment.update', { id: 'q', body: 'Why so?' })
  expect(agent.model().comments?.[0]).toMatchObject({ body: 'Why so?', edited: expect.any(String) })
  expect(await agent.call('comment.update', { id: 're', body: 'x' })).toMatchObject({
    refusal: 'agent.badArguments',
  })

  const said = await agent.change('comment.remove', { id: 're' })
  expect(said).toMatchObject({ removed: true })
  expect(said).not.toHaveProperty('body')
  expect(agent.model().comments?.[1]).toMatchObject({ body: '', removed: { by: { person: 'p0' } } })
  expect(await agent.call('comment.remove', { id: 're' })).toEqual(refusal('command.commentRemoved'))

  const reader = await connect({ mayModerate: () => false })
  expect(await reader.call('comment.remove', { id: 're' })).toMatchObject({ refusal: 'agent.mayNotModerate' })
})

test.each([
  [{ about: { kind: 'cause', id: 'CA-0004' }, body: 'x' }, 'agent.badArguments', /twin and other/],
  [{ about: { kind: 'cause', id: 'CA-0009' }, body: 'x' }, 'command.unknownRecord', /not in this scope$/],
  [{ about, body: ' ' }, 'agent.badArguments', /must not be blank$/],
  [{ about, body: 'x', replyTo: 'gone' }, 'agent.unknownId', /^comment gone$/],
] as const)('comment.add %j is refused', async (args, key, detail) => {
  const agent = await connect()
  expect(await agent.call('comment.add', args)).toEqual(refusal(key, expect.stringMatching(detail)))
})

test('nobody comments for a person whom the app does not know', async () => {
  const agent = await connect({ me: () => undefined })
  expect(await agent.call('comment.add', { about, body: 'x' })).toMatchObject({
    refusal: 'agent.badArguments',
  })
})

test('a record says how many comments there are about it', async () => {
  const agent = await connect()
  const element = { kind: 'element', id: 'crm' }
  expect(await agent.call('element.describe', { id: 'crm' })).not.toHaveProperty('comments')
  await agent.change('comment.add', { about: element, body: 'Whose?' })
  expect(await agent.call('element.describe', { id: 'crm' })).toMatchObject({ comments: 1 })
})

test('the changes to a record are those that its scope keeps', async () => {
  const plain = await connect()
  expect(await plain.call('changes.list', { about })).toMatchObject({ kept: false, changes: [] })
  const changes = [{ at: 0, by: 'Ann', what: 'renamed it' }]
  const agent = await connect({
    changesOf: async (record, elsewhere) => ({
      changes: record.id === 'why' && !elsewhere ? changes : [],
      more: true,
    }),
  })
  expect(await agent.call('changes.list', { about })).toMatchObject({
    about: { kind: 'cause', id: 'why' },
    kept: true,
    changes: [{ at: '1970-01-01T00:00:00.000Z', what: 'renamed it' }],
    more: true,
  })
  expect(await agent.call('changes.list', { about, scope: 'care' })).toMatchObject({ changes: [] })
})
