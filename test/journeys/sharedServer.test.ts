import type { Browser, Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'

import { type Environment, openEnvironment } from '#environment/environment.ts'

import { pageFile } from '../../tools/serve.js'
import { launchBrowser, patient } from '../drivers/browser.ts'

let browser: Browser
let server: Environment
beforeAll(async () => {
  browser = await launchBrowser()
  server = await openEnvironment({ pages: (path) => pageFile('dist/renderer', path) })
})
afterAll(async () => {
  await browser.close()
  await server.stop()
})

/** Somebody comes with a browser of their own, and signs in. */
async function arrives(name: string, place = ''): Promise<Page> {
  const context = await patient(await browser.newContext({ locale: 'en-GB' }))
  const page = await context.newPage()
  await page.setViewportSize({ width: 1456, height: 819 })
  await page.goto(server.origin + place)
  await page.getByRole('button', { name: 'Sign in' }).click()
  await page.getByRole('button', { name: new RegExp(`^${name} `) }).click()
  await page.getByRole('button', { name, exact: true }).waitFor()
  return page
}

const press = (page: Page, name: RegExp | string) => page.getByRole('button', { name }).click()
const card = (page: Page, name: string) => page.locator('.react-flow__node').filter({ hasText: name })

async function addApplication(page: Page, name: string) {
  await page.getByRole('button', { name: 'Add', exact: true }).click()
  await page.getByRole('menuitem', { name: 'Application' }).press('Enter')
  await page.keyboard.type(name)
  await page.keyboard.press('Enter')
}

test('what one person draws, another sees at once', async () => {
  const ada = await arrives('Ada')
  await press(ada, 'New scope')
  await ada.keyboard.type('Metering')
  await ada.keyboard.press('Enter')
  await ada.getByRole('heading', { level: 1, name: 'Metering' }).waitFor()
  await ada.getByRole('article').getByRole('button', { name: 'New landscape' }).click()
  await ada.keyboard.press('Enter')
  await ada.getByRole('tab', { name: 'New landscape' }).waitFor()
  await addApplication(ada, 'Meter register')
  await card(ada, 'Meter register').waitFor()

  const bo = await arrives('Bo', new URL(ada.url()).hash)
  await card(bo, 'Meter register').waitFor()
  await addApplication(bo, 'Billing')
  await card(ada, 'Billing').waitFor()
  await ada.getByTestId('also-here').waitFor()
  expect(await card(ada, '').count()).toBe(2)
})
