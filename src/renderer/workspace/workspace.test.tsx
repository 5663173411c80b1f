import { render, screen, waitFor, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { element, landscape } from '../../../test/drivers/openBoard.ts'
import { openWorkspace } from '../../../test/drivers/openWorkspace.tsx'

type Opened = Awaited<ReturnType<typeof openWorkspace>>
const namesIn = ({ model }: Opened) => model().diagrams.map(({ name }) => name)
const viewIn = ({ model }: Opened, view: string) => model().diagrams.find(({ id }) => id === view)!
const buttons = () => screen.getAllByRole('button').map((button) => button.textContent)
const shop = element('shop', 'application')
const board = landscape('now', {
  members: [{ id: 'shop' }],
  geometry: { nodes: [{ id: 'shop', x: 300, y: 200 }] },
})

test.each([
  { who: 'may write', readOnly: false, offers: true },
  { who: 'may only read', readOnly: true, offers: false },
])('whoever $who a scope is offered to change it: $offers', async ({ readOnly, offers }) => {
  const { facts, views } = await openWorkspace({ elements: [shop], diagrams: [board] }, { readOnly })
  expect(['Add', 'Arrange'].map((name) => buttons().includes(name))).toEqual([offers, offers])
  expect(views.queryByRole('button', { name: 'New view' }) !== null).toBe(offers)
  expect(facts().undo !== undefined).toBe(offers)
})

test.each([
  { up: 'a landscape', diagrams: [board], pageUp: false, boardUp: true },
  { up: 'a page over it', diagrams: [board], pageUp: true, boardUp: false },
  { up: 'no view at all', diagrams: [], pageUp: false, boardUp: false },
])('the frame hears whether a board is up: with $up, $boardUp', async ({ diagrams, pageUp, boardUp }) => {
  const { facts } = await openWorkspace({ elements: [shop], diagrams }, { pageUp })
  expect(facts().boardUp).toBe(boardUp)
})

test.each([
  { where: 'on a board in sight', pageUp: false, deletes: 1 },
  { where: 'under a page', pageUp: true, deletes: 0 },
])('the menu deletes what is selected $where $deletes times', async ({ pageUp, deletes }) => {
  const { command, parts } = await openWorkspace({ diagrams: [board] }, { pageUp, children: <p /> })
  const deleteSelection = vi.fn<() => void>()
  parts.renderer.onEditorHandle({ deleteSelection } as never)
  command('deleteSelection')
  expect(deleteSelection).toHaveBeenCalledTimes(deletes)
})

test('a view that is chosen comes out from under the page over it', async () => {
  const { frame, views } = await openWorkspace(
    { elements: [shop], diagrams: [board] },
    { pageUp: true, place: { page: 'decisions' } },
  )
  const place = () => frame.get().place
  expect(place()).toEqual({ scope: 'sales', page: 'decisions' })
  await userEvent.click(views.getByRole('tab', { name: 'now' }))
  expect(place()).toEqual({ scope: 'sales', page: 'board', id: 'now' })
})

test('the way back calls a view by its new name', async () => {
  const { act, frame } = await openWorkspace({ diagrams: [board] })
  const last = { scope: 'sales', in: 'Sales', page: 'board', id: 'now', name: 'now' }
  frame.set({ lastViews: { sales: last } })
  const settings = { name: 'Landscape' }
  await act(() => frame.get().session!.dispatch({ type: 'diagram.settings', id: 'now', settings }))
  expect(frame.get().lastViews?.['sales']?.name).toBe('Landscape')
})

test('a view that is looked at on another day takes no change, until that day is kept as its own', async () => {
  const workspace = await openWorkspace({ elements: [shop], diagrams: [board] })
  await workspace.act(() => workspace.frame.set({ asked: { day: '2031-05-01' } }))
  expect(buttons()).not.toContain('Add')
  expect(workspace.facts().undo).toBeUndefined()
  expect(workspace.frame.get()).toMatchObject({ place: { id: 'now', day: '2031-05-01' } })
  workspace.command('undo')
  expect(workspace.toasts.at(-1)?.words).toBe('There is nothing to undo')

  const { bands } = workspace.facts()
  const band = render(<>{bands?.[0]?.action}</>)
  await userEvent.click(band.getByTestId('looking-keep'))
  expect(viewIn(workspace, 'now').asOf).toBe('2031-05-01')
  expect(workspace.facts().bands).toEqual([])
  await workspace.act(() => workspace.toasts.at(-1)?.act?.())
  expect(viewIn(workspace, 'now').asOf).toBeUndefined()
})

test('a board draws what another scope defines by the days that this scope gives it', async () => {
  const dated = { crm: { retiring: '2020-01-01' }, till: { retired: '2020-01-01' } }
  const defined = Object.entries(dated).map(([id, lifecycleDates]) =>
    element(id, 'application', { lifecycleDates }),
  )
  const elements = defined.map(({ id }) => element(id, 'application', { ref: 'it' }))
  const diagrams = [landscape('now', { members: elements.map(({ id }) => ({ id })) })]
  await openWorkspace({ elements, diagrams }, { others: { it: { elements: defined } } })
  const cards = [...document.querySelectorAll<HTMLElement>('.react-flow__node')]
  expect(cards.map(({ dataset }) => dataset['id'])).toEqual(['crm'])
  expect(within(cards[0]!).getByRole('img', { name: /Retiring/ })).toBeDefined()
})

test('a page over a view says nothing of the day on which the view is looked at', async () => {
  const { act, facts, frame } = await openWorkspace({ diagrams: [board] }, { pageUp: true })
  await act(() => frame.set({ asked: { day: '2031-05-01' } }))
  expect(facts().bands).toEqual([])
})

test.each([
  { where: 'in its view', pageUp: false, bands: [] },
  { where: 'over a page that covers it', pageUp: true, bands: ['partlyRead'] },
])('that a scope did not read whole is said $where', async ({ pageUp, bands }) => {
  const { facts } = await openWorkspace({ diagrams: [board] }, { pageUp, unreadable: ['its model'] })
  expect(screen.getByTestId('unreadable-notice').textContent).toContain('its model')
  expect(facts().bands?.map(({ id }) => id)).toEqual(bands)
})

test('a view is made, copied and deleted by its tab, and a deletion is taken back only while it is the last step', async () => {
  const workspace = await openWorkspace({ elements: [shop], diagrams: [board] })
  const { views } = workspace
  const names = () => namesIn(workspace)
  const choose = async (name: string, item: string) => {
    await userEvent.pointer({ keys: '[MouseRight]', target: views.getByRole('tab', { name }) })
    await userEvent.click(screen.getByRole('menuitem', { name: item }))
  }
  await userEvent.click(views.getByRole('button', { name: 'New view' }))
  await userEvent.click(screen.getByRole('button', { name: /^Landscape/ }))
  await userEvent.keyboard('Later{Enter}')
  expect(names()).toEqual(['now', 'Later'])

  await choose('now', 'Duplicate the view')
  expect(names()).toEqual(['now', 'now (copy)', 'Later'])
  await choose('now (copy)', 'Delete the view…')
  await userEvent.click(screen.getByRole('button', { name: 'Delete' }))
  expect(names()).toEqual(['now', 'Later'])
  const { act: undo } = workspace.toasts.at(-1)!
  await workspace.act(() => undo?.())
  expect(names()).toEqual(['now', 'now (copy)', 'Later'])
  expect(workspace.frame.get().place.id).toBe(workspace.model().diagrams[1]?.id)
  await workspace.act(() => undo?.())
  expect(workspace.toasts.at(-1)?.words).toContain('changed since')
  await waitFor(async () => expect((await workspace.stored())?.model.diagrams).toHaveLength(3))
})

test('the history of a view opens over it, on what happened to that view', async () => {
  const { frame, views } = await openWorkspace({ elements: [shop], diagrams: [board] })
  await userEvent.pointer({ keys: '[MouseRight]', target: views.getByRole('tab') })
  await userEvent.click(screen.getByRole('menuitem', { name: 'History…' }))
  expect(frame.get()).toMatchObject({
    place: { page: 'history', id: 'diagram:now' },
    under: [{ page: 'board', id: 'now' }],
  })
})

test('the inside of an application shows the day of the board that a person came from', async () => {
  const inside = landscape('inside', {
    kind: 'container',
    applicationElementId: 'shop',
    members: [{ id: 'shop' }],
  })
  const workspace = await openWorkspace({ elements: [shop], diagrams: [board, inside] })
  await workspace.act(() => workspace.frame.set({ asked: { day: '2031-05-01' } }))
  await userEvent.pointer({ keys: '[MouseRight]', target: workspace.views.getByRole('tab') })
  await userEvent.click(screen.getByRole('menuitem', { name: 'Containers of shop' }))
  expect(workspace.frame.get()).toMatchObject({ place: { id: 'inside', day: '2031-05-01' } })
  await userEvent.click(workspace.views.getByRole('button', { name: 'Back to now' }))
  expect(workspace.frame.get().place.id).toBe('now')
})

test('what stands on another board is brought onto this one, and not made twice', async () => {
  const other = landscape('later')
  const workspace = await openWorkspace({ elements: [shop], diagrams: [other, board] })
  await userEvent.click(screen.getByRole('button', { name: 'Add' }))
  await userEvent.click(screen.getByRole('menuitem', { name: 'Application' }))
  await userEvent.keyboard('sho{Enter}')
  await waitFor(() => expect(viewIn(workspace, 'later').members.map(({ id }) => id)).toEqual(['shop']))
  workspace.command('undo')
  expect(viewIn(workspace, 'later').members.map(({ id }) => id)).toEqual([])
})

test('a scope without views says what belongs there, and begins with the first', async () => {
  const workspace = await openWorkspace({})
  await userEvent.click(screen.getByRole('button', { name: 'Make a landscape' }))
  await userEvent.keyboard('{Enter}')
  expect(namesIn(workspace)).toEqual(['New landscape'])
})
