import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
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

test('two tabs that sign one decision and write another one each both keep their work', async () => {
  const signers = [{ name: 'Ada' }, { name: 'Bo' }]
  const asked = {
    id: 'asked',
    number: 1,
    title: 'Ask first',
    status: 'reviewing' as const,
    date: '2026-01-01',
    body: '',
  }
  const one = await app.newPage('/icon.svg')
  await layWork(one, laidScopes({ sales: { name: 'Sales', decisions: [{ ...asked, signers }] } }))
  await one.goto(new URL('/#/sales/-/decisions', one.url()).href)
  const tabs = [one, await app.newTab(one)]
  const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()
  const open = (page: Page) => page.getByRole('row', { name: /Ask first/ }).click()

  await Promise.all(
    tabs.map(async (page, at) => {
      await open(page)
      await press(page, 'Edit')
      await page.getByRole('combobox', { name: 'Verdict' }).nth(at).click()
      await page.getByRole('option', { name: 'Approved' }).click()
      await press(page, 'Save')
      await press(page, 'Close')
      await press(page, 'New decision')
      await page.getByRole('textbox', { name: 'Title' }).fill(`Decision of tab ${at}`)
      await page.keyboard.press('Enter')
      await press(page, 'Save')
      await press(page, 'Close')
      await page.getByRole('button', { name: /saved|elsewhere/i }).click()
    }),
  )
  const numbers = async (page: Page) => {
    const mine = page.getByTestId('frame-panel').getByRole('button', { name: 'Keep mine' })
    if (await mine.isVisible()) await mine.click()
    return page.getByText(/^ADR-/).allInnerTexts()
  }
  const all = ['ADR-0003', 'ADR-0002', 'ADR-0001']
  await expect.poll(() => Promise.all(tabs.map(numbers))).toEqual([all, all])
  for (const page of tabs) {
    await open(page)
    await expect.poll(() => page.getByRole('dialog').getByRole('cell', { name: 'Approved' }).count()).toBe(2)
  }
  expect(app.complaints).toEqual([])
})
