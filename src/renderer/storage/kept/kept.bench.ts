import type { Measure, Measures } from '#test/drivers/measure.ts'
import { openMeasured } from '#test/drivers/measuredPage.ts'

/** An organisation of 1,000 scopes in the browser's database, beside that database asked the same by itself. */
export default async function measures(): Promise<Measures> {
  const { page, close } = await openMeasured('storage/kept')
  const beside = (what: string, work: 'edit' | 'past' | 'since'): Measure => ({
    what,
    unit: 'ms',
    ours: () => page.evaluate(`timed('${work}', 'ours')`),
    plain: () => page.evaluate(`timed('${work}', 'plain')`),
  })
  return {
    rows: [
      beside('land an edit among 1,000 scopes', 'edit'),
      beside('read what changed since a revision', 'since'),
      beside('read a scope as it was 500 entries back', 'past'),
    ],
    close,
  }
}
