import { screen, waitFor, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test } from 'vitest'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { Place } from '#shared/places/place.ts'
import { element, line } from '#test/drivers/smallRecords.ts'

import { openWorkspace, type WorkspaceOptions } from '../../../../test/drivers/openWorkspace.tsx'

const fn = (id: string, more: object = {}) => element(id, { kind: 'function', ...more })
const sheet = { id: 'sheet', kind: 'sheet', name: 'What we do', members: [], geometry: { nodes: [] } }
const ELEMENTS = [
  fn('Serve', { order: 1 }),
  fn('Bill', { parentId: 'Serve', order: 1 }),
  fn('Tariffs', { parentId: 'Bill', order: 1 }),
  fn('Call', { parentId: 'Serve', order: 2 }),
  element('Guests', { kind: 'actor' }),
  element('CRM'),
]

async function open(
  more: Partial<Record<keyof StoredModel, readonly object[]>> = {},
  { place, ...options }: WorkspaceOptions & { readonly place?: Partial<Place> } = {},
) {
  const model = { elements: ELEMENTS, diagrams: [sheet], ...more } as unknown as Partial<StoredModel>
  const workspace = await openWorkspace(model, {
    ...options,
    place: { page: 'sheet', id: 'sheet', tab: 'names', ...place },
  })
  await userEvent.click(workspace.views.getByRole('tab', { name: 'What we do' }))
  await screen.findByRole('region', { name: 'Capability sheet' })
  const keys = userEvent.setup()
  return {
    ...workspace,
    press: (typed: string) => keys.keyboard(typed),
    click: (name: RegExp | string) => keys.click(screen.getByRole('button', { name })),
    /** The functions under one, as they are drawn. */
    under: (id: string) => {
      const { elements } = workspace.model()
      return elements
        .filter(({ parentId }) => parentId === id)
        .toSorted((one, other) => (one.order ?? 99) - (other.order ?? 99))
        .map(({ name }) => name)
    },
    details: () => within(screen.getByRole('complementary', { name: /./ })),
  }
}

const nameField = () => screen.queryByRole('textbox', { name: 'Name' })

test('functions are named one after another by keys, each undone as one', async () => {
  const { click, press, under, command } = await open()
  await click('Add a capability to Serve')
  await press('Measure{Enter}Repair{Enter}Visit{Tab}')
  expect(under('Serve')).toEqual(['Bill', 'Call', 'Measure', 'Repair'])
  expect(under('repair')).toEqual([])
  expect(nameField()).toBeNull()
  const repair = screen.getByRole('button', { name: /^Repair/ }).dataset['elementId']!
  expect(under(repair)).toEqual(['Visit'])
  command('undo')
  expect(under(repair)).toEqual([])
  command('undo')
  expect(under('Serve')).toEqual(['Bill', 'Call', 'Measure'])
})

test('a name that is left by Escape stays what it was', async () => {
  const { click, press, under } = await open()
  await click('Add a capability to Bill')
  await press('Half a wo{Escape}')
  expect(under('Bill')).toEqual(['Tariffs', 'New capability'])
  await press('{F2}Whole{Enter}')
  expect(under('Bill')).toEqual(['Tariffs', 'Whole'])
  expect(nameField()).toBeNull()
})

test('the arrow keys walk through the names, fold them and open them', async () => {
  const { click, press, under } = await open()
  await click('Serve')
  await press('{ArrowDown}{ArrowLeft}')
  expect(screen.queryByRole('button', { name: /^Tariffs/ })).toBeNull()
  await press('{ArrowDown}')
  expect(document.activeElement?.textContent).toMatch(/^Call/)
  await press('{Enter}')
  expect(nameField()).toBeNull()
  await press('{Enter}Answer calls{Enter}')
  expect(under('Serve')).toEqual(['Bill', 'Answer calls'])
  await press('{Home}')
  expect(document.activeElement?.textContent).toBe('Serve')
})

