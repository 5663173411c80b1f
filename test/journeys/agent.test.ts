import { Client } from '@modelcontextprotocol/sdk/client/index.js'
import { StreamableHTTPClientTransport } from '@modelcontextprotocol/sdk/client/streamableHttp.js'
import { expect, onTestFinished, test } from 'vitest'

import type { DesktopBridge } from '#bridge/desktopBridge.ts'

import { openDesktop } from '../drivers/openDesktop.ts'

declare const desktop: DesktopBridge

test('an agent works', async () => {
  const { page } = await openDesktop()
  await page.getByRole('button', { name: 'Choose a folder' }).waitFor()
  const status = await page.evaluate(() => desktop.agent.configure({ enabled: true }))
  if (status.kind === 'off') throw new Error('off')
  const client = new Client({ name: 'Scribe', version: '1' })
  onTestFinished(() => client.close())
  await client.connect(
    new StreamableHTTPClientTransport(new URL(`http://127.0.0.1:${status.port}/mcp`), {
      requestInit: { headers: { authorization: `Bearer ${status.token}` } },
    }) as never,
  )
  const { tools } = await client.listTools()
  console.log(tools.length)
  for (const [name, args] of [
    ['scopes.list', {}],
    ['elements.list', { scope: '' }],
    ['project.current', {}],
  ] as const)
    console.log(JSON.stringify(await client.callTool({ name, arguments: args })).slice(0, 600))
  expect(tools.length).toBeGreaterThan(170)
})
