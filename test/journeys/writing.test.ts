import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'
import { element, landscape } from '../drivers/openBoard.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('a description is written beside its board, and the undo of the text field takes back each press', async () => {
  const board = landscape('main', {
    members: [{ id: 'desk' }],
    geometry: { nodes: [{ id: 'desk', x: 300, y: 200 }] },
  })
  const desk = element('desk', 'application', { description: 'Who asks what.\r\n' })
  const page = await app.newPage('/icon.svg')
  await layWork(
    page,
    laidScopes({ '': { name: 'Acme' }, sales: { name: 'Sales', elements: [desk], diagrams: [board] } }),
  )
  await page.goto(new URL('/#/sales/-/board/main', page.url()).href)
  const card = page.locator('.react-flow__node').filter({ hasText: 'desk' })
  await card.click()
  await page.getByRole('button', { name: /^Write the description/ }).click()
  const text = page.getByRole('textbox', { name: 'Description' })
  await expect.poll(() => text.inputValue()).toBe('Who asks what.\n')

  const steps = ['Who asks what.\n']
  const step = async (act: () => Promise<void>, written: string) => {
    await act()
    await expect.poll(() => text.inputValue()).toBe(written)
    steps.push(written)
  }
  await step(() => page.getByRole('button', { name: 'Bold' }).click(), 'Who asks what.\n****')
  await step(() => page.getByRole('button', { name: 'List', exact: true }).click(), 'Who asks what.\n- ****')
  await step(() => page.keyboard.press('Control+Shift+Digit9'), 'Who asks what.\n- [ ] ****')
  for (const before of steps.toReversed().slice(1)) {
    await page.keyboard.press('Control+z')
    await expect.poll(() => text.inputValue()).toBe(before)
  }

  await page.keyboard.type('/rule')
  await page.getByRole('option').first().waitFor()
  await page.keyboard.press('Enter')
  await page.keyboard.type('Every day.')
  await page.reload()
  await card.click()
  await page.getByRole('button', { name: /^Write the description/ }).click()
  await expect.poll(() => text.inputValue()).toBe('Who asks what.\n\n---\nEvery day.')
  expect(app.complaints).toEqual([])
})
