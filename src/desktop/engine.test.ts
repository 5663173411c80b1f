/*
 * Starts the engine with a local proxy named in its environment, then opens and fills a form.
 * Whatever reaches the proxy is recorded, and the test passes when that record stays empty.
 */
import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'

import { expect, onTestFinished, test, vi } from 'vitest'

import { openHeadless } from '#test/drivers/headless.ts'

import { findChromium } from '../../tools/chromium.js'

test('the engine asks nobody outside of this machine by itself, not even what a form is for', async () => {
  const asked: (string | undefined)[] = []
  const proxy = createServer(({ url }, response) => {
    asked.push(url)
    response.end()
  })
  // Node reports a CONNECT, which opens a tunnel for https, as this event and not as a request, so
  // the handler above would miss it.
  proxy.on('connect', ({ url }, socket) => {
    asked.push(url)
    socket.destroy()
  })
  proxy.listen(0, '127.0.0.1')
  await once(proxy, 'listening')
  onTestFinished(() => void proxy.close())
  onTestFinished(() => void vi.unstubAllEnvs())
  const address = `http://127.0.0.1:${(proxy.address() as AddressInfo).port}`
  // Must come before the start: the engine is spawned with a copy of process.env taken at that
  // moment.
  for (const name of ['http_proxy', 'https_proxy']) vi.stubEnv(name, address)
  vi.stubEnv('no_proxy', '127.0.0.1')

  const app = await openHeadless({ program: findChromium() })
  onTestFinished(() => app.close())
  const { page } = await app.open('<form><input name="name"><input name="email"><input name="street"></form>')
  await page.fill('[name=email]', 'ada@example.org')
  expect(asked).toEqual([])
})
