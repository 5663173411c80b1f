import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { noticed } from '../drivers/noticed.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'
import { element, landscape } from '../drivers/openBoard.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('a unit gets somebody for its vacancy, moves to another division, and leaves what is in it when it is deleted', async () => {
  const unit = (id: string, unitTypeId: string, parentId?: string) => ({
    ...element(id, 'actor'),
    unitTypeId,
    ...(parentId && { parentId }),
  })
  const units = [unit('North', 'division'), unit('South', 'division'), unit('Desk', 'team', 'North')]
  const board = landscape('main', {
    members: [{ id: 'Desk' }],
    geometry: { nodes: [{ id: 'Desk', x: 300, y: 200 }] },
  })
  const page = await app.newPage('/icon.svg')
  await layWork(
    page,
    laidScopes({
      '': {
        name: 'Acme',
        roles: [{ id: 'lead', name: 'Lead', duties: [], manages: true }],
        unitTypes: [
          { id: 'division', name: 'Division', top: true, within: [], slots: [] },
          { id: 'team', name: 'Team', within: ['division', 'team'], slots: [{ role: 'lead', min: 1 }] },
        ],
        elements: [...units, unit('Crew', 'team', 'Desk')],
        diagrams: [board],
      },
    }),
  )
  await page.goto(new URL('/#/-/board/main', page.url()).href)
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
  const card = page.locator('.react-flow__node').first()
  await card.click()

  await press('Vacant: assign somebody as Lead')
  await press('Add a new person')
  await page.getByRole('textbox', { name: 'Name' }).fill('Ada Lindqvist')
  await page.keyboard.press('Enter')
  await press('Assign')
  await page.getByRole('complementary').getByRole('button', { name: 'Ada Lindqvist' }).waitFor()

  await press('North: move the unit')
  await page.getByRole('option', { name: 'South' }).click()
  await noticed(page, 'Desk was moved (South).', () => press('Move'))

  await card.click()
  await page.keyboard.press('Delete')
  await page.getByText('Inside it: Crew').waitFor()
  await page.getByText('Ada Lindqvist is no longer Lead in Desk.').waitFor()
  await press('Delete from the model')
  await card.waitFor({ state: 'detached' })
  expect(app.complaints).toEqual([])
})
