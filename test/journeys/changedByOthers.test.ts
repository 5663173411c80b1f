import type { Browser, Page, Route } from 'playwright-core'
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'

import { type Environment, openEnvironment } from '#environment/environment.ts'
import { startedEvaluation } from '#renderer/model/evaluations/evaluationCommands.ts'
import { withCell } from '#renderer/model/evaluations/readComparison.ts'
import { toDiagram } from '#renderer/model/kinds/workingBoard.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { nodeAt, readScope } from '#renderer/model/repositories/readScopes.ts'
import { landed } from '#renderer/model/repositories/scopeWork.ts'
import { blockPlace } from '#renderer/records/buildingBlocks/blockPlace.ts'
import { writePlace } from '#shared/places/placeAddress.ts'
import type { HostedPerson } from '#shared/protocol/frames.ts'

import { pageFile } from '../../tools/serve.js'
import { launchBrowser } from '../drivers/browser.ts'
import { landscape } from '../drivers/openBoard.ts'
import { arrivesAt } from '../drivers/sharedPage.ts'
import { element } from '../drivers/smallRecords.ts'

/** Their role changes while the server runs. */
const bo: { -readonly [Field in keyof HostedPerson]: HostedPerson[Field] } = {
  name: 'Bo',
  subject: 'bo',
  role: 'contributor',
}
const ada: HostedPerson = { name: 'Ada', subject: 'ada', role: 'administrator' }

let browser: Browser
let server: Environment
beforeAll(async () => {
  browser = await launchBrowser()
})
beforeEach(async () => {
  bo.role = 'contributor'
  server = await openEnvironment({ people: [ada, bo], pages: (path) => pageFile('dist/renderer', path) })
  await ensureScope(scopes(), 'ops', { name: 'Operations' })
  await fill('metering')
  return async () => {
    await Promise.all(browser.contexts().map((context) => context.close()))
    await server.stop()
  }
})
afterAll(() => browser.close())

const scopes = () => server.repositoriesFor('Ada').scopes
const status = (page: Page, said: string) =>
  page.locator('[data-guide="shell.status"]').getByText(said).first()
const panel = (page: Page) => page.locator('[data-guide="hosted.settle"]')

/** Two applications on a board. */
async function fill(address: string) {
  const cards = ['billing', 'meters']
  const board = landscape('board', {
    members: cards.map((id) => ({ id, zone: 'landscape' })),
    geometry: { nodes: cards.map((id, at) => ({ id, x: 300 + 300 * at, y: 300 })) },
  })
  await ensureScope(scopes(), address, { name: 'Metering' })
  await changeScope(scopes(), address, () => [
    ...cards.map((id) => ({ type: 'element.create', element: element(id) })),
    { type: 'diagram.create', diagram: toDiagram(board) },
  ])
}

async function moves(from: string, to: string) {
  const { root } = await scopes().tree()
  landed(await scopes().move(nodeAt(root, from)!.id, to))
}

async function boardOf() {
  const page = await arrivesAt(browser, server, 'Bo', '#/metering/-/board/board')
  await page.locator('.react-flow__node').first().waitFor()
  return page
}

async function typeCategory(page: Page, card: string, words: string) {
  await page.locator('.react-flow__node', { hasText: card }).click({ position: { x: 20, y: 30 } })
  await page.getByRole('button', { name: /^Edit Category/ }).click()
  await page.keyboard.type(words)
}

async function categoryAt(address: string, id: string) {
  const read = await readScope(scopes(), address)
  return read?.model.elements.find((each) => each.id === id)?.category
}

