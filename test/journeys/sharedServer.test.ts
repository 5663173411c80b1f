import type { Browser, BrowserContext, Locator, Page, Route } from 'playwright-core'
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'

import { type Environment, openEnvironment } from '#environment/environment.ts'
import { toDiagram } from '#renderer/model/kinds/workingBoard.ts'
import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'

import { pageFile } from '../../tools/serve.js'
import { launchBrowser } from '../drivers/browser.ts'
import { newLandscape } from '../drivers/newLandscape.ts'
import { arrivesAt } from '../drivers/sharedPage.ts'
import { unit } from '../drivers/smallRecords.ts'

let browser: Browser
let server: Environment
beforeAll(async () => {
  browser = await launchBrowser()
})
beforeEach(async () => {
  server = await openEnvironment({ pages: (path) => pageFile('dist/renderer', path) })
  return async () => {
    await Promise.all(browser.contexts().map((context) => context.close()))
    await server.stop()
  }
})
afterAll(() => browser.close())

const press = (page: Page, name: RegExp | string) => page.getByRole('button', { name }).click()
const card = (page: Page, name: string) => page.locator('.react-flow__node').filter({ hasText: name })

const status = (page: Page, said: string) =>
  page.locator('[data-guide="shell.status"]').getByText(said).first()

const arrives = (name: string, place?: string) => arrivesAt(browser, server, name, place)

/** A board with one application, in a scope of its own. */
async function newBoard(page: Page) {
  await page.getByRole('textbox').fill('Vennmark Water')
  await page.keyboard.press('Enter')
  await press(page, 'New scope')
  await page.keyboard.type('Metering')
  await page.keyboard.press('Enter')
  await page.getByRole('heading', { level: 1, name: 'Metering' }).waitFor()
  await newLandscape(page)
  await page.getByRole('tab', { name: 'New landscape' }).waitFor()
  await addApplication(page, 'Meter register')
  await status(page, 'Saved').waitFor()
}

async function addApplication(page: Page, name: string) {
  await page.getByRole('button', { name: 'Add', exact: true }).click()
  await page.getByRole('menuitem', { name: 'Application' }).press('Enter')
  await page.keyboard.type(name)
  await page.keyboard.press('Enter')
  await card(page, name).waitFor()
}

async function setCategory(page: Page, category: string) {
  await press(page, /^Edit Category/)
  await page.keyboard.type(category)
  await page.keyboard.press('Enter')
}

/** As the server has it. */
async function register() {
  const scope = await readScope(server.repositoriesFor('Ada').scopes, 'metering')
  return scope?.model.elements.find(({ name }) => name === 'Meter register')
}

const adaWrites = (patch: object) =>
  changeScope(server.repositoriesFor('Ada').scopes, 'metering', ({ model }) => [
    { type: 'element.update', id: model.elements[0]!.id, patch },
  ])

test('a server that takes one person for two keeps nobody out', async () => {
  const ada = await arrives('Ada')
  const json = { name: 'Bo', subject: 'bo', role: 'viewer' }
  await ada.route('**/auth/me', (route) => route.fulfill({ json }))
  await ada.reload()
  const why = ada.getByText('for one person, then for another')
  await expect.poll(() => why.isVisible()).toBe(true)
})

test('what one person draws and says, another sees at once under their name', async () => {
  const ada = await arrives('Ada')
  await newBoard(ada)

  const bo = await arrives('Bo', new URL(ada.url()).hash)
  await card(bo, 'Meter register').waitFor()
  await addApplication(bo, 'Billing')
  await card(ada, 'Billing').waitFor()
  await expect.poll(() => ada.getByTestId('also-here').isVisible()).toBe(true)

  for (const page of [ada, bo]) {
    await card(page, 'Meter register').click()
    await page.getByRole('tab', { name: /^Comments/ }).click()
  }
  await bo.getByLabel('Write a comment').fill('Who still uses it?')
  await bo.getByRole('button', { name: 'Comment', exact: true }).click()
  const said = ada.locator('[data-comment-id]').filter({ hasText: 'Who still uses it?' })
  await said.getByText('Bo', { exact: true }).waitFor()
})

