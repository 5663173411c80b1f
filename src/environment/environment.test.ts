import { once } from 'node:events'
import { type IncomingMessage, request } from 'node:http'

import { expect, test, vi } from 'vitest'

import { commandToWire } from '#renderer/model/allCommands/wireCommand.ts'
import type { Command } from '#renderer/model/commands/command.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import { vennmarkWater } from '#renderer/sources/examples/vennmarkWater.ts'
import { bringIn } from '#renderer/storage/workingFile/bringIn.ts'
import type { ClientFrame, ServerFrame } from '#shared/protocol/frames.ts'
import { COMPATIBILITY, PROTOCOL_VERSION } from '#shared/protocol/protocolVersions.ts'
import {
  AUTH_ROUTES,
  CONNECTION_HEADER,
  ROUTES,
  SESSION_HEADER,
  stepsRoute,
} from '#shared/protocol/routes.ts'
import { serverFrame } from '#shared/protocol/serverFrame.ts'
import { hostedServer, salesServer, signedInPage } from '#test/drivers/hostedServer.ts'
import { element } from '#test/drivers/smallRecords.ts'
import { addDuty } from '#test/drivers/storeContract.ts'
import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import type { Environment } from './environment.ts'

const greeting = { client: 'Test', protocol: PROTOCOL_VERSION, ...COMPATIBILITY }
const traceparent = `00-${'ab'.repeat(16)}-${'cd'.repeat(8)}-01`
const rename = (id: string, name: string): Command => ({ type: 'responsibility.update', id, patch: { name } })
const publish = (stepId: string, base: number, command: Command): ClientFrame => ({
  type: 'publish',
  scope: 'sales',
  stepId,
  base,
  command: commandToWire(command),
  at: 5,
  traceparent,
})

/** Somebody's connection, which greets the server and then says what it is told to. */
async function connected(environment: Environment, name: string) {
  const socket = new (signedInPage(environment, name).WebSocket)(
    `${environment.origin.replace('http', 'ws')}${ROUTES.stream}`,
  )
  const heard: ServerFrame[] = []
  const say = (frame: ClientFrame) => socket.send(JSON.stringify(frame))
  socket.addEventListener('message', ({ data }) => heard.push(serverFrame(JSON.parse(String(data)))!))
  const closed = new Promise((settle) => socket.addEventListener('close', settle))
  await new Promise((settle) => socket.addEventListener('open', settle))
  say({ type: 'hello', ...greeting })
  return {
    heard,
    say,
    closed,
    /** Waits for a frame that holds this. */
    hears: (wanted: object) =>
      vi.waitFor(() => expect(heard).toContainEqual(expect.objectContaining(wanted))),
  }
}

test('everybody who follows a scope hears its steps in one order', async () => {
  const { environment, duties } = await salesServer()
  const [ada, bo] = [await connected(environment, 'Ada'), await connected(environment, 'Bo')]
  await ada.hears({
    type: 'welcome',
    you: expect.objectContaining({ name: 'Ada' }),
    seq: { '': 0, sales: 1 },
  })

  ada.say({ type: 'subscribe', scope: 'sales', after: 1 })
  bo.say({ type: 'subscribe', scope: 'sales', after: 0 })
  await bo.hears({ type: 'step', seq: 1 })
  await ada.hears({ type: 'presence', names: ['Ada', 'Bo'] })
  bo.say(publish('one', 1, rename('sell', 'Sell more')))
  await bo.hears({ type: 'ack', stepId: 'one', seq: 2, traceId: 'ab'.repeat(16) })
  await ada.hears({ type: 'step', seq: 2, stepId: 'one', by: 'bo', byName: 'Bo' })
  await ada.hears({ type: 'scope' })
  expect(ada.heard.filter(({ type }) => type === 'step')).toHaveLength(1)
  expect(await duties()).toMatchObject([{ id: 'sell', name: 'Sell more' }])
})

test('a step that others were before, that takes an id or that its sender may not make is refused', async () => {
  const { environment } = await salesServer()
  const [ada, bo, cleo] = await Promise.all(['Ada', 'Bo', 'Cleo'].map((name) => connected(environment, name)))
  ada!.say(publish('a', 1, rename('sell', 'Ada')))
  ada!.say(publish('b', 1, rename('sell', 'Ada again')))
  await ada!.hears({ type: 'ack', stepId: 'b', seq: 3 })
  bo!.say(publish('c', 2, rename('sell', 'Bo')))
  bo!.say(publish('d', 3, addDuty('sell')))
  cleo!.say(publish('e', 3, addDuty('read')))
  const competing = [expect.objectContaining({ stepId: 'b' })]
  await bo!.hears({ type: 'refused', stepId: 'c', refused: 'command.overlap', competing })
  await bo!.hears({ type: 'refused', stepId: 'd', refused: 'command.taken' })
  await cleo!.hears({ type: 'refused', stepId: 'e', refused: 'agent.readOnly' })
})