test('a page goes along with a scope that a colleague files elsewhere, and so does what was made offline', async () => {
  const page = await boardOf()
  await page.context().setOffline(true)
  await typeCategory(page, 'billing', 'Core')
  await page.keyboard.press('Enter')
  await status(page, 'Offline · 1 waiting').waitFor()
  await moves('metering', 'ops/metering')
  await fill('metering')
  await page.context().setOffline(false)
  await page.waitForURL(/ops\/metering/)
  await expect.poll(() => categoryAt('ops/metering', 'billing')).toBe('Core')

  await typeCategory(page, 'meters', 'Half ')
  await moves('ops/metering', 'water')
  await page.waitForURL(/water/)
  await page.keyboard.type('typed')
  await page.keyboard.press('Enter')
  await expect.poll(() => categoryAt('water', 'meters')).toBe('Half typed')
  await page.keyboard.press('Escape')
  await page.keyboard.press('Control+z')
  await page.keyboard.press('Control+z')
  await expect.poll(() => categoryAt('water', 'billing')).toBeUndefined()
  expect(await categoryAt('metering', 'billing')).toBeUndefined()
  await status(page, 'Saved').waitFor()

  const context = page.context()
  await context.setOffline(true)
  await typeCategory(page, 'billing', 'Left behind')
  await page.keyboard.press('Enter')
  await status(page, 'Offline · 1 waiting').waitFor()
  await page.close()
  await moves('water', 'ops/water')
  await context.setOffline(false)
  await (await context.newPage()).goto(server.origin)
  await expect.poll(() => categoryAt('ops/water', 'billing')).toBe('Left behind')
})

test('what a colleague removes is left, and what was written in it can be taken along', async () => {
  const page = await boardOf()
  await typeCategory(page, 'meters', 'Half a day')
  await changeScope(scopes(), 'metering', () => [{ type: 'element.delete', id: 'meters' }])
  await expect
    .poll(() => page.getByRole('textbox', { name: 'What you wrote' }).inputValue())
    .toBe('Half a day')
  await page.getByRole('button', { name: 'Close', exact: true }).click()

  await page.context().setOffline(true)
  await typeCategory(page, 'billing', 'A day of work')
  await page.keyboard.press('Enter')
  await status(page, 'Offline · 1 waiting').waitFor()
  const { root } = await scopes().tree()
  landed(await scopes().remove(nodeAt(root, 'metering')!.id))
  await page.context().setOffline(false)
  await page.getByText('This scope no longer exists').first().waitFor()
  await status(page, '1 to settle').click()
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await page.getByRole('button', { name: 'Copy', exact: true }).first().click()
  await expect.poll(() => page.evaluate(() => navigator.clipboard.readText())).toBe('A day of work')
})

