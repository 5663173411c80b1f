import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'

import { SETTLE_MS } from '#renderer/shell/places/placeHistory.ts'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { newLandscape } from '../drivers/newLandscape.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'
import { element, flow, landscape } from '../drivers/openBoard.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

/** A board as a person sees and works it. */
function boardOn(page: Page) {
  const cards = page.locator('.react-flow__node')
  const card = (name: string) => cards.filter({ hasText: name })
  const boxOf = async (name: string) => (await card(name).boundingBox())!
  /** Where a card lies on the board, however far the board is zoomed and moved. */
  const placeOf = (name: string) => card(name).evaluate((drawn) => drawn.style.transform)
  return {
    card,
    boxOf,
    placeOf,
    lines: page.locator('.react-flow__edge'),
    names: async () => (await cards.allInnerTexts()).map((text) => text.split('\n')[0]!).toSorted(),
    async drag(from: { x: number; y: number }, to: { x: number; y: number }) {
      await page.mouse.move(from.x, from.y)
      await page.mouse.down()
      await page.mouse.move(to.x, to.y, { steps: 8 })
      await page.mouse.up()
    },
    async add(kind: string, name: string) {
      await page.getByRole('button', { name: 'Add', exact: true }).click()
      // By key: two presses of the mouse at one point, this soon after each other, count as one.
      await page.getByRole('menuitem', { name: kind }).press('Enter')
      await page.keyboard.type(name)
      await page.keyboard.press('Enter')
    },
  }
}

async function newOrganisation(): Promise<Page> {
  const page = await app.newPage()
  await page.setViewportSize({ width: 1456, height: 819 })
  await page.getByRole('textbox').fill('Vennmark Water')
  await page.keyboard.press('Enter')
  await page.getByRole('heading', { level: 1, name: 'Vennmark Water' }).waitFor()
  return page
}

async function newBoard(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'New scope' }).click()
  await page.keyboard.type('Metering')
  await page.keyboard.press('Enter')
  await page.getByRole('heading', { level: 1, name: 'Metering' }).waitFor()
  await newLandscape(page)
  await page.getByRole('tab', { name: 'New landscape' }).waitFor()
}

const press = (page: Page, name: RegExp | string) => page.getByRole('button', { name }).click()

test('a person draws the first board of a scope, goes inside an application, and finds all of it again', async () => {
  const page = await newOrganisation()
  await newBoard(page)
  const board = boardOn(page)
  await board.add('Application', 'Meter register')
  await board.add('Application', 'Billing')
  await board.add('Domain group', 'Customers')
  await expect.poll(board.names).toEqual(['Billing', 'Meter register'])

  await board.card('Meter register').click()
  const [from, to] = [await board.boxOf('Meter register'), await board.boxOf('Billing')]
  await board.drag(
    { x: from.x + from.width, y: from.y + from.height / 2 },
    { x: to.x + 20, y: to.y + to.height / 2 },
  )
  await expect.poll(() => board.lines.count()).toBe(1)

  // A line that is given up is not there at the end.
  await board.card('Meter register').click()
  await page.mouse.move(from.x + from.width, from.y + from.height / 2)
  await page.mouse.down()
  await page.mouse.move(to.x + 20, to.y + to.height / 2, { steps: 4 })
  await page.keyboard.press('Escape')
  await page.mouse.up()
  await board.drag({ x: to.x + 30, y: to.y + 50 }, { x: to.x + 230, y: to.y + 250 })
  const moved = await board.boxOf('Billing')

  await page.keyboard.press('Control+z')
  await expect.poll(() => board.boxOf('Billing')).toEqual(to)
  await page.keyboard.press('Control+y')
  await expect.poll(() => board.boxOf('Billing')).toEqual(moved)

  const picked = page.locator('.bk-line[data-state="picked"]')
  await board.lines.locator('path').first().dispatchEvent('click')
  await page.locator('.bk-edge-pill').first().hover()
  await page.mouse.down()
  await page.mouse.move(from.x, from.y + 300, { steps: 4 })
  await page.keyboard.press('Escape')
  await page.mouse.up()
  await expect.poll(() => picked.count()).toBe(1)
  await board.card('Billing').click()

  // The next one makes a drawing.
  await page
    .getByRole('button', { name: /Make one/ })
    .first()
    .click()
  await press(page, 'Add a container')
  await page.keyboard.type('Ledger')
  await page.keyboard.press('Enter')
  await board.card('Ledger').waitFor()
  await press(page, 'Back to New landscape')
  await press(page, 'Arrange')
  const untidy = await board.placeOf('Billing')
  await press(page, /^Tidy the board/)
  await expect.poll(() => board.placeOf('Billing')).not.toBe(untidy)
  const tidied = await board.placeOf('Billing')

  // At once, before anything was written.
  await board.add('Actor', 'Household')
  await board.card('Household').waitFor()
  await page.reload()
  await expect.poll(board.names).toEqual(['Billing', 'Household', 'Meter register'])
  await expect.poll(() => board.lines.count()).toBe(1)
  await page.getByText('Customers', { exact: false }).first().waitFor()
  expect(await board.placeOf('Billing')).toBe(tidied)
  await board.card('Billing').dblclick()
  await board.card('Ledger').waitFor()
  await press(page, /^Inside Billing/)
  await page.getByRole('complementary', { name: 'Billing' }).getByRole('tab', { name: 'Lines' }).waitFor()
  expect(app.complaints).toEqual([])
})

