import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('a person asks for help on a screen, reads on, and looks at a picture', async () => {
  const page = await app.newPage('/icon.svg')
  await layWork(page, laidScopes({ '': { name: 'Acme' } }))
  await page.goto(new URL('/#/-/people', page.url()).href)
  const opened = page.waitForEvent('popup')
  await page.getByRole('button', { name: 'Help on this screen', exact: true }).click()
  const help = await opened
  await help.getByRole('heading', { name: 'People, and their names', level: 2 }).waitFor()

  await help
    .getByRole('navigation', { name: 'Contents' })
    .getByRole('link', { name: 'Draw a landscape' })
    .click()
  const picture = help.getByRole('button', { name: /^Show the whole picture: A board/ })
  await picture.click()
  const whole = help.getByRole('dialog')
  await whole.waitFor()
  const [small, large] = [await picture.boundingBox(), await whole.boundingBox()]
  expect(large?.width).toBeGreaterThan(small?.width ?? 0)
  await whole.getByRole('button', { name: 'Close' }).click()
  await whole.waitFor({ state: 'detached' })

  await help.getByRole('combobox', { name: 'Language' }).selectOption('nl')
  await help.getByRole('heading', { name: 'Een landschap tekenen', level: 2 }).waitFor()
  await help.goBack()
  await help.getByRole('heading', { name: 'Mensen, en hun namen', level: 2 }).waitFor()
  expect(app.complaints).toEqual([])
})
