/*
 * Puts `relaySocket` between a raw client and a server that accepts the upgrade and ends at once,
 * then checks that the host is left without connections.
 */
import { once } from 'node:events'
import { createServer, type Server } from 'node:http'
import { type AddressInfo, connect, type Socket } from 'node:net'

import { expect, onTestFinished, test } from 'vitest'

import { relaySocket } from './relay.ts'

async function portOf(server: Server): Promise<number> {
  onTestFinished(() => void server.close())
  await once(server.listen(0, '127.0.0.1'), 'listening')
  return (server.address() as AddressInfo).port
}

test('nothing stays open where a page still answers after the server has ended', async () => {
  const elsewhere = createServer()
  const origin = `http://127.0.0.1:${await portOf(elsewhere)}`
  const host = createServer((_, answer) => answer.end())
  host.on('upgrade', (request, page) => relaySocket(request, page, origin, { origin, headers: {} }))
  // With `allowHalfOpen` the client's side stays writable after the other end has finished, so it
  // can still send its late "goodbye".
  const page = connect({ port: await portOf(host), host: '127.0.0.1', allowHalfOpen: true })
  page.write('GET / HTTP/1.1\r\nHost: a\r\nConnection: Upgrade\r\nUpgrade: websocket\r\n\r\n')

  const [, server] = (await once(elsewhere, 'upgrade')) as [unknown, Socket]
  server.resume().end('HTTP/1.1 101 Switching Protocols\r\nConnection: Upgrade\r\nUpgrade: websocket\r\n\r\n')
  // Both must have happened before the page writes, or the goodbye would not come after the
  // server's end.
  await Promise.all([once(server, 'close'), once(page.resume(), 'end')])
  page.end('goodbye')
  const open = () => new Promise((answer) => host.getConnections((_, count) => answer(count)))
  await expect.poll(open).toBe(0)
})
