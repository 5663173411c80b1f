import { expect, onTestFinished, test } from 'vitest'

import type { Command } from '#renderer/model/commands/command.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import { isRefused, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { withApply } from '#renderer/model/repositories/withApply.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import { openFollowed } from '#test/drivers/followedPage.ts'
import { addDuty } from '#test/drivers/storeContract.ts'

import { broadcastCommandChannel } from './broadcastCommandChannel.ts'
import { openOverBus } from './openOverBus.ts'

const rename = (id: string, name: string): Command => ({ type: 'responsibility.update', id, patch: { name } })

/** A browser with one scope, in which tabs can be opened. */
async function browser() {
  const bus = `test ${crypto.randomUUID()}`
  const { scopes, ...others } = memoryRepositories()
  await ensureScope(scopes, 'sales', { name: 'Sales' })
  await changeScope(scopes, 'sales', () => [addDuty('sell')])
  const trouble: { afterWrite?: () => unknown } = {}
  const repositories = {
    ...others,
    scopes: withApply(scopes, async (work, how) => {
      const answer = await scopes.apply(work, how)
      const { afterWrite } = trouble
      delete trouble.afterWrite
      await afterWrite?.()
      return answer
    }),
  }
  let last: Promise<unknown> = Promise.resolve()
  /** Each waits until the tab before it is gone. */
  const locks = { request: (_: string, work: () => Promise<void>) => (last = last.then(work)) }

  async function tab(by?: string) {
    const location = { search: by === undefined ? '' : `?as=${by}` }
    const here = Object.assign(new EventTarget(), { location, navigator: { locks } }) as unknown as Window
    const opened = openOverBus(bus, repositories, { page: here })
    onTestFinished(opened.close)
    const { session, readAgain } = await openFollowed(
      opened.session,
      opened.repositories.scopes,
      'sales',
      opened.changes,
    )
    const duties = () => session.current().responsibilities?.map(({ name }) => name)
    return { here, opened, work: opened.work, session, readAgain, duties }
  }
  const stored = async () =>
    (await readScope(repositories.scopes, 'sales'))?.model.responsibilities?.map(({ name }) => name)
  return { repositories, locks, tab, stored, trouble }
}

test('a change in one tab is written, and there in all others', async () => {
  const { tab, stored } = await browser()
  const [one, two] = [await tab('Ann'), await tab('Bob')]
  one.session.dispatch(addDuty('buy'))
  await expect.poll(two.duties).toEqual(['sell', 'buy'])
  two.session.dispatch(rename('buy', 'Buy'))
  await expect.poll(one.duties).toEqual(['sell', 'Buy'])
  await expect.poll(() => two.work.pending()).toEqual([])
  expect(await stored()).toEqual(['sell', 'Buy'])
  let others: readonly string[] = []
  const who = one.opened.session.whoElseAt('sales', (names) => (others = names))
  await expect.poll(() => others).toEqual(['Bob'])
  two.here.dispatchEvent(new Event('pagehide'))
  await expect.poll(() => (who.ask(), others)).toEqual([])
  expect([one.opened.name, (await tab()).opened.name]).toEqual(['Shared tabs · Ann', 'Shared tabs'])
})

test('what one tab writes past its session is there in the others, whose own changes go on', async () => {
  const { tab, stored } = await browser()
  const [one, two] = [await tab(), await tab()]
  await changeScope(one.opened.repositories.scopes, 'sales', () => [addDuty('buy')])
  await expect.poll(two.duties).toEqual(['sell', 'buy'])
  two.session.dispatch(rename('buy', 'Buy'))
  await expect.poll(stored).toEqual(['sell', 'Buy'])
})

test('when the tab that puts the steps in order closes, another goes on', async () => {
  const { tab, stored } = await browser()
  const [one, two, three] = [await tab(), await tab(), await tab()]
  one.session.dispatch(addDuty('buy'))
  await expect.poll(three.duties).toEqual(['sell', 'buy'])
  one.opened.close()
  two.session.dispatch(addDuty('pay'))
  three.session.dispatch(rename('sell', 'Sell'))
  for (const each of [two, three]) {
    await expect.poll(() => each.work.pending()).toEqual([])
    await expect.poll(each.duties).toEqual(['Sell', 'buy', 'pay'])
  }
  expect(await stored()).toEqual(['Sell', 'buy', 'pay'])
})

test.each([
  { what: 'its tab closes', afterWrite: (close: () => void) => close() },
  {
    what: 'the write is said to have failed',
    afterWrite() {
      throw new Error('the store went away')
    },
  },
])('a step that is written as $what reaches the other tabs', async ({ afterWrite }) => {
  const { tab, trouble } = await browser()
  const [one, two, three] = [await tab(), await tab(), await tab()]
  one.session.dispatch(rename('sell', 'Sell'))
  for (const { duties } of [two, three]) await expect.poll(duties).toEqual(['Sell'])
  trouble.afterWrite = () => afterWrite(one.opened.close)
  one.session.dispatch(addDuty('buy'))
  await expect.poll(two.duties).toEqual(['Sell', 'buy'])
  two.session.dispatch(rename('buy', 'Buy'))
  await expect.poll(three.duties).toEqual(['Sell', 'Buy'])
})

test('what is undone on its way is undone for everybody, also where the scope is read again meanwhile', async () => {
  const { tab, stored, trouble } = await browser()
  const { session, work, readAgain } = await tab()
  trouble.afterWrite = readAgain
  session.dispatch(rename('sell', 'Sell'))
  session.undo()
  await expect.poll(() => work.pending()).toEqual([])
  expect(await stored()).toEqual(['sell'])
})

test('a step is answered once it is written, and lands once, however often it is sent', async () => {
  const { repositories, locks, stored } = await browser()
  let isFull = true
  const scopes = withApply(repositories.scopes, async (work) => {
    if (isFull) throw new Error('the store is full')
    return repositories.scopes.apply(work)
  })
  const { publish, close } = broadcastCommandChannel({
    name: 'a',
    by: 'Ann',
    bus: new BroadcastChannel('a'),
    locks,
    scopes,
  })
  onTestFinished(close)
  const step = { scope: 'sales', stepId: 'a', base: 0, command: addDuty('buy'), at: 1 }
  const answers = Promise.all([publish(step), publish(step)])
  isFull = false
  expect(await answers).toEqual([{ seq: 1 }, { seq: 1 }])
  expect(await publish({ ...step, stepId: 'b' })).toEqual({ refused: 'command.taken' })
  expect(await publish({ ...step, stepId: 'c', command: rename('buy', 'buy') })).toEqual({ seq: 0 })
  expect(await stored()).toEqual(['sell', 'buy'])
})

test('a scope may say something new of itself while its steps go on', async () => {
  const { tab } = await browser()
  const { scopes } = (await tab()).opened.repositories
  const { id, revision } = (await readScope(scopes, 'sales'))!
  await changeScope(scopes, 'sales', () => [addDuty('buy')])
  const write = async (command: Command) =>
    isRefused(await scopes.apply([{ scope: id, steps: [stepOf(command)], expects: revision }]))
  expect(await write({ type: 'scope.describe', patch: { client: 'Acme' } })).toBe(false)
  expect(await write(addDuty('pay'))).toBe(true)
})
