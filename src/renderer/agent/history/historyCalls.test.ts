import { expect, test } from 'vitest'

import { connectAgent, refusal } from '#test/drivers/agentDriver.ts'

import type { RendererOperations } from '../session/rendererOperations.ts'

const ORIGINS = {
  agent: { origin: 'agent' },
  across: { origin: 'agent', barrier: 'shell.acrossBarrier' },
  person: {},
} as const

/** The small organisation, in which an agent in its session and others have renamed the shop, the oldest first. */
async function renamedBy(...authors: readonly ('remote' | keyof typeof ORIGINS)[]) {
  const agent = await connectAgent()
  await agent.call('session.start')
  for (const [at, author] of authors.entries()) {
    const command = { type: 'element.update', id: 'shop', patch: { name: `${at}` } }
    if (author === 'remote') agent.person.steps.applyExternal(command, { by: 'Bo', via: 'Scribe' })
    else agent.person.dispatch({ ...command, ...ORIGINS[author] })
  }
  return { ...agent, name: () => agent.element('shop')?.name }
}

test.each([
  { history: ['remote'], args: {}, answer: refusal('agent.badArguments', 'nothing to undo') },
  { history: [], args: { session: true }, answer: refusal('agent.badArguments', 'nothing to undo') },
  { history: ['agent', 'person'], args: {}, answer: refusal('agent.notYours') },
  { history: ['agent', 'person'], args: { session: true }, answer: { refusal: 'agent.notYours' } },
  { history: ['across'], args: {}, answer: { refusal: 'gesture.barrier' } },
  { history: ['across'], args: { session: true }, answer: { refusal: 'gesture.barrier' } },
] as const)('after $history, undo with $args takes nothing back', async ({ history, args, answer }) => {
  const { call, session } = await renamedBy(...history)
  const before = session.revision()
  expect(await call('undo', args)).toMatchObject(answer)
  expect(session.revision()).toBe(before)
})

test('an agent takes back its newest steps, and stops at a person’s', async () => {
  const { call, name } = await renamedBy('person', 'agent', 'agent')
  const said = await call('undo', { steps: 3 })
  expect(said).toMatchObject({ stopped: "the next step is a person's" })
  expect(said.undone).toHaveLength(2)
  expect(name()).toBe('0')
})

test('a step that did not go back is not told as undone', async () => {
  const { call, session } = await renamedBy('agent')
  session.undo = () => {}
  expect(await call('undo')).toEqual(refusal('agent.stale', 'the newest step no longer applies'))
})

test('an agent takes nothing back on which the person is writing', async () => {
  let selected = ''
  const renderer = { selected: () => selected } as RendererOperations
  const { call, now } = await connectAgent({ session: { renderer } })
  selected = String((await call('element.add', { name: 'New' })).id)
  now.isWriting = true
  for (const args of [{}, { session: true }]) {
    expect(await call('undo', args)).toMatchObject({ refusal: 'agent.draftOpen' })
  }
  now.isWriting = false
  expect((await call('undo')).undone).toHaveLength(1)
})

test('all that a driving session did goes back as one step, also once it has ended', async () => {
  const { call, person, name } = await renamedBy('person')
  for (const next of ['One', 'Two', 'Three']) await call('element.update', { id: 'shop', name: next })
  await call('session.end')
  await call('session.end')
  const said = await call('undo', { session: true })
  expect(said).toMatchObject({ asOneStep: true })
  expect(said.undone).toHaveLength(3)
  expect(name()).toBe('0')
  person.redo()
  expect(name()).toBe('Three')
})

test('the activity tells the newest step first, by whom it was', async () => {
  const { call } = await renamedBy('person', 'remote', 'agent')
  const { steps, total, next } = await call('activity.list', { limit: 2 })
  expect(steps).toMatchObject([
    { by: 'agent', name: '1', to: '2', commands: 1 },
    { by: 'Bo', via: 'Scribe' },
  ])
  expect([total, typeof next]).toEqual([3, 'string'])
})
