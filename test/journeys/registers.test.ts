import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'
import { element } from '../drivers/openBoard.ts'
import { stayHere } from '../drivers/stayHere.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('what is wrong in a row is put right over the list, and a platform tells what would fall with it', async () => {
  const page = await app.newPage('/icon.svg')
  await layWork(
    page,
    laidScopes({
      '': {
        name: 'Acme',
        elements: [{ ...element('sellers', 'actor'), unitTypeId: 'team' }],
        unitTypes: [{ id: 'team', name: 'Team', top: true, within: [], slots: [] }],
      },
      it: { name: 'IT', elements: [element('hall', 'platform')] },
      sales: {
        name: 'Sales',
        elements: [
          element('crm', 'application'),
          element('shop', 'application'),
          { ...element('hall', 'platform'), ref: 'it' },
        ],
        relations: [{ id: 'runs', type: 'hostedOn', sourceId: 'crm', targetId: 'hall' }],
      },
    }),
  )
  await page.goto(new URL('/#/-/register', page.url()).href)
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click()

  await page.getByRole('row', { name: /^crm/ }).click()
  const preview = page.getByRole('dialog', { name: 'crm' })
  await press('Set the owner')
  await page.getByRole('option', { name: 'sellers' }).click()
  await preview.getByText('Nothing is found about it.').waitFor()
  await preview.getByText('sellers').waitFor()
  await press('Open in full')
  await press('Next element')
  await page.getByRole('heading', { name: 'shop' }).waitFor()
  // The frame has a button of that name, too, which leads to one element after the other.
  await page.getByRole('article').getByRole('button', { name: 'Back' }).click()
  await preview.waitFor()
  await press('Close')

  await page.getByRole('tab', { name: /Platforms/ }).click()
  await page.getByRole('row', { name: /^hall/ }).click()
  await stayHere(page)
  await press('What if it went?')
  await page.getByText('1 application depends on it: 1 by hosting.').waitFor()
  await page.getByRole('row', { name: /^crm.*Sales/ }).waitFor()
  await page.goBack()
  await page.getByRole('dialog', { name: 'hall' }).waitFor()
  expect(app.complaints).toEqual([])
})
