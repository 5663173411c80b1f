import type { Browser, Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'

import { type Environment, openEnvironment } from '#environment/environment.ts'
import { anchorsOf, type Step } from '#renderer/hosted/learning/paths/learningPath.ts'
import { KNOWN_PATHS, pathById } from '#renderer/hosted/learning/paths/pathList.ts'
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

const card = (page: Page) => page.locator('[data-learn-card]')
const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).last().click()

/** Where somebody would press who is only shown the control. */
const PRESSED: Readonly<Record<string, string>> = {
  'org.tree': '[role=treeitem] >> text=Customers',
}

async function doesAsShown(page: Page, step: Step) {
  const [name = ''] = anchorsOf(step)
  const control = page.locator(`[data-guide="${name}"]`).first()
  const inner = control.locator(PRESSED[name] ?? 'button, a, [role=row]').first()
  await ((await inner.count()) > 0 ? inner : control).click()
}

/** The real things that the steps ask for, in their order. */
const DEEDS: Readonly<Record<string, readonly ((page: Page) => Promise<void>)[]>> = {
  observations: [
    async (page) => {
      await press(page, 'New observation')
      await page.getByRole('textbox', { name: 'In a few words' }).fill('Seals are missing')
      await press(page, 'Record')
    },
  ],
  decisions: [
    async (page) => {
      await press(page, 'New decision')
      await page.getByRole('textbox', { name: 'Title' }).fill('Ask before the meter is read')
      await press(page, 'Save')
    },
    (page) => press(page, 'Put to the signers'),
  ],
  causes: [
    async (page) => {
      await press(page, 'Ask why')
      await page.getByRole('textbox', { name: 'The cause, in a few words' }).fill('The list is old')
      await press(page, 'Add this cause')
    },
    (page) => press(page, 'Make it a root cause'),
    async (page) => {
      await press(page, 'Propose a solution')
      await page.getByRole('textbox', { name: 'In a few words' }).fill('Print a new list')
      await press(page, /^Propose for/)
    },
    (page) => press(page, 'Plan an experiment'),
  ],
  roadmap: [
    async (page) => {
      await press(page, 'New plan')
      await page.keyboard.type('Replace the old meters')
      await page.keyboard.press('Enter')
    },
  ],
  wayfinding: [],
}

test.each(Object.keys(DEEDS))(
  'whoever does what the cards say comes to the end of the path %s',
  async (id) => {
    const path = pathById(KNOWN_PATHS, id)!
    const deeds = [...DEEDS[id]!]
    const page = await arrivesAt(browser, server, 'Bo', '#/-/learn')
    await page.getByRole('row', { name: path.name.en }).first().click()
    await page
      .locator('[data-guide="learn.reader"]')
      .getByRole('button', { name: /^Start “/ })
      .click()

    for (const step of path.steps.slice(0, -1)) {
      await card(page).getByRole('heading', { name: step.says.title!.en }).waitFor()
      if (step.kind === 'show') {
        await page.locator('.guide-ring').or(card(page).getByText('✓')).first().waitFor()
        if ((await page.locator('.guide-ring').count()) > 0) await doesAsShown(page, step)
      }
      if (step.kind === 'do') await deeds.shift()!(page)
      await card(page)
        .getByRole('button', { name: /^(Next|Finish)$/ })
        .click()
    }
    await card(page).getByText(path.badge.en).waitFor()
    await card(page).getByRole('button', { name: 'Close' }).click()
    await card(page).waitFor({ state: 'detached' })
    expect(deeds).toEqual([])
    await page.context().close()
  },
)