test('what covers a function is said the same in its row and beside it, and changed there', async () => {
  const past = line('supports', 'CRM', 'Call', { validUntil: '2020-01-01' })
  const { click, details, model } = await open({ relations: [past] })
  await click(/^Call/)
  expect(details().getByRole('group', { name: 'Applications' }).textContent).toContain('Nothing covers it')
  await userEvent.click(details().getByRole('button', { name: 'Application' }))
  await userEvent.click(screen.getByRole('option', { name: /CRM/ }))
  expect(model().relations).toHaveLength(2)
  expect(screen.getByRole('button', { name: /^Call.*1 application/ })).toBeTruthy()
  await userEvent.click(details().getByRole('button', { name: 'Take off CRM' }))
  expect(model().relations.map(({ id }) => id)).toEqual([past.id])
})

test('what another scope defines is read here and changed there', async () => {
  const elements = [...ELEMENTS, fn('Trade', { ref: '' })]
  const others = { '': { elements: [fn('Trade', { ratings: {} })] } as unknown as Partial<StoredModel> }
  const { click, details } = await open({ elements }, { others })
  await click('Trade')
  expect(details().queryByRole('button', { name: 'Rename: Trade' })).toBeNull()
  expect(details().getByRole('combobox', { name: 'Inside', hidden: true })).toHaveProperty('disabled', true)
})

test('a function that holds others leads to them before it is deleted', async () => {
  const { click, details, under } = await open()
  await click(/^Bill/)
  await userEvent.click(details().getByRole('button', { name: 'Go there' }))
  await userEvent.click(details().getByRole('button', { name: 'Delete Tariffs' }))
  expect(under('Bill')).toEqual([])
})

test('names are found and walked through', async () => {
  const { click, press } = await open()
  await click('Find')
  await press('l')
  const bar = within(screen.getByRole('search'))
  expect(bar.getByRole('status').textContent).toBe('2 found')
  await press('{ArrowUp}')
  expect(bar.getByRole('status').textContent).toBe('2 of 2')
  await press('{ArrowDown}')
  expect(bar.getByRole('status').textContent).toBe('1 of 2')
  expect(screen.getByRole('complementary', { name: 'Bill' })).toBeTruthy()
  await press('{Escape}')
  expect(screen.queryByRole('search')).toBeNull()
})

test('another day is only looked at, until it is kept', async () => {
  const { click, model } = await open({}, { place: { day: '2031-01-01' } })
  expect(screen.queryByRole('button', { name: 'Add a capability to Serve' })).toBeNull()
  await click('Keep this day')
  expect(model().diagrams[0]).toMatchObject({ asOf: '2031-01-01' })
  await waitFor(() => expect(screen.getByRole('button', { name: 'Add a capability to Serve' })).toBeTruthy())
})

test('a stakeholder that becomes a unit stays where the person saw it', async () => {
  const { click, act, frame, toasts } = await open()
  await click('Stakeholders')
  await act(() =>
    frame.get().session!.dispatch({
      type: 'element.update',
      id: 'Guests',
      patch: { unitTypeId: 'team' },
    }),
  )
  expect(screen.getByRole('button', { name: 'Guests' })).toBeTruthy()
  expect(toasts).toHaveLength(1)
})

test('whoever may only read finds nothing to add', async () => {
  await open({}, { readOnly: true })
  expect(screen.queryAllByRole('button', { name: /^Add/ })).toEqual([])
})

test('a function that somebody asks for is shown on the sheet that draws it', async () => {
  const board = { id: 'now', kind: 'layer7', name: 'Now', members: [], geometry: { nodes: [] } }
  const { frame, act } = await open({ diagrams: [sheet, board] })
  await act(() => frame.set({ asked: { select: 'Tariffs' } }))
  expect(await screen.findByRole('complementary', { name: 'Tariffs' })).toBeTruthy()
  await userEvent.click(within(screen.getByRole('complementary')).getByRole('button', { name: 'Close' }))
  await userEvent.click(screen.getByRole('tab', { name: 'Now' }))
  await act(() => frame.set({ asked: { select: 'Call' } }))
  expect(await screen.findByRole('complementary', { name: 'Call' })).toBeTruthy()
})
