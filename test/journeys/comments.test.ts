import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layPerson, layWork } from '../drivers/laidWork.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'
import { element, landscape } from '../drivers/openBoard.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('somebody says once who they are, and what they write about a card is there when the page opens again', async () => {
  const board = landscape('main', {
    members: [{ id: 'desk' }],
    geometry: { nodes: [{ id: 'desk', x: 300, y: 200 }] },
  })
  const page = await app.newPage('/icon.svg')
  await layWork(
    page,
    laidScopes({
      '': { name: 'Acme' },
      sales: { name: 'Sales', elements: [element('desk', 'application')], diagrams: [board] },
    }),
  )
  await page.goto(new URL('/#/sales/-/board/main', page.url()).href)
  await page.locator('.react-flow__node').waitFor()
  await layPerson(page, {
    id: 'p-1',
    pseudonym: 'Person 1',
    kind: 'internal',
    state: 'active',
    name: 'Ada Quist',
  })
  await page.reload()
  const comment = async (words: string) => {
    await page.locator('.react-flow__node').filter({ hasText: 'desk' }).click()
    await page.getByRole('tab', { name: /^Comments/ }).click()
    await page.getByLabel('Write a comment').fill(words)
    await page.getByRole('button', { name: 'Comment', exact: true }).click()
  }

  await comment('Who still uses it?')
  await page.getByRole('button', { name: 'Ada Quist' }).click()
  await page.getByText('Who still uses it?').waitFor()

  await page.reload()
  await comment('Nobody.')
  await expect.poll(() => page.getByText('Ada Quist').count()).toBe(2)

  await page.reload()
  await page.locator('.react-flow__node').waitFor()
  await page.keyboard.press('Control+k')
  await page.keyboard.type('nobody')
  await page.getByRole('option', { name: /Nobody/ }).waitFor()
  await page.keyboard.press('Enter')
  await page.getByText('Who still uses it?').waitFor()
  expect(app.complaints).toEqual([])
})
