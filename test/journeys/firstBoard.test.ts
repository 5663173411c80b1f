import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'

import { writePlace } from '#shared/places/placeAddress.ts'

import { type OpenApp, openApp } from '../drivers/openApp.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

const board = { id: 'landscape', name: 'Landscape', kind: 'layer7', members: [], geometry: { nodes: [] } }
const scope = (path: string, name: string, diagrams: readonly object[] = []) => ({
  path,
  model: { name, elements: [], relations: [], diagrams },
  activeDiagramId: '',
  logoLibrary: [],
})

async function openTab(): Promise<Page> {
  const page = await app.newPage('/icon.svg')
  await page.evaluate(
    (work) => {
      for (const each of work) localStorage.setItem(`tolmar.scope.${each.path}`, JSON.stringify(each))
    },
    [scope('', 'Acme'), scope('sales', 'Sales', [board])],
  )
  return page
}

test('a card added to a board is there again after a reload', async () => {
  const page = await openTab()
  page.setDefaultTimeout(5000)
  await page.goto(new URL('/', page.url()).href)
  await page.getByRole('article').getByRole('button', { name: 'Sales' }).click()
  await page.goto(
    new URL(`/${writePlace({ scope: 'sales', page: 'board', id: 'landscape' })}`, page.url()).href,
  )
  await page.getByRole('button', { name: 'Add', exact: true }).click()
  await page.getByRole('menuitem', { name: 'Application' }).click()
  await page.keyboard.type('Billing')
  await page.keyboard.press('Enter')
  await page.locator('.react-flow__node').waitFor()
  await page.reload()
  await page.locator('.react-flow__node').waitFor()
  expect(app.complaints).toEqual([])
})
