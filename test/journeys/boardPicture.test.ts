import { readFile } from 'node:fs/promises'

import { afterAll, beforeAll, expect, test } from 'vitest'

import { newLandscape } from '../drivers/newLandscape.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('a person sees the picture of a board before it is saved, in the look that they choose', async () => {
  const page = await app.newPage()
  await page.getByRole('textbox').fill('Vennmark Water')
  await page.keyboard.press('Enter')
  await newLandscape(page)
  await page.getByRole('button', { name: 'Add', exact: true }).click()
  await page.getByRole('menuitem', { name: 'Application' }).press('Enter')
  await page.keyboard.type('Billing & <cash>')
  await page.keyboard.press('Enter')
  const card = page.locator('.react-flow__node', { hasText: 'Billing' })
  await card.click()

  await page.getByRole('button', { name: 'Picture' }).click()
  const dialog = page.getByRole('dialog')
  const preview = dialog.getByRole('img')
  await preview.waitFor()
  const inLight = await preview.getAttribute('src')
  await dialog.getByRole('radio', { name: 'Dark' }).click()
  await expect.poll(() => preview.getAttribute('src')).not.toBe(inLight)

  await dialog.getByLabel('Author').fill('Jonas Brede')
  await dialog.getByLabel('Client').fill('Oostdam')

  const [, width, height] = /([\d]+) × ([\d]+) pixels/.exec(await dialog.innerText())!
  const [saved] = await Promise.all([
    page.waitForEvent('download'),
    dialog.getByRole('button', { name: 'Save PNG' }).click(),
  ])
  const png = await readFile(await saved.path())
  expect(saved.suggestedFilename()).toBe('vennmark-water-new-landscape.png')
  expect([png.readUInt32BE(16), png.readUInt32BE(20)].map(String)).toEqual([width, height])
  await dialog.waitFor({ state: 'detached' })
  expect(await card.getAttribute('class')).toContain('selected')
  await page.getByRole('button', { name: 'Picture' }).click()
  expect(await dialog.getByLabel('Author').inputValue()).toBe('Jonas Brede')
  expect(app.complaints).toEqual([])
})
