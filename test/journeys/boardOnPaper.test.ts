import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'
import { element, landscape } from '../drivers/openBoard.ts'
import { readPdf } from '../drivers/pdfText.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

/** More than are drawn at a time while they are out of sight. */
const cards = Array.from({ length: 60 }, (_, at) => ({ id: `card-${at}`, x: 300 + at * 240, y: 250 }))

test('a board prints whole, on sheets of its own, and the window is as it was', async () => {
  const page = await app.newPage('/icon.svg')
  const board = landscape('main', { members: cards.map(({ id }) => ({ id })), geometry: { nodes: cards } })
  const elements = cards.map(({ id }) => element(id, 'application'))
  await layWork(
    page,
    laidScopes({ '': { name: 'Acme' }, sales: { name: 'Sales', elements, diagrams: [board] } }),
  )
  await page.goto(`${new URL(page.url()).origin}/#/sales/-/board/main`)
  await page.locator('.react-flow__node').first().waitFor()

  const sheets = page.locator('.bk-print-sheet')
  await page.evaluate(() => window.dispatchEvent(new Event('beforeprint')))
  await page.emulateMedia({ media: 'print' })
  const shown = await sheets.evaluateAll((all) =>
    all.map((sheet) => {
      const { left, right } = sheet.firstElementChild!.getBoundingClientRect()
      const isWhole = (card: Element) => {
        const place = card.getBoundingClientRect()
        return place.left >= left && place.right <= right
      }
      const drawn = [...sheet.querySelectorAll<HTMLElement>('.react-flow__node')]
      return drawn.filter(isWhole).map((card) => card.dataset['id'])
    }),
  )
  expect(shown.length).toBeGreaterThan(1)
  expect(new Set(shown.flat())).toEqual(new Set(cards.map(({ id }) => id)))
  await page.emulateMedia({ media: null })
  await page.evaluate(() => window.dispatchEvent(new Event('afterprint')))
  await expect.poll(() => sheets.count()).toBe(0)

  const paper = readPdf(await page.pdf({ preferCSSPageSize: true }))
  expect(paper.pages).toHaveLength(shown.length)
  expect(paper.scale).toBeCloseTo(1)
  expect(paper.canSay('card')).toBe(true)
  await expect.poll(() => sheets.count()).toBe(0)
  expect(app.complaints).toEqual([])
})

test('what stands over a board prints in its place', async () => {
  const page = await app.newPage('/icon.svg')
  const board = landscape('main', {
    members: [{ id: 'card' }],
    geometry: { nodes: [{ id: 'card', x: 300, y: 250 }] },
  })
  const elements = [element('card', 'application')]
  await layWork(page, laidScopes({ '': { name: 'Acme', elements, diagrams: [board] } }))
  await page.goto(`${new URL(page.url()).origin}/#/-/board/main`)
  await page.locator('.react-flow__node').first().waitFor()
  await page.keyboard.press('Control+,')
  await page.getByRole('dialog', { name: 'Preferences' }).waitFor()
  expect(readPdf(await page.pdf()).canSay('Preferences')).toBe(true)
})

test('a word that is too long for its card stays inside it, also from afar', async () => {
  const page = await app.newPage('/icon.svg')
  const name = 'Grundstücksentwässerungsanlagen'
  const elements = [element('actor', 'actor', { name }), element('outside', 'application', { name })]
  const nodes = [
    { id: 'actor', x: 300, y: 60 },
    { id: 'outside', x: 1500, y: 300 },
  ]
  const members = [
    { id: 'actor', zone: 'actors' },
    { id: 'outside', zone: 'externalSystems' },
  ] as const
  const board = landscape('main', { members, geometry: { nodes } })
  await layWork(page, laidScopes({ '': { name: 'Acme', elements, diagrams: [board] } }))
  await page.goto(`${new URL(page.url()).origin}/#/-/board/main`)
  const distance = page.locator('[data-distance="far"]')
  await distance.first().waitFor()
  const runsOut = await page.locator('.react-flow__node').evaluateAll((cards) =>
    cards.map((card) => {
      const words = card.querySelector('.kit-card__name')!.getBoundingClientRect()
      return words.bottom > card.getBoundingClientRect().bottom
    }),
  )
  expect(runsOut).toEqual([false, false])
})

test.each([2, 200])('on paper a board of %i colours can be read, and says what they mean', async (count) => {
  const page = await app.newPage('/icon.svg')
  const owners = Array.from({ length: count }, (_, at) => `Owner ${at + 1}`)
  const owned = owners.map((owner) => element(`of ${owner}`, 'application', { owner }))
  const nodes = owned.map(({ id }, at) => ({ id, x: 300 + at * 4, y: 250 }))
  const board = landscape('main', { members: owned.map(({ id }) => ({ id })), geometry: { nodes } })
  await layWork(page, laidScopes({ '': { name: 'Acme', elements: owned, diagrams: [board] } }))
  await page.goto(`${new URL(page.url()).origin}/#/-/board/main`)
  await page.getByRole('button', { name: 'Colour by' }).click()
  await page.getByText('Owner', { exact: true }).last().click()
  await page.getByTestId('overlay-legend').waitFor()

  await page.evaluate(() => window.dispatchEvent(new Event('beforeprint')))
  await page.emulateMedia({ media: 'print' })
  const key = await page.locator('.bk-print-sheets li').allTextContents()
  expect(key).toEqual(owners.map((owner, at) => `${at + 1}${owner}`))
  const card = await page.locator('.bk-print-sheet .react-flow__node').first().boundingBox()
  expect(card?.width).toBeGreaterThan(80)
})