test('a step whose answer got lost lands once, and is answered when it comes again', async () => {
  const { environment, duties } = await salesServer()
  environment.loseAnswers(1)
  const first = await connected(environment, 'Ada')
  first.say(publish('one', 1, addDuty('buy')))
  await first.closed
  const second = await connected(environment, 'Ada')
  second.say(publish('one', 1, addDuty('buy')))
  await second.hears({ type: 'ack', stepId: 'one', seq: 2 })
  expect(await duties()).toHaveLength(2)
})

test('whoever missed more than the server remembers is told so', async () => {
  const { environment } = await salesServer()
  environment.loseLog()
  const ada = await connected(environment, 'Ada')
  ada.say({ type: 'subscribe', scope: 'sales', after: 0 })
  await expect.poll(() => ada.heard).toContainEqual({ type: 'gap', scope: 'sales', head: 1 })
})

test('a server that comes back as another version refuses those who speak as before', async () => {
  const { environment } = await salesServer()
  const before = await connected(environment, 'Ada')
  await environment.stop()
  await before.closed
  await environment.start({ generation: 15, folderFormat: 18 })
  const after = await connected(environment, 'Ada')
  await after.closed
  expect(after.heard).toMatchObject([{ type: 'refused', reason: 'core' }])
})

test('without sockets the same is said by events and requests', async () => {
  const { environment } = await salesServer()
  const page = signedInPage(environment, 'Ada')
  const events = await page.fetch(environment.origin + ROUTES.events)
  const connection = { [CONNECTION_HEADER]: events.headers.get(CONNECTION_HEADER)! }
  const post = (route: string, body: object, headers: Record<string, string> = connection) =>
    page.fetch(environment.origin + route, { method: 'POST', headers, body: JSON.stringify(body) })

  const scopes = [{ scope: 'sales', after: 0 }]
  const welcome = await post(ROUTES.subscribe, { ...greeting, scopes, welcome: true })
  expect(await welcome.json()).toMatchObject({ type: 'welcome', seq: { sales: 1 } })
  const answer = await post(stepsRoute('sales'), publish('one', 1, addDuty('buy')))
  expect(await answer.json()).toMatchObject({ type: 'ack', seq: 2 })
  expect(await (await post(ROUTES.ping, { id: 'p' })).json()).toEqual({ pong: true })
  expect(await (await post(ROUTES.ping, { id: 'p' }, {})).json()).toEqual({ pong: false })

  let text = ''
  for await (const part of events.body!.pipeThrough(new TextDecoderStream())) {
    text += part
    if (text.includes('"pong"')) break
  }
  const heard = text
    .split('\n\n')
    .flatMap((event) => (event ? [JSON.parse(event.slice('data: '.length)) as ServerFrame] : []))
  expect(heard.map(({ type }) => type)).toEqual(['step', 'presence', 'step', 'scope', 'pong'])

  environment.loseAnswers(1)
  await expect(post(stepsRoute('sales'), publish('two', 2, addDuty('pay')))).rejects.toThrow('fetch failed')
})

test('a sign-in leads back to this server alone, and other sites cannot use it', async () => {
  const { environment } = await salesServer()
  const { origin } = environment
  const signIn = (returnTo: string, as = 'Bo') =>
    fetch(`${origin}${AUTH_ROUTES.login}?returnTo=${encodeURIComponent(returnTo)}`, {
      method: 'POST',
      body: new URLSearchParams({ as }),
      redirect: 'manual',
    })
  expect((await signIn('https://example.org/')).headers.get('location')).toBe('/')
  expect((await signIn('/', 'Nobody')).status).toBe(400)
  const signedIn = await signIn(origin + AUTH_ROUTES.desktopComplete)
  expect(signedIn.headers.get('location')).toBe(origin + AUTH_ROUTES.desktopComplete)

  const cookie = signedIn.headers.getSetCookie()[0]!.split(';')[0]!
  const me = (headers: Record<string, string>) => fetch(origin + AUTH_ROUTES.me, { headers })
  expect(await (await me({ cookie })).json()).toMatchObject({ name: 'Bo', readOnly: false })
  expect((await me({ cookie, origin: 'https://example.org' })).status).toBe(401)
  await fetch(origin + AUTH_ROUTES.logout, { method: 'POST', headers: { cookie } })
  expect((await me({ cookie })).status).toBe(401)

  expect(await (await fetch(origin + ROUTES.hello)).json()).toMatchObject({ you: null, seq: {} })
  const headers = { [SESSION_HEADER]: environment.signIn('Ada') }
  expect(await (await fetch(origin + ROUTES.hello, { headers })).json()).toMatchObject({
    you: { name: 'Ada' },
  })
})

