import { readFile } from 'node:fs/promises'

import { afterAll, beforeAll, expect, test } from 'vitest'

import { type OpenApp, openApp } from '../drivers/openApp.ts'

const VIEW = '/?example=vennmark-water#/corporate-services/shared-platforms/-/technology/what-stands-on-what'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('a person drags an application onto a service, reads the matrix and saves the whole landscape', async () => {
  const page = await app.newPage(VIEW)
  await page.setViewportSize({ width: 1440, height: 900 })
  const row = (name: string) => page.getByRole('row', { name: new RegExp(`^${name}`) })
  await row('Contact desk').dragTo(row('Backup'))

  const reader = page.getByRole('complementary', { name: 'Contact desk' })
  await reader.getByRole('button', { name: 'Remove Backup' }).waitFor()
  // Its lines to what it uses and runs on.
  await expect.poll(() => page.locator('.chain__lines > path').count()).toBeGreaterThan(4)
  await reader.getByRole('button', { name: 'Undo' }).click()
  await reader.getByRole('button', { name: 'Remove Backup' }).waitFor({ state: 'detached' })

  await page.getByRole('radio', { name: 'Matrix' }).click()
  await page.getByRole('gridcell', { name: /^Contact desk, Sign-in: Uses/ }).waitFor()
  await page.getByRole('button', { name: 'Export' }).click()
  const [saved] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('button', { name: 'Save', exact: true }).click(),
  ])
  expect(saved.suggestedFilename()).toBe('What stands on what.png')
  // All 40 applications lie below one another in it.
  expect((await readFile(await saved.path())).readUInt32BE(20)).toBeGreaterThan(2 * 40 * 28)
  expect(app.complaints).toEqual([])
})
