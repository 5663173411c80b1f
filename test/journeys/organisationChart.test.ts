import { readFile } from 'node:fs/promises'

import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layPerson, layWork } from '../drivers/laidWork.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'
import { unit } from '../drivers/smallRecords.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

const under = (parentId: string, ...ids: readonly string[]) => ids.map((id) => unit(id, { parentId }))
const organisation = {
  name: 'Acme',
  roles: [
    { id: 'lead', name: 'Lead', manages: true, duties: [], reportsTo: [{ kind: 'dotted', role: 'head' }] },
    { id: 'head', name: 'Head', manages: true, duties: [] },
  ],
  unitTypes: [
    { id: 'company', name: 'Company', top: true, within: [], slots: [{ role: 'head', min: 1 }] },
    { id: 'team', name: 'Team', within: ['team', 'company'], slots: [{ role: 'lead', min: 1 }] },
  ],
  elements: [
    unit('Company', { unitTypeId: 'company' }),
    ...under('Company', 'Sales', 'Service', 'Works'),
    ...under('Sales', 'North', 'South', 'West'),
    ...under('Service', 'Desk', 'Repair'),
    ...under('Works', 'Pumps', 'Pipes'),
  ],
  diagrams: [{ id: 'chart', kind: 'chart', name: 'Chart', members: [] }],
}

const boxIn = (page: Page) => (id: string) => page.locator(`.chart__box[data-element-id="${id}"]`)

test('a chart leads its lines around the boxes, stays where it is as panels open, and is saved whole as a picture', async () => {
  const page = await app.newPage('/icon.svg')
  await layWork(page, laidScopes({ '': organisation as never }))
  await page.goto(new URL('/#/-/chart/chart?lines=dotted', page.url()).href)
  const box = boxIn(page)
  await page.locator('.chart__line').nth(9).waitFor()
  await expect.poll(() => page.evaluate(crossings)).toEqual([])

  const before = await box('Company').boundingBox()
  await box('Sales').getByRole('button', { name: 'Sales', exact: true }).click()
  await page.getByRole('complementary', { name: 'Sales' }).waitFor()
  const moved = async () => Math.abs((await box('Company').boundingBox())!.x - before!.x)
  await expect.poll(moved).toBeLessThan(1)

  await page.getByRole('button', { name: 'Export' }).click()
  const saving = page.waitForEvent('download')
  await page.getByRole('dialog').getByRole('button', { name: 'Save' }).click()
  expect((await saving).suggestedFilename()).toBe('Chart.png')

  // So far away the boxes on the screen leave out their people.
  for (let step = 0; step < 4; step++) await page.getByRole('button', { name: 'Zoom out' }).click()
  await box('North').locator('.chart__slot').waitFor({ state: 'hidden' })
  await page.emulateMedia({ media: 'print' })
  expect(await page.evaluate(printed)).toEqual({ people: 11, edits: 0 })

  // The frame around what shows another day belongs to the window.
  await page.emulateMedia({ media: 'screen' })
  await page.goto(new URL('/#/-/chart/chart?day=2030-06-01', page.url()).href)
  await page.getByText('1 Jun 2030').first().waitFor()
  await page.getByRole('button', { name: 'Export' }).click()
  const savingLater = page.waitForEvent('download')
  await page.getByRole('dialog').getByRole('button', { name: 'Save' }).click()
  const png = await readFile(await (await savingLater).path(), 'base64')
  const [edge, inside] = await page.evaluate(coloursIn, png)
  expect(edge).toEqual(inside)
  expect(app.complaints).toEqual([])
})

test('a chart stands whole on the screen again after a page that had the scopes beside it', async () => {
  const page = await app.newPage('/?example=vennmark-water#/-/chart/who-works-where')
  const pane = page.locator('.chart__pane')
  await page.locator('.chart__box').first().waitFor()
  const isWhole = () =>
    pane.evaluate((canvas) => {
      const { left, right } = canvas.getBoundingClientRect()
      const places = [...canvas.querySelectorAll('.chart__box')].map((box) => box.getBoundingClientRect())
      return places.every((place) => place.left >= left && place.right <= right)
    })
  await expect.poll(isWhole).toBe(true)
  await page.getByRole('button', { name: 'Roadmap', exact: true }).click()
  const scopes = page.getByRole('complementary', { name: 'Scope tree' })
  await scopes.waitFor()
  await page.getByRole('tab', { name: 'Who works where' }).click()
  await scopes.waitFor({ state: 'detached' })
  await expect.poll(isWhole).toBe(true)
})

