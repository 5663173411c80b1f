import type { Browser, Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'

import { type Environment, openEnvironment } from '#environment/environment.ts'

import { pageFile } from '../../tools/serve.js'
import { launchBrowser } from '../drivers/browser.ts'
import { arrivesAt } from '../drivers/sharedPage.ts'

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

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const feedback = (page: Page) => page.getByRole('complementary', { name: 'Questions, ideas and problems' })

test('what somebody writes reaches their colleagues, and a half-written idea outlives the panel', async () => {
  const bo = await arrivesAt(browser, server, 'Bo')
  await press(bo, 'Feedback')
  await press(bo, 'Send')
  await feedback(bo).getByText('Say in a few words what it is about.').waitFor()
  await bo.getByRole('textbox', { name: 'In a few words' }).fill('Print larger')
  await press(bo, 'Feedback')
  await feedback(bo).waitFor({ state: 'detached' })
  await press(bo, 'Feedback')
  await feedback(bo).getByRole('button', { name: 'Send', exact: true }).click()
  await feedback(bo).getByText('Thank you.').waitFor()

  const ada = await arrivesAt(browser, server, 'Ada')
  await press(ada, 'Feedback')
  await feedback(ada).getByRole('tab', { name: 'From here' }).click()
  await feedback(ada).getByText('Print larger').click()
  await press(ada, 'Me too')
  await expect.poll(() => ada.getByText('▲ 1').first().isVisible()).toBe(true)
})

test('feedback opened again before the server has answered cannot be sent twice, and tells the answer', async () => {
  const cleo = await arrivesAt(browser, server, 'Cleo')
  const title = cleo.getByRole('textbox', { name: 'In a few words' })
  await press(cleo, 'Feedback')
  await title.fill('Print smaller')
  const reopen = async () => {
    await press(cleo, 'Feedback')
    await feedback(cleo).waitFor({ state: 'detached' })
    await press(cleo, 'Feedback')
  }
  const openPage = () => press(cleo, 'Open as a page')
  for (const { answer, says, again } of [
    { answer: 'abort', says: 'That did not reach the server', again: reopen },
    { answer: 'continue', says: 'Thank you.', again: openPage },
  ] as const) {
    let arrive = () => {}
    const arrived = new Promise<void>((resolve) => {
      arrive = resolve
    })
    await cleo.route('**/api/feedback/**', async (route) => {
      await arrived
      await route[answer]()
    })
    await press(cleo, 'Send')
    await again()
    expect(await title.isEditable()).toBe(false)
    arrive()
    await cleo.getByText(says).waitFor()
    await cleo.unrouteAll({ behavior: 'wait' })
  }
  await cleo.getByText('Print smaller').waitFor()
})
