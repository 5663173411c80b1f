import { fireEvent, screen, waitFor, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test } from 'vitest'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { unit } from '#test/drivers/smallRecords.ts'

import { openWorkspace, type WorkspaceOptions } from '../../../../test/drivers/openWorkspace.tsx'

const chart = { id: 'c', kind: 'chart', name: 'Who works where', members: [], geometry: { nodes: [] } }
const MODEL = {
  diagrams: [chart],
  elements: [
    unit('Company'),
    unit('Sales', { parentId: 'Company', order: 1 }),
    unit('Service', { parentId: 'Company', order: 2 }),
    unit('Desk', { parentId: 'Service' }),
  ],
  assignments: [{ id: 'a', unitId: 'Sales', roleId: 'lead', person: { person: 'ada' } }],
}
const ORGANISATION = {
  roles: [{ id: 'lead', name: 'Lead', manages: true, duties: [] }],
  unitTypes: [{ id: 'team', name: 'Team', within: ['team'], slots: [{ role: 'lead', min: 1 }] }],
}

async function open({ others, ...options }: WorkspaceOptions = {}) {
  const workspace = await openWorkspace(MODEL as unknown as Partial<StoredModel>, {
    place: { page: 'chart', id: 'c' },
    others: { '': ORGANISATION as unknown as Partial<StoredModel>, ...others },
    ...options,
  })
  const outline = within(await screen.findByRole('tree'))
  return {
    ...workspace,
    row: (name: string) => outline.getByRole('treeitem', { name }),
    rows: () => outline.getAllByRole('treeitem').map((row) => row.getAttribute('aria-label')),
    boxes: () =>
      [...document.querySelectorAll<HTMLElement>('.chart__box')].map(({ dataset }) => dataset['elementId']),
    name: (id: string) =>
      document.querySelector<HTMLElement>(`[data-element-id="${id}"] .kit-card__name > button`)!,
    press: (name: RegExp | string) => userEvent.click(screen.getByRole('button', { name })),
  }
}

test('units are walked, folded and looked at by keys and presses, in the chart apart from the list', async () => {
  const { boxes, name, press, row, rows, frame } = await open()
  expect(boxes()).toEqual(['', 'Company', 'Sales', 'Service', 'Desk'])

  await userEvent.click(name('Sales'))
  expect(row('Sales').getAttribute('aria-selected')).toBe('true')
  await userEvent.keyboard('{ArrowRight}')
  await waitFor(() => expect(document.activeElement).toBe(name('Service')))
  await userEvent.keyboard('f')
  expect(boxes()).toEqual(['Service', 'Desk'])
  expect(frame.get().place.focus).toBe('Service')
  await press('Show all units')

  fireEvent.click(document.querySelector('[data-element-id="Service"] .chart__fold')!)
  expect(boxes()).not.toContain('Desk')
  expect(rows()).toContain('Desk')
  // Going to a unit opens what hides it.
  await userEvent.click(row('Desk'))
  expect(boxes()).toContain('Desk')
})

test('a chart says what it counts, and leads to whatever is looked for', async () => {
  const { press, row } = await open()
  await press('4 units · 1 person · 3 vacant · 4 findings')
  expect(await screen.findByRole('heading', { name: 'sales today' })).toBeTruthy()

  const find = () => fireEvent.keyDown(document.body, { key: 'f', ctrlKey: true })
  // As within a text.
  document.body.inert = true
  expect(find()).toBe(true)
  document.body.inert = false
  expect(find()).toBe(false)
  await userEvent.keyboard('desk{Enter}')
  expect(row('Desk').getAttribute('aria-selected')).toBe('true')
  await press('Me')
  expect(screen.getByText(/not known who you are/)).toBeTruthy()
})

test('whoever was chosen is let go by Escape and with the next unit, and does not come back after it', async () => {
  const { name } = await open()
  const person = () => document.querySelector('.chart__holder')!
  await userEvent.click(person())
  expect(person().getAttribute('aria-pressed')).toBe('true')
  await userEvent.keyboard('{Escape}')
  expect(person().getAttribute('aria-pressed')).toBe('false')

  await userEvent.click(person())
  await userEvent.click(name('Desk'))
  await userEvent.keyboard('{Escape}')
  await waitFor(() => expect(name('Desk').getAttribute('aria-pressed')).toBe('false'))
  expect(person().getAttribute('aria-pressed')).toBe('false')
})

