import { screen, waitFor, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test } from 'vitest'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { element, line, unit } from '#test/drivers/smallRecords.ts'

import { openWorkspace, type WorkspaceOptions } from '../../../../test/drivers/openWorkspace.tsx'

const owned = (id: string, partyId?: string, more: object = {}) => element(id, { partyId, ...more })
const MODEL = {
  diagrams: [
    { id: 'c', kind: 'conway', name: 'Who talks to whom', members: [], geometry: { nodes: [] } },
    { id: 'chart', kind: 'chart', name: 'Who works where', members: [], geometry: { nodes: [] } },
  ],
  elements: [
    unit('Desk'),
    unit('Web'),
    element('Guild', { kind: 'actor' }),
    owned('CRM', 'Desk'),
    owned('Shop', 'Web'),
    owned('Blog', 'Web'),
    owned('Ledger', 'Guild'),
    owned('Stray'),
  ],
  relations: [
    line('flow', 'CRM', 'Shop'),
    line('flow', 'Blog', 'CRM', { validFrom: '2031-01-01' }),
    line('flow', 'Ledger', 'CRM'),
    line('flow', 'Stray', 'CRM'),
  ],
}
const ORGANISATION = { unitTypes: [{ id: 'team', name: 'Team', within: ['team'], slots: [] }] }

async function open(
  { others, place, ...options }: WorkspaceOptions = {},
  view: object = {},
  records: Partial<typeof MODEL> = {},
) {
  const diagrams = MODEL.diagrams.map((each) => ({ ...each, ...view }))
  const workspace = await openWorkspace(
    { ...MODEL, ...records, diagrams } as unknown as Partial<StoredModel>,
    {
      place: { page: 'conway', id: 'c', ...place },
      others: { '': ORGANISATION as unknown as Partial<StoredModel>, ...others },
      ...options,
    },
  )
  await screen.findByRole('complementary')
  return {
    ...workspace,
    reader: () => within(screen.getByRole('complementary')),
    cell: (name: RegExp) => screen.findByRole('gridcell', { name }),
    press: async (name: RegExp | string) => userEvent.click(await screen.findByRole('button', { name })),
    isOffered: (name: string) => screen.queryByRole('button', { name }) !== null,
  }
}

test('a pair is chosen in the grid, and its units say how they work together', async () => {
  const { cell, frame, model, press, reader } = await open()
  await userEvent.click(await cell(/^Web, Desk: Nobody said how, 1 interface/))
  expect(frame.get().place.pair).toBe('Desk,Web')
  expect(reader().getByRole('heading', { name: 'Desk and Web' })).toBeTruthy()

  await press('Say how')
  await userEvent.click(screen.getByRole('radio', { name: /^Collaboration/ }))
  await press('Declare')
  await cell(/^Web, Desk: Lines up/)
  expect(model().relations.at(-1)).toMatchObject({ type: 'interacts', sourceId: 'Desk', targetId: 'Web' })
})

test('of many interfaces between two units the first are offered, and the others on a press', async () => {
  const apps = Array.from({ length: 14 }, (_, at) => owned(`Till ${at}`, 'Web'))
  const { press, reader } = await open(
    { place: { pair: 'Desk,Web' } },
    {},
    {
      elements: [...MODEL.elements, ...apps],
      relations: apps.map(({ id }) => line('flow', id, 'CRM')),
    },
  )
  const offered = () => reader().getAllByRole('button', { name: /^Till .* → CRM/ }).length
  expect(offered()).toBe(12)
  await press('and 2 more')
  expect(offered()).toBe(14)
})

test('of what was said of a pair, only what no interface uses is removed', async () => {
  const said = [line('interacts', 'Desk', 'Web'), line('interacts', 'Kiosk', 'Web')]
  const { model, press } = await open(
    { place: { pair: 'Kiosk,Web' } },
    {},
    {
      elements: [...MODEL.elements, unit('Kiosk', { parentId: 'Desk' }), owned('Till', 'Kiosk')],
      relations: [...MODEL.relations, ...said],
    },
  )
  await press('Remove the interaction')
  expect(model().relations.filter(({ type }) => type === 'interacts')).toMatchObject([{ sourceId: 'Desk' }])
})

