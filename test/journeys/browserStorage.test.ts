import type { Browser } from 'playwright-core'
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'

import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import { stepOf } from '#renderer/model/repositories/scopeWork.ts'

import { launchBrowser } from '../drivers/browser.ts'
import { type BrowserTab, type BrowserTabs, browserTabs, tabScript } from '../drivers/browserTabs.ts'
import { addDuty, storeContract } from '../drivers/storeContract.ts'
import type { tab as tabInPage } from '../drivers/tabScript.ts'

declare const tab: typeof tabInPage

const script = tabScript()
let browser: Browser
let tabs: BrowserTabs
let one: BrowserTab
let other: BrowserTab

beforeAll(async () => {
  browser = await launchBrowser()
  tabs = await browserTabs(browser, await script)
  ;[one, other] = await Promise.all([tabs.newTab(), tabs.newTab()])
})
beforeEach(async () => {
  await one.page.evaluate(() => tab.clear())
  await Promise.all([one, other].map(started))
})
afterAll(() => browser.close())

async function started({ page, repositories }: BrowserTab) {
  await page.evaluate(() => tab.start())
  return repositories
}

storeContract('a real browser, by several tabs', async () => ({
  repositories: one.repositories,
  again: () => started(other),
}))

test('a tab hears of what another one has written', async () => {
  await ensureScope(one.repositories.scopes, 'a', { name: 'A' })
  await one.page.evaluate(() => {
    tab.parts.changes!('a', () => void (document.title = 'told'))
  })
  await changeScope(other.repositories.scopes, 'a', () => [addDuty('one')])
  await expect.poll(() => one.page.title()).toBe('told')
})

test('what was typed as a tab closed is put back by the next one, but not from a tab that is open', async () => {
  const closing = await tabs.newTab()
  const { scopes } = one.repositories
  const id = await ensureScope(scopes, 'a', { name: 'A' })
  const { revision } = (await scopes.state(id))!
  for (const [{ page }, duty] of [[closing, 'typed'] as const, [one, 'elsewhere'] as const]) {
    const held = { id, revision, steps: [stepOf(addDuty(duty))] }
    await page.evaluate(
      (line) => tab.parts.heldSteps!.hold({ id: line.id, address: 'a' }, line.revision, line.steps, {}),
      held,
    )
  }
  await closing.page.close()

  // A tab may take a moment to go; what it held waits for a later start until then.
  await expect.poll(() => other.page.evaluate(() => tab.recover())).toEqual({ put: 1, dropped: 0 })
  expect((await readScope(scopes, 'a'))?.model.responsibilities).toMatchObject([{ id: 'typed' }])
})

test('a write that finds no room fails aloud, and what was kept stays', async () => {
  const { context, newTab } = await browserTabs(browser, await script)
  const { page, repositories } = await newTab()
  const { origin } = new URL(page.url())
  const devtools = await context.newCDPSession(page)
  await devtools.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: 500_000 })

  const id = await ensureScope(repositories.scopes, 'a', { name: 'A' })
  const putting = page.evaluate((scope) => {
    const large = Uint8Array.from({ length: 1_000_000 }, () => Math.random() * 256)
    return tab.parts.repositories.images.put(scope, 'large.png', large)
  }, id)
  await expect(putting).rejects.toThrow('shell.storageFull')
  expect((await readScope((await started({ page, repositories })).scopes, 'a'))?.model.name).toBe('A')
})
