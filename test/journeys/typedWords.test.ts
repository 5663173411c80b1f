import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'
import { element, flow, landscape } from '../drivers/openBoard.ts'
import { stayHere } from '../drivers/stayHere.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

const acme = {
  name: 'Acme',
  elements: [element('crm', 'application', { vendor: 'Ortwin' }), element('shop', 'application')],
  relations: [flow('orders', 'crm', 'shop')],
  diagrams: [
    landscape('map', {
      members: [{ id: 'crm' }, { id: 'shop' }],
      geometry: {
        nodes: [
          { id: 'crm', x: 400, y: 300 },
          { id: 'shop', x: 900, y: 300 },
        ],
      },
    }),
  ],
}

test('words half typed around a board are written by a press elsewhere, and asked about by the way back', async () => {
  const page = await app.newPage('/icon.svg')
  await layWork(page, laidScopes({ '': acme }))
  await page.goto(new URL('/#/-/home', page.url()).href)
  await page.getByRole('heading', { level: 1 }).waitFor()
  await page.getByText('map', { exact: true }).first().click()
  const card = (name: string) => page.locator('.react-flow__node').filter({ hasText: name })
  const vendor = page.getByRole('button', { name: /^Edit Vendor/ })
  const answer = (words: string) => page.getByRole('dialog').getByText(words).click()

  await card('crm').click()
  await vendor.click()
  await page.keyboard.press('End')
  await page.keyboard.type(' Ltd')
  await card('shop').click()
  await card('crm').click()
  await expect.poll(() => vendor.innerText()).toBe('Ortwin Ltd')

  const label = page.locator('.bk-edge-chip')
  const line = page.locator('.react-flow__edge')
  await line.click({ force: true })
  await label.click()
  await page.keyboard.type('Orders')
  await page.evaluate(() => history.back())
  await answer('Keep writing')
  await page.keyboard.type(' of today')
  await card('shop').click()
  await line.click({ force: true })
  await expect.poll(() => label.innerText()).toBe('Orders of today')

  await label.dblclick()
  await page.keyboard.type('Nothing')
  await page.evaluate(() => history.back())
  await answer('Leave without saving')
  await page.getByText('map', { exact: true }).first().click()
  await line.click({ force: true })
  await expect.poll(() => label.innerText()).toBe('Orders of today')

  // A line that begins later stays until both its days are written, and then leads to where it is.
  await page.getByRole('button', { name: /^Edit Days/ }).click()
  await page.keyboard.type('1/1/2130')
  await page.keyboard.press('Tab')
  await page.keyboard.press('Tab')
  await page.keyboard.type('1/1/2131')
  await card('shop').click()
  await line.waitFor({ state: 'detached' })
  await page.getByRole('button', { name: 'Show 1 Jan 2130' }).click()
  await line.waitFor({ state: 'attached' })
  expect(app.complaints).toEqual([])
})

test('a dialog goes with the home over which it was opened, once its words may go', async () => {
  const page = await app.newPage('/icon.svg')
  await layWork(page, laidScopes({ '': acme, sales: { ...acme, name: 'Sales' } }))
  await page.goto(new URL('/#/-/home', page.url()).href)
  await page.getByRole('treeitem', { name: 'Sales' }).waitFor()
  await stayHere(page)
  await page.getByRole('treeitem', { name: 'Sales' }).click()
  await page.getByRole('heading', { level: 1, name: 'Sales' }).waitFor()
  await page.getByRole('button', { name: 'New scope' }).click()
  await page.keyboard.type('Half')
  await page.goBack()
  await page.getByText('Keep writing').click()
  await page.keyboard.type(' a name')
  await expect.poll(() => page.getByLabel('Name').inputValue()).toBe('Half a name')

  await page.goBack()
  await page.getByText('Leave without saving').click()
  await page.getByRole('heading', { level: 1, name: 'Acme' }).waitFor()
  await expect.poll(() => page.getByRole('dialog').count()).toBe(0)
})
