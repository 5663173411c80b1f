import { afterAll, beforeAll, expect, test } from 'vitest'

import { type OpenApp, openApp } from '../drivers/openApp.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('a decision is written, signed and accepted, and found again by who signed it', async () => {
  const page = await app.newPage('/?example=vennmark-water#/customers/metering/-/decisions')
  const press = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).last().click()
  const write = (name: string, words: string) => page.getByRole('textbox', { name }).fill(words)

  await press('New decision')
  await write('Title', 'Ask before the meter is read')
  await page.keyboard.press('Enter')
  await write('Context and problem statement', 'Readers ring at any hour.')
  await write('Considered options', '* Ring first\n* Send a letter')
  await write('Decision outcome', 'Send a letter.')
  await write('Consequences', '* Good, because people are at home')
  await press('Add a signer')
  await page.getByRole('combobox', { name: 'Name' }).fill('Greta Halvorsen')
  await page.getByRole('combobox', { name: 'Verdict' }).click()
  await page.getByRole('option', { name: 'Approved' }).click()
  await page.getByText('Ready to be accepted').waitFor()
  await press('Save')

  await press('Put to the signers')
  await press('Accept')
  await press('Accept')
  await page.getByText(/^Accepted on/).waitFor()
  await press('Close')

  await page.getByRole('searchbox', { name: 'Find a decision' }).fill('halvorsen')
  const found = page.getByRole('row', { name: /Ask before the meter is read/ })
  await found.click()
  await page.getByRole('dialog').getByRole('cell', { name: 'Greta Halvorsen' }).waitFor()
  expect(await page.getByRole('button', { name: 'Edit' }).count()).toBe(0)
  expect(app.complaints).toEqual([])
})
