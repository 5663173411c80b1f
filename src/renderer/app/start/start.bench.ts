import type { Page } from 'playwright-core'

import { laidScopes, layWork } from '#test/drivers/laidWork.ts'
import type { Measures } from '#test/drivers/measure.ts'
import { openMeasured } from '#test/drivers/measuredPage.ts'
import { openApp } from '#test/drivers/openApp.ts'
import { element, landscape } from '#test/drivers/openBoard.ts'

const SCOPES = 200
const ELEMENTS = 20

const scope = (at: number) => {
  const elements = Array.from({ length: ELEMENTS }, (_, each) => element(`app-${at}-${each}`, 'application'))
  const members = elements.map(({ id }) => ({ id }))
  const nodes = elements.map(({ id }, each) => ({ id, x: 300 + each * 130, y: 200 }))
  return { name: `Scope ${at}`, elements, diagrams: [landscape('main', { members, geometry: { nodes } })] }
}
const WORK = laidScopes({
  '': { name: 'Acme' },
  ...Object.fromEntries(Array.from({ length: SCOPES }, (_, at) => [`scope-${at}`, scope(at)])),
})

/** The built pages over an organisation of 200 scopes, beside a page on which React draws one heading. */
export default async function measures(): Promise<Measures> {
  const app = await openApp()
  const ours = await app.newPage('/icon.svg')
  await layWork(ours, WORK)
  const address = new URL('/', ours.url()).href
  const plain = await openMeasured('app/start')
  const plainAddress = plain.page.url()
  // The first start takes the work over, and is not measured.
  await firstScreen(ours, address)

  return {
    rows: [
      {
        what: `from the address to the first screen over ${SCOPES} scopes`,
        unit: 'ms',
        ours: () => firstScreen(ours, address),
        plain: () => firstScreen(plain.page, plainAddress),
      },
      {
        what: 'script before that screen',
        unit: 'kB',
        ours: () => scriptOf(ours, address),
        plain: () => scriptOf(plain.page, plainAddress),
      },
    ],
    async close() {
      await app.close()
      await plain.close()
    },
  }
}

/** Milliseconds on the page's own clock, until the organisation's name has been painted. */
async function firstScreen(page: Page, address: string): Promise<number> {
  await page.goto('about:blank')
  await page.goto(address, { waitUntil: 'commit' })
  return page.evaluate(
    () =>
      new Promise<number>((resolve) => {
        const look = () => {
          const isThere = document.querySelector('h1')?.textContent === 'Acme'
          requestAnimationFrame(isThere ? () => resolve(performance.now()) : look)
        }
        look()
      }),
  )
}

async function scriptOf(page: Page, address: string): Promise<number> {
  await firstScreen(page, address)
  return page.evaluate(() => {
    const until = performance.now()
    const sizes = (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
      .filter(({ name, responseEnd }) => name.endsWith('.js') && responseEnd <= until)
      .map(({ decodedBodySize }) => decodedBodySize)
    return sizes.reduce((sum, size) => sum + size, 0) / 1000
  })
}
