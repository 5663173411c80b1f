import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'
import { element, landscape } from '../drivers/openBoard.ts'
import { stayHere } from '../drivers/stayHere.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('one key finds a card of another scope by what is written of it, and a command leads back', async () => {
  const till = element('Till', 'application', { description: 'Counts the *pennies* of the day.' })
  const door = element('Door', 'application')
  const board = landscape('Counter', {
    members: [{ id: 'Door' }, { id: 'Till' }],
    geometry: {
      nodes: [
        { id: 'Door', x: 300, y: 200 },
        { id: 'Till', x: 3000, y: 200 },
      ],
    },
  })
  const page = await app.newPage('/icon.svg')
  await layWork(
    page,
    laidScopes({ '': { name: 'Acme' }, shop: { name: 'Shop', elements: [door, till], diagrams: [board] } }),
  )
  await page.goto(new URL('/', page.url()).href)
  await page.getByRole('heading', { level: 1, name: 'Acme' }).waitFor()
  await stayHere(page)

  await page.keyboard.press('Control+k')
  await page.keyboard.type('Till')
  await page.getByRole('option', { name: 'Till' }).first().waitFor()
  await page.keyboard.press('Enter')
  // Its panel would hide a card at the edge of the board.
  const rightOf = (part: string) =>
    page.locator(part).evaluate((drawn) => Math.round(drawn.getBoundingClientRect().right))
  const hidden = async () => (await rightOf('.react-flow__node[data-id=Till]')) - (await rightOf('.bk-board'))
  await expect.poll(hidden).toBeLessThan(0)

  await page.goBack()
  await page.getByRole('heading', { level: 1, name: 'Acme' }).waitFor()
  await stayHere(page)

  await page.keyboard.press('Control+k')
  await page.keyboard.type('PENNIES')
  await page.getByRole('option', { name: 'Till' }).waitFor()
  await page.keyboard.press('Enter')
  await page.getByRole('heading', { name: 'Properties' }).waitFor()

  await page.keyboard.press('Control+k')
  await page.keyboard.type('back')
  await page.getByRole('option', { name: /^Back Alt/ }).click()
  await page.getByRole('heading', { level: 1, name: 'Acme' }).waitFor()
  expect(app.complaints).toEqual([])
})
