import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'

import { getGlobalDispatcher, setGlobalDispatcher } from 'undici'
import { expect, onTestFinished, test, vi } from 'vitest'

import { followProxy } from './proxy.ts'

test.each([
  { without: '192.0.2.0/24', way: 'by the proxy' },
  { without: '192.0.2.0/24,0.0.0.0/8', way: 'directly' },
])('a server is reached $way where $without need no proxy', async ({ without, way }) => {
  const server = createServer((_, answer) => answer.end('directly'))
  server.on('connect', (_, asking) => asking.end('HTTP/1.1 403 Forbidden\r\n\r\n'))
  await new Promise<void>((ready) => server.listen(0, ready))
  const { port } = server.address() as AddressInfo
  const before = getGlobalDispatcher()
  onTestFinished(() => {
    setGlobalDispatcher(before)
    vi.unstubAllEnvs()
    server.close()
  })

  vi.stubEnv('http_proxy', `127.0.0.1:${port}`)
  vi.stubEnv('no_proxy', without)
  await followProxy(() => {})
  // Another name of this machine, which is never asked by way of a proxy under its own.
  const reached = fetch(`http://0.0.0.0:${port}`).then(
    (answer) => answer.text(),
    () => 'by the proxy',
  )
  expect(await reached).toBe(way)
})
