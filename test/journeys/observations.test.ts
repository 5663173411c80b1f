import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { noticed } from '../drivers/noticed.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('somebody writes down what they saw, asks why until the root stands there, and proposes what would end it', async () => {
  const page = await app.newPage('/?example=vennmark-water#/customers/metering/-/observations')
  const press = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).last().click()
  const write = (name: string, words: string) => page.getByRole('textbox', { name }).fill(words)

  await press('New observation')
  await write('In a few words', 'Fitters drive back for a missing seal')
  await write('Where', 'Depot north')
  await page.getByRole('combobox', { name: 'Seen by' }).fill('Night shift')
  await write('Who is affected', 'Fitters, who lose an hour')
  await page.getByText('Day, weight and description').click()
  await write('First seen', '20/11')
  await page.keyboard.press('Control+Enter')
  await page.keyboard.type('/2025')
  await page.keyboard.press('Control+Enter')

  // What comes next is under the hand of whoever recorded by keyboard.
  await page.getByText('has been recorded').waitFor()
  await page.keyboard.press('Enter')
  await write('The cause, in a few words', 'Seals are packed by meter type')
  await press('Add this cause')
  await page.getByText('Seals are packed by meter type').waitFor()
  await write('The cause, in a few words', 'The depot list has no seals')
  await page.getByText('Reason and strength').click()
  await page.getByRole('switch', { name: /^This is a root cause/ }).click()
  await press('Add, and ask on')

  await press('Propose a solution')
  await write('In a few words', 'Seals stand on the depot list')
  await press(/^Propose for/)
  await page.getByRole('dialog').getByText('Seals stand on the depot list').waitFor()

  await press('Close')
  await page.getByRole('tab', { name: 'Seen' }).click()
  await page.getByRole('row', { name: /Fitters drive back for a missing seal/ }).waitFor()
  expect(app.complaints).toEqual([])
})

test('somebody finds what was noted twice, lets it become one, and takes it to the scope that it belongs to', async () => {
  const page = await app.newPage('/?example=vennmark-water#/customers/metering/-/observations')
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).last()
  const row = (name: RegExp) => page.getByRole('row', { name })

  await page.getByRole('searchbox', { name: 'Find a record' }).fill('two records')
  await row(/No one answers for shared places/).waitFor({ state: 'detached' })
  await row(/Old meters stay/)
    .getByRole('checkbox')
    .click()
  await row(/Two meters hang/)
    .getByRole('checkbox')
    .click()
  await button('Merge').click()
  await page.getByRole('textbox', { name: 'In a few words' }).fill('A meter is live at two places')
  await page.keyboard.press('Escape')
  await page
    .getByRole('dialog', { name: /leave|keep/i })
    .getByRole('button')
    .first()
    .click()
  await button('Merge into OB-0024').click()
  await page.getByRole('dialog').getByText('A meter is live at two places').waitFor()

  await button('More').click()
  await page.getByRole('menuitem', { name: /^Move/ }).click()
  await page.getByRole('radio', { name: /Billing/ }).click()
  await noticed(page, 'Customers › Billing', () => button(/^Move to/).click())
  await page.getByRole('dialog').getByText('A meter is live at two places').waitFor()
  expect(app.complaints).toEqual([])
})

test('the map of causes is printed as wide as the sheet', async () => {
  const page = await app.newPage('/?example=vennmark-water#/customers/metering/-/observations?tab=analysis')
  const map = page.getByRole('region', { name: 'Why' })
  await map.getByText('Old meters stay').first().waitFor()
  await page.emulateMedia({ media: 'print' })
  const isWhole = () =>
    map.evaluate(
      ({ scrollWidth, clientWidth, clientHeight }) => scrollWidth <= clientWidth && clientHeight > 400,
    )
  await expect.poll(isWhole).toBe(true)
})

const seen = (id: string, number: number, more: object = {}) =>
  ({
    id,
    number,
    title: `Seen ${id}`,
    date: '2026-03-02',
    impact: 'minor',
    seen: 1,
    body: '',
    history: [],
    ...more,
  }) as const

test('nobody can ask why of what was merged into another observation', async () => {
  const page = await app.newPage('/icon.svg')
  const history = [{ date: '2026-03-03', kind: 'merged', id: 'one' }] as const
  await layWork(
    page,
    laidScopes({ mail: { name: 'Mail', observations: [seen('one', 1), seen('two', 2, { history })] } }),
  )
  await page.goto(new URL('/#/mail/-/observations', page.url()).href)

  await page.getByRole('button', { name: 'Filter' }).click()
  await page.getByRole('checkbox', { name: 'Merged and moved' }).click()
  await page.keyboard.press('Escape')
  await page
    .getByRole('row', { name: /Seen two/ })
    .getByRole('checkbox')
    .click()
  const ask = page.getByRole('button', { name: /^Ask why/ })
  await ask.waitFor()
  expect(await ask.getAttribute('aria-disabled')).toBe('true')
})
