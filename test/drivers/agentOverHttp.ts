import { mkdtemp, readFile, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import { Client } from '@modelcontextprotocol/sdk/client/index.js'
import { StreamableHTTPClientTransport } from '@modelcontextprotocol/sdk/client/streamableHttp.js'

import { mintToken } from '#main/agent/agentSettings.ts'

import { startDesktop } from './startDesktop.ts'

/** An agent that is connected to the application on the desktop, in which a person looks around in the example. */
export async function agentOverHttp(atEnd: (giveBack: () => Promise<void> | void) => void): Promise<Client> {
  const userData = await mkdtemp(join(tmpdir(), 'agent-'))
  atEnd(() => rm(userData, { recursive: true, force: true, maxRetries: 5 }))
  const settings = join(userData, 'mcp.json')
  const token = mintToken()
  await writeFile(settings, JSON.stringify({ enabled: true, token }))
  const { page } = await startDesktop(userData, atEnd)
  await page.evaluate(() => {
    location.search = '?example=vennmark-water'
  })
  await page.getByRole('heading', { name: 'Vennmark Water' }).waitFor()

  const { port } = JSON.parse(await readFile(settings, 'utf8')) as { port: number }
  const client = new Client({ name: 'Scribe', version: '1' })
  const transport = new StreamableHTTPClientTransport(new URL(`http://127.0.0.1:${port}/mcp`), {
    requestInit: { headers: { authorization: `Bearer ${token}` } },
  })
  await client.connect(transport as Parameters<typeof client.connect>[0])
  atEnd(() => client.close())
  return client
}
