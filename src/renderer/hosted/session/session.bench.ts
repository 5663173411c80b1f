import { openEnvironment } from '#environment/environment.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import { ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import type { Measures } from '#test/drivers/measure.ts'
import { workTogether } from '#test/drivers/pagesTogether.ts'

const PAGES = 10
const EDITS = 1000

/** Ten pages on one server while everything breaks, beside the same on a calm day. Whatever goes wrong fails. */
export default async function measures(): Promise<Measures> {
  let seed = 0
  async function settles(isRough: boolean): Promise<number> {
    const start = performance.now()
    const environment = await openEnvironment()
    await ensureScope(environment.repositoriesFor('Ada').scopes, 'sales', { name: 'Sales' })
    seed += 1
    const how = { seed, pages: PAGES, edits: EDITS, isRough }
    const { server, pages, lost, askedInVain } = await workTogether(environment, how)
    await environment.stop()
    const apart = pages.filter((page) => !same(page, server)).length
    if (apart + lost.length + askedInVain.length > 0) {
      throw new Error(
        `seed ${seed}: ${apart} pages differ, lost ${lost.join()}, asked in vain ${askedInVain.join()}`,
      )
    }
    return (performance.now() - start) / EDITS
  }
  return {
    rows: [
      {
        what: 'an edit of ten people at once, until all have it',
        unit: 'ms',
        ours: () => settles(true),
        plain: () => settles(false),
      },
    ],
  }
}