test('of two changes that meet, the person says which holds once they have written on', async () => {
  const bo = await arrives('Bo')
  await newBoard(bo)
  const zoom = () => bo.getByRole('status', { name: /percent$/ }).textContent()
  const seenAt = await zoom()
  await bo.context().setOffline(true)
  await setCategory(bo, 'Ours')
  await adaWrites({ category: 'Theirs', vendor: 'Vennmark' })
  await press(bo, 'Add a description')
  await bo.keyboard.type('Counts')
  await bo.context().setOffline(false)
  await status(bo, '1 to settle').waitFor()
  await bo.keyboard.type(' water')
  await press(bo, 'Done')

  const panel = bo.locator('[data-guide="hosted.settle"]')
  await panel.getByText('Theirs').waitFor()
  await press(bo, 'Keep mine')
  await panel.waitFor({ state: 'detached' })
  const both = { category: 'Ours', vendor: 'Vennmark', description: 'Counts water' }
  await expect.poll(register).toMatchObject(both)
  expect(await zoom()).toBe(seenAt)
})

test('two people describe one thing at once, and neither loses a sentence', async () => {
  const bo = await arrives('Bo')
  await newBoard(bo)
  const ada = await arrives('Ada', new URL(bo.url()).hash)
  for (const page of [ada, bo]) {
    await card(page, 'Meter register').click()
    await press(page, 'Add a description')
    await page.getByRole('textbox', { name: 'Description' }).waitFor()
  }
  await Promise.all([ada.keyboard.type('Ada reads meters.'), bo.keyboard.type('Bo counts water.')])
  await press(ada, 'Done')
  await expect.poll(register).toMatchObject({ description: 'Ada reads meters.' })
  await bo.keyboard.type(' Daily.')
  await press(bo, 'Done')

  const panel = bo.locator('[data-guide="hosted.settle"]')
  await panel.getByText('Bo counts water. Daily.').waitFor()
  await press(bo, 'Keep Ada’s')
  await panel.waitFor({ state: 'detached' })
  await bo.getByText('Undo', { exact: true }).click()
  await press(bo, 'Keep mine')
  await expect.poll(register).toMatchObject({ description: 'Bo counts water. Daily.' })
  await bo.keyboard.press('Control+z')
  await expect.poll(register).toMatchObject({ description: 'Ada reads meters.' })
})

test('no question takes away the words that somebody types, and these replace nothing newer unasked', async () => {
  const bo = await arrives('Bo')
  await newBoard(bo)
  await bo.context().setOffline(true)
  await setCategory(bo, 'Ours')
  await adaWrites({ category: 'Theirs' })
  await press(bo, 'Rename: Meter register')
  await bo.keyboard.type('Meter')
  await bo.context().setOffline(false)
  await status(bo, '1 to settle').waitFor()
  await adaWrites({ name: 'Devices' })
  await card(bo, 'Devices').waitFor()
  await bo.keyboard.type(' list')
  await bo.keyboard.press('Enter')

  const panel = bo.locator('[data-guide="hosted.settle"]')
  for (const theirs of ['Theirs', 'Devices']) {
    await panel.getByText(theirs, { exact: true }).first().waitFor()
    await panel.getByRole('button', { name: 'Keep mine' }).click()
  }
  await panel.waitFor({ state: 'detached' })
  await expect
    .poll(async () => (await readScope(server.repositoriesFor('Ada').scopes, 'metering'))?.model.elements)
    .toMatchObject([{ name: 'Meter list', category: 'Ours' }])
})

test('a page that comes in while its server restarts tries again, and can soon do without it', async () => {
  const bo = await arrives('Bo')
  await newBoard(bo)
  await bo.route(/openOverServer/, (route) => route.abort())
  await bo.reload()
  await bo.getByText(/does not answer.*Next try in/).waitFor()
  await bo.unroute(/openOverServer/)
  await card(bo, 'Meter register').click()

  await bo.context().setOffline(true)
  await setCategory(bo, 'Ours')
  await status(bo, 'Offline · 1 waiting').click()
  await expect.poll(() => bo.getByText('Not on the server yet').isVisible()).toBe(true)
})

