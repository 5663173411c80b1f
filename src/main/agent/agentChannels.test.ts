import { createServer, request } from 'node:http'
import type { AddressInfo } from 'node:net'

import { Client } from '@modelcontextprotocol/sdk/client/index.js'
import { StreamableHTTPClientTransport } from '@modelcontextprotocol/sdk/client/streamableHttp.js'
import { expect, onTestFinished, test } from 'vitest'

import type { AgentStatus } from '#bridge/channels/agent.ts'
import { type AgentAnswer, type AgentRequest, json } from '#shared/agentTools/agentAnswer.ts'
import { hostWindow } from '#test/drivers/hostWindow.ts'
import { keptSecrets } from '#test/drivers/keptSecrets.ts'
import { filesIn, temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { registerAgentChannels } from './agentChannels.ts'
import { MAX_BODY_BYTES } from './httpEndpoint.ts'

type Running = Exclude<AgentStatus, { readonly kind: 'off' }>

interface Given {
  readonly files?: Record<string, string>
  readonly secrets?: Record<string, string>
  /** What the page answers; nothing leaves the call waiting. */
  readonly answers?: (request: AgentRequest) => AgentAnswer | undefined
}

/** A host with one window, whose page answers what agents ask. */
async function host({ files = {}, secrets: kept = {}, answers = () => json({}) }: Given = {}) {
  const userData = await temporaryFolder(files)
  const secrets = keptSecrets(kept)
  const asked: AgentRequest[] = []
  const page = hostWindow({
    send(channel, request) {
      if (channel !== 'agent:request') return
      const call = request as AgentRequest
      asked.push(call)
      const answer = answers(call)
      if (answer) void page.ask('agent:answer', call.id, answer)
    },
  })
  const start = () => {
    const server = registerAgentChannels({ userData, version: '1.2.3', secrets })
    onTestFinished(() => server.stop())
    return server
  }
  const server = start()
  const configure = (patch: object) => page.ask('agent:configure', patch) as Promise<AgentStatus>
  return {
    page,
    asked,
    secrets,
    server,
    /** The next start of the application. */
    async again() {
      await server.stop()
      const next = start()
      await next.begin()
      return next.status()
    },
    configure,
    on: async () => (await configure({ enabled: true })) as Running,
    settings: async () => (await filesIn(userData))['mcp.json'],
    newToken: () => page.ask('agent:newToken') as Promise<AgentStatus>,
  }
}

/** The port it wanted: while the server is down for a moment, the system may give that to any other program. */
const wantedPort = ({ port, movedFrom = port }: Running) => movedFrom

const address = ({ port }: Running, path = '/mcp') => `http://127.0.0.1:${port}${path}`

function post(status: Running, body: string, path?: string) {
  const headers = { 'content-type': 'application/json', authorization: `Bearer ${status.token}` }
  return fetch(address(status, path), { method: 'POST', headers, body })
}

const said = (message: object) => JSON.stringify({ jsonrpc: '2.0', ...message })
const call = (id: unknown, name: string) => ({
  jsonrpc: '2.0',
  id,
  method: 'tools/call',
  params: { name, arguments: {} },
})

async function connect(status: Running) {
  const client = new Client({ name: 'Scribe', version: '7' })
  onTestFinished(() => client.close())
  const requestInit = { headers: { authorization: `Bearer ${status.token}` } }
  const transport = new StreamableHTTPClientTransport(new URL(address(status)), { requestInit })
  await client.connect(transport as Parameters<typeof client.connect>[0])
  return client
}

test('an agent finds the tools of the mode that the person chose, and a page answers its calls', async () => {
  const { on, configure, page, asked } = await host({
    answers: ({ tool, args }) =>
      tool === 'elements.list' ? json({ args }) : { ok: false, refusal: 'agent.badArguments', detail: 'no' },
  })
  await configure({ mode: 'both' })
  const client = await connect(await on())
  expect(client.getServerVersion()).toMatchObject({ version: '1.2.3' })
  expect(await page.ask('agent:status')).toMatchObject({
    kind: 'connected',
    client: { name: 'Scribe', version: '7' },
  })

  const listed = async () => (await client.listTools()).tools.map(({ name }) => name)
  expect(await listed()).toEqual(expect.arrayContaining(['element.add', 'query']))
  const { tools } = await client.listTools()
  const removing = tools.filter(({ annotations }) => annotations?.destructiveHint).map(({ name }) => name)
  expect(removing).toEqual(expect.arrayContaining(['scope.remove', 'batch', 'call', 'run']))
  expect(await client.callTool({ name: 'elements.list', arguments: { kind: 'unit' } })).toEqual({
    content: [{ type: 'text', text: '{"args":{"kind":"unit"}}' }],
  })
  expect(await client.callTool({ name: 'element.add' })).toEqual({
    content: [{ type: 'text', text: expect.stringMatching(/^agent\.badArguments: .+ \(no\)$/) }],
    isError: true,
  })
  expect(await client.listResources()).toEqual({ resources: [] })

  await configure({ mode: 'code', enabled: false })
  expect(await listed()).toHaveLength(6)
  const calls = asked.length
  expect(await client.callTool({ name: 'elements.list' })).toMatchObject({ isError: true })
  await configure({ mode: 'tools' })
  expect(await listed()).not.toContain('query')
  expect(await client.callTool({ name: 'query' })).toMatchObject({ isError: true })
  expect(asked).toHaveLength(calls)
})

test('nobody is answered without the token, and nothing but a message of the protocol', async () => {
  const { on, asked } = await host()
  const status = await on()
  const { token } = status
  const right = { authorization: `bearer   ${token}`, 'content-type': 'application/json; charset=utf-8' }
  const ping = said({ id: 1, method: 'ping' })
  const answered = async (init: RequestInit, path?: string) =>
    (await fetch(address(status, path), init)).status

  const cases: [RequestInit, number, string?][] = [
    [{ method: 'POST', headers: right, body: ping }, 200],
    [{ method: 'POST', headers: right, body: ping }, 404, '/mcp/'],
    [{ method: 'POST', body: ping }, 401],
    [{ method: 'POST', headers: { ...right, authorization: `Bearer ${token}0` }, body: ping }, 401],
    [{ method: 'POST', headers: { ...right, authorization: `Bearer ${'0'.repeat(48)}` }, body: ping }, 401],
    [{ method: 'DELETE' }, 401],
    // A page of the web asks this first, and then may send no token either.
    [{ method: 'OPTIONS', headers: { origin: 'https://elsewhere.example' } }, 401],
    [{ method: 'DELETE', headers: right }, 200],
    [{ headers: right }, 405],
    [{ method: 'POST', headers: { ...right, 'content-type': 'text/plain' }, body: ping }, 415],
    [{ method: 'POST', headers: right, body: ping.padEnd(MAX_BODY_BYTES) }, 200],
    [{ method: 'POST', headers: right, body: ping.padEnd(MAX_BODY_BYTES + 1) }, 413],
  ]
  for (const [init, expected, path] of cases) expect(await answered(init, path)).toBe(expected)
  expect(asked).toEqual([])
})

test('whoever has no token cannot fill the memory', async () => {
  const { port } = await (await host()).on()
  const held = () => process.memoryUsage().arrayBuffers
  const before = held()
  const unfinished = Buffer.alloc(MAX_BODY_BYTES - 1)
  const strangers = 80
  for (let sent = 0; sent < strangers; sent++) {
    const headers = { 'content-length': MAX_BODY_BYTES }
    const stranger = request({ port, path: '/mcp', method: 'POST', headers }).on('error', () => {})
    onTestFinished(() => void stranger.destroy())
    await new Promise((written) => stranger.write(unfinished, written))
  }
  // The server reads a little of each in every turn.
  for (let turn = 0; turn < 100; turn++) await new Promise(setImmediate)
  expect(held() - before).toBeLessThan((strangers * MAX_BODY_BYTES) / 2)
})

test.each([
  { what: 'no JSON', body: '', status: 400, answer: { id: null, error: { code: -32700 } } },
  { what: 'no message', body: '7', status: 400, answer: { id: null, error: { code: -32600 } } },
  {
    what: 'a list with one that is no message, of which none runs',
    body: JSON.stringify([call(1, 'elements.list'), {}]),
    status: 400,
    answer: { error: { code: -32600 } },
  },
  { what: 'an empty list', body: '[]', status: 202 },
  {
    what: 'a call that wants no answer, and is not made',
    body: JSON.stringify({ ...call(1, 'undo'), id: undefined }),
    status: 202,
  },
  {
    what: 'a list of calls',
    body: JSON.stringify([
      call(null, 'elements.list'),
      { jsonrpc: '2.0', method: 'notifications/initialized' },
    ]),
    status: 200,
    answer: [{ jsonrpc: '2.0', id: null, result: { content: [{ type: 'text', text: '{}' }] } }],
    calls: 1,
  },
  {
    what: 'an unknown method',
    body: said({ id: 1, method: 'constructor' }),
    status: 200,
    answer: { error: { code: -32601 } },
  },
  {
    what: 'a call of no tool',
    body: said({ id: 1, method: 'tools/call' }),
    status: 200,
    answer: { error: { code: -32602 } },
  },
  {
    what: 'a version that is not spoken',
    body: said({ id: 1, method: 'initialize', params: { protocolVersion: '1999-01-01' } }),
    status: 200,
    answer: { result: { protocolVersion: '2025-06-18' } },
  },
])('$what is answered with $status', async ({ body, status, answer, calls = 0 }) => {
  const { on, asked } = await host()
  const response = await post(await on(), body)
  expect(response.status).toBe(status)
  const text = await response.text()
  expect(text === '').toBe(answer === undefined)
  expect(JSON.parse(text || '{}')).toMatchObject(answer ?? {})
  expect(asked).toHaveLength(calls)
})

test('agents that number their calls alike each get their own answer, and only from the page that was asked', async () => {
  const { on, page, asked } = await host({ answers: () => undefined })
  const status = await on()
  const answers = ['one', 'two'].map(async (name) =>
    (await post(status, JSON.stringify(call(1, name)))).json(),
  )
  await expect.poll(() => asked.length).toBe(2)

  const stranger = hostWindow()
  for (const { id, tool } of asked.toReversed()) {
    await stranger.ask('agent:answer', id, json('forged'))
    await page.ask('agent:answer', id, { ok: true })
    await page.ask('agent:answer', id, json(tool))
  }
  const texts = (await Promise.all(answers)).map(({ id, result }) => [id, result.content[0].text])
  expect(texts).toEqual([
    [1, '"one"'],
    [1, '"two"'],
  ])
})

test('what an agent was given once works at every later start, until it is switched off', async () => {
  const { on, again, settings, secrets, configure } = await host()
  const first = await on()
  expect(first.token).toMatch(/^[\da-f]{48}$/)
  const next = (await again()) as Running
  const token = next.movedFrom === undefined ? next.token : first.token
  expect([token, wantedPort(next)]).toEqual([first.token, first.port])
  expect(await settings()).not.toContain(first.token)

  await configure({ enabled: false })
  expect(JSON.parse((await settings()) ?? '')).toEqual({ enabled: false })
  expect(await secrets.read('agent-token')).toBeUndefined()
  expect((await on()).token).not.toBe(first.token)
  expect(first).not.toHaveProperty('passing')
  secrets.write = async () => false
  expect(await on()).toMatchObject({ passing: true })
})

test('a token that an earlier version left in the file moves to where secrets are kept', async () => {
  const token = 'an older token of its own'
  const { again, settings, secrets } = await host({
    files: { 'mcp.json': JSON.stringify({ enabled: true, mode: 'tools', port: 0, token }) },
  })
  expect(await again()).toMatchObject({ token, mode: 'tools' })
  expect(await secrets.read('agent-token')).toBe(token)
  expect(await settings()).not.toContain(token)
})

test('the server moves where another program holds its port, and leaves the token that agents tell there', async () => {
  const other = createServer()
  await new Promise<void>((resolve) => other.listen(0, '127.0.0.1', resolve))
  onTestFinished(() => void other.close())
  const { port } = other.address() as AddressInfo
  const { again, settings, secrets } = await host({
    files: { 'mcp.json': JSON.stringify({ enabled: true, port }) },
    secrets: { 'agent-token': 'a token that agents have' },
  })
  const status = (await again()) as Running
  expect(status).toMatchObject({ kind: 'listening', movedFrom: port })
  expect(status.token).not.toBe('a token that agents have')
  expect(await secrets.read('agent-token')).toBe(status.token)
  expect(JSON.parse((await settings()) ?? '')).toMatchObject({ port: status.port })
})

test('a new token shuts out who has the old one, and answers the calls that wait', async () => {
  const { on, newToken, asked, server } = await host({ answers: () => undefined })
  const old = await on()
  const waiting = post(old, JSON.stringify([call(1, 'elements.list'), call(2, 'element.add')]))
  await expect.poll(() => asked.length).toBe(1)
  const now = (await newToken()) as Running
  const refusal = { result: { content: [{ text: expect.stringMatching(/^agent\.off/) }] } }
  expect(await (await waiting).json()).toMatchObject([refusal, refusal])
  expect(asked).toHaveLength(1)
  expect(wantedPort(now)).toBe(old.port)
  expect((await post({ ...now, token: old.token }, '[]')).status).toBe(401)
  expect((await post(now, '[]')).status).toBe(202)
  await server.stop()
  await expect(post(now, '[]')).rejects.toThrow('fetch failed')
})

test('presses that follow each other at once end as the last one says', async () => {
  const { configure, page } = await host()
  await Promise.all([true, true, false].map((enabled) => configure({ enabled })))
  expect(await page.ask('agent:status')).toEqual({ kind: 'off' })
})

test('without a window a call is refused at once', async () => {
  const { on, page } = await host()
  const status = await on()
  page.destroy()
  const answer = await post(status, JSON.stringify(call(1, 'elements.list')))
  expect(await answer.text()).toContain('no window')
})
