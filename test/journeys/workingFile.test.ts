import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'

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

async function openTab(work: readonly ReturnType<typeof scope>[] = []): Promise<Page> {
  const page = await app.newPage('/icon.svg')
  page.setDefaultTimeout(10_000)
  await page.evaluate((scopes) => {
    for (const each of scopes) localStorage.setItem(`tolmar.scope.${each.path}`, JSON.stringify(each))
  }, work)
  await page.goto(new URL('/', page.url()).href)
  return page
}

const field = (page: Page, label: string) => page.getByRole('dialog').getByLabel(label, { exact: true })
const press = (page: Page, name: string) => page.getByRole('dialog').getByRole('button', { name }).click()

test('a copy saved under a password opens in an empty browser', async () => {
  const from = await openTab([scope('', 'Acme'), scope('sales', 'Sales', [board])])
  await from.getByRole('article').getByRole('button', { name: 'Sales' }).waitFor()
  await from.keyboard.press('Control+Shift+E')
  await field(from, 'Password').fill('correct horse')
  await field(from, 'Repeat the password').fill('correct horse')
  await from.screenshot({ path: '/tmp/s1.png' })
  const [download] = await Promise.all([from.waitForEvent('download'), press(from, 'Download copy')])
  expect(download.suggestedFilename()).toBe('acme.tolmar')
  await from.screenshot({ path: '/tmp/s2.png' })

  const into = await openTab()
  await into.screenshot({ path: '/tmp/s3.png' })
  const chooser = into.waitForEvent('filechooser')
  await into.getByRole('button', { name: 'Open Working File…' }).click()
  await (await chooser).setFiles(await download.path())
  await field(into, 'Password').fill('wrong')
  await press(into, 'Open')
  await into.getByText('does not open').or(into.locator('[aria-invalid=true]')).first().waitFor()
  await into.screenshot({ path: '/tmp/s4.png' })
  await field(into, 'Password').fill('correct horse')
  await press(into, 'Open')
  await into.getByRole('article').getByRole('button', { name: 'Sales' }).waitFor()
  await into.screenshot({ path: '/tmp/s5.png' })
  await into.getByRole('article').getByRole('button', { name: 'Sales' }).click()
  await into.getByRole('article').getByRole('button', { name: 'Landscape' }).waitFor()
  expect(app.complaints).toEqual([])
})
