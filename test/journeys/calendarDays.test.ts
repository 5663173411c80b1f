import { afterAll, beforeAll, expect, test } from 'vitest'

import { laidScopes, layWork } from '../drivers/laidWork.ts'
import { type OpenApp, openApp } from '../drivers/openApp.ts'

let app: OpenApp
beforeAll(async () => {
  app = await openApp()
})
afterAll(() => app.close())

test('in a page left open for days, what is seen today can be written down as seen today', async () => {
  const page = await app.newPage('/icon.svg')
  await page.clock.install({ time: new Date(2026, 5, 30, 17, 30) })
  await layWork(page, laidScopes({ '': { name: 'Acme' } }))
  await page.goto(new URL('/#/-/observations', page.url()).href)
  const begin = page.getByRole('button', { name: 'New observation' }).first()
  await begin.waitFor()

  await page.clock.fastForward(4 * 24 * 60 * 60 * 1000)
  await begin.click()
  await page.getByText('Day, weight and description').click()
  expect(await page.getByRole('textbox', { name: 'First seen' }).inputValue()).toBe('04/07/2026')
})

test('the days of a plan stay the same when the machine goes east with the page open', async () => {
  const page = await app.newPage('/icon.svg')
  const machine = await page.context().newCDPSession(page)
  const goTo = (timezoneId: string) => machine.send('Emulation.setTimezoneOverride', { timezoneId })
  await goTo('Europe/Amsterdam')
  const plan = { id: 'p', number: 1, title: 'Move', status: 'draft', from: '2026-01-01', to: '2026-06-30' }
  const transitions = [{ ...plan, elements: [], decisions: [], milestones: [], body: '' }] as never
  await layWork(page, laidScopes({ '': { name: 'Acme', transitions } }))
  await page.goto(new URL('/#/-/plan/p', page.url()).href)
  await page.getByText('1 Jan 2026 to 30 Jun 2026').first().waitFor()

  await goTo('Asia/Tokyo')
  await page.getByRole('button', { name: 'Roadmap' }).last().click()
  await page.goBack()
  await page.getByRole('heading', { name: /Move/ }).waitFor()
  expect(await page.locator('.plan-standing').innerText()).toContain('1 Jan 2026 to 30 Jun 2026')
})
