import { readFile } from 'node:fs/promises'
import { createRequire } from 'node:module'

import type { AxeResults } from 'axe-core'
import type { Locator, Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'
import { element, landscape } from '../drivers/openBoard.ts'
import { stayHere } from '../drivers/stayHere.ts'

let app: OpenApp
let checks: string
beforeAll(async () => {
  app = await openApp()
  checks = await readFile(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8')
})
afterAll(() => app.close())

async function openExample(preferences: object = {}): Promise<Page> {
  const page = await app.newPage('/icon.svg')
  await layWork(page, [], preferences)
  await page.goto(new URL('/', page.url()).href)
  await page.getByRole('button', { name: 'Open the example' }).press('Enter')
  return page
}

/** The words of what has the focus. */
const focused = (page: Page) =>
  page.evaluate(() => {
    const { activeElement, body } = document
    if (!activeElement || activeElement === body) return 'nowhere'
    return activeElement.getAttribute('aria-label') ?? activeElement.textContent
  })

async function faultsOf(page: Page): Promise<readonly string[]> {
  await expect.poll(() => focused(page)).not.toBe('nowhere')
  await page.evaluate(checks)
  const found = await page.evaluate(() => {
    const { axe } = globalThis as unknown as { axe: { run(of: object): Promise<AxeResults> } }
    // It belongs to what has the focus, and stands outside the page's regions like every floating word.
    return axe.run({ exclude: ['[role=tooltip]'] })
  })
  return found.violations.flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html.slice(0, 200)}`))
}

test.each([
  { themeMode: 'light', textSize: 100 },
  { themeMode: 'dark', textSize: 200 },
])(
  'every main screen can be worked by whoever listens or sees little: $themeMode, $textSize %',
  async (look) => {
    const page = await openExample(look)
    await page.getByRole('searchbox').fill('no such scope')
    expect(await faultsOf(page)).toEqual([])

    await page.evaluate(() => {
      location.hash = '#/-/checks/check.roleVacant'
    })
    await page.getByRole('row', { name: 'Purchasing' }).press('Enter')
    await page.getByRole('button', { name: 'Assign somebody' }).waitFor()
    expect(await faultsOf(page)).toEqual([])

    await page.evaluate(() => {
      location.hash = '#/-/register/vw-billing'
    })
    await page.getByRole('dialog', { name: 'Billing' }).waitFor()
    expect(await faultsOf(page)).toEqual([])
    await page.keyboard.press('Escape')
    expect(await faultsOf(page)).toEqual([])

    await page.getByRole('button', { name: 'Home' }).press('Enter')

    await page.keyboard.press('Control+k')
    await page.keyboard.type('meter register')
    await page.getByRole('option', { name: 'Meter register' }).first().waitFor()
    await page.keyboard.press('ArrowDown')
    expect(await faultsOf(page)).toEqual([])
    await page.keyboard.press('Escape')
    await page.getByRole('article').getByRole('button', { name: 'At a glance', exact: true }).press('Enter')
    await page.locator('.react-flow__node', { hasText: 'Meter register' }).press('Enter')
    await page.getByRole('heading', { level: 2, name: 'Meter register' }).waitFor()
    expect(await faultsOf(page)).toEqual([])

    await page.getByRole('button', { name: 'Picture' }).press('Enter')
    await page.getByRole('dialog').getByRole('img').waitFor()
    expect(await faultsOf(page)).toEqual([])
  },
)

test('by keys one lands on the heading of what has come, and else near to what has gone', async () => {
  const page = await openExample()
  const lands = (where: string) => expect.poll(() => focused(page)).toBe(where)
  const press = (name: string) => page.getByRole('button', { name, exact: true }).first().press('Enter')
  const views = {
    'What we do': 'What we do',
    'Function map': 'What does what',
    'Who works where': 'Who works where',
    'Technology landscape': 'What stands on what?',
  }
  for (const [row, heading] of Object.entries(views)) {
    const view = page.getByRole('article').getByRole('button', { name: row, exact: true })
    await view.waitFor()
    await stayHere(page)
    await view.press('Enter')
    await lands(heading)
    await stayHere(page)
    await page.goBack()
    await lands('Vennmark Water')
  }

  const home = page.getByRole('article')
  await readTo(home, 200)
  const goTo = async (address: string, heading: string) => {
    await page.evaluate((hash) => void (location.hash = hash), address)
    await page.getByRole('region', { name: heading }).waitFor()
    await stayHere(page)
  }
  await goTo('#/-/register', 'Applications and technology')
  const register = page.locator('.kit-list-page__body')
  await readTo(register, 300)
  await goTo('#/-/people', 'People')
  await page.goBack()
  await expect.poll(() => register.evaluate(({ scrollTop }) => scrollTop)).toBe(300)
  await stayHere(page)
  await page.goBack()
  await lands('Vennmark Water')
  expect(await home.evaluate(({ scrollTop }) => scrollTop)).toBe(200)

  await home.getByRole('button', { name: 'At a glance', exact: true }).press('Enter')
  await lands('At a glance')
  await page.evaluate(() => {
    location.hash = '#/-/document/vw-business-customer'
  })
  await lands('Documentation of an element')
  await stayHere(page)
  await press('Next element')
  await lands('Household')
  await page.waitForURL(/vw-household/)
  await page.reload()
  await page.getByRole('heading', { name: 'Household' }).waitFor()
  await page.keyboard.press('Escape')
  await lands('At a glance')
  await page.locator('.react-flow__node', { hasText: 'Meter register' }).press('Enter')
  await press('Fold the panel')
  await lands('Unfold the panel')

  await page.keyboard.press('Control+k')
  await page.keyboard.type('Customers')
  await page
    .getByRole('option', { name: /^Customers/ })
    .first()
    .waitFor()
  await page.keyboard.press('Enter')
  await lands('Customers')
  await press('Menu of Customers today')
  await page.getByRole('menuitem', { name: 'Rename' }).press('Enter')
  await page.getByRole('dialog').waitFor()
  await page.keyboard.press('Escape')
  await lands('Menu of Customers today')
  await press('Customers division no longer serves Customers')
  await lands('Add a unit')
})

test('the keys lead over a board as it is read, and whatever they reach comes into sight', async () => {
  const page = await openExample()
  await page.setViewportSize({ width: 900, height: 600 })
  await page.getByRole('article').getByRole('button', { name: 'At a glance', exact: true }).press('Enter')
  await page.getByRole('heading', { level: 1, name: 'At a glance' }).waitFor()
  await page.locator('.react-flow__node').first().focus()

  const walked: string[] = []
  for (let stop = 0; stop < 8; stop++) {
    const focused = page.locator(':focus')
    walked.push((await focused.getAttribute('aria-label'))!.split(',')[0]!)
    await expect.poll(() => focused.evaluate(isInSight)).toBe(true)
    await page.keyboard.press('Tab')
  }
  expect(walked).toEqual([
    'Household',
    'Business customer',
    'Website',
    'Phone line',
    'Customer portal',
    'Reading collector',
    'Contact desk',
    'Meter register',
  ])
})

test('on a board the keys go on at a card: after its lines, its panel and the search, and where one is removed', async () => {
  const page = await openExample()
  await page.getByRole('heading', { name: 'Vennmark Water' }).waitFor()
  await page.evaluate(() => {
    location.hash = '#/customers/billing/-/board/billing-today'
  })
  const card = page.locator('.react-flow__node', { hasText: 'Tariff rules' })
  const isBack = () => expect.poll(() => focused(page)).toBe('Tariff rules, Application')
  await card.press('Enter')
  await expect.poll(() => focused(page)).toBe('Tariff rules, Application, selected')
  await page.keyboard.press('Tab')
  await page.keyboard.press('Enter')
  await expect.poll(() => focused(page)).toMatch(/^Line from .*, selected$/)
  await page.keyboard.press('Escape')
  await isBack()

  await page.keyboard.press('Enter')
  await page.getByRole('button', { name: /^Edit Lifecycle/ }).press('Enter')
  await page.getByRole('listbox', { name: 'Lifecycle' }).press('Escape')
  await page.keyboard.press('Escape')
  await isBack()

  await page.keyboard.press('Control+f')
  await page.getByRole('combobox', { name: 'Words to find' }).fill('bill preview')
  await page.getByRole('option', { name: 'Bill preview' }).waitFor()
  await page.keyboard.press('Enter')
  await expect.poll(() => focused(page)).toBe('Bill preview, Application, selected')
  await page.keyboard.press('Delete')
  await page.getByRole('button', { name: 'Remove from this view' }).press('Enter')
  await expect.poll(() => focused(page)).toBe('Billing, Application')
})

test('the search leads the keys to a card that is not drawn while it is out of sight', async () => {
  const page = await app.newPage('/icon.svg')
  const cards = Array.from({ length: 60 }, (_, at) => ({ id: `card-${at}`, x: 300 + at * 240, y: 250 }))
  const elements = cards.map(({ id }) => element(id, 'application'))
  const board = landscape('main', { members: cards.map(({ id }) => ({ id })), geometry: { nodes: cards } })
  await layWork(page, laidScopes({ '': { name: 'Acme', elements, diagrams: [board] } }))
  await page.goto(new URL('/#/-/board/main', page.url()).href)
  await page.locator('.react-flow__node').first().focus()
  await page.keyboard.press('Control+f')
  await page.getByRole('combobox', { name: 'Words to find' }).fill('card-59')
  await page.getByRole('option', { name: 'card-59' }).waitFor()
  await page.keyboard.press('Enter')
  await expect.poll(() => focused(page)).toBe('card-59, Application, selected')
})

test('with large text in a low window every entry of an outline comes into sight', async () => {
  const page = await openExample({ textSize: 200 })
  await page.getByRole('heading', { name: 'Vennmark Water' }).waitFor()
  await page.setViewportSize({ width: 1024, height: 700 })
  await page.evaluate(() => {
    location.hash = '#/customers/contact-and-complaints/-/plan/tr-contact-and-complaints-3'
  })
  const entries = page.getByRole('navigation', { name: 'On this page' }).getByRole('button')
  await entries.last().waitFor()
  for (const entry of await entries.all()) {
    await entry.focus()
    expect(await entry.evaluate(isInSight)).toBe(true)
  }
})

/** A list that is still being drawn is too short, and a page hears of scrolling only once it is painted. */
const readTo = (part: Locator, top: number) =>
  expect
    .poll(() =>
      part.evaluate(async (scrolls, to) => {
        scrolls.scrollTo(0, to)
        await new Promise(requestAnimationFrame)
        return scrolls.scrollTop
      }, top),
    )
    .toBe(top)

/** Nothing lies over the middle of the element. */
function isInSight(element: Element): boolean {
  const { x, y, width, height } = element.getBoundingClientRect()
  return element.contains(document.elementFromPoint(x + width / 2, y + height / 2))
}

test('on a page at 400 % zoom the views of its scope can still be told apart and pressed', async () => {
  const page = await openExample()
  const goTo = (address: string) => page.evaluate((hash) => void (location.hash = hash), address)
  await page.getByRole('article').getByRole('button', { name: 'At a glance', exact: true }).press('Enter')
  await page.locator('.react-flow__node').first().waitFor()
  await goTo('#/customers/-/register')
  await page.getByRole('button', { name: 'Customers today', exact: true }).waitFor()
  await page.setViewportSize({ width: 320, height: 256 })
  const views = page.locator('.kit-home-views')
  await expect.poll(() => views.evaluate(({ clientWidth }) => clientWidth)).toBeGreaterThan(80)
})
