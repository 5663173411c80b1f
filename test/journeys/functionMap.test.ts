import { readFile } from 'node:fs/promises'

import { afterAll, beforeAll, expect, test } from 'vitest'

import { wallModel } from '#renderer/pages/functions/gallery/wallModel.ts'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('a person goes from a sheet to what covers its functions, finds a gap and saves the whole map', async () => {
  const page = await app.newPage('/icon.svg')
  await page.setViewportSize({ width: 1440, height: 900 })
  await layWork(page, laidScopes({ '': wallModel() }))
  await page.goto(new URL('/#/-/sheet/wall?tab=poster', page.url()).href)
  const tile = page.getByRole('button', { name: /^Release the water/ })
  await tile.click()
  const details = page.getByRole('complementary', { name: 'Release the water' })
  const edge = async () => (await details.boundingBox())!.x
  // The panel opens over the end of the poster, where the tile was.
  await expect.poll(async () => (await tile.boundingBox())!.x < (await edge())).toBe(true)
  await details.getByRole('button', { name: 'Close' }).click()
  await page.getByRole('radio', { name: 'Coverage' }).click()

  await page.getByRole('radio', { name: /^Gaps 6/ }).click()
  await page.getByText('Plan for dry summers').click()
  await page.getByRole('complementary', { name: 'Plan for dry summers' }).waitFor()
  await page.getByRole('radio', { name: /^All/ }).click()
  // What was picked is opened up, also where the map is folded.
  await page.getByRole('rowheader', { name: 'Plan for dry summers' }).waitFor()

  await page.getByRole('button', { name: 'Export' }).click()
  await page.getByRole('radio', { name: 'Dark' }).click()
  const [saved] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('button', { name: 'Save', exact: true }).click(),
  ])
  expect(saved.suggestedFilename()).toBe('vennmark-water-function-map.png')
  const png = await readFile(await saved.path())
  // 94 functions lie below one another in it, with all that holds them.
  expect(png.readUInt32BE(20)).toBeGreaterThan(2 * 94 * 24)

  await page.getByRole('radio', { name: 'Names' }).click()
  await page.getByRole('region', { name: 'Capability sheet' }).waitFor()
  expect(app.complaints).toEqual([])
})

const MODEL = {
  name: 'Acme',
  elements: [
    { id: 'quote', name: 'Quote', kind: 'function' },
    { id: 'crm', name: 'CRM', kind: 'application', lifecycle: 'live' },
  ],
  relations: [{ id: 'r', type: 'supports', sourceId: 'crm', targetId: 'quote' }],
  diagrams: [{ id: 'm', name: 'Cover', kind: 'map', elementIds: [], nodes: {} }],
}

test('the picture of a map that is looked at on another day tells that day', async () => {
  const page = await app.newPage('/icon.svg')
  await layWork(page, laidScopes({ '': MODEL as never }))
  await page.goto(new URL('/#/-/map/m?day=2030-06-01', page.url()).href)
  await page.getByRole('button', { name: 'Export' }).click()
  // The title strip is drawn out of sight, only for the picture.
  const strip = page.evaluate(
    () =>
      new Promise<string>((told) => {
        const seen = () => document.querySelector('.kit-picture-strip')?.textContent
        new MutationObserver(() => seen() && told(seen()!)).observe(document, {
          childList: true,
          subtree: true,
        })
      }),
  )
  await page.getByRole('dialog').getByRole('button', { name: 'Save', exact: true }).click()
  expect(await strip).toContain('2030')
})
