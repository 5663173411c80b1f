import { expect, test } from 'vitest'

import type { AgentSession } from '#renderer/agent/session/agentSession.ts'
import type { CodeToolName } from '#shared/agentTools/codeTools.ts'
import { connectAgent, refusal } from '#test/drivers/agentDriver.ts'
import { PATIENCE_MS } from '#test/drivers/patience.ts'
import { element } from '#test/drivers/smallRecords.ts'

import { jsonIn } from '../calls/jsonAnswer.ts'
import { codeMode } from './codeMode.ts'
import { quickjsSandbox } from './quickjsSandbox.ts'
import { runScript } from './runScript.ts'

async function connect(given: Parameters<typeof connectAgent>[0] = {}, cpuMs = PATIENCE_MS) {
  const agent = await connectAgent(given)
  const { shell, session } = agent
  const time = { now: 0 }
  const answer = codeMode({
    window: () => ({ shell, ...(given.open !== null && { session }) }),
    // On a busy machine a script that does a lot would run out of time first.
    sandbox: { run: (asked) => quickjsSandbox.run({ ...asked, limits: { ...asked.limits, cpuMs } }) },
    now: () => time.now,
  })
  const send = async (tool: CodeToolName, args: object): Promise<Record<string, unknown>> => {
    const said = await answer({ tool, args })
    return said.ok ? { ...jsonIn(said) } : refusal(said.refusal, said.detail)
  }
  return { ...agent, send, time }
}

const RENAME = `await bk.elements.update({ id: 'crm', name: 'Suite' }); return (await bk.elements.describe({ id: 'crm' })).name`

test('a query joins what it reads, in any scope, and changes nothing', async () => {
  const { send, model } = await connect()
  const script = `
    const here = await bk.elements.list({ kind: 'application', fields: ['name'] })
    const there = await bk.in('care').elements.list({ kind: 'application' })
    return [...here.elements, ...there.elements].map(({ name }) => name)`
  expect(await send('query', { script })).toEqual({ result: ['crm', 'shop', 'desk'], calls: 2 })
  expect(await send('query', { script: '' })).toEqual({ result: null, calls: 0 })
  const before = model()
  expect(await send('query', { script: RENAME })).toMatchObject({
    refusal: 'agent.scriptFailed',
    detail: expect.stringContaining('a query only reads'),
  })
  expect(model()).toBe(before)
})

test('a script that ends at a refusal says at which of its calls', async () => {
  const { send } = await connect()
  const script = `for (const id of ['crm', 'gone']) await bk.elements.describe({ id })`
  expect(await send('query', { script })).toEqual(
    refusal('agent.scriptFailed', 'Refusal: element gone (call 2, elements.describe)'),
  )
})

test('without an open scope a query reads the scope that it names', async () => {
  const { send } = await connect({ open: null })
  const script = 'return (await bk.elements.list()).elements.length'
  expect(await send('query', { script, scope: 'care' })).toMatchObject({ result: 2 })
  expect(await send('simulate', { script: `return bk.elements.add({ name: 'x' })` })).toMatchObject({
    detail: expect.stringContaining('only the home of the organisation is up'),
  })
})

test('a simulation sees its own changes, and lands them once, as one step', async () => {
  const { send, element: held, session, person } = await connect()
  const tried = await send('simulate', { script: RENAME })
  expect(tried).toMatchObject({
    result: 'Suite',
    scopes: [{ scope: 'sales', writes: 1, counts: { changed: 1 } }],
    steps: [{ n: 1, call: 'elements.update', answer: { id: 'crm' } }],
    refusals: [],
    calls: 2,
  })
  expect(held('crm')?.name).toBe('crm')

  expect(await send('run', { token: tried.token })).toMatchObject({ landed: [{ scope: 'sales', writes: 1 }] })
  expect(held('crm')?.name).toBe('Suite')
  expect(session.history()).toMatchObject([{ origin: 'agent' }])
  person.undo()
  expect(held('crm')?.name).toBe('crm')
  expect(await send('run', { token: tried.token })).toEqual(refusal('agent.unknownSimulation'))
})

test.each([
  {
    what: 'somebody has changed the scope since',
    meanwhile: ({ person }: Agent) => person.dispatch({ type: 'element.delete', id: 'shop' }),
    refused: 'agent.stale',
  },
  {
    what: 'it is too old',
    meanwhile: ({ time }: Agent) => (time.now = 15 * 60_000),
    refused: 'agent.unknownSimulation',
  },
  {
    what: 'the person has stopped the agent',
    meanwhile: ({ shell }: Agent) => shell.driving.end('person'),
    refused: 'agent.stopped',
  },
  {
    what: 'nothing may be changed any more',
    meanwhile: ({ now }: Agent) => (now.isReadOnly = true),
    refused: 'agent.readOnly',
  },
])('a simulation does not land when $what', async ({ meanwhile, refused }) => {
  const agent = await connect()
  const { token } = await agent.send('simulate', { script: RENAME })
  meanwhile(agent)
  expect(await agent.send('run', { token })).toMatchObject({ refusal: refused })
  expect(agent.element('crm')?.name).toBe('crm')
})
type Agent = Awaited<ReturnType<typeof connect>>

