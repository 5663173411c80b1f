import { fireEvent, render, screen, waitFor } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { Shortcuts } from '#renderer/app/screens/Shortcuts.tsx'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { summaryOf } from '#renderer/model/repositories/readScopes.ts'
import { landed, stepOf } from '#renderer/model/repositories/scopeWork.ts'
import { commandBus } from '#renderer/shell/commands/useHostCommands.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import { Framed, type FramedOptions, type Heard, scopeNamed } from '#test/drivers/frameDriver.tsx'
import { element } from '#test/drivers/openBoard.ts'

const scopes = [scopeNamed('sales', 'Sales'), scopeNamed('sales/north', 'North'), scopeNamed('shop', 'Shop')]
const named = (names: readonly string[]) => ({
  elements: names.map((name) => element(name, 'application')),
})

function openFrame(options: FramedOptions) {
  const heard: Heard = { places: [], commands: [], bus: commandBus() }
  render(
    <Framed options={{ scopes, screens: { Shortcuts }, ...options }} heard={heard}>
      <input aria-label="In the view" />
    </Framed>,
  )
  const search = (words: string) => userEvent.keyboard(`{Control>}k{/Control}${words}`)
  return { heard, search }
}

const options = () => screen.queryAllByRole('option').map(({ textContent }) => textContent)

test('the key finds a record of any scope by a piece of its name, and Enter goes there', async () => {
  const { heard, search } = openFrame({
    models: { sales: named(['Órder desk']), 'sales/north': named(['Till']) },
  })
  await search('der D')
  expect(options()).toEqual(['Órder desk ApplicationSales'])
  await userEvent.keyboard('{Enter}')
  expect(heard.places).toEqual([{ scope: 'sales', page: 'element', id: 'Órder desk' }])
  expect(screen.queryByRole('dialog')).toBeNull()
})

test('the words that stand in the field count, also where the list still shows those before', async () => {
  const { heard, search } = openFrame({})
  await search('')
  const field = screen.getByRole('combobox')
  fireEvent.change(field, { target: { value: 'north' } })
  fireEvent.keyDown(field, { key: 'Enter' })
  expect(heard.places).toEqual([{ scope: 'sales/north', page: 'home' }])
})

test('whoever leads is known by that, and is shown over the scope that is open', async () => {
  const roles = [
    { id: 'buyer', name: 'Buyer', duties: [] },
    { id: 'lead', name: 'Lead', duties: [], manages: true as const },
  ]
  const people = {
    people: [{ id: 'petra', name: 'Petra', kind: 'internal', state: 'active' }],
    assignmentsOf: () => roles.map(({ name: role }) => ({ role, unit: 'Stores' })),
  }
  const { heard, search } = openFrame({ models: { '': { roles } }, parts: { people: people as never } })
  await search('petra')
  expect(options()).toEqual([expect.stringContaining('Lead in Stores and 1 more')])
  await userEvent.keyboard('{Enter}')
  expect(heard.places).toEqual([{ scope: '', page: 'people', id: 'petra' }])
})

test('a browser offers to zoom only where a canvas is', async () => {
  const { search } = openFrame({})
  await search('zoom')
  expect(options()).toEqual([])
})

test('of many records eight show, and the others for as long as the words stay', async () => {
  const names = Array.from({ length: 12 }, (_, at) => `Ledger ${at}`)
  const { search } = openFrame({ models: { sales: named(names) } })
  await search('ledge')
  expect(options()).toHaveLength(9)
  await userEvent.click(screen.getByRole('option', { name: 'Show all 12' }))
  expect(options()).toHaveLength(12)
  await userEvent.keyboard('r')
  expect(options()).toHaveLength(9)
})

test('a command is found by its English words too, and runs once the search has gone', async () => {
  const { heard, search } = openFrame({ preferences: { language: 'nl' } })
  const open: boolean[] = []
  heard.bus?.on(() => void open.push(screen.queryByRole('dialog') !== null))
  await search('undo{ArrowUp}{Enter}')
  expect([heard.commands, open]).toEqual([[{ type: 'undo' }], [false]])
})

test('texts that the index leaves out are read for the search', async () => {
  const repositories = memoryRepositories()
  const model: Partial<StoredModel> = {
    elements: [element('till', 'application', { description: 'Counts the *pennies*.' })],
  }
  const id = await ensureScope(repositories.scopes, 'shop', { name: 'Shop' })
  const held = (await repositories.scopes.state(id))!
  const content = { model: { ...held.model, ...model }, images: [] }
  landed(
    await repositories.scopes.apply([{ scope: id, steps: [stepOf({ type: 'scope.replace', content })] }]),
  )
  const tree = summaryOf(await repositories.scopes.tree())
  const { search } = openFrame({ props: { repositories }, scopes: tree.children })
  await search('pennies')
  await waitFor(() => expect(options()).toEqual(['till ApplicationShop · Counts the pennies.']))
})

test('a dialog and a text editor keep the key of the search', async () => {
  openFrame({})
  const field = screen.getByLabelText('In the view')
  field.addEventListener('keydown', (press) => press.preventDefault(), { once: true })
  const press = () => fireEvent.keyDown(field, { key: 'k', ctrlKey: true })
  press()
  expect(screen.queryByRole('combobox')).toBeNull()
  press()
  press()
  expect(screen.getAllByRole('combobox')).toHaveLength(1)
})

test('the sheet of keys tells each key once, but what Escape does also for boards', async () => {
  const { heard } = openFrame({})
  heard.bus?.send({ type: 'shortcuts' })
  const sheet = await screen.findByRole('dialog')
  const keys = Array.from(sheet.querySelectorAll('kbd'), ({ textContent }) => textContent)
  expect(keys.toSorted()).toEqual([...new Set(keys), 'Esc'].toSorted())
  expect(keys).toEqual(expect.arrayContaining(['Ctrl+K', 'Ctrl+S', 'Ctrl+Y', 'Ctrl+D', '?']))
})

test('whoever asks for all of one kind goes on at the first that was left out', async () => {
  const names = Array.from({ length: 12 }, (_, at) => `Ledger ${String(at).padStart(2, '0')}`)
  const models = { sales: { elements: names.map((name) => element(name, 'application')) } }
  render(
    <Framed
      options={{ scopes: [scopeNamed('sales', 'Sales')], models }}
      heard={{ places: [], commands: [], bus: commandBus() }}
    >
      <p />
    </Framed>,
  )
  await userEvent.keyboard('{Control>}k{/Control}ledge{ArrowUp}')
  const active = () => screen.getByRole('option', { selected: true }).textContent
  expect(active()).toBe('Show all 12')
  await userEvent.keyboard('{Enter}')
  expect(active()).toMatch('Ledger 08')
})
