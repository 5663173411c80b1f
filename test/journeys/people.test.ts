import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layPerson, layWork } from '../drivers/laidWork.ts'
import { noticed } from '../drivers/noticed.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'
import { element, landscape } from '../drivers/openBoard.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('an owner picked from the register is shown by name, beside the record and in the colours of the board', async () => {
  const board = landscape('main', {
    members: [{ id: 'desk' }],
    geometry: { nodes: [{ id: 'desk', x: 300, y: 200 }] },
  })
  const desk = element('desk', 'application', { owner: { person: 'p-1' } })
  const page = await app.newPage('/icon.svg')
  await layWork(
    page,
    laidScopes({ '': { name: 'Acme' }, sales: { name: 'Sales', elements: [desk], diagrams: [board] } }),
  )
  await page.goto(new URL('/#/sales/-/board/main', page.url()).href)
  const card = page.locator('.react-flow__node').filter({ hasText: 'desk' })
  await card.click()
  await layPerson(page, { id: 'p-1', name: 'Ada Quist' })
  await page.reload()
  await card.click()
  await page.getByText('Ada Quist').waitFor()

  await page.getByRole('button', { name: 'Colour by' }).click()
  await page.getByText('Owner', { exact: true }).last().click()
  await expect.poll(() => page.getByText('Ada Quist').count()).toBeGreaterThan(1)
  expect(app.complaints).toEqual([])
})

test('somebody added from a list is found, leaves, and is still known after a reload', async () => {
  const page = await app.newPage('/icon.svg')
  await layWork(page, laidScopes({ '': { name: 'Acme' } }))
  await page.goto(new URL('/#/-/people', page.url()).href)
  await page.getByRole('button', { name: 'Add from a list' }).click()
  await page.getByLabel('List of people').fill('Naam;E-mail\nZoë Bergman;zoe@acme.example')
  const add = page.getByRole('button', { name: 'Add 1 person' })
  // Until then the list that was brought in has a row of that name too.
  await noticed(page, '1 person was added.', () => add.click())

  await page.getByRole('row', { name: 'Zoë Bergman' }).click()
  await page.getByRole('button', { name: 'More', exact: true }).click()
  await page.getByRole('menuitem', { name: 'Leaves…' }).click()
  await page.getByRole('button', { name: 'Mark as left' }).click()
  await page.getByText('Name forgotten on').waitFor()

  await page.reload()
  await page.getByRole('dialog', { name: 'Zoë Bergman' }).getByText('zoe@acme.example').waitFor()
  expect(app.complaints).toEqual([])
})
