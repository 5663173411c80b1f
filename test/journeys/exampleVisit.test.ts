import { afterAll, beforeAll, expect, test } from 'vitest'

import { noticed } from '../drivers/noticed.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'
import { stayHere } from '../drivers/stayHere.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('an example is opened from the first page, walked, and kept as the organisation', async () => {
  const page = await app.newPage()
  await page.getByRole('button', { name: 'Open the example' }).click()
  await page.getByRole('article').getByRole('button', { name: 'At a glance', exact: true }).click()
  await page.locator('.react-flow__node', { hasText: 'Meter register' }).waitFor()

  const keep = page.getByRole('button', { name: 'Keep this example' })
  await noticed(page, 'The example is now your organisation.', () => keep.click())
  await page.reload()
  await page.getByRole('heading', { name: 'Vennmark Water' }).waitFor()
  expect([new URL(page.url()).search, app.complaints]).toEqual(['', []])
})

test('each board that was looked at is found again by Back, Forward and a reload', async () => {
  const page = await app.newPage()
  await page.getByRole('button', { name: 'Open the example' }).click()
  await page.getByRole('treeitem', { name: 'Customers' }).click()
  await page.getByRole('treeitem', { name: 'Metering' }).click()
  await page.getByRole('article').getByRole('button', { name: 'Metering today', exact: true }).click()
  const card = (name: string) => page.locator('.react-flow__node', { hasText: name })
  // Here the panel that the first press opens takes the place of the card.
  await page.setViewportSize({ width: 900, height: 700 })
  await stayHere(page)
  await card('Meter register').dblclick()
  await card('Register service').waitFor()
  await page.waitForURL(/inside-meter-register/)

  await page.reload()
  await card('Register service').waitFor()
  await page.goBack()
  await card('Swap planner').waitFor()
  await page.goForward()
  await card('Register service').waitFor()
  await expect.poll(() => card('Swap planner').count()).toBe(0)
})

test('a board opens in the middle, also from a page that stands beside the scopes', async () => {
  const page = await app.newPage('/?example=vennmark-water#/customers/metering/-/observations')
  const scopes = page.getByRole('complementary', { name: 'Scope tree' })
  await scopes.waitFor()
  await page.getByRole('tab', { name: 'Metering today' }).click()
  const band = page.getByRole('region', { name: 'People' })
  await band.waitFor()
  await scopes.waitFor({ state: 'detached' })
  const aside = async () => {
    const [pane, drawn] = [await page.locator('.bk-board').boundingBox(), await band.boundingBox()]
    return Math.round(drawn!.x + drawn!.width / 2 - pane!.x - pane!.width / 2)
  }
  await expect.poll(aside).toBe(0)
})

test('who shows all of a board while it is on its way to a card keeps all of it in sight', async () => {
  const page = await app.newPage('/?example=vennmark-water#/customers/-/board/customers-today')
  await page.emulateMedia({ reducedMotion: 'reduce' })
  await page.setViewportSize({ width: 1440, height: 900 })
  await page.locator('.react-flow__node', { hasText: 'Tariff rules' }).waitFor()
  const fit = page.getByRole('button', { name: 'Fit', exact: true })
  const outside = await fit.evaluate(async (button: HTMLElement) => {
    const isShown = () => document.querySelector('.react-flow__node.selected') !== null
    const shown = new Promise<void>((resolve) => {
      const watch = new MutationObserver(() => isShown() && resolve())
      watch.observe(document, { subtree: true, attributeFilter: ['class'] })
    })
    location.hash += '?select=vw-tariff-rules'
    await shown
    button.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
    button.click()
    for (let frame = 0; frame < 10; frame += 1) await new Promise(requestAnimationFrame)
    const cards = [...document.querySelectorAll('.react-flow__node')].map((each) =>
      each.getBoundingClientRect(),
    )
    return cards.filter(({ top, bottom }) => top < 0 || bottom > innerHeight).length
  })
  expect(outside).toBe(0)
})

test('a card that is asked for comes to the middle of what its panel leaves of the board', async () => {
  const page = await app.newPage('/?example=vennmark-water#/customers/metering/-/board/metering-today')
  const card = page.locator('.react-flow__node', { hasText: 'Swap planner' })
  await card.waitFor()
  await page.keyboard.press('Control+k')
  await page.getByRole('combobox', { name: 'Find or go to' }).fill('Swap planner')
  await page.getByRole('option', { name: /^Swap planner/ }).click()
  await page.getByRole('complementary', { name: 'Swap planner' }).waitFor()
  const aside = async () => {
    const [pane, drawn] = [await page.locator('.bk-board').boundingBox(), await card.boundingBox()]
    return Math.abs(drawn!.x + drawn!.width / 2 - pane!.x - pane!.width / 2)
  }
  await expect.poll(aside).toBeLessThan(2)
})
