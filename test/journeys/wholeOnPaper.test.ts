import { readFile } from 'node:fs/promises'

import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'
import { element, flow } from '../drivers/openBoard.ts'
import { readPdf } from '../drivers/pdfText.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

const example = (place: string) => app.newPage(`/?example=vennmark-water#/-/${place}`)
const print = (page: Page) => page.evaluate(() => void window.dispatchEvent(new Event('beforeprint')))

test('a map of units side by side prints with all of them', async () => {
  const page = await example('conway/who-talks-to-whom?tab=lines')
  await page.locator('.conway__column').first().waitFor()
  const shown = await page.locator('.conway__column').count()
  await print(page)
  const paper = page.locator('.print-page')
  const { right } = await paper.evaluate((sheet) => sheet.getBoundingClientRect().toJSON())
  const ends = await paper
    .locator('.conway__column')
    .evaluateAll((columns) => columns.map((column) => column.getBoundingClientRect().right))
  expect(ends).toHaveLength(shown)
  expect(Math.max(...ends)).toBeLessThan(right + 1)
})

test.each([
  'board/at-a-glance',
  'chart/who-works-where',
  'map/what-does-what',
  'sheet/what-we-do',
  'sheet/what-we-do?tab=names',
])('%s says on paper that it shows another day', async (place) => {
  const page = await example(place)
  await page.getByRole('button', { name: 'Today', exact: true }).click()
  await page.getByText('Another day…').click()
  await page.getByRole('dialog').locator('input').fill('2031-05-06')
  await page.keyboard.press('Enter')
  await page.getByRole('button', { name: 'On 6 May 2031' }).waitFor()
  await print(page)
  await page.emulateMedia({ media: 'print' })
  const said = await page.evaluate(() =>
    [...document.querySelectorAll('[data-as-of], .bk-print-sheet__note, .print-page__title')]
      .filter((part) => part.checkVisibility())
      .map((part) => getComputedStyle(part, '::before').content + part.textContent)
      .join(),
  )
  expect(said).toContain('as of 6 May 2031')
})

test.each([
  { place: 'home', tool: 'New scope' },
  { place: 'sheet/what-we-do?tab=names', tool: 'New area' },
])('on paper $place has no press $tool', async ({ place, tool }) => {
  const page = await example(place)
  const press = page.getByRole('button', { name: tool, exact: true })
  await press.waitFor()
  await page.emulateMedia({ media: 'print' })
  expect(await press.count()).toBe(0)
})

test.each([
  { place: 'conway/who-talks-to-whom?tab=lines', hint: 'Press a line to see its two units.' },
  { place: 'operating', hint: 'Press a unit type or a role to see what belongs to it.' },
  { place: 'people', hint: 'Changes here hold at once, and undo does not take them back.' },
])('on paper $place does not say what presses do', async ({ place, hint }) => {
  const page = await example(place)
  const said = page.getByText(hint)
  await said.waitFor()
  await page.emulateMedia({ media: 'print' })
  expect(await said.isVisible()).toBe(false)
})

test('on paper no seam is left of the panel beside a page', async () => {
  const page = await example('operating')
  await page.getByText('Division', { exact: true }).click()
  const seam = page.getByRole('separator')
  await seam.waitFor()
  await page.emulateMedia({ media: 'print' })
  expect(await seam.count()).toBe(0)
})

test('a list names its columns on every white sheet', async () => {
  const page = await example('register')
  await page.getByRole('row', { name: 'Works control' }).waitFor()
  expect(readPdf(await page.pdf({ pageRanges: '2' })).canSay('Application ↑')).toBe(true)
  await page.emulateMedia({ media: 'print' })
  const ground = await page.evaluate(() => getComputedStyle(document.body).backgroundColor)
  expect(ground).toBe('rgb(255, 255, 255)')
})

test('the help is dark on white on paper, also where it is read in the dark', async () => {
  const page = await app.newPage('/help/index.html')
  const ink = () => page.evaluate(() => getComputedStyle(document.body).color)
  const onLight = await ink()
  await page.emulateMedia({ colorScheme: 'dark' })
  await expect.poll(ink).not.toBe(onLight)
  await page.evaluate(() => window.dispatchEvent(new Event('beforeprint')))
  expect(await ink()).toBe(onLight)
})

test.each([
  { list: 'checks', row: 'Vacant role', from: 820 },
  { list: 'register?tab=services', row: 'Backup', from: 360 },
])('$list begins below its title, wherever the sheet ends', async ({ list, row, from }) => {
  const page = await example(list)
  await page.getByText(row, { exact: true }).waitFor()
  for (let height = from; height < from + 60; height += 10) {
    const first = await page.pdf({ width: '794px', height: `${height}px`, pageRanges: '1' })
    expect(readPdf(first).canSay(row), `on a sheet of ${height} px`).toBe(true)
  }
})

test.each(['sheet/wall?tab=names', 'map/cover'])('%s prints to its end on several sheets', async (place) => {
  const made = { kind: 'function', lifecycle: 'live' } as const
  const areas = Array.from({ length: 5 }, (_, at) => ({ ...made, id: `a${at}`, name: 'Area', order: at }))
  const names = Array.from({ length: 150 }, (_, at) => ({
    ...made,
    id: `c${at}`,
    name: at < 149 ? 'Capability' : 'Zulu',
    order: at,
    // A map folds what an area holds.
    ...(place !== 'map/cover' && { parentId: `a${Math.floor(at / 30)}` }),
  }))
  const sheet = {
    id: 'wall',
    kind: 'sheet',
    name: 'Names',
    areas: areas.map(({ id }) => id),
    members: [],
  } as const
  const map = { id: 'cover', kind: 'map', name: 'Cover', members: [] } as const
  const page = await app.newPage('/icon.svg')
  const elements = [...areas, ...names, element('crm', 'application')]
  const relations = [{ id: 'r', type: 'supports', sourceId: 'crm', targetId: 'c0' } as const]
  const work = { name: 'Work', elements, relations, diagrams: [sheet, map] }
  await layWork(page, laidScopes({ '': work }))
  await page.goto(new URL(`/#/-/${place}`, page.url()).href)
  await page.getByText('Zulu').waitFor()
  expect(readPdf(await page.pdf()).canSay('Zulu')).toBe(true)
})

