import { agentOverHttp } from '#test/drivers/agentOverHttp.ts'
import type { Measures } from '#test/drivers/measure.ts'

const READS = 400
const SCOPE = 'customers/metering'
const ID = 'vw-meter-register'

/** What an agent waits for, from its call to the answer, and what a script spares beside single calls. */
export default async function measures(): Promise<Measures> {
  const ends: (() => Promise<void> | void)[] = []
  const client = await agentOverHttp((giveBack) => void ends.push(giveBack))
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
