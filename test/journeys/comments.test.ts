import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layPerson, layWork } from '../drivers/laidWork.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'
import { element, landscape } from '../drivers/openBoard.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('somebody says once who they are, and what they write about a card is there when the page opens again', async () => {
  const board = landscape('main', {
    members: [{ id: 'desk' }],
    geometry: { nodes: [{ id: 'desk', x: 300, y: 200 }] },
  })
  const page = await app.newPage('/icon.svg')
  await layWork(
    page,
    laidScopes({
      '': { name: 'Acme' },
      sales: { name: 'Sales', elements: [element('desk', 'application')], diagrams: [board] },
    }),
  )
  await page.goto(new URL('/#/sales/-/board/main', page.url()).href)
  await page.locator('.react-flow__node').waitFor()
  await layPerson(page, { id: 'p-1', name: 'Ada Quist' })
  await page.reload()
  const comment = async (words: string) => {
    await page.locator('.react-flow__node').filter({ hasText: 'desk' }).click()
    await page.getByRole('tab', { name: /^Comments/ }).click()
    await page.getByLabel('Write a comment').fill(words)
    await page.getByRole('button', { name: 'Comment', exact: true }).click()
  }

  await comment('Who still uses it?')
  await page.getByRole('button', { name: 'Ada Quist' }).click()
  await page.getByText('Who still uses it?').waitFor()

  await page.reload()
  await comment('Nobody.')
  await expect.poll(() => page.getByText('Ada Quist').count()).toBe(2)

  await page.reload()
  await page.locator('.react-flow__node').waitFor()
  await page.keyboard.press('Control+k')
  await page.keyboard.type('nobody')
  await page.getByRole('option', { name: /Nobody/ }).waitFor()
  await page.keyboard.press('Enter')
  await page.getByText('Who still uses it?').waitFor()
  expect(app.complaints).toEqual([])
})

test('a comment that somebody leaves half written does not stand under the next decision', async () => {
  const decisions = [1, 2].map((number) => ({
    id: `d${number}`,
    number,
    title: `Decision ${number}`,
    status: 'accepted' as const,
    date: '2026-01-01',
    body: 'So it is.',
    signers: [],
  }))
  const page = await app.newPage('/icon.svg')
  await layWork(page, laidScopes({ sales: { name: 'Sales', decisions } }))
  await page.goto(new URL('/#/sales/-/decisions/d2', page.url()).href)
  const comment = page.getByRole('textbox', { name: 'Write a comment' })
  const press = (name: RegExp | string) => page.getByRole('button', { name }).click()
  await comment.fill('About the second one')
  await press(/^next/i)
  await press('Leave without saving')
  await page.getByRole('heading', { name: 'Decision 1' }).waitFor()
  await expect.poll(() => comment.inputValue()).toBe('')

  await comment.fill('About the first one')
  await press('More')
  await page.getByRole('menuitem', { name: 'Replace' }).press('Enter')
  await press('Write the replacement')
  await press('Leave without saving')
  await press('Save')
  await page.getByRole('heading', { name: 'Replaces: Decision 1' }).waitFor()
  await expect.poll(() => comment.inputValue()).toBe('')
})

test('a comment reads as it was written, and nothing wide in it takes its words out of sight', async () => {
  const board = landscape('main', {
    members: [{ id: 'desk' }],
    geometry: { nodes: [{ id: 'desk', x: 300, y: 200 }] },
  })
  const said = {
    id: 'c',
    about: { kind: 'element', id: 'desk' },
    by: { person: 'p-1' },
    at: '2026-01-02T10:00:00Z',
    body: `- Ask **Bo** first\n\n| ${'Meters'.repeat(30)} |\n| --- |\n| 5 |`,
  } as const
  const sales = {
    name: 'Sales',
    elements: [element('desk', 'application')],
    diagrams: [board],
    comments: [said],
  }
  const page = await app.newPage('/icon.svg')
  await layWork(page, laidScopes({ '': { name: 'Acme' }, sales }))
  await page.goto(new URL('/#/sales/-/board/main', page.url()).href)
  await page.locator('.react-flow__node').filter({ hasText: 'desk' }).click()
  await page.getByRole('tab', { name: /^Comments/ }).click()

  const item = page.getByRole('listitem').filter({ hasText: /^Ask Bo first$/ })
  const [line, word] = [await item.boundingBox(), await item.locator('strong').boundingBox()]
  expect(line!.height).toBeLessThan(2 * word!.height)
  expect(line!.x + line!.width).toBeLessThan(page.viewportSize()!.width)
  expect(app.complaints).toEqual([])
})