test('what a script makes has ids of its own, the same each time', async () => {
  const scopes = { sales: { elements: [element('crm')] }, care: { elements: [element('billing')] } }
  const { send } = await connect({ scopes })
  const script = `
    const made = [await bk.elements.add({ name: 'Billing' }), await bk.elements.add({ name: 'Billing' })]
    const plan = await bk.plans.create({ title: 'Go' })
    const line = await bk.connections.add({ sourceId: made[0].id, targetId: 'crm' })
    try { await bk.elements.add({ name: ' ' }) } catch {}
    return [...made, plan, line].map(({ id }) => id)`
  const tried = await send('simulate', { script })
  expect(tried).toMatchObject({ refusals: [{ n: 5, call: 'elements.add', refusal: 'agent.badArguments' }] })
  expect(tried.result).toEqual(['billing-2', 'billing-3', expect.any(String), expect.any(String)])
  expect((await send('simulate', { script })).result).toEqual(tried.result)
  expect(await send('discard', { token: tried.token })).toEqual({ discarded: true })
  expect(await send('run', { token: tried.token })).toEqual(refusal('agent.unknownSimulation'))
})

test.each([
  { script: 'for (;;) await bk.elements.add().catch(() => {})', limit: 'calls' },
  { script: 'return "x".repeat(300000)', limit: 'result' },
  { script: `return 1${' '.repeat(32_768)}`, limit: 'script' },
  { script: 'for (;;) {}', limit: 'cpu', cpuMs: 50 },
])('a script is stopped where it asks for too much: $limit', async ({ script, limit, cpuMs }) => {
  const { send } = await connect({}, cpuMs)
  expect(await send('query', { script })).toMatchObject({
    refusal: 'agent.scriptLimit',
    detail: expect.stringContaining(`(limit: ${limit})`),
  })
})

test('one script runs at a time, and what it threw is told in brief', async () => {
  const { send } = await connect()
  const [first, second] = await Promise.all([
    send('query', { script: `await bk.search({ query: 'crm' }); throw 'x'.repeat(5000)` }),
    send('query', { script: 'return 1' }),
  ])
  expect(first).toEqual(refusal('agent.scriptFailed', `${'x'.repeat(2000)}…`))
  expect(second).toMatchObject({ detail: expect.stringContaining('(limit: concurrent)') })
  expect(await send('query', { script: 'return 1' })).toMatchObject({ result: 1 })
})

test('a call takes only so much text', async () => {
  const { send } = await connect()
  const script = `return bk.search({ query: 'crm '.repeat(100000) }).catch(({ refusal }) => refusal)`
  expect(await send('query', { script })).toMatchObject({ result: 'agent.badArguments' })
})

test('a call that fails where it is answered is refused to the script', async () => {
  const kind = { call: () => Promise.reject(new Error('lost')), said: () => ({}) }
  const script = 'return bk.search().catch(({ refusal }) => refusal)'
  expect(jsonIn(await runScript({ script }, kind, quickjsSandbox))).toEqual({ result: 'agent.failed' })
})

test('a plain tool is called by its own name, and lands at once', async () => {
  const { send, element: held } = await connect()
  await send('call', { tool: 'element.update', args: { id: 'crm', name: 'Suite' } })
  expect(held('crm')?.name).toBe('Suite')
  expect(await send('call', { tool: 'query' })).toMatchObject({ refusal: 'agent.badArguments' })
})

test('a simulation that brings a view on screen answers once that is laid out', async () => {
  const agent = await connectAgent({
    session: {
      renderer: {
        async show(id: string) {
          await Promise.resolve()
          agent.session.dispatch({ type: 'board.set', diagramId: id, patch: { needsLayout: undefined } })
        },
        selected: () => undefined,
      } as unknown as NonNullable<AgentSession['renderer']>,
    },
  })
  const answer = codeMode({
    window: () => ({ shell: agent.shell, session: agent.session }),
    sandbox: {
      run: (asked) => quickjsSandbox.run({ ...asked, limits: { ...asked.limits, cpuMs: PATIENCE_MS } }),
    },
  })
  const send = async (tool: string, args: object) =>
    jsonIn(await answer({ tool, args })) as Record<string, unknown>
  const script = `return bk.diagrams.create({ kind: 'container', applicationId: 'crm' })`
  const { token } = await send('simulate', { script })
  const { landed } = await send('run', { token })
  const { activeDiagramId, session } = agent
  expect(session.indexed().diagrams.get(activeDiagramId())?.needsLayout).toBeUndefined()
  expect(landed).toMatchObject([{ revision: session.revision() }])
})
