import type { Browser, Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'

import { type Environment, openEnvironment } from '#environment/environment.ts'
import { anchorsOf, type Step } from '#renderer/hosted/learning/paths/learningPath.ts'
import { WAYFINDING } from '#renderer/hosted/learning/paths/wayfinding.ts'
import { vennmarkWater } from '#renderer/sources/examples/vennmarkWater.ts'
import { bringIn } from '#renderer/storage/workingFile/bringIn.ts'

import { pageFile } from '../../tools/serve.js'
import { launchBrowser } from '../drivers/browser.ts'
import { arrivesAt } from '../drivers/sharedPage.ts'

let browser: Browser
let server: Environment
beforeAll(async () => {
  browser = await launchBrowser()
  server = await openEnvironment({ pages: (path) => pageFile('dist/renderer', path) })
  const [top, ...rest] = vennmarkWater('').scopes
  await bringIn(server.repositoriesFor('Ada'), { top: top!, rest, unopened: [] })
})
afterAll(async () => {
  await browser.close()
  await server.stop()
})

/** Presses the control that the step marks, or the first thing in it. */
async function pressMarked(page: Page, step: Step) {
  const [name = ''] = anchorsOf(step)
  const control = page.locator(`[data-guide="${name}"]`).first()
  const inner = control.locator(name === 'org.tree' ? 'text=Customers' : 'button, a, [role=row]').first()
  await ((await inner.count()) > 0 ? inner : control).click()
}

test('somebody new is led through the organisation by doing what the cards say', async () => {
  const page = await arrivesAt(browser, server, 'Bo')
  const card = page.locator('[data-learn-card]')
  await card.getByRole('button', { name: 'Start' }).click()
  for (const step of WAYFINDING.steps.slice(0, -1)) {
    await card.getByRole('heading', { name: step.says.title!.en }).waitFor()
    if (step.kind === 'show') {
      await page.locator('.guide-ring').waitFor()
      await pressMarked(page, step)
    }
    await card.getByRole('button', { name: /^(Next|Finish)$/ }).click()
  }
  await card.getByText(WAYFINDING.badge.en).waitFor()
  await card.getByRole('button', { name: 'Close' }).click()
  await expect.poll(() => card.count()).toBe(0)
})