test('a unit takes another place beside those of its type, also where another scope keeps them', async () => {
  const { boxes, name, press, command, stored, toasts } = await open({
    others: {
      service: { elements: [unit('Abroad', { parentId: 'Company', scopes: ['sales'] })] as never },
    },
  })
  await userEvent.click(name('Service'))
  await press('Up')
  await waitFor(() => expect(boxes()).toEqual(['', 'Company', 'Service', 'Desk', 'Sales', 'Abroad']))
  // A unit without a place gets one where it is kept.
  await waitFor(async () => expect((await stored('service'))?.model.elements[0]?.order).toBe(3))
  command('undo')
  expect(toasts.at(-1)?.words).toMatch(/other scopes/)

  await press('Down')
  await waitFor(() => expect(boxes()[2]).toBe('Sales'))
})

test('a unit is moved by a drop on another one, once it is said what that does', async () => {
  const { boxes, name, press, model, command } = await open()
  const held = new Map<string, string>()
  const dataTransfer = {
    get types() {
      return [...held.keys()]
    },
    setData: (type: string, said: string) => void held.set(type, said),
    getData: (type: string) => held.get(type) ?? '',
  }
  const box = (id: string) => name(id).closest('.chart__box')!
  fireEvent.dragStart(box('Desk'), { dataTransfer })
  fireEvent.drop(box('Sales'), { dataTransfer })
  expect(box('Sales').getAttribute('data-move')).toBe('ok')
  expect(box('Service').getAttribute('data-move')).toBe('current')
  expect(screen.getByText(/^After:/).textContent).toContain('Sales')

  // Another place is chosen on the chart itself.
  await userEvent.click(name('Company'))
  await press('Move')
  await waitFor(() => expect(model().elements.find(({ id }) => id === 'Desk')?.parentId).toBe('Company'))
  expect(boxes()).toHaveLength(5)
  command('undo')
  expect(model().elements.find(({ id }) => id === 'Desk')?.parentId).toBe('Service')

  await userEvent.click(name('Desk'))
  await userEvent.keyboard('m')
  expect(box('Desk').getAttribute('data-move')).toBe('moving')
  await userEvent.keyboard('{Escape}')
  await waitFor(() => expect(box('Desk').getAttribute('data-move')).toBeNull())
})

test('the page of a unit asks itself where it is to move, and not the chart that lies under it', async () => {
  await open({ place: { page: 'document', id: 'Desk' }, pageUp: true })
  await userEvent.click(await screen.findByRole('button', { name: /^Service: move/ }))
  expect(await screen.findByRole('dialog', { name: 'Move Desk' })).toBeTruthy()
})

test('a unit is made inside the one picked, by its box or the bar, and then picked itself', async () => {
  const { boxes, name, press, row } = await open()
  await userEvent.click(name('Service'))
  await press('Add a unit inside Service')
  await userEvent.type(screen.getByRole('textbox', { name: 'Name' }), 'Repair{Enter}')
  await waitFor(() => expect(row('Repair').getAttribute('aria-selected')).toBe('true'))
  expect(boxes()).toContain('repair')

  await press('Add unit')
  expect(screen.getByRole('dialog').textContent).toContain('Repair')
})

test('whoever first has to make a type for a unit comes back to that unit', async () => {
  const { act, frame } = await openWorkspace({ diagrams: [chart] } as unknown as Partial<StoredModel>, {
    path: '',
    place: { page: 'chart', id: 'c' },
  })
  const press = async (name: string) => userEvent.click(await screen.findByRole('button', { name }))
  await press('Add a unit at the top')
  await press('Make unit types')
  await press('New unit type')
  expect(screen.queryByRole('dialog', { name: /unit/i })).toBeNull()
  await act(() => frame.set({ place: frame.get().under![0]!, under: undefined }))
  await userEvent.type(await screen.findByRole('textbox', { name: 'Name' }), 'Company{Enter}')
  await waitFor(() => expect(document.querySelector('[data-element-id="company"]')).toBeTruthy())
})

test('nobody who may only read moves or makes a unit', async () => {
  const { name } = await open({ readOnly: true })
  await userEvent.click(name('Service'))
  for (const act of ['Up', 'Add unit', 'Add a unit inside Service']) {
    expect(screen.queryByRole('button', { name: act })).toBeNull()
  }
})
