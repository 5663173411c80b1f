import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('a scope gets another name and another place, and a board draws what another scope has', async () => {
  const page = await app.newPage('/?example=vennmark-water#/customers/-/settings')
  const press = (name: RegExp | string) => page.getByRole('button', { name, exact: true }).last().click()
  const name = page.getByRole('textbox', { name: 'Name' })

  await name.fill('Consumers')
  await name.press('Enter')
  await page.getByTestId('crumb-current').getByText('Consumers').waitFor()
  await page.getByRole('button', { name: /^Undo/ }).click()
  await page.getByTestId('crumb-current').getByText('Customers').waitFor()
  await expect.poll(() => name.inputValue()).toBe('Customers')
  await name.fill('Clients')
  await name.press('Tab')
  await page.getByTestId('crumb-current').getByText('Clients').waitFor()
  await page.keyboard.press('Control+z')
  await page.getByTestId('crumb-current').getByText('Customers').waitFor()

  await page.getByRole('combobox', { name: 'Under' }).click()
  await page.getByRole('option', { name: 'Field service' }).click()
  await press('Move')
  await page.waitForURL(/field-service\/customers/)

  await page.getByRole('button', { name: 'Customers today', exact: true }).click()
  await page.getByRole('group', { name: /^Billing/ }).waitFor()
  await press('Add')
  await page.getByRole('menuitem', { name: 'Use what there is already' }).click()
  const dialog = page.getByRole('dialog')
  await dialog.getByText('Alarm log').click()
  await dialog.getByText('Outside').click()
  await page.getByRole('group', { name: /^Alarm log/ }).waitFor()
  expect(app.complaints).toEqual([])
})

test('what a long trail takes from the bar is there again over a short one', async () => {
  const page = await app.newPage('/icon.svg')
  const long = { name: 'Accounting, controlling and planning for the whole organisation and its daughters' }
  await layWork(page, laidScopes({ '': { name: 'Acme' }, long }))
  await page.goto(new URL('/#/long/-/home', page.url()).href)
  await page.getByRole('heading', { level: 1, name: long.name }).waitFor()
  const activity = page.getByRole('button', { name: 'Activity' })
  await activity.waitFor({ state: 'detached' })
  await page.getByTestId('crumb-').click()
  await activity.waitFor()
  expect(app.complaints).toEqual([])
})
