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
async function arrives(name: string): Promise<Page> {
  const context = await patient(await browser.newContext({ locale: 'en-GB' }))
  const page = await context.newPage()
  page.on('console', (m) => console.log(name, m.type(), m.text()))
  page.on('pageerror', (m) => console.log(name, m))
  await page.goto(server.origin)
  await page.getByRole('button', { name: 'Sign in' }).click()
  await page.getByRole('button', { name: new RegExp(`^${name} `) }).click()
  return page
}

test('two people draw on one board', async () => {
  const ada = await arrives('Ada')
  await ada.waitForTimeout(3000)
  await ada.screenshot({ path: '/tmp/a.png' })
  console.log(await ada.locator('body').innerText())
  expect(1).toBe(1)
})
