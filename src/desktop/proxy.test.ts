/*
 * Checks which requests `followProxy` sends through the proxy. One server plays both proxy and
 * destination: a CONNECT marks the proxy as taken, and any other request leaves `taken` as it was.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'

import { getGlobalDispatcher, setGlobalDispatcher } from 'undici'
import { expect, onTestFinished, test, vi } from 'vitest'

import { followProxy } from './proxy.ts'

test.each([
  { scheme: 'http', without: '192.0.2.0/24', way: 'by the proxy' },
  { scheme: 'http', without: '192.0.2.0/24,0.0.0.0/8', way: 'directly' },
  { scheme: 'https', without: '', way: 'directly' },
])('$scheme goes $way with a proxy for http, except for "$without"', async ({ scheme, without, way }) => {
  let taken = 'directly'
  const server = createServer((_, answer) => answer.end())
  server.on('connect', (_, asking) => {
    taken = 'by the proxy'
    // Refusing the tunnel makes the fetch fail, which is caught below; only the way taken counts.
    asking.end('HTTP/1.1 403 Forbidden\r\n\r\n')
  })
  await new Promise<void>((ready) => server.listen(0, ready))
  const { port } = server.address() as AddressInfo
  // `followProxy` replaces the dispatcher of the whole process, so the former one is put back
  // afterwards.
  const before = getGlobalDispatcher()
  onTestFinished(() => {
    setGlobalDispatcher(before)
    vi.unstubAllEnvs()
    server.close()
  })

  vi.stubEnv('http_proxy', `127.0.0.1:${port}`)
  vi.stubEnv('https_proxy', '')
  vi.stubEnv('no_proxy', without)
  await followProxy(() => {})
  // Another name of this machine, which is never asked by way of a proxy under its own.
  await fetch(`${scheme}://0.0.0.0:${port}`).catch(() => {})
  expect(taken).toBe(way)
})
