import { connectAgent } from '#test/drivers/agentDriver.ts'
import type { Measures } from '#test/drivers/measure.ts'
import { element } from '#test/drivers/smallRecords.ts'

import { codeMode } from './scripts/codeMode.ts'
import { quickjsSandbox } from './scripts/quickjsSandbox.ts'
import { SCRIPT_LIMITS } from './scripts/scriptLimits.ts'

const READS = 400

/** What one call costs in the page, and what a script spares beside single calls. */
export default async function measures(): Promise<Measures> {
  const elements = Array.from({ length: READS }, (_, at) => element(`app-${at}`))
  const { answer, shell, session } = await connectAgent({ scopes: { sales: { elements } } })
  const send = codeMode({ window: () => ({ shell, session }), sandbox: quickjsSandbox(SCRIPT_LIMITS) })
  const succeeded = async (asked: Promise<{ readonly ok: boolean }>) => {
    const said = await asked
    if (!said.ok) throw new Error(`refused: ${JSON.stringify(said)}`)
  }
  const read = (at: number) => succeeded(answer('element.describe', { id: `app-${at}` }))
  const empty = () => succeeded(answer('rules.read'))

  const script = `for (let at = 0; at < ${READS}; at += 1) await bk.elements.describe({ id: 'app-' + at })`
  return {
    rows: [
      { what: 'one read of an agent, beside a call that reads nothing', ours: () => read(0), plain: empty },
      {
        what: 'one change of an agent, beside a call that reads nothing',
        ours: () => succeeded(answer('element.update', { id: 'app-0', vendor: crypto.randomUUID() })),
        plain: empty,
      },
      {
        what: `a script of ${READS} reads, beside as many calls`,
        ours: () => succeeded(send({ tool: 'query', args: { script } })),
        async plain() {
          for (let at = 0; at < READS; at += 1) await read(at)
        },
      },
    ],
  }
}