test('a web page that leads its own name to this machine is not answered', async () => {
  const { origin } = await hostedServer()
  const asked = async (host: string, more = {}) => {
    const ask = request(origin + ROUTES.stream, { headers: { host, ...more } }).end()
    const answer = await Promise.race([once(ask, 'response'), once(ask, 'upgrade')]).catch(() => undefined)
    ask.destroy()
    return (answer?.[0] as IncomingMessage | undefined)?.statusCode
  }
  expect(await asked('example.org')).toBe(421)
  expect(await asked('localhost:4690')).toBe(404)
  const socket = { connection: 'Upgrade', upgrade: 'websocket', 'sec-websocket-key': 'a' }
  expect(await asked('example.org', socket)).toBeUndefined()
  expect(await asked('localhost', socket)).toBe(101)
})

test('an organisation in a folder is there again with its numbers', async () => {
  const folder = await temporaryFolder()
  await salesServer({ folder })
  const environment = await hostedServer({ folder })
  const sales = await readScope(environment.repositoriesFor('Bo').scopes, 'sales')
  expect(sales).toMatchObject({ revision: '1', model: { responsibilities: [{ id: 'sell' }] } })
  const ada = await connected(environment, 'Ada')
  ada.say({ type: 'subscribe', scope: 'sales', after: 0 })
  await ada.hears({ type: 'step', scope: 'sales', seq: 1 })
})

test('a person writes only where their rights reach, by steps and past them', async () => {
  const { environment } = await salesServer()
  const [dov, all] = [environment.repositoriesFor('Dov').scopes, environment.repositoriesFor('Ada').scopes]
  await ensureScope(all, 'hr', { name: 'HR' })
  await changeScope(dov, 'sales', () => [addDuty('advise')])
  await expect(changeScope(dov, 'hr', () => [addDuty('hire')])).rejects.toThrow('shell.scopeReadOnly')
  expect(await dov.create('it', { name: 'IT' })).toEqual({ refused: 'shell.scopeReadOnly' })

  const page = await connected(environment, 'Dov')
  page.say({ ...publish('s1', 9, addDuty('hire')), scope: 'hr' } as ClientFrame)
  await page.hears({ type: 'refused', stepId: 's1', refused: 'agent.readOnly' })
})

test('whoever may only read a scope comments on it in their own name, by steps and past them', async () => {
  const { environment } = await salesServer()
  const comment = (id: string, person = 'cleo', type = 'comment.add'): Command => ({
    type,
    comment: { id, about: { kind: 'element', id: 'crm' }, by: { person }, at: '', body: id },
  })
  await changeScope(environment.repositoriesFor('Ada').scopes, 'sales', () => [
    { type: 'element.create', element: element('crm') },
  ])
  const { scopes } = environment.repositoriesFor('Cleo')
  await changeScope(scopes, 'sales', () => [comment('past')])
  const page = await connected(environment, 'Cleo')
  page.say(publish('s1', 3, comment('step')))
  await page.hears({ type: 'ack', stepId: 's1' })
  page.say(publish('s2', 4, comment('forged', 'ada')))
  await page.hears({ type: 'refused', stepId: 's2', refused: 'comments.refused' })
  page.say(publish('s3', 4, comment('forged', 'ada', 'comment.put')))
  await page.hears({ type: 'refused', stepId: 's3', refused: 'comments.refused' })
  expect((await readScope(scopes, 'sales'))?.model.comments).toMatchObject([{ id: 'past' }, { id: 'step' }])
})