test('two names for one unit meet on the chart, which stays up beside the question', async () => {
  const { scopes } = server.repositoriesFor('Ada')
  await ensureScope(scopes, 'metering', { name: 'Metering' })
  const chart = { id: 'chart', kind: 'chart', name: 'Who works where', members: [] } as const
  await changeScope(scopes, 'metering', () => [
    { type: 'element.create', element: unit('Meters') },
    { type: 'diagram.create', diagram: toDiagram(chart) },
  ])
  const rename = (name: string) =>
    changeScope(scopes, 'metering', () => [{ type: 'element.update', id: 'Meters', patch: { name } }])

  const bo = await arrives('Bo', '#/metering/-/chart/chart')
  const meters = bo.locator('.chart__box').filter({ hasText: 'Meters' })
  await meters.getByRole('button', { name: 'Meters', exact: true }).click()
  await bo.getByRole('complementary', { name: 'Meters' }).waitFor()
  const before = await meters.boundingBox()
  await changeScope(scopes, 'metering', () =>
    ['Billing', 'Leaks'].map((id) => ({ type: 'element.create', element: unit(id) })),
  )
  await bo.locator('.chart__box').filter({ hasText: 'Leaks' }).waitFor()
  await expect.poll(async () => Math.abs((await meters.boundingBox())!.x - before!.x)).toBeLessThan(1)

  await bo.context().setOffline(true)
  await press(bo, 'Rename: Meters')
  await bo.keyboard.type('Meter team')
  await bo.keyboard.press('Enter')
  await rename('Meter office')
  await bo.context().setOffline(false)

  const panel = bo.locator('[data-guide="hosted.settle"]')
  await panel.getByText('Meter office').first().waitFor()
  expect(bo.url()).toContain('/chart/chart')
  await panel.getByRole('button', { name: 'Later' }).click()
  await bo.locator('[data-guide="shell.status"]').click()
  await press(bo, 'Choose')
  await press(bo, 'Keep mine')
  await bo.locator('.chart__box').getByText('Meter team').waitFor()
})

test('the open scope takes the type of a unit that serves it, also when that was said offline', async () => {
  const { scopes } = server.repositoriesFor('Ada')
  await ensureScope(scopes, 'metering', { name: 'Metering' })
  const unitType = { id: 'team', name: 'Team', top: true, within: [], slots: [] }
  await changeScope(scopes, '', () => [{ type: 'unitType.add', unitType }])
  const chart = { id: 'chart', kind: 'chart', name: 'Who works where', members: [] } as const
  await changeScope(scopes, 'metering', () => [
    { type: 'element.create', element: unit('Meters', { scopes: [] }) },
    { type: 'diagram.create', diagram: toDiagram(chart) },
  ])

  const bo = await arrives('Bo', '#/metering/-/chart/chart')
  await bo.locator('.chart__box').getByRole('button', { name: 'Meters', exact: true }).click()
  await bo.getByRole('button', { name: 'Add a scope' }).waitFor()
  await bo.context().setOffline(true)
  await press(bo, 'Add a scope')
  await bo.getByRole('option', { name: 'Metering' }).click()
  await status(bo, '1 only in this window').waitFor()
  await bo.context().setOffline(false)
  await expect.poll(() => readScope(scopes, 'metering')).toMatchObject({ unitTypeId: 'team' })
  await status(bo, 'Saved').waitFor()
})

test('an application whose page goes while it moves to another scope is kept by that one alone', async () => {
  const bo = await arrives('Bo')
  await newBoard(bo)
  await card(bo, 'Meter register').click()
  const inspector = bo.getByRole('complementary', { name: 'Meter register' })
  await inspector.getByRole('button', { name: 'More', exact: true }).click()
  await bo.getByRole('menuitem', { name: 'Move to another scope' }).click()
  await bo.getByTestId('gesture-to').click()
  await bo.getByRole('option', { name: 'Vennmark Water' }).click()
  await bo.getByTestId('gesture-go').click()
  const written = new Promise<void>((land) => {
    const unanswered = (route: Route) => route.fetch().then(() => land())
    void bo.route('**/api/apply', unanswered, { times: 1 })
  })
  await bo.getByRole('button', { name: 'Move', exact: true }).last().click()
  await written
  await bo.reload()
  await expect.poll(register).toMatchObject({ ref: '' })
})

test('what waits goes out under the name of whoever made it', async () => {
  const bo = await arrives('Bo')
  await newBoard(bo)
  const context: BrowserContext = bo.context()
  await context.setOffline(true)
  await setCategory(bo, 'Ours')
  await status(bo, 'Offline · 1 waiting').waitFor()

  // In another tab of the same browser somebody else has signed in.
  const url = new URL(server.origin)
  const session = (value: string) => ({ name: 'tolmar_session', value, domain: url.hostname, path: '/' })
  await context.addCookies([session(server.signIn('Ada'))])
  await context.setOffline(false)
  await bo.getByRole('button', { name: 'Ada', exact: true }).waitFor()
  await card(bo, 'Meter register').waitFor()
  expect((await register())?.category).toBeUndefined()

  await context.addCookies([session(server.signIn('Bo'))])
  await bo.reload()
  await expect.poll(register).toMatchObject({ category: 'Ours' })

  await card(bo, 'Meter register').click()
  await context.setOffline(true)
  await setCategory(bo, 'Later')
  await status(bo, 'Offline · 1 waiting').waitFor()
  await context.clearCookies()
  await context.setOffline(false)
  await bo.reload()
  await bo.getByText('Changes of yours wait on this computer').waitFor()
})