test('whoever writes on in a scope that a colleague removes is asked once, and led away when they have done', async () => {
  const page = await arrivesAt(browser, server, 'Bo', '#/ops/-/observations')
  await page.getByRole('button', { name: 'New observation' }).click()
  const words = page.getByLabel(/^In a few words/)
  await words.fill('Half')
  const { root } = await scopes().tree()
  landed(await scopes().remove(nodeAt(root, 'ops')!.id))
  await page.getByRole('button', { name: 'Keep writing' }).click()
  await ensureScope(scopes(), 'water', { name: 'Water' })
  await page.getByRole('treeitem', { name: 'Water' }).waitFor()
  await page.keyboard.type(' a day')
  await expect.poll(() => words.inputValue()).toBe('Half a day')
  await words.clear()
  await page.waitForURL(/#\/-\/home/)
})

test('a text that went with its scope stays to be copied, and is not taken for saved', async () => {
  const page = await arrivesAt(browser, server, 'Bo', '#/metering/-/document/billing')
  await page.getByRole('button', { name: 'Edit', exact: true }).click()
  const text = page.getByRole('textbox', { name: 'Text about the element' })
  await text.fill('A day of work')
  const stored = async () => (await readScope(scopes(), 'metering'))?.model.elements[0]?.description
  await expect.poll(stored).toBe('A day of work')
  const { root } = await scopes().tree()
  landed(await scopes().remove(nodeAt(root, 'metering')!.id))
  await page.getByRole('button', { name: 'Keep writing' }).click()
  await page.getByRole('button', { name: 'Save', disabled: true }).waitFor()
  expect(await text.inputValue()).toBe('A day of work')
})

test('who may no longer write is told so, and keeps what was refused until the rights are back', async () => {
  const page = await boardOf()
  await typeCategory(page, 'billing', 'A day ')
  bo.role = 'viewer'
  server.cutConnections()
  await page.keyboard.type('of work', { delay: 300 })
  await page.keyboard.press('Enter')
  await panel(page).getByText('A day of work').waitFor()
  await page.getByText('Your rights have changed').waitFor()
  await expect.poll(() => page.getByRole('button', { name: /^Edit Category/ }).count()).toBe(0)

  await page.reload()
  await panel(page).getByText('A day of work').waitFor()
  bo.role = 'contributor'
  server.cutConnections()
  await panel(page).getByRole('button', { name: 'Keep mine' }).click()
  await expect.poll(() => categoryAt('metering', 'billing')).toBe('A day of work')
})

test('of two names that meet while one is typed, the person can keep theirs', async () => {
  const page = await boardOf()
  await page.locator('.react-flow__node', { hasText: 'billing' }).click({ position: { x: 20, y: 30 } })
  await page.keyboard.press('F2')
  await page.keyboard.type('Invoices')
  await changeScope(scopes(), 'metering', () => [
    { type: 'element.update', id: 'billing', patch: { name: 'Bills' } },
  ])
  await page.locator('.react-flow__node[aria-label^="Bills"]').waitFor()
  await page.keyboard.press('Enter')
  await panel(page).getByRole('button', { name: 'Keep mine' }).click()
  await panel(page).waitFor({ state: 'detached' })
  const read = await readScope(scopes(), 'metering')
  expect(read?.model.elements.find(({ id }) => id === 'billing')?.name).toBe('Invoices')
})

test('a question about what was typed while its scope moved leaves the page where the scope is', async () => {
  const page = await boardOf()
  await typeCategory(page, 'meters', 'Half ')
  await changeScope(scopes(), 'metering', () => [
    { type: 'element.update', id: 'meters', patch: { category: 'By Ada' } },
  ])
  await moves('metering', 'ops/metering')
  await page.waitForURL(/ops\/metering/)
  await page.keyboard.type('typed')
  await page.keyboard.press('Enter')
  await panel(page).getByRole('button', { name: 'Keep mine' }).click()
  await expect.poll(() => categoryAt('ops/metering', 'meters')).toBe('Half typed')
  expect(page.url()).toContain('ops/metering')
})

test('two who rate one option at once both stand, and nobody replaces what they have not seen', async () => {
  const capabilities = ['Audit', 'Speed'].map((text) => ({ id: text.toLowerCase(), text }))
  const contexts = [{ id: 'staff', name: 'Staff', needs: { audit: 4, speed: 2 } }]
  const sbbs = [{ id: 'gate', name: 'Gate', sort: 'product', status: 'candidate' }]
  const block = { ...element('login', { kind: 'buildingBlock' }), capabilities, contexts, sbbs }
  const started = startedEvaluation({ scope: 'ops', id: 'login' }, ['staff'])
  await changeScope(scopes(), 'ops', () => [
    { type: 'element.create', element: block },
    { type: 'evaluation.add', evaluation: { ...started, options: ['gate'] } },
  ])
  const page = await arrivesAt(browser, server, 'Bo', writePlace(blockPlace('login', 'ops')))
  const cell = (name: string) => page.getByRole('gridcell', { name: new RegExp(`^${name}, Gate`) })
  await cell('Audit').waitFor()

  const held: Route[] = []
  await page.route('**/api/apply', (route) => void held.push(route), { times: 1 })
  await cell('Speed').click()
  await page.keyboard.press('2')
  await cell('Audit').click()
  await page.keyboard.press('1')
  await expect.poll(() => held.length).toBe(1)
  await changeScope(scopes(), 'ops', ({ model }) => {
    const { coverage } = withCell(model.evaluations![0]!, 'gate', 'audit', { level: 3 })
    return [{ type: 'evaluation.update', id: started.id, patch: { coverage } }]
  })
  await held[0]!.continue()
  await page.getByText('Someone else has written here meanwhile: “mostly covered”').waitFor()
  await page.getByRole('gridcell', { name: /^Audit, Gate: mostly covered/ }).waitFor()
  const read = await readScope(scopes(), 'ops')
  expect(read?.model.evaluations?.[0]?.coverage).toEqual({
    gate: { audit: { level: 3 }, speed: { level: 2 } },
  })
})