test('a comment is edited by its writer, and removed by them or an administrator', async () => {
  const { environment } = await salesServer()
  const by = (person: string) => ({ person })
  const comment = (id: string, body = 'Mine') => ({
    comment: { id, about: { kind: 'element', id: 'crm' }, by: by(id), at: '', body },
  })
  const edit = (id: string): Command => ({ type: 'comment.update', id, body: 'Edited', edited: '' })
  const remove = (id: string, person: string): Command => ({
    type: 'comment.remove',
    id,
    removed: { at: '', by: by(person) },
  })
  const doing = async (name: string, command: Command) => {
    const write = changeScope(environment.repositoriesFor(name).scopes, 'sales', () => [command])
    return write.then(
      () => 'lands',
      (cause: Error) => cause.message,
    )
  }
  await doing('Ada', { type: 'element.create', element: element('crm') })
  for (const name of ['Ada', 'Bo', 'Cleo']) {
    expect(await doing(name, { type: 'comment.add', ...comment(name.toLowerCase()) })).toBe('lands')
  }

  const refused = 'comments.refused'
  const tries: [string, Command, string][] = [
    ['Cleo', edit('bo'), refused],
    ['Cleo', remove('bo', 'cleo'), refused],
    ['Cleo', { type: 'comment.take', id: 'bo' }, refused],
    ['Cleo', { type: 'comment.put', comment: { ...comment('bo').comment, by: by('cleo') } }, refused],
    ['Bo', edit('cleo'), refused],
    ['Bo', remove('cleo', 'bo'), refused],
    ['Ada', edit('cleo'), refused],
    ['Ada', remove('bo', 'cleo'), refused],
    ['Cleo', edit('cleo'), 'lands'],
    ['Cleo', remove('cleo', 'cleo'), 'lands'],
    ['Ada', remove('bo', 'ada'), 'lands'],
    ['Bo', { type: 'comment.put', ...comment('bo', 'Back') }, 'lands'],
  ]
  for (const [name, command, how] of tries) {
    expect([name, command, await doing(name, command)]).toEqual([name, command, how])
  }
})

test('the app comes with the greeting of whoever asks for it', async () => {
  const body = new TextEncoder().encode('<head></head>')
  const headers = { 'content-type': 'text/html' }
  const pages = async (path: string) => (path === '/' ? { body, headers } : undefined)
  const people = [{ name: '</script>$&', role: 'viewer' }] as const
  const environment = await hostedServer({ pages, people })
  const { fetch } = signedInPage(environment, people[0].name)
  const page = await (await fetch(`${environment.origin}/`)).text()
  expect(page).toContain('<meta name="tolmar-environment"')
  expect(page).toContain('"name":"\\u003c/script>$&"')
  expect((await fetch(`${environment.origin}/gone.js`)).status).toBe(404)
})

test('a manager who may only read gives their own people roles, and nobody else', async () => {
  const environment = await hostedServer({
    people: [
      { name: 'Ada', role: 'administrator' },
      { name: 'Mira', person: 'p-mira', role: 'viewer' },
    ],
  })
  const { scopes, people = [] } = vennmarkWater('')
  const [top, ...rest] = scopes
  await bringIn(environment.repositoriesFor('Ada'), { top: top!, rest, people, unopened: [] })

  const mira = environment.repositoriesFor('Mira').scopes
  const appoint = (unitId: string) =>
    changeScope(mira, '', () => [
      {
        type: 'assignment.add',
        assignment: { id: unitId, unitId, roleId: 'r-data-steward', person: { person: 'p-lotte' } },
      },
    ])
  await appoint('vw-metering-team')
  await expect(appoint('vw-leakage-team')).rejects.toThrow('shell.scopeReadOnly')
})

test('whoever only practises, or writes in one scope, changes nothing that belongs to all', async () => {
  const reader = { scope: '', role: 'viewer' } as const
  const environment = await hostedServer({
    people: [
      { name: 'Kim', person: 'kim', role: 'viewer', grants: [reader] },
      { name: 'Dov', role: 'viewer', grants: [reader, { scope: 'sales', role: 'contributor' }] },
    ],
  })
  const ask = async (name: string, method: string, path: string, said: object) => {
    const headers = { [SESSION_HEADER]: environment.signIn(name) }
    const answer = await fetch(environment.origin + path, { method, headers, body: JSON.stringify(said) })
    return answer.text()
  }
  await ask('Kim', 'PATCH', '/api/people/kim', { name: 'Somebody else' })
  for (const name of ['Kim', 'Dov'])
    await ask(name, 'PATCH', '/api/settings?of=organisation', { names: name })
  const { people, settings } = environment.repositoriesFor('Kim')
  expect(await people.read('kim')).toMatchObject({ name: 'Kim' })
  expect(await settings.read({ of: 'organisation' })).toEqual({})
})
