import { readFile } from 'node:fs/promises'

import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layPerson, layWork } from '../drivers/laidWork.ts'
import { noticed } from '../drivers/noticed.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

const board = {
  id: 'landscape',
  name: 'Landscape',
  kind: 'layer7',
  members: [],
  geometry: { nodes: [] },
} as const

async function openTab(work: Parameters<typeof laidScopes>[0] = {}): Promise<Page> {
  const page = await app.newPage('/icon.svg')
  await layWork(page, laidScopes(work))
  await page.goto(new URL('/', page.url()).href)
  return page
}

const ARRIVED = 'All of acme.tolmar has arrived'

const field = (page: Page, label: string) => page.getByRole('dialog').getByLabel(label, { exact: true })
const press = (page: Page, name: string) => page.getByRole('dialog').getByRole('button', { name }).click()

/** Saves a copy from the menu, and answers the file. */
async function savedCopy(page: Page) {
  await page.keyboard.press('Control+Shift+E')
  await field(page, 'Password').fill('correct horse')
  await field(page, 'Repeat the password').fill('correct horse')
  const [download] = await Promise.all([page.waitForEvent('download'), press(page, 'Download copy')])
  const buffer = await readFile(await download.path())
  return { name: download.suggestedFilename(), mimeType: '', buffer }
}

async function openFromMenu(page: Page, file: Awaited<ReturnType<typeof savedCopy>>): Promise<void> {
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: 'Menu', exact: true }).click()
  // By key: a press of the mouse this soon after the one that closed a menu there is taken for its second half.
  await page.getByRole('menuitem', { name: 'Open Working File…' }).press('Enter')
  await (await chooser).setFiles(file)
  await field(page, 'Password').fill('correct horse')
  await press(page, 'Open')
}

test('a copy saved under a password opens in an empty browser, and brings the people', async () => {
  const from = await openTab({ '': { name: 'Acme' }, sales: { name: 'Sales', diagrams: [board] } })
  await from.getByRole('treeitem', { name: 'Sales' }).waitFor()
  await layPerson(from, { id: 'p-1', name: 'Ada Quist' })
  const file = await savedCopy(from)
  expect(file.name).toBe('acme.tolmar')

  const into = await openTab()
  const chooser = into.waitForEvent('filechooser')
  await into.getByRole('button', { name: 'Open Working File…' }).click()
  await (await chooser).setFiles(file)
  await field(into, 'Password').fill('wrong')
  await press(into, 'Open')
  await into.getByText('This password does not open the file.').waitFor()
  await field(into, 'Password').fill('correct horse')
  await noticed(into, ARRIVED, () => press(into, 'Open'))
  await into.getByRole('treeitem', { name: 'Sales' }).click()
  await into.getByRole('article').getByRole('button', { name: 'Landscape', exact: true }).waitFor()
  await into.goto(new URL('#/-/people', into.url()).href)
  await into.getByRole('row', { name: 'Ada Quist' }).waitFor()
  expect(app.complaints).toEqual([])
})

test('a copy is saved also once the machine has gone west with the page open', async () => {
  const page = await openTab({ '': { name: 'Acme' }, sales: { name: 'Sales', diagrams: [board] } })
  await page.getByRole('treeitem', { name: 'Sales' }).waitFor()
  const machine = await page.context().newCDPSession(page)
  for (const timezoneId of ['Europe/Amsterdam', 'America/New_York']) {
    await machine.send('Emulation.setTimezoneOverride', { timezoneId })
    expect((await savedCopy(page)).name).toBe('acme.tolmar')
  }
  expect(app.complaints).toEqual([])
})

test('a file takes the place of the open scope, and holds what was drawn until it was saved', async () => {
  const page = await openTab({ '': { name: 'Acme', diagrams: [board] } })
  await page.getByRole('article').getByRole('button', { name: 'Landscape', exact: true }).click()
  const card = (name: string, on = page) => on.locator('.react-flow__node').filter({ hasText: name })
  const addCard = async (name: string, on = page) => {
    await on.getByRole('button', { name: 'Add', exact: true }).click()
    await on.getByRole('menuitem', { name: 'Application' }).press('Enter')
    await on.keyboard.type(name)
    await on.keyboard.press('Enter')
    await card(name, on).waitFor()
  }
  await addCard('Billing')
  const file = await savedCopy(page)
  await addCard('Ledger')
  await addCard('Stock', await app.newTab(page))
  const asked = page.getByText('This was changed elsewhere')
  await asked.waitFor()
  await page.bringToFront()

  await openFromMenu(page, file)
  await page.getByRole('dialog').getByRole('radio', { name: 'Replace “Acme”' }).check()
  await noticed(page, ARRIVED, () => press(page, 'Replace “Acme”'))
  await expect.poll(() => card('Ledger').count()).toBe(0)
  await card('Billing').waitFor()
  expect(await asked.count()).toBe(0)

  await page.reload()
  await card('Billing').waitFor()
  expect(await card('Ledger').count()).toBe(0)
  expect(app.complaints).toEqual([])
})

test('a file opens in a folder of its own, and what was open stays', async () => {
  const page = await openTab({ '': { name: 'Acme', diagrams: [board] } })
  // The browser's own picker cannot be answered by a test; its private folder is one like any other.
  await page.evaluate(() => {
    const showDirectoryPicker = async () =>
      (await navigator.storage.getDirectory()).getDirectoryHandle('archive', { create: true })
    Object.assign(window, { showDirectoryPicker })
  })
  await page.getByRole('article').getByRole('button', { name: 'Landscape', exact: true }).waitFor()
  await openFromMenu(page, await savedCopy(page))
  await noticed(page, ARRIVED, () => press(page, 'Choose a place'))
  await page.getByText('archive', { exact: true }).first().waitFor()
  await expect.poll(() => page.getByRole('dialog').count()).toBe(0)
  expect(app.complaints).toEqual([])
})
