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
  const token = await letAgentsIn(userData)
  const { page } = await startDesktop(userData, atEnd)
  await page.evaluate(() => {
    location.search = '?example=vennmark-water'
  })
  await page.getByRole('heading', { name: 'Vennmark Water' }).waitFor()

  return connectedAgent({ userData, token }, atEnd)
}

/** Lets an application that will keep its settings in this folder answer agents; answers what they have to say. */
export async function letAgentsIn(userData: string): Promise<string> {
  const token = mintToken()
  await writeFile(join(userData, 'mcp.json'), JSON.stringify({ enabled: true, token }))
  return token
}

/** An agent on that application, once it runs. */
export async function connectedAgent(
  { userData, token }: { readonly userData: string; readonly token: string },
  atEnd: (giveBack: () => Promise<void> | void) => void,
): Promise<Client> {
  const settings = await readFile(join(userData, 'mcp.json'), 'utf8')
  const { port } = JSON.parse(settings) as { port: number }
  const client = new Client({ name: 'Scribe', version: '1' })
  const transport = new StreamableHTTPClientTransport(new URL(`http://127.0.0.1:${port}/mcp`), {
    requestInit: { headers: { authorization: `Bearer ${token}` } },
  })
  await client.connect(transport as Parameters<typeof client.connect>[0])
  atEnd(() => client.close())
  return client
}