test('on a large chart stays in sight what one asks for, also what a scope without views keeps', async () => {
  const range = (length: number) => Array.from({ length }, (_, at) => at)
  const divisions = range(5).flatMap((at) => [
    ...under('Company', `Division ${at}`),
    ...range(4).flatMap((each) => [
      ...under(`Division ${at}`, `Department ${at}${each}`),
      ...under(`Department ${at}${each}`, ...range(4).map((team) => `Team ${at}${each}${team}`)),
    ]),
  ])
  const ada = { id: 'a-1', unitId: 'Team 123', roleId: 'lead', person: { person: 'p-1' } }
  const page = await app.newPage('/icon.svg')
  await layWork(
    page,
    laidScopes({
      '': {
        ...organisation,
        elements: [organisation.elements[0]!, ...divisions],
        assignments: [ada],
      } as never,
      sales: { name: 'Sales', elements: under('Company', 'Desk') as never },
    }),
  )
  await page.goto(new URL('/#/-/people', page.url()).href)
  await page.getByRole('button', { name: 'Add a person' }).first().waitFor()
  await layPerson(page, { id: 'p-1', name: 'Ada Quist' })
  await page.goto(new URL('/#/-/chart/chart', page.url()).href)
  await page.reload()
  const box = boxIn(page)

  await page.getByRole('radio', { name: 'All', exact: true }).click()
  await box('Team 433').waitFor({ state: 'attached' })
  await expect.poll(() => box('Company').evaluate(hiddenPart)).toBe(0)

  await page.keyboard.press('Control+f')
  await page.keyboard.type('Ada Quist')
  await page.getByRole('option', { name: /Team 123/ }).click()
  await page.getByRole('complementary', { name: /Ada Quist/ }).waitFor()
  await expect.poll(() => box('Team 123').evaluate(hiddenPart)).toBe(0)

  await box('Desk').getByRole('button', { name: 'vacant' }).click()
  await page.getByText('Filed in Sales').waitFor()
  expect(app.complaints).toEqual([])
})

test('whoever uses the app is “you” on the screen, and on paper only a name', async () => {
  const page = await app.newPage('/icon.svg')
  const assignments = [{ id: 'a-1', unitId: 'Company', roleId: 'head', person: { person: 'p-1' } }]
  await layWork(page, laidScopes({ '': { ...organisation, assignments } as never }))
  await page.goto(new URL('/#/-/people', page.url()).href)
  await page.getByRole('button', { name: 'Add a person' }).first().waitFor()
  await layPerson(page, { id: 'p-1', name: 'Ada Quist' })
  await page.reload()
  await page.getByRole('gridcell', { name: 'Ada Quist' }).click()
  await page.getByRole('dialog').getByRole('button', { name: 'More' }).click()
  await page.getByRole('menuitem', { name: 'This is me' }).click()
  await page.goto(new URL('/#/-/chart/chart', page.url()).href)
  await boxIn(page)('Company').getByText('Ada Quist · you').waitFor()

  await page.emulateMedia({ media: 'print' })
  const holder = await page.evaluate(() => {
    dispatchEvent(new Event('beforeprint'))
    const said = document.querySelector('.print-page .chart__holder')?.textContent
    dispatchEvent(new Event('afterprint'))
    return said
  })
  expect(holder).toBe('Ada Quist')
})

test('a chart is drawn within a text, where whoever scrolls its frame gets to all of it', async () => {
  const page = await app.newPage('/icon.svg')
  const teams = Array.from({ length: 12 }, (_, at) => unit(`Team ${at}`, { parentId: 'Company' }))
  const told = unit('Company', { unitTypeId: 'company', description: '![](view:chart)' })
  await layWork(page, laidScopes({ '': { ...organisation, elements: [told, ...teams] } as never }))
  await page.goto(new URL('/#/-/document/Company', page.url()).href)
  const text = page.getByTestId('doc-content')
  await text.locator('.chart__box').nth(12).waitFor()
  const cut = () =>
    text
      .locator('.chart__pane')
      .evaluate((pane) => [pane.scrollWidth - pane.clientWidth, pane.scrollHeight - pane.clientHeight])
  await expect.poll(cut).toEqual([0, 0])
})

test('a press beside the boxes lets go of the unit, so that the next one may stand at the top', async () => {
  const page = await app.newPage('/icon.svg')
  await layWork(page, laidScopes({ '': organisation as never }))
  await page.goto(new URL('/#/-/chart/chart', page.url()).href)
  await boxIn(page)('Sales').getByRole('button', { name: 'Sales', exact: true }).click()
  await page.getByRole('button', { name: 'Add a unit inside Sales' }).click()
  await page.getByRole('dialog').getByRole('button', { name: 'Cancel' }).click()
  await page.getByRole('complementary', { name: 'Sales' }).waitFor()
  await page.locator('.chart__pane').click({ position: { x: 4, y: 4 } })
  await page.getByRole('complementary', { name: 'Sales' }).waitFor({ state: 'detached' })
  await page.getByRole('button', { name: 'Add unit' }).click()
  await page.getByRole('dialog', { name: /at the top/ }).waitFor()
  expect(app.complaints).toEqual([])
})

