import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('what a person chooses holds at once and after a restart, also beside a window opened before', async () => {
  const page = await app.newPage('/icon.svg')
  await layWork(page, laidScopes({ '': { name: 'Acme' }, sales: { name: 'Sales' } }))
  const home = new URL('/#/-/home', page.url()).href
  await page.goto(home)
  const beside = await page.context().newPage()
  await beside.goto(home)
  const open = async (window: typeof page) => {
    await window.getByRole('button', { name: 'Menu', exact: true }).click()
    await window.getByRole('menuitem', { name: 'Preferences…' }).click()
  }
  const pick = (window: typeof page, name: string) => window.getByRole('radio', { name, exact: true }).click()

  await open(page)
  await pick(page, 'Dark')
  await open(beside)
  await pick(beside, 'Deutsch')
  await beside.getByRole('heading', { name: 'Einstellungen' }).waitFor()
  await beside.close()

  await page.reload()
  await page.getByRole('heading', { name: 'Einstellungen' }).waitFor()
  const chosen = page.getByRole('radio', { checked: true })
  await expect.poll(() => chosen.allTextContents()).toEqual(expect.arrayContaining(['Deutsch', 'Dunkel']))
  await page.keyboard.press('Escape')
  await page.getByRole('heading', { name: 'Acme', level: 1 }).waitFor()
  expect(app.complaints).toEqual([])
})