test('whoever signs in in another tab makes nothing for the one before, and sees nothing of where they were', async () => {
  const bo = await arrives('Bo')
  await newBoard(bo)
  await bo.getByTestId('crumb-').click()
  const continues = bo.getByRole('heading', { name: 'Continue' })
  await continues.waitFor()
  const { hostname: domain } = new URL(server.origin)
  const session = { name: 'tolmar_session', value: server.signIn('Ada'), domain, path: '/' }
  await press(bo, 'New scope')
  await bo.context().addCookies([session])
  await bo.keyboard.type('Billing')
  await bo.keyboard.press('Enter')
  await bo.getByRole('button', { name: 'Ada', exact: true }).waitFor()
  const { root } = await server.repositoriesFor('Ada').scopes.tree()
  expect(root.children.map(({ name }) => name)).toEqual(['Metering'])
  await bo.getByRole('button', { name: 'New scope' }).waitFor()
  expect(await continues.count()).toBe(0)
})

test('a file that one person attaches to a text is there for another', async () => {
  const ada = await arrives('Ada')
  await newBoard(ada)
  const place = `#/metering/-/document/${(await register())!.id}`
  await ada.goto(server.origin + place)
  await press(ada, /^Edit$/)
  const text = ada.getByRole('textbox', { name: 'Text about the element' })
  const file = { name: 'report.pdf', mimeType: 'application/pdf', buffer: Buffer.from('words') }
  await ada.locator('[data-variant="pane"] > input[type="file"]').setInputFiles(file)
  await expect.poll(() => text.inputValue()).toContain('](attachment:')
  await press(ada, /^Save$/)

  const bo = await arrives('Bo', place)
  const address = await bo.getByRole('link', { name: 'report.pdf' }).getAttribute('href')
  expect(await (await bo.request.get(address!)).text()).toBe('words')
})

test.each([
  { change: 'a change', leave: (name: Locator) => name.press('Enter') },
  { change: 'what is still being typed', leave: () => server.cutConnections() },
])('$change that met the end of a sign-in waits, and lands with the next one', async ({ leave }) => {
  const { scopes } = server.repositoriesFor('Ada')
  await ensureScope(scopes, 'metering', { name: 'Metering' })
  const page = await arrives('Bo', '#/metering/-/settings')
  const name = page.getByRole('textbox', { name: /^Name/ })
  await name.waitFor()
  await page.context().clearCookies()
  await name.fill('Water meters')
  await leave(name)
  await page.getByText('Changes of yours wait on this computer').waitFor()

  const opened = page.waitForEvent('popup')
  await press(page, 'Sign in')
  await (await opened).getByRole('button', { name: /^Bo / }).click()
  await name.waitFor()
  await expect.poll(async () => (await readScope(scopes, 'metering'))?.model.name).toBe('Water meters')
})

test('what somebody types in the settings of a scope stays while a colleague files that scope elsewhere', async () => {
  const { scopes } = server.repositoriesFor('Ada')
  const metering = await ensureScope(scopes, 'metering', { name: 'Metering' })
  await ensureScope(scopes, 'water', { name: 'Water' })
  const page = await arrives('Bo', '#/metering/-/settings')
  await page.getByRole('textbox', { name: /^Name/ }).fill('Meters')
  await scopes.move(metering, 'water/metering')
  await page.waitForURL(/water/)
  await page.keyboard.type(' and readings')
  await page.keyboard.press('Enter')
  const named = async () => (await readScope(scopes, 'water/metering'))?.model.name
  await expect.poll(named).toBe('Meters and readings')
})

test('words that somebody writes over a home outlast the end of their sign-in', async () => {
  await ensureScope(server.repositoriesFor('Ada').scopes, '', { name: 'Vennmark Water' })
  const page = await arrives('Bo', '#/-/people')
  await press(page, 'Add a person')
  const name = page.getByRole('textbox', { name: 'Name' })
  await name.fill('Piet Vlierboom')
  await page.context().clearCookies()
  server.cutConnections()
  await status(page, 'Signed out').waitFor()
  expect(await name.inputValue({ timeout: 5_000 })).toBe('Piet Vlierboom')
  await press(page, 'Cancel')
  await press(page, 'Leave without saving')
  await page.getByText('Sign in to see this organisation').waitFor()
})