test('the first unit of a chart is made by keys, and these go on at it', async () => {
  const page = await app.newPage('/icon.svg')
  await layWork(page, laidScopes({ '': { ...organisation, elements: [] } as never }))
  await page.goto(new URL('/#/-/chart/chart', page.url()).href)
  await page.getByRole('status').getByRole('button', { name: 'Add a unit at the top' }).press('Enter')
  await page.getByRole('dialog').waitFor()
  await page.keyboard.type('Desk')
  await page.keyboard.press('Enter')
  await boxIn(page)('desk').locator(':focus').waitFor()
  expect(await page.getByRole('listbox').count()).toBe(0)
})

test('a unit that moves into a folded one is seen there, no notice says so once that is undone, and none moves once it is gone', async () => {
  const page = await app.newPage('/icon.svg')
  await layWork(page, laidScopes({ '': organisation as never }))
  await page.goto(new URL('/#/-/chart/chart', page.url()).href)
  await page.getByRole('radio', { name: '3' }).click()
  await boxIn(page)('North').getByRole('button', { name: 'North', exact: true }).click()
  await page.getByRole('radio', { name: '2' }).click()
  await boxIn(page)('North').waitFor({ state: 'detached' })
  await page.getByRole('navigation').getByRole('button', { name: 'Move…' }).click()
  await page.getByRole('option', { name: /^Works/ }).click()
  await page.getByRole('button', { name: 'Move', exact: true }).click()
  await boxIn(page)('North').locator(':focus').waitFor()

  const said = page.getByText('North was moved (Works).')
  await said.waitFor()
  await page.keyboard.press('Control+z')
  await page.getByRole('button', { name: 'Sales: move the unit' }).waitFor()
  expect(await said.count()).toBe(0)

  await page.keyboard.press('Delete')
  await page.getByRole('button', { name: 'Delete from the model' }).click()
  await boxIn(page)('North').waitFor({ state: 'detached' })
  await page.locator('.chart__outline button[aria-disabled="true"]', { hasText: 'Move…' }).waitFor()
})

/** How much of a box lies outside the pane, in pixels. */
function hiddenPart(box: Element): number {
  const inner = box.getBoundingClientRect()
  const outer = box.closest('.chart__pane')!.getBoundingClientRect()
  const beyond = [
    outer.left - inner.left,
    inner.right - outer.right,
    outer.top - inner.top,
    inner.bottom - outer.bottom,
  ]
  return Math.round(beyond.reduce((sum, part) => sum + Math.max(0, part), 0))
}

/** How many places of people the chart prints, and how much that only edits. */
function printed() {
  dispatchEvent(new Event('beforeprint'))
  const seen = (parts: string) =>
    [...document.querySelectorAll(`.print-page :is(${parts})`)].filter((part) => part.checkVisibility())
      .length
  const counts = { people: seen('.chart__slot'), edits: seen('.chart__fold, .chart__verbs') }
  dispatchEvent(new Event('afterprint'))
  return counts
}

/** The boxes through which a line runs, told by the page. */
function crossings(): readonly string[] {
  const boxes = [...document.querySelectorAll<HTMLElement>('.chart__box')]
  return [...document.querySelectorAll<SVGPathElement>('.chart__lines .kit-line__path')].flatMap((line) => {
    const matrix = line.getScreenCTM()!
    const length = line.getTotalLength()
    const steps = Array.from({ length: Math.ceil(length / 3) }, (_, at) =>
      line.getPointAtLength(at * 3).matrixTransform(matrix),
    )
    return boxes
      .filter((each) => {
        const { left, right, top, bottom } = each.getBoundingClientRect()
        return steps.some(({ x, y }) => x > left + 2 && x < right - 2 && y > top + 2 && y < bottom - 2)
      })
      .map(({ dataset }) => dataset['elementId'] ?? '')
  })
}

/** The colours of a picture at its lowest corner, and a little inside. */
async function coloursIn(png: string): Promise<readonly (readonly number[])[]> {
  const image = new Image()
  image.src = `data:image/png;base64,${png}`
  await image.decode()
  const pen = new OffscreenCanvas(image.width, image.height).getContext('2d')!
  pen.drawImage(image, 0, 0)
  return [1, 9].map((from) => [...pen.getImageData(image.width - from, image.height - from, 1, 1).data])
}
