import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'
import { element, landscape } from '../drivers/openBoard.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('an open scope goes along when another tab moves it, and says so when that deletes it', async () => {
  const page = await app.newPage('/icon.svg')
  const board = landscape('main', {
    members: [{ id: 'desk' }],
    geometry: { nodes: [{ id: 'desk', x: 300, y: 200 }] },
  })
  const sales = { name: 'Sales', elements: [element('desk', 'application')], diagrams: [board] }
  await layWork(page, laidScopes({ '': { name: 'Acme' }, sales, platforms: { name: 'Platforms' } }))
  await page.goto(new URL('/#/sales/-/board/main', page.url()).href)
  const card = page.locator('.react-flow__node')
  const typeCategory = async (words: string) => {
    await page.getByRole('button', { name: /^Edit Category/ }).click()
    await page.keyboard.press('ControlOrMeta+a')
    await page.keyboard.type(words)
  }
  const saved = page
    .locator('[data-guide="shell.status"]')
    .getByText(/^Saved/)
    .first()
  await card.click()
  await typeCategory('Core')
  await page.keyboard.press('Enter')
  await saved.waitFor()

  const other = await app.newTab(page)
  await other.locator('.react-flow__node').waitFor()
  const settingsOf = (scope: string) => other.goto(new URL(`/#/${scope}/-/settings`, page.url()).href)
  await settingsOf('sales')
  await other.getByRole('combobox', { name: 'Under' }).click()
  await other.getByRole('option', { name: 'Platforms' }).click()
  await typeCategory('Half ')
  await other.getByRole('button', { name: 'Move', exact: true }).last().click()
  await page.waitForURL(/platforms\/sales\/-\/board\/main/)
  await page.keyboard.type('typed')
  await page.keyboard.press('Enter')
  await page.getByText('Half typed').first().waitFor()
  await saved.waitFor()
  await page.reload()
  await card.click()
  await page.getByText('Half typed').first().waitFor()

  await settingsOf('platforms/sales')
  await other.getByRole('button', { name: 'Remove…' }).click()
  await other.getByRole('button', { name: /^Delete/ }).click()
  await page.getByText('This scope was deleted elsewhere.').waitFor()
  await page.reload()
  await page.getByText('What that link showed is no longer there.').waitFor()
  expect(app.complaints).toEqual([])
})
