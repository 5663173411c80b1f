import { readFile } from 'node:fs/promises'

import { afterAll, beforeAll, expect, test } from 'vitest'

import { type OpenApp, openApp } from '../drivers/openApp.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('a person follows a role through the structure, settles who answers for a task and saves the matrix', async () => {
  const page = await app.newPage('/?example=vennmark-water')
  await page.setViewportSize({ width: 1440, height: 900 })
  await page.getByText('Operating model', { exact: true }).click()

  // The lines meet the chips of the card in which the role was pressed.
  const structure = page.getByRole('group', { name: 'Structure' })
  await structure.getByRole('button', { name: 'Domain architect' }).first().click()
  await expect.poll(() => structure.locator('[data-over] g').count()).toBe(2)
  await page.getByRole('button', { name: 'Keep meter places correct' }).click()

  await page.getByRole('radio', { name: 'All groups' }).click()
  await page.getByRole('gridcell', { name: /^Take out old meters, Planner/ }).click()
  await page.getByRole('button', { name: 'Accountable', exact: true }).click()
  await page.getByRole('textbox', { name: 'Source' }).fill('Work order 14')
  await page.keyboard.press('Enter')
  await page.keyboard.press('Escape')
  await page.getByText('1 row needs one A').waitFor()

  await page.getByRole('button', { name: 'Export' }).click()
  const [saved] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('menuitem', { name: 'The whole organisation' }).click(),
  ])
  expect(saved.suggestedFilename()).toBe('raci-organisation.csv')
  expect(await readFile(await saved.path(), 'utf8')).toMatch(/^Meters,Take out old meters,.*,A,/m)
  expect(app.complaints).toEqual([])
})

test('a person brings a team in from a library, changes it, and reads there what differs', async () => {
  const page = await app.newPage('/?example=vennmark-water')
  await page.getByText('Operating model', { exact: true }).click()
  await page.getByRole('tab', { name: 'Libraries' }).click()
  await page.getByText('Team Topologies', { exact: true }).click()
  await page.getByRole('button', { name: 'Bring in from Team Topologies…' }).click()
  await page.getByRole('checkbox', { name: 'Platform Team' }).check()
  await page.getByRole('combobox', { name: 'New or yours: Platform Engineer' }).click()
  await page.getByRole('option', { name: 'As a new role' }).click()
  await page.getByRole('button', { name: /^Bring in \d+ entries/ }).click()

  await page.getByRole('button', { name: /^Platform Team/ }).click()
  await page.getByRole('button', { name: 'More about this type' }).click()
  await page.getByRole('checkbox', { name: 'Its units may serve several scopes' }).uncheck()
  await page.getByRole('tab', { name: 'Libraries' }).click()
  await page.getByRole('button', { name: 'Compare' }).click()
  await page.getByText('Platform Team, serves several scopes: no here, yes in the library.').waitFor()
  expect(app.complaints).toEqual([])
})
