import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'

import { layPerson } from '../drivers/laidWork.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

/** A page whose picker answers with a folder of the browser itself, as nobody is there to choose one. */
async function openTab(): Promise<Page> {
  const page = await app.newPage('/icon.svg')
  await page.addInitScript(() => {
    const choose = async () =>
      (await navigator.storage.getDirectory()).getDirectoryHandle('work', { create: true })
    Object.assign(globalThis, { showDirectoryPicker: choose })
  })
  await page.goto(new URL('/', page.url()).href)
  return page
}

const name = async (page: Page, organisation: string) => {
  await page.getByRole('textbox').fill(organisation)
  await page.keyboard.press('Enter')
}
const heading = (page: Page, organisation: string) =>
  page.getByRole('heading', { level: 1, name: organisation }).waitFor()

test('an organisation begun in a folder is there again when the tab comes back', async () => {
  const page = await openTab()
  await page.getByRole('button', { name: 'Choose a folder' }).click()
  await page.getByText('Kept here: Folder').waitFor()
  await name(page, 'Northwind')
  await heading(page, 'Northwind')
  await page.reload()
  await heading(page, 'Northwind')
  expect(app.complaints).toEqual([])
})

test('work kept in the browser comes along into a folder', async () => {
  const page = await openTab()
  await name(page, 'Acme')
  await heading(page, 'Acme')
  await layPerson(page, { id: 'p-1', name: 'Ada Quist' })
  await page.getByRole('button', { name: 'Menu', exact: true }).click()
  await page.getByRole('menuitem', { name: 'Open Folder' }).press('Enter')
  await page.getByRole('button', { name: 'Copy it' }).click()
  await page.getByText('Your work is in the folder').waitFor()
  await page.getByRole('button', { name: 'Close' }).click()
  await heading(page, 'Acme')
  await page.getByRole('button', { name: 'People' }).click()
  await page.getByRole('row', { name: 'Ada Quist' }).waitFor()
  await page.getByRole('button', { name: 'Home' }).click()
  await page.reload()
  await heading(page, 'Acme')
  const held = await page.evaluate(async () => {
    const folder = await (await navigator.storage.getDirectory()).getDirectoryHandle('work')
    return (await (await folder.getFileHandle('scope.json')).getFile()).text()
  })
  expect(JSON.parse(held)).toMatchObject({ name: 'Acme' })
  expect(app.complaints).toEqual([])
})

test('work that was left in the browser is found again from a folder, also after a reload', async () => {
  const page = await openTab()
  await name(page, 'Acme')
  await heading(page, 'Acme')
  await page.getByRole('button', { name: 'Menu', exact: true }).click()
  await page.getByRole('menuitem', { name: 'Open Folder' }).press('Enter')
  await page.getByRole('button', { name: 'Leave it in the browser' }).click()
  await name(page, 'Northwind')
  await heading(page, 'Northwind')
  await page.reload()
  await heading(page, 'Northwind')
  await page.locator('[data-guide="shell.status"]').click()
  await page.getByRole('button', { name: 'Back to where you worked before' }).click()
  await heading(page, 'Acme')
  expect(app.complaints).toEqual([])
})
