import { orgChart } from '#renderer/model/organisation/chartReading.ts'
import { laidScopes, layWork } from '#test/drivers/laidWork.ts'
import { many } from '#test/drivers/largeScope.ts'
import type { Measures } from '#test/drivers/measure.ts'
import { openApp } from '#test/drivers/openApp.ts'
import { holds, organisationOf } from '#test/drivers/organisationOf.ts'

const UNITS = 400
const ASSIGNMENTS = 1500
const DAY = '2030-01-01'

const unitId = (index: number) => `unit ${index % UNITS}`

/** Four units in each, with a lead, and members who report to the lead of the unit above. */
const organisation = organisationOf({
  roles: { lead: { manages: true }, member: { reportsTo: [{ kind: 'dotted', role: 'lead' }] } },
  unitTypes: {
    team: {
      top: true,
      within: ['team'],
      slots: [
        { role: 'lead', min: 1 },
        { role: 'member', min: 1 },
      ],
    },
  },
  units: Object.fromEntries(
    many(UNITS, (index) => [
      unitId(index),
      index > 0 ? { parentId: unitId(Math.floor((index - 1) / 4)) } : {},
    ]),
  ),
  assignments: many(ASSIGNMENTS, (index) =>
    holds(`person ${index}`, index < UNITS ? 'lead' : 'member', unitId(index), { id: `assignment ${index}` }),
  ),
})
const { units, assignments } = organisation

/** Reading the chart beside a copy of every record, and moving over it beside the same text on a bare page. */
export default async function measures(): Promise<Measures> {
  const app = await openApp()
  const page = await app.newPage('/icon.svg')
  await page.setViewportSize({ width: 1456, height: 819 })
  const { units: elements, ...records } = organisation
  const diagrams = [{ id: 'chart', kind: 'chart', name: 'Chart', members: [] }]
  await layWork(page, laidScopes({ '': { name: 'Acme', elements, ...records, diagrams } as never }))
  await page.goto(new URL('/#/-/chart/chart', page.url()).href)
  await page.getByRole('radio', { name: 'All' }).click()
  await page.locator('.chart__box').nth(UNITS).waitFor()

  const copied = () => [...units, ...assignments].map((record) => ({ ...record }))
  const edited = { ...organisation, units: units.with(7, { ...units[7]!, name: 'Another name' }) }
  return {
    rows: [
      {
        what: `read the chart of ${UNITS} units and ${ASSIGNMENTS} assignments`,
        ours: () => orgChart({ ...organisation, units: [...units], assignments: [...assignments] }, DAY),
        plain: copied,
      },
      {
        what: 'read it again after one edit',
        ours: () => orgChart({ ...edited, units: [...edited.units] }, DAY),
        plain: copied,
      },
      {
        what: 'a frame while it is panned',
        unit: 'ms',
        ours: () => page.evaluate(meanFrame, '.chart__pane'),
        plain: () => page.evaluate(meanFrame, 'html'),
      },
    ],
    close: () => app.close(),
  }
}

/** How long a frame takes on the average while an element is scrolled to and fro. */
async function meanFrame(selector: string): Promise<number> {
  const pane = document.querySelector(selector)!
  const frame = () => new Promise<number>((resolve) => requestAnimationFrame(resolve))
  const start = await frame()
  let end = start
  for (let count = 1; count <= 60; count++) {
    pane.scrollBy(count < 30 ? 40 : -40, 10)
    end = await frame()
  }
  return (end - start) / 60
}
