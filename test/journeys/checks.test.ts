import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'
import { element, landscape } from '../drivers/openBoard.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('what only a whole scope can tell is found in one that nobody opened, also after a reload', async () => {
  const page = await app.newPage('/icon.svg')
  const lost = { id: 'line', type: 'flow' as const, sourceId: 'crm', targetId: 'gone' }
  const elements = [element('crm', 'application')]
  const board = landscape('main', { members: elements, geometry: { nodes: [{ id: 'crm', x: 300, y: 200 }] } })
  const sales = { name: 'Sales', elements, relations: [lost], diagrams: [board] }
  await layWork(page, laidScopes({ '': { name: 'Acme' }, sales }))
  await page.goto(new URL('/#/-/checks', page.url()).href)
  const found = page.getByRole('grid', { name: 'What was found' }).getByText('crm → gone', { exact: true })
  await found.waitFor()
  await page.reload()
  await found.click()
  await page.getByRole('button', { name: 'Show it where it is drawn' }).click()
  await page.getByRole('button', { name: 'Back to the checks' }).click()
  await found.waitFor()
  expect(app.complaints).toEqual([])
})

test('a finding leads to where it lies and back, is put right in one press, and another is accepted for good', async () => {
  const applications = ['crm', 'mail'].map((id) => element(id, 'application'))
  const board = landscape('main', {
    members: applications,
    geometry: { nodes: applications.map(({ id }, at) => ({ id, x: 300, y: 200 + at * 200 })) },
  })
  const page = await app.newPage('/icon.svg')
  await layWork(
    page,
    laidScopes({
      '': {
        name: 'Acme',
        elements: [{ ...element('sellers', 'actor'), unitTypeId: 'team' }],
        unitTypes: [{ id: 'team', name: 'Team', top: true, within: [], slots: [] }],
      },
      sales: { name: 'Sales', elements: applications, diagrams: [board] },
    }),
  )
  await page.goto(new URL('/#/-/checks/check.applicationUnowned', page.url()).href)
  const found = page.getByRole('grid', { name: 'What was found' })
  const press = (name: string) => page.getByRole('button', { name }).click()

  await found.getByRole('row', { name: 'crm' }).click()
  await press('Show it where it is drawn')
  await page.locator('.react-flow__node').first().waitFor()
  await page.getByText('1 of 2').waitFor()
  await press('Back to the checks')

  await press('Set the owner')
  await page.getByRole('option', { name: 'sellers' }).click()
  await found.getByRole('row', { name: 'crm' }).waitFor({ state: 'detached' })
  await press('Put back')
  await found.getByRole('row', { name: 'crm' }).waitFor()

  await found.getByRole('row', { name: 'mail' }).click()
  await press('Mark as intended')
  await page.getByRole('textbox', { name: 'Reason' }).fill('Goes next year')
  await page.keyboard.press('Enter')
  await found.getByRole('row', { name: 'mail' }).waitFor({ state: 'detached' })
  await page.reload()
  await page.getByRole('tab', { name: 'Intended 1' }).click()
  await page.getByText('“Goes next year”').waitFor()
  await press('Take back')
  await page.getByRole('tab', { name: 'Found 2' }).waitFor()
  expect(app.complaints).toEqual([])
})
