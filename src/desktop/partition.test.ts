/*
 * Drives a real browser against a small local server to check a partition's cookie calls and the
 * headers added for an offered origin. The server notes each request and each socket upgrade in
 * `asked`, as its path and its x-session value, so the second test reads there what was really
 * sent. Both tests share one server and one engine, which start before the first and close after
 * the last.
 */
import { createServer, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'

import { afterAll, beforeAll, expect, test } from 'vitest'

import { type HeadlessRuntime, openHeadless } from '#test/drivers/headless.ts'

import { findChromium } from '../../tools/chromium.js'

let app: HeadlessRuntime
let server: Server
let origin: string
const asked: string[] = []
beforeAll(async () => {
  server = createServer((request, response) => {
    asked.push(`${request.url} ${String(request.headers['x-session'])}`)
    const isStart = request.url === '/login'
    response.writeHead(isStart ? 302 : 200, {
      'access-control-allow-origin': '*',
      'content-type': 'text/html',
      ...(isStart && {
        location: '/done',
        'set-cookie': ['session=abc; HttpOnly', 'provider=me; Max-Age=1000'],
      }),
    })
    response.end('<!doctype html>')
  })
  // Noted, then dropped without a handshake: the page gets `close` at once, which is what `reach`
  // waits for.
  server.on('upgrade', (request, socket) => {
    asked.push(`${request.url} ${String(request.headers['x-session'])}`)
    socket.destroy()
  })
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening))
  origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  app = await openHeadless({ program: findChromium() })
})
afterAll(async () => {
  await app.close()
  server.closeAllConnections()
  server.close()
})

test('a window of a partition signs in elsewhere, and only what sites keep on purpose outlasts it', async () => {
  const partition = app.runtime.partition('persist:sign-in')
  const judged: string[] = []
  const window = await app.runtime.open({
    width: 500,
    height: 600,
    ground: '#ffffff',
    partition: 'persist:sign-in',
    // `push` answers the new length, which is above zero, so every address is noted and allowed.
    mayNavigate: (address) => judged.push(address) > 0,
  })
  await window.load(`${origin}/login`)
  // The redirect is judged too, as an address of its own.
  expect(judged).toEqual([`${origin}/login`, `${origin}/done`])
  expect(await partition.cookie(origin, 'session')).toBe('abc')
  expect(await partition.cookie(origin, 'provider')).toBe('me')
  await partition.removeCookie(origin, 'session')
  expect(await partition.cookie(origin, 'session')).toBeUndefined()
  await partition.setCookie(origin, 'session', 'def')
  expect(await partition.cookie(origin, 'session')).toBe('def')
  await partition.clearExcept('provider')
  expect(await partition.cookie(origin, 'session')).toBeUndefined()

  // Set without an expiry, this one ends with the window, while the provider's Max-Age=1000
  // carries it past the closing.
  await partition.setCookie(origin, 'session', 'ghi')
  const closed = new Promise<void>((settle) => window.on('closed', settle))
  window.destroy()
  await closed
  expect(await partition.cookie(origin, 'provider')).toBe('me')
  expect(await partition.cookie(origin, 'session')).toBeUndefined()
})

test('headers go with the requests and sockets of pages loaded since their origin was offered', async () => {
  // The origin has to be on offer before the page loads. Headers may change later without a new
  // load, as only origins are compared.
  app.runtime.offerHeaders({ origin, headers: {} })
  const { window, page } = await app.open('')
  const reach = async (path: string) => {
    asked.length = 0
    await page.evaluate(async (address) => {
      await fetch(address)
      const socket = new WebSocket(address.replace('http', 'ws'))
      await new Promise((settle) => socket.addEventListener('close', settle))
    }, `${origin}${path}`)
    return asked
  }
  app.runtime.offerHeaders({ origin, headers: { 'X-Session': 'abc' } })
  // One entry is the fetch, the other the socket.
  expect(await reach('/a')).toEqual(['/a abc', '/a abc'])
  // The page can still reach the first server, which must not learn the session of another.
  app.runtime.offerHeaders({ origin: 'https://example.org', headers: { 'X-Session': 'def' } })
  expect(await reach('/b')).toEqual(['/b undefined'])
  window.destroy()
})
