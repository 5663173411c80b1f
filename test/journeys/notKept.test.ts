import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { noticed } from '../drivers/noticed.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'
import { element, landscape } from '../drivers/openBoard.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

/** Leaves no room in the browser until the page hears of "room". */
function fillUp() {
  const { put } = IDBObjectStore.prototype
  const refuse = () => {
    throw new DOMException('full', 'QuotaExceededError')
  }
  IDBObjectStore.prototype.put = refuse
  window.addEventListener('room', () => (IDBObjectStore.prototype.put = put))
}

test('a change that the browser did not keep is shown with its reason, until another try has landed', async () => {
  const board = landscape('main', {
    members: [{ id: 'desk' }],
    geometry: { nodes: [{ id: 'desk', x: 300, y: 200 }] },
  })
  const sales = { name: 'Sales', elements: [element('desk', 'application')], diagrams: [board] }
  const page = await app.newPage('/icon.svg')
  await layWork(page, laidScopes({ '': { name: 'Acme' }, sales }))
  await page.goto(new URL('/#/sales/-/board/main', page.url()).href)
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click()

  await page.locator('.react-flow__node').filter({ hasText: 'desk' }).click()
  await page.evaluate(fillUp)
  await page.keyboard.press('Delete')
  await press('Delete from the model')
  await press('See your work')
  const panel = page.getByTestId('frame-panel')
  await panel.getByText(/no room left/).waitFor()
  await panel.getByText('Deleted “desk”').waitFor()

  await page.evaluate(() => window.dispatchEvent(new Event('room')))
  // The way out of it has the focus.
  await page.keyboard.press('Enter')
  await panel.getByText('Could not be saved').waitFor({ state: 'detached' })
  await page.reload()
  await page.getByText('Nothing stands on this board yet').waitFor()
  expect(app.complaints).toEqual([])
})

test('the notice of a refused change gives way once another try has landed', async () => {
  const page = await app.newPage('/icon.svg')
  await layWork(page, laidScopes({ '': { name: 'Acme' }, sales: { name: 'Sales' } }))
  await page.goto(new URL('/#/sales/-/settings', page.url()).href)
  const name = page.getByRole('textbox', { name: 'Name' })
  await name.waitFor()
  await page.evaluate(fillUp)
  await name.fill('Selling')
  await name.press('Enter')
  await page.getByRole('button', { name: 'See your work' }).click()
  await page.evaluate(() => window.dispatchEvent(new Event('room')))
  const again = page.getByTestId('frame-panel').getByRole('button', { name: 'Try again' }).first()
  await noticed(page, 'Everything is saved again.', () => again.click())
  await expect.poll(() => page.getByRole('button', { name: 'See your work' }).count()).toBe(0)
})

test('a form that tries again itself leaves nothing held that would make the same once more', async () => {
  const page = await app.newPage('/icon.svg')
  await layWork(page, laidScopes({ '': { name: 'Acme' }, sales: { name: 'Sales' } }))
  await page.goto(new URL('/#/-/blocks', page.url()).href)
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
  await press('New building block')
  await page.getByRole('textbox', { name: 'Name' }).fill('Sign-in')
  await page.evaluate(fillUp)
  await press('Create')
  await page.getByRole('dialog').getByRole('alert').waitFor()

  await page.evaluate(() => window.dispatchEvent(new Event('room')))
  await noticed(page, 'Everything is saved again.', () => press('Create'))
  await expect.poll(() => page.getByRole('heading', { name: 'Sign-in' }).count()).toBe(1)
})
