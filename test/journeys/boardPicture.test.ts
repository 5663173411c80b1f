import { readFile } from 'node:fs/promises'

import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { newLandscape } from '../drivers/newLandscape.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'
import { element, landscape } from '../drivers/openBoard.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

/** How light the corner of a picture is, and how many light pixels its board and its foot have; 255 is white. */
function lightIn(page: Page, png: Buffer, foot: number) {
  return page.evaluate(
    async ([bytes, footShare]) => {
      const picture = await createImageBitmap(
        new Blob([Uint8Array.from(atob(bytes), (letter) => letter.charCodeAt(0))], { type: 'image/png' }),
      )
      const { width, height } = picture
      const pen = new OffscreenCanvas(width, height).getContext('2d')!
      pen.drawImage(picture, 0, 0)
      const lightFrom = (top: number, bottom: number) => {
        const { data } = pen.getImageData(0, top, width, bottom - top)
        let light = 0
        for (let at = 1; at < data.length; at += 4) if (data[at]! > 200) light += 1
        return light
      }
      const edge = Math.round(height * (1 - footShare))
      const [, corner] = pen.getImageData(4, 4, 1, 1).data
      // The rule above the foot is light too.
      return { corner, board: lightFrom(0, edge - 20), foot: lightFrom(edge + 20, height) }
    },
    [png.toString('base64'), foot] as const,
  )
}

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
  const light = await lightIn(page, png, 0.08)
  expect(light.corner).toBeLessThan(40)
  // A few letters at this size.
  expect(light.board).toBeGreaterThan(2000)
  expect(light.foot).toBeGreaterThan(2000)
  await dialog.waitFor({ state: 'detached' })
  await expect.poll(() => card.getAttribute('class')).toContain('selected')
  await page.getByRole('button', { name: 'Picture' }).click()
  await expect.poll(() => dialog.getByLabel('Author').inputValue()).toBe('Jonas Brede')
  expect(app.complaints).toEqual([])
})

/** How many dark pixels each half of a picture has, from its top down. */
function inkOf(address: string): Promise<readonly number[]> {
  const inkFrom = (pen: OffscreenCanvasRenderingContext2D, top: number, height: number) => {
    const { data } = pen.getImageData(0, top, pen.canvas.width, height)
    return data.filter((value, at) => at % 4 === 1 && value < 140).length
  }
  return fetch(address)
    .then((answer) => answer.blob())
    .then(createImageBitmap)
    .then((picture) => {
      const half = Math.floor(picture.height / 2)
      const pen = new OffscreenCanvas(picture.width, picture.height).getContext('2d')!
      pen.drawImage(picture, 0, 0)
      return [inkFrom(pen, 0, half), inkFrom(pen, half, half)]
    })
}

test('a picture shows what is written on cards that are out of sight', async () => {
  const page = await app.newPage('/icon.svg')
  const cards = Array.from({ length: 60 }, (_, at) => ({
    id: `card-${at}`,
    x: 300 + (at % 4) * 240,
    y: 250 + Math.floor(at / 4) * 140,
  }))
  const board = landscape('main', {
    members: cards.map(({ id }) => ({ id })),
    geometry: { nodes: cards },
    showTitleBlock: false,
  })
  const elements = cards.map(({ id }) => element(id, 'application', { name: 'Billing of all clients' }))
  await layWork(page, laidScopes({ '': { name: 'Acme', elements, diagrams: [board] } }))
  await page.goto(`${new URL(page.url()).origin}/#/-/board/main`)
  await page.locator('.react-flow__node').first().waitFor()
  expect(await page.locator('.react-flow__node').count()).toBeLessThan(40)

  await page.getByRole('button', { name: 'Picture' }).click()
  const preview = page.getByRole('dialog').getByRole('img')
  const [upper = 0, lower = 0] = await page.evaluate(inkOf, (await preview.getAttribute('src'))!)
  expect(upper).toBeGreaterThan(1000)
  expect(lower / upper).toBeGreaterThan(0.7)
})
