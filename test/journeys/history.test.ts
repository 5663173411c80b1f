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

test('a board that was changed comes back from its history, as one step of undo', async () => {
  const board = landscape('main', {
    members: [{ id: 'desk' }],
    geometry: { nodes: [{ id: 'desk', x: 300, y: 200 }] },
  })
  const page = await app.newPage('/icon.svg')
  const sales = { name: 'Sales', elements: [element('desk', 'application')], diagrams: [board] }
  await layWork(page, laidScopes({ '': { name: 'Acme' }, sales }))
  await page.goto(new URL('/#/sales/-/board/main', page.url()).href)
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
  const choose = async (name: string) => {
    await press('Menu')
    await page.getByRole('menuitem', { name }).click()
  }
  const cards = page.locator('.react-flow__node').filter({ hasText: 'desk' })
  const undo = page.getByRole('button', { name: /^Undo/ })

  const gone = () => cards.waitFor({ state: 'detached' })

  await cards.click()
  await page.keyboard.press('Delete')
  await press('Delete from the model')
  await gone()
  await choose('Record Snapshot…')
  await page.getByRole('textbox', { name: 'What changed' }).fill('Without a desk')
  await noticed(page, 'The snapshot was recorded.', () => press('Record snapshot'))
  await undo.click()
  await cards.waitFor()

  await press('Activity')
  await press('History…')
  await page.getByRole('row', { name: 'Without a desk' }).click()
  await page.getByText(/^Since then: /).waitFor()
  await press('More')
  await page.getByRole('menuitem', { name: 'Restore the whole scope…' }).click()
  await press('Restore')
  await gone()
  await undo.click()
  await cards.waitFor()
  expect(app.complaints).toEqual([])
})
