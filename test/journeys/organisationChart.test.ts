import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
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

test('a chart leads its lines around the boxes, stays where it is as panels open, and is saved whole as a picture', async () => {
  const page = await app.newPage('/icon.svg')
  await layWork(page, laidScopes({ '': organisation as never }))
  await page.goto(new URL('/#/-/chart/chart?lines=dotted', page.url()).href)
  const box = (id: string) => page.locator(`.chart__box[data-element-id="${id}"]`)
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
  expect(app.complaints).toEqual([])
})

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
