import { mkdtemp, readFile, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import { Client } from '@modelcontextprotocol/sdk/client/index.js'
import { StreamableHTTPClientTransport } from '@modelcontextprotocol/sdk/client/streamableHttp.js'

import { mintToken } from '#main/agent/agentSettings.ts'
import type { Measures } from '#test/drivers/measure.ts'
import { startDesktop } from '#test/drivers/startDesktop.ts'

const READS = 400
const SCOPE = 'customers/metering'
const ID = 'vw-meter-register'

/** What an agent waits for, from its call to the answer, and what a script spares beside single calls. */
export default async function measures(): Promise<Measures> {
  const ends: (() => Promise<void> | void)[] = []
  const userData = await mkdtemp(join(tmpdir(), 'agent-'))
  ends.push(() => rm(userData, { recursive: true, force: true, maxRetries: 5 }))
  const settings = join(userData, 'mcp.json')
  const token = mintToken()
  await writeFile(settings, JSON.stringify({ enabled: true, token }))
  const { page } = await startDesktop(userData, (giveBack) => void ends.push(giveBack))
  await page.evaluate(() => {
    location.search = '?example=vennmark-water'
  })
  await page.getByRole('heading', { name: 'Vennmark Water' }).waitFor()

  const { port } = JSON.parse(await readFile(settings, 'utf8')) as { port: number }
  const client = new Client({ name: 'Measure', version: '1' })
  const transport = new StreamableHTTPClientTransport(new URL(`http://127.0.0.1:${port}/mcp`), {
    requestInit: { headers: { authorization: `Bearer ${token}` } },
  })
  await client.connect(transport as Parameters<typeof client.connect>[0])
  ends.push(() => client.close())
  const call = async (name: string, args: Record<string, unknown> = {}) => {
    const said = await client.callTool({ name, arguments: args })
    if (said.isError) throw new Error(`refused: ${JSON.stringify(said)}`)
  }
  await call('app.open', { scope: SCOPE, page: 'board', id: 'metering-today' })
  const read = () => call('element.describe', { id: ID })
  const empty = () => call('rules.read', { about: 'person' })

  const script = `for (let at = 0; at < ${READS}; at += 1) await bk.elements.describe({ id: '${ID}' })`
  return {
    rows: [
      { what: 'one read of an agent, beside a call that reads nothing', ours: read, plain: empty },
      {
        what: 'one change of an agent, beside a call that reads nothing',
        ours: () => call('element.update', { id: ID, vendor: crypto.randomUUID() }),
        plain: empty,
      },
      {
        what: `a script of ${READS} reads, beside as many calls`,
        ours: () => call('query', { script }),
        async plain() {
          for (let at = 0; at < READS; at += 1) await read()
        },
      },
    ],
    async close() {
      for (const end of ends.toReversed()) await end()
    },
  }
}