test('on paper a word that is too long for its column breaks', async () => {
  const page = await app.newPage('/icon.svg')
  const name = 'Grundstücksentwässerungsanlagenverordnung'
  await layWork(
    page,
    laidScopes({ '': { name: 'Work', elements: [element('long', 'application', { name })] } }),
  )
  await page.goto(new URL('/#/-/register', page.url()).href)
  const cell = page.getByRole('gridcell', { name })
  await cell.waitFor()
  await page.setViewportSize({ width: 720, height: 1000 })
  await page.emulateMedia({ media: 'print' })
  const runsOut = await cell.evaluate((column) => column.scrollWidth > column.clientWidth)
  expect(runsOut).toBe(false)
})

test('a sheet holds all levels of the operating model', async () => {
  const page = await example('operating')
  const levels = page.locator('.operating-lane')
  await levels.first().waitFor()
  await page.setViewportSize({ width: 600, height: 1000 })
  await page.emulateMedia({ media: 'print' })
  await expect
    .poll(() => levels.last().evaluate((level) => level.getBoundingClientRect().right))
    .toBeLessThanOrEqual(600)
})

test('on paper the lines of a roadmap end with its rows, and none runs through what follows', async () => {
  const page = await example('roadmap')
  await page.getByText('A fifth well field').waitFor()
  await page.emulateMedia({ media: 'print' })
  const beyond = await page.locator('.axis__rows').evaluate((rows) => {
    const bottomOf = (part: Element) => part.getBoundingClientRect().bottom
    return [...rows.querySelectorAll('*')].filter((part) => bottomOf(part) > bottomOf(rows) + 1).length
  })
  expect(beyond).toBe(0)
})

test('the map of causes prints also while one of them is read beside it', async () => {
  const page = await app.newPage('/?example=vennmark-water#/customers/metering/-/observations/ca-metering-8')
  const map = page.getByRole('heading', { name: 'Root causes' })
  await map.waitFor()
  await page.setViewportSize({ width: 720, height: 1000 })
  await page.emulateMedia({ media: 'print' })
  await expect.poll(() => map.isVisible()).toBe(true)
})

test('the text of a record has a sheet for itself', async () => {
  const page = await app.newPage('/?example=vennmark-water#/customers/metering/-/decisions')
  await page.getByRole('row', { name: /ADR-0019/ }).click()
  const signers = page.getByRole('dialog').getByRole('table')
  await signers.waitFor()
  await page.setViewportSize({ width: 720, height: 1000 })
  await page.emulateMedia({ media: 'print' })
  await expect.poll(async () => (await signers.boundingBox())?.width).toBeGreaterThan(600)
})

test('a record names on paper all that it has lines with', async () => {
  const page = await app.newPage('/icon.svg')
  const others = ['Billing', 'Ledger', 'Metering', 'Works', 'Żółw']
  const elements = ['Desk', ...others].map((name) => element(name, 'application', { name }))
  const relations = others.map((name) => flow(name, 'Desk', name))
  await layWork(page, laidScopes({ '': { name: 'Work', elements, relations } }))
  await page.goto(new URL('/#/-/document/Desk', page.url()).href)
  await page.getByRole('button', { name: 'Żółw' }).waitFor()
  expect(readPdf(await page.pdf()).canSay('Żółw')).toBe(true)
})

test('an area that is given four columns of the paper lists its names in four columns', async () => {
  const made = { kind: 'function', lifecycle: 'live' } as const
  const names = Array.from({ length: 40 }, (_, at) => `Capability ${at + 1}`)
  const elements = [
    { ...made, id: 'area', name: 'Area', order: 0 },
    { ...made, id: 'grouping', name: 'Grouping', order: 1, parentId: 'area' },
    ...names.map((name, at) => ({ ...made, id: `c${at}`, name, order: at, parentId: 'grouping' })),
  ]
  const sheet = { id: 'wall', kind: 'sheet', name: 'Names', areaSpans: { area: 4 }, members: [] } as const
  const page = await app.newPage('/icon.svg')
  await layWork(page, laidScopes({ '': { name: 'Work', elements, relations: [], diagrams: [sheet] } }))
  await page.goto(new URL('/#/-/sheet/wall?tab=overview', page.url()).href)
  await page.getByRole('radio', { name: 'Names' }).click()
  await page.getByRole('button', { name: 'More for this sheet' }).click()
  await page.getByRole('menuitem', { name: 'Save as picture…' }).click()
  await page.getByRole('combobox', { name: 'Laid out for' }).click()
  await page.getByRole('option', { name: /^A2/ }).click()
  const [saved] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('button', { name: /^Save$/ }).click(),
  ])
  const png = await readFile(await saved.path())
  const [width, height] = [png.readUInt32BE(16), png.readUInt32BE(20)]
  // Ten lines and what stands around them; in one column it would be forty.
  expect((height / width) * 2245).toBeLessThan(600)
})