test('a pair that said several things which no interface uses is listed once', async () => {
  const said = ['service', 'collaboration'].map((mode) => ({
    ...line('interacts', 'Desk', 'Web', { mode }),
    id: mode,
  }))
  const { reader } = await open({}, {}, { relations: said })
  const notes = reader().queryByRole('button', { name: /^Show notes/ })
  if (notes) await userEvent.click(notes)
  expect(reader().getAllByText('Desk and Web')).toHaveLength(1)
})

test('an owner that cannot be read from here is looked at like any other', async () => {
  const others = { 'sales/far': { elements: [owned('Abroad', 'Hidden')] } as unknown as Partial<StoredModel> }
  const { cell, reader } = await open({ others })
  await userEvent.click(await cell(/Hidden.*Desk|Desk.*Hidden/))
  expect(reader().getByRole('heading', { name: /Hidden/ })).toBeTruthy()
})

test('what is meant so asks for nothing any more, until that is taken back', async () => {
  const { cell, press } = await open(
    { place: { pair: 'Desk,Web' } },
    {},
    { relations: [line('flow', 'CRM', 'Shop')] },
  )
  await press(/^Intended/)
  await press('Mark as intended')
  await cell(/^Web, Desk: Intended/)
  // Nobody said how they work together, so the map doesn't claim that.
  expect(screen.getByRole('heading', { level: 1 }).textContent).toMatch(/nothing is left/)
  await press('All')
  await press(/^Marked as intended/)
  await press(/^Take back/)
  expect(await cell(/^Web, Desk: Nobody said how/)).toBeTruthy()
})

test.each([
  { presses: ['Web', 'Open the unit'], leads: { page: 'chart', id: 'chart' } },
  { presses: ['Web', 'Shop', 'Open the application'], leads: { page: 'document', id: 'Shop' } },
])('$presses lead to the $leads.page', async ({ presses, leads }) => {
  const { frame } = await open()
  for (const name of presses) await userEvent.click((await screen.findAllByText(name)).at(-1)!)
  await waitFor(() => expect(frame.get().place).toMatchObject(leads))
})

test('the applications of a pair go on a plan, each once', async () => {
  const { frame, model, press } = await open({ place: { pair: 'Desk,Web' } }, { asOf: '2031-06-01' })
  await press('Plan them away')
  await userEvent.keyboard('One shop{Enter}')
  const [plan] = model().transitions ?? []
  expect(plan).toMatchObject({ title: 'One shop', status: 'draft' })
  expect(plan?.elements.map(({ elementId, role }) => `${role} ${elementId}`)).toEqual([
    'changes CRM',
    'changes Shop',
    'changes Blog',
  ])
  await waitFor(() => expect(frame.get().place).toMatchObject({ page: 'plan', id: plan?.id }))
})

test('a party that owns applications is made a unit before it can say how it works', async () => {
  const { isOffered, model, press } = await open({ place: { pair: 'Guild,Desk' } })
  expect(isOffered('Say how')).toBe(false)
  await userEvent.click(screen.getByRole('combobox', { name: 'Guild is a' }))
  await userEvent.click(screen.getByRole('option', { name: 'Team' }))
  await press('Make units (1)')
  await press('Say how')
  expect(model().elements.find(({ id }) => id === 'Guild')?.unitTypeId).toBe('team')
})

test.each([
  { where: 'may be changed', closed: [], partyId: 'Desk' },
  { where: 'may only be read', closed: ['sales/far'], partyId: undefined },
])('an owner is written in the scope that keeps the application, where that $where', async (row) => {
  const others = { 'sales/far': { elements: [owned('Abroad')] } as unknown as Partial<StoredModel> }
  const { reader, stored } = await open({ others, closed: row.closed })
  await userEvent.click(reader().getByText('Abroad'))
  const field = reader().queryByRole('combobox', { name: 'Owner of Abroad' })
  expect(field !== null).toBe(row.partyId !== undefined)
  if (field) await userEvent.type(field, 'Desk{Enter}')
  await waitFor(async () => expect((await stored('sales/far'))?.model.elements[0]?.partyId).toBe(row.partyId))
})

test('an old address shows the map as it is, and whoever may only read is offered no change', async () => {
  const place = { group: 'gone', pair: 'Gone,Web' }
  const { cell, isOffered, reader } = await open({ place, readOnly: true })
  expect(isOffered('By owner')).toBe(true)
  expect(reader().getByRole('heading', { name: 'To look at' })).toBeTruthy()
  await userEvent.click(await cell(/^Web, Desk/))
  expect([isOffered('Say how'), isOffered('Plan them away')]).toEqual([false, false])
})
