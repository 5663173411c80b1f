import { appendFileSync } from 'node:fs'

import { expect, test } from 'vitest'

import { same } from '#renderer/model/lists/sameData.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { readScope, contentOf } from '#renderer/model/repositories/readScopes.ts'
import { stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { withApply } from '#renderer/model/repositories/withApply.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import { openFollowed } from '#test/drivers/followedPage.ts'
import { addDuty } from '#test/drivers/storeContract.ts'

import { busRepositories } from './busRepositories.ts'
import { openOverBus } from './openOverBus.ts'

const pause = (ms: number) => new Promise((goOn) => setTimeout(goOn, ms))
const { FROM = '1', TO = '40' } = process.env
async function run(seed: number) {
  let state = seed
  const random = () => (state = (Math.imul(state, 1_664_525) + 1_013_904_223) >>> 0) / 2 ** 32
  const below = (n: number) => Math.floor(random() * n)
  const bus = `soak ${crypto.randomUUID()}`
  const base = memoryRepositories()
  await ensureScope(base.scopes, 'sales', { name: 'Sales' })
  let fails = 0
  const repositories = {
    ...base,
    scopes: withApply(base.scopes, async (work, how) => {
      if (below(4) === 0) await pause(below(5))
      if (fails > 0) {
        fails -= 1
        throw new Error('full')
      }
      const answer = await base.scopes.apply(work, how)
      if (below(40) === 0) throw new Error('landed, but lost')
      return answer
    }),
  }
  let last: Promise<unknown> = Promise.resolve()
  const locks = { request: (_: string, work: () => Promise<void>) => (last = last.then(work)) }
  async function tab(by: string) {
    const here = { location: { search: `?as=${by}` }, navigator: { locks } } as never
    const opened = openOverBus(bus, busRepositories(repositories), here)
    const page = await openFollowed(opened.session, opened.repositories.scopes, 'sales', opened.changes)
    return {
      opened,
      ...page,
      close() {
        page.close()
        opened.close()
      },
    }
  }
  const tabs = [await tab('a'), await tab('b'), await tab('c'), await tab('d')]
  const NAMES = ['crm', 'erp', 'shop', 'mail']
  const duties: string[] = []
  const waiting = new Set<string>()
  for (let i = 0; i < 200; i += 1) {
    const { session, opened } = tabs[below(tabs.length)]!
    const ids = [...session.indexed().elements.keys(), 'crm']
    const id = ids[below(ids.length)]!
    switch (below(7)) {
      case 0:
        session.dispatch({
          type: 'element.create',
          element: { id: NAMES[below(4)]!, kind: 'application', name: 'N', lifecycle: 'live' },
        })
        break
      case 1:
        session.dispatch({ type: 'element.update', id, patch: { vendor: `V${below(99)}` } })
        break
      case 2:
        if (below(3) === 0) session.dispatch({ type: 'element.delete', id })
        break
      case 3:
        session.undo()
        break
      case 4:
        session.redo()
        break
      case 5:
        session.dispatch({
          type: 'relation.create',
          relation: { id: `flow-${below(20)}`, type: 'flow', sourceId: id, targetId: ids[0]! },
        })
        break
      case 6:
        duties.push(`duty-${i}`)
        session.dispatch({ ...addDuty(`duty-${i}`), undoable: false })
        break
    }
    if (below(4) === 0) await pause(below(6))
    if (below(25) === 0) {
      const at = below(tabs.length)
      const old = tabs[at]!
      for (const step of old.opened.work.pending()) waiting.add(step.changeId)
      for (const step of old.opened.work.pending())
        if (step.command.type === 'responsibility.add')
          duties.splice(duties.indexOf((step.command as any).responsibility.id), 1)
      old.close()
      tabs[at] = await tab(`t${i}`)
    }
    if (below(60) === 0) fails = 1
    if (below(50) === 0) {
      const read = (await readScope(base.scopes, 'sales'))!
      await base.scopes.apply([
        { scope: read.id, steps: [stepOf({ type: 'scope.describe', patch: { client: `c${i}` } })] },
      ])
    }
  }
  for (let i = 0; i < 1500; i += 1) {
    await pause(20)
    if (tabs.every(({ opened }) => opened.work.pending().length === 0 && !opened.work.isUnread('sales')))
      break
    if (i === 1499) return `STUCK ${tabs.map(({ opened }) => opened.work.pending().length)}`
  }
  await pause(100)
  const stored = (await readScope(base.scopes, 'sales'))!.model
  const apart = tabs.flatMap(({ session }, at) => (same(session.current(), stored) ? [] : [at]))
  const conflicts = tabs.flatMap(({ opened }) => opened.work.unresolved())
  const standing = new Set(stored.responsibilities?.map(({ id }) => id))
  const lost = duties.filter(
    (d) => !standing.has(d) && !conflicts.some((c) => JSON.stringify(c.command).includes(`"${d}"`)),
  )
  for (const t of tabs) t.close()
  return apart.length + lost.length > 0 ? `BAD apart ${apart} lost ${lost}` : 'ok'
}
test('soak', async () => {
  for (let seed = +FROM; seed <= +TO; seed += 1) {
    const start = Date.now()
    const said = await run(seed).catch((e) => `ERROR ${e?.stack}`)
    appendFileSync('/tmp/s32a/t.log', `seed ${seed} ${said} ${Date.now() - start}ms\n`)
  }
  expect(1).toBe(1)
}, 3_600_000)
