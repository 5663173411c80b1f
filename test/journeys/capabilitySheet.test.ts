import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { newLandscape } from '../drivers/newLandscape.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('a person makes a sheet, names functions by keys, moves one, and finds them again', async () => {
  const page = await app.newPage()
  await page.setViewportSize({ width: 1456, height: 819 })
  const press = (name: RegExp | string) => page.getByRole('button', { name }).click()
  await page.getByRole('textbox').fill('Vennmark Water')
  await page.keyboard.press('Enter')
  await press('New scope')
  await page.keyboard.type('Metering')
  await page.keyboard.press('Enter')
  await page.getByRole('heading', { level: 1, name: 'Metering' }).waitFor()
  await newLandscape(page)
  await press('New view')
  await press(/^Capability sheet/)

  await press('New area')
  await page.keyboard.type('Measure use')
  await page.keyboard.press('Enter')
  // The keyboard stays on the name, and the way to add is the next stop.
  await page.keyboard.press('Tab')
  await page.keyboard.press('Enter')
  for (const name of ['Keep the meters', 'Collect readings', 'Judge readings']) {
    await page.keyboard.type(name)
    await page.keyboard.press('Enter')
  }
  await page.keyboard.press('Escape')
  await page.keyboard.press('ControlOrMeta+z')

  const names = page.locator('.sheet-row__name')
  const drawn = async () => (await names.allInnerTexts()).map((text) => text.split('\n')[0]!.trim())
  const asNamed = ['Measure use', 'Keep the meters', 'Collect readings', 'Judge readings']
  await expect.poll(drawn).toEqual(asNamed)

  await names.last().click()
  await press(/^Place/)
  await press('Move up')
  const moved = ['Measure use', 'Keep the meters', 'Judge readings', 'Collect readings']
  await expect.poll(drawn).toEqual(moved)
  await press('Undo')
  await expect.poll(drawn).toEqual(asNamed)
  await press('Redo')
  await expect.poll(drawn).toEqual(moved)

  // At once, before anything was written.
  await page.reload()
  await page.getByRole('radio', { name: 'Names' }).click()
  await expect.poll(drawn).toEqual(moved)

  await press('More for this sheet')
  await page.getByRole('menuitem', { name: 'Save as picture…' }).click()
  await page.getByRole('combobox', { name: 'Laid out for' }).click()
  await page.getByRole('option', { name: /^A4/ }).click()
  const [saved] = await Promise.all([page.waitForEvent('download'), press(/^Save$/)])
  expect(saved.suggestedFilename()).toBe('Capability sheet.png')
  expect(app.complaints).toEqual([])
})

test('a long name of an area does not run over the count beside it', async () => {
  const page = await app.newPage('/icon.svg')
  const area = {
    id: 'area',
    name: 'Kundenbeziehungsmanagement',
    kind: 'function',
    lifecycle: 'live',
  } as const
  const sheet = { id: 'sheet', kind: 'sheet', name: 'Names', members: [] } as const
  await layWork(page, laidScopes({ '': { name: 'Work', elements: [area], diagrams: [sheet] } }))
  await page.goto(new URL('/#/-/sheet/sheet?tab=names', page.url()).href)
  const name = page.locator('.sheet-area .sheet-row__name')
  expect(await name.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBe(0)
})

test('a new area is named beside the panel that opens for it, not under it', async () => {
  const page = await app.newPage('/icon.svg')
  await page.setViewportSize({ width: 1200, height: 700 })
  const elements = ['Buy', 'Make', 'Sell'].map((name, order) => {
    return { id: name, name, order, kind: 'function', lifecycle: 'live' } as const
  })
  const sheet = { id: 'sheet', kind: 'sheet', name: 'Names', members: [] } as const
  await layWork(page, laidScopes({ '': { name: 'Work', elements, diagrams: [sheet] } }))
  await page.goto(new URL('/#/-/sheet/sheet?tab=names', page.url()).href)
  await page.getByRole('button', { name: 'New area', exact: true }).click()
  await page.keyboard.type('Mend')
  // What lies under something else cannot be pressed.
  const area = page.locator('.sheet-area').last()
  await area.getByRole('button').last().click()
  await expect.poll(() => area.locator('.sheet-row').count()).toBe(1)
})

test('only the names of a long sheet scroll, not the bar over them', async () => {
  const page = await app.newPage('/icon.svg')
  const elements = Array.from({ length: 200 }, (_, order) => {
    const area = order > 0 && { parentId: 'f0' }
    return {
      id: `f${order}`,
      name: `Work ${order}`,
      order,
      kind: 'function',
      lifecycle: 'live',
      ...area,
    } as const
  })
  const sheet = { id: 'sheet', kind: 'sheet', name: 'Names', members: [] } as const
  await layWork(page, laidScopes({ '': { name: 'Work', elements, diagrams: [sheet] } }))
  await page.goto(new URL('/#/-/sheet/sheet?tab=names', page.url()).href)
  await page.getByRole('button', { name: /^Work 199/ }).waitFor()
  const frame = page.locator('.kit-page')
  expect(await frame.evaluate(({ scrollHeight, clientHeight }) => scrollHeight - clientHeight)).toBe(0)
})