test("the keys are the board's once a card was typed onto it, and in the view that is opened next", async () => {
  const page = await newOrganisation()
  await newBoard(page)
  const board = boardOn(page)
  const typed = async (name: string) => {
    await page.keyboard.type(name)
    await page.keyboard.press('Enter')
    await board.card(name).waitFor()
    await page.keyboard.press('Enter')
    await page.getByRole('heading', { level: 1, name }).waitFor()
    await page.getByRole('tab', { name: 'New landscape' }).click()
  }
  await press(page, 'Add an element')
  await typed('Billing')
  await page.locator('.react-flow__pane').dblclick({ position: { x: 500, y: 300 } })
  await typed('Ledger')

  await board.card('Billing').click()
  await page.keyboard.press('Control+c')
  await press(page, 'New view')
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /^Landscape/ })
    .click()
  await page.getByRole('textbox').fill('Money')
  await page.keyboard.press('Enter')
  await page.getByRole('tab', { name: 'Money' }).waitFor()
  await page.keyboard.press('Control+v')
  await expect.poll(board.names).toEqual(['Billing (copy)'])

  // What was cut is nowhere else.
  await page.keyboard.press('Control+x')
  await expect.poll(board.names).toEqual([])
  // A place that is left at once is no step back, and nobody leaves it that soon.
  await page.waitForTimeout(2 * SETTLE_MS)
  await page.getByRole('button', { name: 'Vennmark Water' }).first().click()
  await page.getByRole('heading', { level: 1, name: 'Vennmark Water' }).waitFor()
  await page.goBack()
  await page.locator('.bk-board').click()
  await page.keyboard.press('Control+v')
  await expect.poll(board.names).toEqual(['Billing (copy)'])
})

test('a card that is added out of sight comes into it', async () => {
  const page = await newOrganisation()
  await newBoard(page)
  const board = boardOn(page)
  await board.add('Application', 'Billing')
  const before = await board.boxOf('Billing')
  await page.mouse.move(before.x + 600, before.y + 400)
  await page.keyboard.down('Control')
  for (let turn = 0; turn < 12; turn++) await page.mouse.wheel(0, -200)
  await page.keyboard.up('Control')
  await expect.poll(async () => (await board.boxOf('Billing')).x).toBeLessThan(0)

  await board.add('Application', 'Ledger')
  const corner = async () => Math.min(...(({ x, y }) => [x, y])(await board.boxOf('Ledger')))
  await expect.poll(corner).toBeGreaterThan(0)
})

test('keys alone are enough to make a scope and draw two named cards with a line', async () => {
  const page = await newOrganisation()
  const board = boardOn(page)
  const keys = async (...names: readonly string[]) => {
    for (const name of names) await page.keyboard.press(name)
  }
  const focused = () =>
    page.evaluate(() => {
      const { activeElement } = document
      return activeElement?.getAttribute('aria-label') ?? activeElement?.textContent
    })
  const tabTo = async (name: string) => {
    for (let tries = 0; tries < 60; tries += 1) {
      await page.keyboard.press('Tab')
      if (await focused().then((words) => words?.startsWith(name))) return
    }
    expect.fail(`the focus never came to ${name}`)
  }
  const named = async (name: string) => {
    await page.getByRole('combobox').waitFor()
    await page.keyboard.type(name)
    await keys('Enter')
    await board.card(name).waitFor()
  }

  await tabTo('New scope')
  await keys('Enter')
  await page.keyboard.type('Metering')
  await keys('Enter')
  await page.getByRole('heading', { level: 1, name: 'Metering' }).waitFor()
  await tabTo('Draw a view')
  await keys('Enter')
  await page.getByRole('menuitem', { name: 'Landscape', exact: true }).waitFor()
  await keys('Enter')
  await page.getByRole('dialog').waitFor()
  await keys('Enter')
  await page.getByRole('tab', { name: 'New landscape' }).waitFor()

  await tabTo('Add')
  await keys('Enter', 'Enter')
  await named('Billing')
  await keys('Enter', 'Enter')
  await named('Meter register')
  await tabTo('Billing')
  await keys('Enter', 'Shift+F10')
  while (!(await focused())?.startsWith('Draw a line')) await keys('ArrowDown')
  await keys('Enter')
  await page.getByTestId('bk-connect-hint').waitFor()
  await expect.poll(focused).toMatch(/^Billing/)
  await keys('Tab', 'Enter')
  await expect.poll(() => board.lines.count()).toBe(1)

  await keys('Escape')
  await tabTo('Billing')
  await keys('Enter', 'F2')
  await page.keyboard.type('Invoices')
  await keys('Enter')
  await board.card('Invoices').waitFor()
  await page.reload()
  await expect.poll(board.names).toEqual(['Invoices', 'Meter register'])
  expect(app.complaints).toEqual([])
})

