import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'
import { element, line, unit } from '../drivers/smallRecords.ts'

const VIEW = '/?example=vennmark-water#/-/conway/who-talks-to-whom'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('a person presses a line that nobody speaks for, says how its units work together, and sees it in the grid', async () => {
  const page = await app.newPage(VIEW)
  await page.setViewportSize({ width: 1440, height: 900 })
  await page.getByRole('radio', { name: 'Lines' }).click()
  const line = page.getByRole('button', { name: 'Meter register → Leak watch' })
  await line.waitFor()
  await expect.poll(() => page.evaluate(crossedCards)).toEqual([])

  await line.focus()
  await page.keyboard.press('Enter')
  const reader = page.getByRole('complementary')
  await reader.getByRole('heading', { name: 'Metering team and Leakage team' }).waitFor()
  await reader.getByRole('button', { name: 'Say how' }).click()
  await page.getByRole('radio', { name: /^Service/ }).click()
  await page.getByRole('button', { name: 'Declare' }).click()
  await reader.getByText('Lines up').waitFor()

  await page.getByRole('radio', { name: 'Grid' }).click()
  const cell = page.getByRole('gridcell', { name: /^Metering team, Leakage team: Lines up, 2 interfaces/ })
  await cell.hover()
  await page.mouse.wheel(5000, 0)
  const right = async (box: Promise<{ x: number; width: number } | null>) => {
    const { x, width } = (await box)!
    return x + width
  }
  const lastColumn = page.getByRole('columnheader').last()
  await expect
    .poll(async () => (await right(lastColumn.boundingBox())) <= (await reader.boundingBox())!.x)
    .toBe(true)
  expect(app.complaints).toEqual([])
})

test('units with a long word for their name have it whole in the grid, and keep their column clear of lines', async () => {
  const page = await app.newPage('/icon.svg')
  const ids = Array.from({ length: 9 }, (_, at) => `${at}`)
  const long: Record<string, string> = {
    0: 'Anästhesieüberwachungsstation',
    8: 'Krankenhausinformationssysteme',
  }
  const work = {
    name: 'Acme',
    unitTypes: [{ id: 'team', name: 'Team', top: true, within: [], slots: [] }],
    elements: ids.flatMap((id) => [
      unit(id, { name: long[id] ?? `Eyes ${id}` }),
      element(`Laboratory ${id}`, { partyId: id }),
    ]),
    relations: ids.slice(1).map((id) => line('flow', 'Laboratory 0', `Laboratory ${id}`)),
    diagrams: [{ id: 'map', kind: 'conway', name: 'Map', members: [] }],
  }
  await layWork(page, laidScopes({ '': work as never }))
  await page.goto(new URL('/#/-/conway/map', page.url()).href)
  const name = page.getByRole('rowheader').getByText(long[8]!)
  expect(await name.evaluate((text) => text.scrollWidth - text.clientWidth)).toBe(0)

  await page.getByRole('radio', { name: 'Lines' }).click()
  await page.locator('.conway__line').nth(7).waitFor()
  await expect.poll(() => page.evaluate(crossedCards)).toEqual([])
})

/** The cards through which a line runs, told by the page. */
function crossedCards(): readonly string[] {
  const cards = [...document.querySelectorAll<HTMLElement>('.conway__application')]
  return [...document.querySelectorAll<SVGPathElement>('.conway__line > .kit-line__path')].flatMap((line) => {
    const matrix = line.getScreenCTM()!
    const steps = Array.from({ length: Math.ceil(line.getTotalLength() / 3) }, (_, at) =>
      line.getPointAtLength(at * 3).matrixTransform(matrix),
    )
    return cards
      .filter((card) => {
        const { left, right, top, bottom } = card.getBoundingClientRect()
        return steps.some(({ x, y }) => x > left + 1 && x < right - 1 && y > top + 1 && y < bottom - 1)
      })
      .map(({ dataset }) => dataset['elementId'] ?? '')
  })
}
