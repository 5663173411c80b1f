import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'
import { stayHere } from '../drivers/stayHere.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('a team writes down what a solution must provide, rates two options and proposes the better one', async () => {
  const page = await app.newPage('/icon.svg')
  await layWork(page, laidScopes({ '': { name: 'Acme' }, sales: { name: 'Sales' } }))
  await page.goto(new URL('/#/-/blocks', page.url()).href)
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
  const write = (name: string, text: string) => page.getByRole('textbox', { name }).fill(text)
  const dialog = (name: string) => page.getByRole('dialog', { name, exact: true })

  await press('New building block')
  await write('Name', 'Sign-in')
  await press('Create')
  await page.getByRole('heading', { name: 'Sign-in' }).waitFor()

  await page.getByRole('tab', { name: 'Requirements' }).click()
  await press('Add a capability')
  await press('Paste a list')
  await write('A capability on each line', '- Once for all!\n- Audit trail')
  await press('Add 2')
  await dialog('Add capabilities').waitFor({ state: 'detached' })
  await press('Add a use')
  await write('Use', 'Staff')
  await dialog('Add a use').getByRole('button', { name: 'Add', exact: true }).click()
  const need = page.getByRole('gridcell', { name: /^Once for all, Staff/ })
  await need.click()
  await page.keyboard.press('3')
  await need.click()
  await page.getByRole('gridcell', { name: 'Once for all, Staff: indispensable' }).waitFor()

  await page.getByRole('tab', { name: 'Options' }).click()
  for (const name of ['Gate', 'Own work']) {
    await press('Add an option')
    await write('Name', name)
    await dialog('Add an option').getByRole('button', { name: 'Add', exact: true }).click()
    await page.getByRole('row', { name: new RegExp(`^${name}`) }).waitFor()
  }

  await page.getByRole('tab', { name: 'Where used' }).click()
  await press('Compare for a scope')
  await page.getByRole('checkbox', { name: 'Staff' }).check()
  await press('Start comparing')
  await page.getByRole('checkbox', { name: 'Gate' }).check()
  await page.getByRole('checkbox', { name: 'Own work' }).check()
  await page.getByRole('gridcell', { name: /^Once for all, Own work/ }).click()
  await page.keyboard.press('4')
  await page.getByRole('gridcell', { name: /^Fit here, Own work.*100 %/ }).waitFor()
  await press('Propose a decision')
  await press('Propose')
  await press('Open the decision')
  await page.getByText('Own work for Sign-in in Acme').first().waitFor()
  await page.getByText('Own work — 100 %').waitFor()
  await page.getByText('as it stood when it was referred to').waitFor()
  await stayHere(page)
  await press('Open the evaluation')
  await page.getByRole('checkbox', { name: 'Own work' }).waitFor()
  await press('Back')
  await page.getByText('Own work — 100 %').waitFor()

  await page.goBack()
  await page.getByRole('checkbox', { name: 'Own work' }).waitFor()
  await page.getByRole('tab', { name: 'About' }).click()
  await page.getByRole('heading', { name: 'Staff' }).waitFor()
  expect(app.complaints).toEqual([])
})

test('what an option is in the landscape can be read whole where its name takes two lines', async () => {
  const blocks = 'corporate-services/shared-platforms/-/blocks'
  const page = await app.newPage(`/?example=vennmark-water#/${blocks}/vw-exchange-of-messages?tab=options`)
  await page.setViewportSize({ width: 1024, height: 768 })
  const linked = page.getByRole('button', { name: /^Message exchange,/ })
  await expect.poll(() => linked.evaluate((button) => button.scrollHeight - button.clientHeight)).toBe(0)
})
