import { type IncomingMessage, request } from 'node:http'

import { afterEach, beforeEach, expect, test, vi } from 'vitest'

import { PageServer } from './serve.ts'
import { pageSocket } from './socket.ts'

const POLICY = "frame-src drawing://local; connect-src 'self' https://example.org"

let server: PageServer
let page = 'page'
const connected = vi.fn<typeof pageSocket>(pageSocket)
const served = vi.fn<(address: string, cookie: string | null) => void>()
beforeEach(async () => {
  connected.mockClear()
  server = new PageServer(connected, () => {})
  server.serve('app', (asked) => {
    served(asked.url, asked.headers.get('cookie'))
    return new Response(page, { headers: { 'content-security-policy': POLICY } })
  })
  await server.listen()
})
afterEach(() => server.close())

function ask(headers: Record<string, string>, method = 'GET'): Promise<IncomingMessage> {
  return new Promise((settle, fail) => {
    const asked = request({ host: '127.0.0.1', port: server.port, path: '/a?b', method, headers })
    asked.on('response', settle)
    asked.on('upgrade', (response, socket) => {
      socket.destroy()
      settle(response)
    })
    asked.on('error', fail)
    asked.end()
  })
}

const own = () => ({ host: 'app.localhost', cookie: `a=1; engine=${server.key}` })

test.each([
  { who: 'our engine', headers: own, status: 200 },
  {
    who: 'our engine for a scheme without pages',
    headers: () => ({ ...own(), host: 'drawing.localhost' }),
    status: 403,
  },
  { who: 'a program without the key', headers: () => ({ host: 'app.localhost' }), status: 403 },
  { who: 'a program with a wrong key', headers: () => ({ ...own(), cookie: 'engine=1' }), status: 403 },
  {
    who: 'a page that leads its own name here',
    headers: () => ({ ...own(), host: 'example.org' }),
    status: 403,
  },
])('$who gets $status', async ({ headers, status }) => {
  expect((await ask(headers())).statusCode).toBe(status)
})

test('the host reads its own addresses and no key; the engine reads its own in the policy', async () => {
  const answer = await ask(own())
  expect(served).toHaveBeenLastCalledWith('app://local/a?b', null)
  expect(answer.headers['content-security-policy']).toBe(
    POLICY.replace('drawing://local', 'http://drawing.localhost'),
  )
})

test('a page is sent again only when it has changed', async () => {
  const { etag = '' } = (await ask(own())).headers
  expect((await ask({ ...own(), 'if-none-match': etag })).statusCode).toBe(304)
  page = 'another page'
  expect((await ask({ ...own(), 'if-none-match': etag })).statusCode).toBe(200)
})

test.each([
  { who: 'the page', origin: 'http://app.localhost', accepted: true },
  { who: 'the drawing frame', origin: 'http://drawing.localhost', accepted: false },
  { who: 'a web page', origin: 'https://example.org', accepted: false },
])('a socket of $who: $accepted', async ({ origin, accepted }) => {
  const key = { 'sec-websocket-key': 'dGhlIHNhbXBsZSBub25jZQ==', 'sec-websocket-version': '13' }
  const answer = ask({ ...own(), origin, connection: 'Upgrade', upgrade: 'websocket', ...key })
  const status = await answer.then(
    ({ statusCode, headers }) => [statusCode, headers['sec-websocket-accept']],
    () => 'refused',
  )
  expect(status).toEqual(accepted ? [101, 's3pPLMBiTxaQ9kYGzzhZRbK+xOo='] : 'refused')
  expect(connected).toHaveBeenCalledTimes(accepted ? 1 : 0)
})