test.each([
  { when: 'before', isAnswered: false },
  { when: 'after', isAnswered: true },
])(
  'somebody signs in again in the dialog in which they write, $when they answered it, and is heard once',
  async ({ isAnswered }) => {
    const page = await arrives('Bo', '#/-/people')
    await press(page, 'Add a person')
    const dialog = page.getByRole('dialog', { name: 'Add a person' })
    await dialog.getByRole('textbox', { name: 'Name' }).fill('Piet Vlierboom')
    await page.context().clearCookies()
    server.cutConnections()
    const signIn = dialog.getByRole('button', { name: 'Sign in' })
    await signIn.waitFor()
    const add = () => dialog.getByRole('button', { name: 'Add', exact: true }).click()
    if (isAnswered) {
      await add()
      await dialog.getByRole('alert').filter({ hasText: 'You are signed out' }).waitFor()
    }
    const opened = page.waitForEvent('popup')
    await signIn.click()
    await (await opened).getByRole('button', { name: /^Bo / }).click()
    await signIn.waitFor({ state: 'detached' })
    if (!isAnswered) await add()
    await dialog.waitFor({ state: 'detached' })
    const { people } = await server.repositoriesFor('Ada').people.list()
    expect(people.filter(({ name }) => name === 'Piet Vlierboom')).toHaveLength(1)
  },
)

test.each([
  { ended: 'before', isKnown: true },
  { ended: 'unseen', isKnown: false },
])(
  'people who could not be added from a list, since the sign-in had ended $ended, are still there to be added',
  async ({ isKnown }) => {
    const page = await arrives('Bo', '#/-/people')
    await press(page, 'Add from a list')
    const list = page.getByRole('dialog').getByRole('textbox')
    await list.fill('Piet Vlierboom\nAnke Zeeman')
    await page.context().clearCookies()
    if (isKnown) {
      server.cutConnections()
      await status(page, 'Signed out').waitFor()
    }
    await press(page, 'Add 2 people')
    await page.getByRole('alert').first().waitFor({ timeout: 10_000 })
    expect(await list.inputValue()).toBe('Piet Vlierboom\nAnke Zeeman')
  },
)

test('a comment that is being written stays while its author signs in again', async () => {
  const bo = await arrives('Bo')
  await newBoard(bo)
  await card(bo, 'Meter register').click()
  await bo.getByRole('tab', { name: /^Comments/ }).click()
  const comment = bo.getByLabel('Write a comment')
  await comment.fill('Who still')
  await bo.context().clearCookies()
  server.cutConnections()
  const opened = bo.waitForEvent('popup', { timeout: 10_000 })
  await press(bo, 'Sign in')
  await (await opened).getByRole('button', { name: /^Bo / }).click()
  await bo.getByRole('button', { name: 'Bo', exact: true }).waitFor()
  expect(await comment.inputValue()).toBe('Who still')
})

test('a home to which somebody went without a connection shows its views once there is one', async () => {
  const { scopes } = server.repositoriesFor('Ada')
  await ensureScope(scopes, 'metering', { name: 'Metering' })
  const diagram = toDiagram({ id: 'chart', kind: 'chart', name: 'Who works where', members: [] })
  await changeScope(scopes, 'metering', () => [{ type: 'diagram.create', diagram }])
  const page = await arrives('Bo')
  const metering = page.locator('[data-guide="org.tree"]').getByText('Metering')
  await metering.waitFor()
  await page.context().setOffline(true)
  server.cutConnections()
  await status(page, 'Offline').waitFor()
  const unread = page.waitForEvent('requestfailed', (asked) => asked.url().includes('/api/scope/'))
  await metering.click()
  await unread
  await page.context().setOffline(false)
  const view = page.getByRole('button', { name: 'Who works where', exact: true })
  await expect.poll(() => view.count(), { timeout: 15_000 }).toBe(1)
})

test('whoever comes after a sign-out does not find what was read before', async () => {
  await ensureScope(server.repositoriesFor('Ada').scopes, 'metering', { name: 'Metering' })
  const page = await arrives('Bo')
  await page.locator('[data-guide="org.tree"]').getByText('Metering').waitFor()
  // In another tab of the same browser.
  await page.context().clearCookies()
  server.cutConnections()
  await page.getByText('Sign in to see this organisation').waitFor()
  await page.keyboard.press('Control+k')
  await page.keyboard.type('Metering')
  await page.waitForTimeout(500)
  expect(await page.getByRole('option', { name: /Metering/ }).count()).toBe(0)
})
