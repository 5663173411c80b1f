import { afterAll, beforeAll, expect, test } from 'vitest'

import { type OpenApp, openApp } from '../drivers/openApp.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('an application is replaced by a plan, whose board shows the day of its milestone', async () => {
  const page = await app.newPage('/?example=vennmark-water#/customers/contact-and-complaints/-/roadmap')
  const press = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).last().click()
  const write = async (name: string, words: string) => {
    await page.getByRole('textbox', { name, exact: true }).fill(words)
  }

  // The axis goes from weeks to a century under the wheel, and comes back.
  const axis = page.getByRole('group', { name: 'Time' })
  await axis.hover()
  await page.keyboard.down('Control')
  for (let turn = 0; turn < 60; turn += 1) await page.mouse.wheel(0, 100)
  await page.keyboard.up('Control')
  await axis.getByTitle('2040').waitFor()
  await page.getByRole('radio', { name: 'Months' }).click()
  await page.getByRole('radio', { name: 'Months', checked: true }).waitFor()

  await press('Letter press')
  await press('Show on the board')
  await press('Replace…')
  await write('Name', 'Letter service')
  await write('Both run from', '1/3/2033')
  await write('The old one ends on', '1/9/2033')
  await press('Make the plan')

  await page.getByRole('heading', { name: /Letter service/ }).waitFor()
  await page.getByRole('button', { name: /^1 Mar 2033/ }).click()
  await press('Look at that day')
  await page.getByRole('button', { name: 'On 1 Mar 2033' }).waitFor()
  await page.getByRole('group', { name: /^Letter service,/ }).waitFor()
  await press('1 more')
  await press('Back to the plan')
  await press('Roadmap')
  await page.getByRole('complementary', { name: /Letter service/ }).waitFor()
  expect(app.complaints).toEqual([])
})