test('of two tabs that draw on one board at once, neither writes over the other unasked', async () => {
  const one = await newOrganisation()
  await newBoard(one)
  await one.waitForURL(/board/)
  const other = await app.newTab(one)
  const boards = [one, other].map(boardOn)
  await Promise.all(boards.map((board, at) => board.add('Application', `Card ${at}`)))

  // Whoever had more to write when the other one's card came is asked; then the other one, if there is still more.
  let first: Page | undefined
  const drawn = async () => {
    for (const page of [one, other]) {
      const mine = page.getByRole('button', { name: 'Keep mine' })
      if (!(await mine.isVisible())) continue
      first ??= page
      const answer = page === first ? mine : page.getByRole('button', { name: 'Take the other version' })
      await answer.click()
    }
    return Promise.all(boards.map((board) => board.names()))
  }
  await expect.poll(drawn).toEqual([
    ['Card 0', 'Card 1'],
    ['Card 0', 'Card 1'],
  ])
})

test('a line drawn past a card goes around it, and ends on a card also where a label lies on that', async () => {
  const page = await app.newPage('/icon.svg')
  await page.setViewportSize({ width: 1456, height: 819 })
  const ids = ['Orders', 'Billing', 'Ledger']
  const members = ids.map((id) => ({ id }))
  const nodes = ids.map((id, i) => ({ id, x: 700, y: 200 + i * 200 }))
  const labelOnLedger = { relationId: 'line', waypoints: [], labelPosition: { x: 800, y: 665 } }
  const scope = {
    name: 'Metering',
    elements: ids.map((id) => element(id, 'application')),
    relations: [flow('line', 'Orders', 'Billing', { label: 'bills' })],
    diagrams: [landscape('board', { members, geometry: { nodes, routes: [labelOnLedger] } })],
  }
  await layWork(page, laidScopes({ '': { name: 'Vennmark Water' }, metering: scope }), {
    showEdgeLabels: true,
  })
  await page.goto(new URL('/#/metering/-/board/board', page.url()).href)
  const board = boardOn(page)
  await page.getByText('bills').waitFor()

  await board.card('Orders').click()
  const [from, , to] = await Promise.all(ids.map(board.boxOf))
  const middle = (box: typeof from) => ({ x: box!.x + box!.width / 2, y: box!.y + box!.height / 2 })
  await board.drag({ x: from!.x + from!.width, y: middle(from).y }, middle(to))
  await expect.poll(() => board.lines.count()).toBe(2)
  const drawn = board.lines.last().locator('.react-flow__edge-path')
  const runsBeside = async () => {
    const [line, card] = [(await drawn.boundingBox())!, await board.boxOf('Billing')]
    return Math.abs(middle(line).x - middle(card).x) > card.width / 2
  }
  await expect.poll(runsBeside).toBe(true)

  await page.getByText('Add a label').click()
  await page.keyboard.type('orders')
  await page.keyboard.press('Enter')
  await page.getByRole('textbox').waitFor({ state: 'detached' })
  await page.getByText('orders', { exact: true }).first().waitFor()
  expect(app.complaints).toEqual([])
})

test('a line begins at the card that is pointed at, also where a label and the next card lie over its edge', async () => {
  const page = await app.newPage('/icon.svg')
  const ids = ['Orders', 'Billing', 'Ledger']
  const scope = {
    name: 'Metering',
    elements: ids.map((id) => element(id, 'application')),
    relations: [flow('line', 'Orders', 'Billing', { label: 'loads' })],
    diagrams: [
      landscape('board', {
        members: ids.map((id) => ({ id })),
        geometry: { nodes: ids.map((id, at) => ({ id, x: 400 + 212 * at, y: 300 })) },
      }),
    ],
  }
  await layWork(page, laidScopes({ '': { name: 'Vennmark Water' }, metering: scope }), {
    showEdgeLabels: true,
  })
  await page.goto(new URL('/#/metering/-/board/board', page.url()).href)
  const board = boardOn(page)
  await page.getByText('loads').waitFor()
  const [from, , to] = await Promise.all(ids.map(board.boxOf))
  await page.mouse.move(from!.x + 20, from!.y + from!.height / 2)
  await page.mouse.move(from!.x + 24, from!.y + from!.height / 2)
  await page.locator('.bk-edge-chip[data-up]').waitFor()
  await board.drag(
    { x: from!.x + from!.width, y: from!.y + from!.height / 2 },
    { x: to!.x + 20, y: to!.y + 20 },
  )
  await expect.poll(() => page.getByLabel('Line from Orders to Ledger').count()).toBe(1)
})
