import { cp, readFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test, vi } from 'vitest'

import { openDesktop } from '../drivers/openDesktop.ts'
import { readPdf } from '../drivers/pdfText.ts'
import { temporaryGitFolder } from '../drivers/temporaryGitFolder.ts'

test('the desktop saves a poster on its paper, and prints no empty sheet after a short page', async () => {
  const { root } = await temporaryGitFolder({})
  await cp('src/renderer/sources/examples/vennmark-water', root, { recursive: true })
  const { window, page } = await openDesktop()
  const saved = join(root, 'saved.pdf')
  vi.spyOn(window, 'chooseFolder').mockResolvedValue(root)
  vi.spyOn(window, 'chooseSave').mockResolvedValue(saved)
  await page.getByRole('button', { name: 'Choose a folder' }).click()
  await page.getByRole('heading', { level: 1, name: 'Vennmark Water' }).waitFor()

  await page.evaluate(() => void (location.hash = '#/-/sheet/what-we-do?tab=poster'))
  await page.locator('.poster-tile').first().waitFor()
  await page.getByRole('button', { name: 'More for this sheet' }).click()
  await page.getByRole('menuitem', { name: 'Save the poster…' }).press('Enter')
  await page.getByRole('radio', { name: 'A3' }).press('Space')
  await page.getByRole('button', { name: 'Save as PDF' }).press('Enter')
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  const poster = readPdf(await readFile(saved))
  expect(poster.pages).toEqual([[420, 297]])
  expect(poster.canSay('Protect the sources')).toBe(true)

  await page.getByRole('radio', { name: 'Names' }).click()
  await page.locator('.sheet-area').first().waitFor()
  expect(readPdf(Buffer.from(await window.printToPdf())).pages).toHaveLength(1)
})
