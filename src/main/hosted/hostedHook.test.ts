import { createServer, type IncomingHttpHeaders, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { join } from 'node:path'

import { expect, onTestFinished, test } from 'vitest'

import type { WindowOptions } from '#desktop/runtime.ts'
import { hostWindow } from '#test/drivers/hostWindow.ts'
import { keptSecrets } from '#test/drivers/keptSecrets.ts'
import { filesIn, temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { onPageRequest } from '../requests/onPageRequest.ts'
import { hostedHook, type HostedHost } from './hostedHook.ts'

const SERVER = 'https://work.example'
const WELCOME = { type: 'welcome', protocol: 3, coreCommit: 'c0ffee', you: null }

interface Given {
  readonly files?: Record<string, string>
  readonly secrets?: Record<string, string>
  readonly development?: boolean
}

/** A host with the hook, whose windows go where the test sends them, and a page of it. */
async function connected({ files = {}, secrets: kept = {}, development = false }: Given = {}) {
  const userData = await temporaryFolder(files)
  const cookies = new Map<string, string>()
  const opened: { options: WindowOptions; window: ReturnType<typeof hostWindow>; loaded: string[] }[] = []
  const outside: string[] = []
  const sent: { headers: unknown } = { headers: undefined }
  let now = 0
  const runtime: HostedHost['runtime'] = {
    offerHeaders: (offer) => (sent.headers = offer?.headers),
    async open(options) {
      const loaded: string[] = []
      const window = hostWindow({ load: async (address) => void loaded.push(address) })
      opened.push({ options, window, loaded })
      return window
    },
    partition: () => ({
      cookie: async (origin) => cookies.get(origin),
      setCookie: async (origin, _, value) => void cookies.set(origin, value),
      removeCookie: async (origin) => void cookies.delete(origin),
      clearExcept: async () => {},
    }),
  }
  const hook = hostedHook({
    runtime,
    userData,
    development,
    ground: () => '#ffffff',
    openAddress: (address) => outside.push(address),
    now: () => now,
  })
  const secrets = keptSecrets(kept)
  hook.registerChannels({ onPageRequest, secrets })
  const moved: string[] = []
  const page = hostWindow({ load: async (address) => void moved.push(address) })
  return {
    ask: (request: string, ...args: unknown[]) => page.ask(`hook:hosted:${request}`, ...args),
    /** What a window does when its page wants to go somewhere. */
    go(address: string, at = opened.length - 1) {
      const { options, window } = opened[at]!
      window.emit(options.mayNavigate!(address) ? 'page' : 'open', address)
    },
    later: (ms: number) => (now += ms),
    hook,
    userData,
    cookies,
    opened,
    outside,
    sent,
    secrets,
    page,
    moved,
  }
}

test('the session of a sign-in goes along with requests, and never reaches the page', async () => {
  const host = await connected()
  expect(host.hook.origins()).toEqual([])
  await expect(host.ask('server', { origin: `${SERVER}/a` })).resolves.toEqual({
    origin: SERVER,
    reachable: false,
    recent: [SERVER],
  })
  expect(host.hook.origins()).toEqual([{ origin: SERVER }, { origin: 'wss://work.example' }])
  await expect(host.ask('server')).resolves.toMatchObject({ reachable: true })
  expect(host.sent.headers).toEqual({})

  const signedIn = host.ask('signIn', SERVER, { fresh: true })
  await expect
    .poll(() => host.opened[0]?.loaded)
    .toEqual([
      `${SERVER}/auth/login?returnTo=https%3A%2F%2Fwork.example%2Fauth%2Fdesktop-complete&prompt=select_account`,
    ])
  host.go('https://identity.example/')
  host.cookies.set(SERVER, 's-1')
  host.go(`${SERVER}/auth/desktop-complete?x`)
  await expect(signedIn).resolves.toBe(true)
  expect(host.sent.headers).toEqual({ 'X-Tolmar-Session': 's-1' })
  expect(host.cookies.size).toBe(0)

  const abandoned = host.ask('signIn', SERVER)
  await expect.poll(() => host.opened.length).toBe(2)
  host.opened[1]!.window.destroy()
  await expect(abandoned).resolves.toBe(false)
})

test('a server that turns a session down ends that one, not the one that came after it', async () => {
  const host = await connected({
    files: { 'hosted/server.json': JSON.stringify({ origin: SERVER }) },
    secrets: { [`hosted:${SERVER}:session`]: 's-1' },
  })
  await expect.poll(() => host.sent.headers).toEqual({ 'X-Tolmar-Session': 's-1' })
  host.later(60_000)
  const signedIn = host.ask('signIn', SERVER)
  await expect.poll(() => host.opened.length).toBe(1)
  host.cookies.set(SERVER, 's-2')
  host.go(`${SERVER}/auth/desktop-complete`)
  await signedIn

  await host.ask('signOut', SERVER, { refused: true })
  expect(host.sent.headers).toEqual({ 'X-Tolmar-Session': 's-2' })
  host.later(60_000)
  await host.ask('signOut', SERVER, { refused: true })
  expect(host.sent.headers).toEqual({})
  expect(host.cookies.size).toBe(0)
  await expect(host.secrets.read(`hosted:${SERVER}:session`)).resolves.toBeUndefined()
})

test('sessions that an earlier version kept in a file move to the store of the system', async () => {
  const name = `hosted:${SERVER}:session`
  const host = await connected({ files: { 'secrets.json': JSON.stringify({ [name]: 's-0', other: 7 }) } })
  await host.ask('server', { origin: SERVER })
  expect(host.sent.headers).toEqual({ 'X-Tolmar-Session': 's-0' })
  await expect(host.secrets.read(name)).resolves.toBe('s-0')
  expect(Object.keys(await filesIn(host.userData))).toEqual(['hosted/server.json'])
})

test('the last five servers are remembered, and one that is dropped is signed out of', async () => {
  const host = await connected({ secrets: { 'hosted:http://s6:session': 's-6' } })
  const named = [1, 2, 3, 4, 5, 6].map((each) => `http://s${each}`)
  for (const origin of named) await host.ask('server', { origin })
  const recent = named.toReversed().slice(0, 5)
  await expect(host.ask('server')).resolves.toEqual({ origin: 'http://s6', reachable: false, recent })
  await expect(host.ask('server', { drop: 'http://s1' })).resolves.toMatchObject({ origin: 'http://s6' })
  await expect(host.ask('server', { drop: 'http://s6' })).resolves.toEqual({
    reachable: false,
    recent: recent.slice(1),
  })
  await expect(host.secrets.read('hosted:http://s6:session')).resolves.toBeUndefined()
  await expect(host.ask('server', { forget: true })).resolves.toEqual({
    reachable: false,
    recent: recent.slice(1),
  })
})

test('an account page opens in one window, which ends by going back to the application', async () => {
  const host = await connected({ secrets: { [`hosted:${SERVER}:session`]: 's-1' } })
  const open = (url: string) => host.ask('openPage', { url })
  await expect(open(`${SERVER}/me`)).resolves.toBe(false)
  await host.ask('server', { origin: SERVER })
  for (const url of [
    `${SERVER}/api/tree`,
    `${SERVER}/mean`,
    'https://other.example/me',
    'https://a:b@work.example/me',
  ]) {
    await expect(open(url)).resolves.toBe(false)
  }
  await expect(open(`${SERVER}/me`)).resolves.toBe(true)
  await expect(open(`${SERVER}/admin/grants`)).resolves.toBe(true)
  expect(host.opened.map(({ loaded }) => loaded)).toEqual([[`${SERVER}/me`, `${SERVER}/admin/grants`]])
  expect(host.cookies.get(SERVER)).toBe('s-1')

  host.go(`${SERVER}/auth/login`)
  host.go('https://help.example/')
  host.go('http://other.example/')
  host.opened[0]!.window.emit('open', `${SERVER}/me`)
  expect(host.outside).toEqual(['https://help.example/', `${SERVER}/me`])

  host.go(`${SERVER}/?open=preferences#/-/plans?id=1`)
  expect(host.page.told).toEqual([['commands:command', { type: 'preferences' }]])
  expect(host.moved).toEqual(['app://local/#/-/plans?id=1'])
  expect(host.cookies.size).toBe(0)
  await expect(open(`${SERVER}/me`)).resolves.toBe(true)
  expect(host.opened).toHaveLength(2)
})

test('a window of a server closes whatever its page objects', async () => {
  const host = await connected({ secrets: { [`hosted:${SERVER}:session`]: 's-1' } })
  await host.ask('server', { origin: SERVER })
  await host.ask('openPage', { url: `${SERVER}/me` })
  const signedIn = host.ask('signIn', SERVER)
  await expect.poll(() => host.opened.length).toBe(2)
  for (const { window } of host.opened) window.emit('objection', { override: () => window.destroy() })
  await expect(signedIn).resolves.toBe(false)
  expect(host.cookies.size).toBe(0)
})

test('steps are kept by their key, and what does not read is put aside', async () => {
  const host = await connected({ files: { 'hosted/queue-1a47e90b.json': '{"pending": [' } })
  await expect(host.ask('queue', { key: 'abc' })).resolves.toEqual({ steps: [] })
  const steps = { pending: [1], resolutions: [] }
  await expect(host.ask('queue', { key: 'abc', steps })).resolves.toEqual({ steps })
  await expect(host.ask('queue', { key: 'abc' })).resolves.toEqual({ steps })
  await expect(filesIn(join(host.userData, 'hosted'))).resolves.toEqual({
    'queue-1a47e90b.json': JSON.stringify(steps),
    'queue-1a47e90b.json.unread': '{"pending": [',
  })
  await expect(host.ask('queue', { key: '' })).rejects.toThrow('the hosted queue is asked for by key')
  await expect(host.ask('queue', { key: 'abc', steps: null })).rejects.toThrow(
    'a queue is what the page keeps',
  )
})

test.each([
  { answers: [200, WELCOME], greeting: { welcome: WELCOME } },
  { answers: [200, { type: 'welcome' }], greeting: { refused: 'notAnEnvironment', status: 200 } },
  { answers: [200, null], greeting: { refused: 'notAnEnvironment', status: 200 } },
  { answers: [401, {}], greeting: { refused: 'auth' } },
  { answers: [409, { reason: 'core', sentence: 'Old.' }], greeting: { refused: 'core', sentence: 'Old.' } },
  { answers: [302, {}], greeting: { refused: 'notAnEnvironment', status: 302 } },
] as const)('a server that answers $answers is told as $greeting', async ({ answers, greeting }) => {
  const { origin, heard } = await serverAnswering((response) => {
    response.writeHead(answers[0], { location: 'http://elsewhere.invalid' }).end(JSON.stringify(answers[1]))
  })
  const host = await connected({ secrets: { [`hosted:${origin}:session`]: 's-1' } })
  const headers = { 'x-tolmar-dev-user': 'ada', cookie: 'a=b' }
  await expect(host.ask('hello', { origin, headers })).resolves.toEqual(greeting)
  expect(heard).toMatchObject([{ 'x-tolmar-session': 's-1' }])
  expect(heard[0]).not.toHaveProperty('x-tolmar-dev-user')
  expect(heard[0]).not.toHaveProperty('cookie')

  const development = await connected({ development: true })
  await development.ask('hello', { origin, headers })
  expect(heard[1]).toMatchObject({ 'x-tolmar-dev-user': 'ada' })
})

test('of an answer without end no more is read than a greeting holds: it would end the host', async () => {
  const { origin } = await serverAnswering((response) => {
    response.end(JSON.stringify(WELCOME).padEnd(2 ** 25))
  })
  const host = await connected()
  await expect(host.ask('hello', { origin })).resolves.toEqual({ refused: 'notAnEnvironment', status: 200 })
})

test('an address that is none and a server that is not there are told apart', async () => {
  const host = await connected()
  for (const origin of ['work', 'ftp://work', 'http://[::1]/', 7]) {
    await expect(host.ask('hello', { origin })).resolves.toEqual({ refused: 'notAnAddress' })
  }
  await expect(host.ask('hello', { origin: 'http://127.0.0.1:1' })).resolves.toEqual({
    refused: 'unreachable',
  })
})

async function serverAnswering(answer: (response: ServerResponse) => void) {
  const heard: IncomingHttpHeaders[] = []
  const server = createServer((request, response) => {
    heard.push(request.headers)
    answer(response)
  })
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening))
  onTestFinished(() => void server.close())
  return { origin: `http://127.0.0.1:${(server.address() as AddressInfo).port}`, heard }
}
