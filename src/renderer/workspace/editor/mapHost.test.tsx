import { screen, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test } from 'vitest'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { Place } from '#shared/places/place.ts'
import { element, line } from '#test/drivers/smallRecords.ts'

import { openWorkspace, type WorkspaceOptions } from '../../../../test/drivers/openWorkspace.tsx'

const fn = (id: string, more: object = {}) => element(id, { kind: 'function', ...more })
const ELEMENTS = [
  fn('Serve'),
  fn('Bill', { parentId: 'Serve' }),
  fn('Call', { parentId: 'Serve' }),
  fn('Visit', { parentId: 'Serve' }),
  element('CRM'),
  element('Ledger'),
  element('Team', { kind: 'actor' }),
]
const RELATIONS = [
  line('supports', 'CRM', 'Call'),
  line('supports', 'Ledger', 'Call', { validUntil: '2020-01-01' }),
  line('supports', 'Ledger', 'Bill'),
  line('assigned', 'Team', 'Visit'),
]

async function open(
  more: Partial<Record<keyof StoredModel, readonly object[]>> = {},
  { place, ...options }: WorkspaceOptions & { readonly place?: Partial<Place> } = {},
) {
  const diagrams = [{ id: 'map', kind: 'map', name: 'Coverage', members: [], geometry: { nodes: [] } }]
  const model = { elements: ELEMENTS, relations: RELATIONS, diagrams, ...more }
  const workspace = await openWorkspace(model as unknown as Partial<StoredModel>, {
    ...options,
    place: { page: 'map', id: 'map', ...place },
  })
  await screen.findByRole('region', { name: 'Function map' })
  return {
    ...workspace,
    cell: (name: RegExp) => screen.getByRole('gridcell', { name }),
    press: (name: RegExp | string) => userEvent.click(screen.getByRole('button', { name })),
    links: () => workspace.model().relations.length,
  }
}

test('a cell links a function by a key, on the day that is read, and its notice takes that back', async () => {
  const { cell, links, toasts, act, model } = await open()
  await userEvent.click(cell(/^Call, Ledger/))
  await userEvent.keyboard(' ')
  expect(links()).toBe(5)
  expect(cell(/^Call, Ledger/).getAttribute('aria-label')).toContain('supports')
  await act(() => toasts.at(-1)!.act!())
  expect(links()).toBe(4)
  await userEvent.keyboard(' ')
  await userEvent.keyboard(' ')
  // What ended long ago stays as it was.
  expect(model().relations.map(({ id }) => id)).toEqual(RELATIONS.map(({ id }) => id))
})

test('what another scope says is not taken back here', async () => {
  const elsewhere = { elements: [fn('Bill', { ref: 'sales' })], relations: [line('supports', 'CRM', 'Bill')] }
  const others = { shops: elsewhere as unknown as Partial<StoredModel> }
  const { cell, links, toasts } = await open({}, { others })
  await userEvent.click(cell(/^Bill, CRM/))
  await userEvent.keyboard(' ')
  expect([links(), toasts.length]).toEqual([4, 1])
})

test('gaps and overlaps are listed, also as of another day', async () => {
  const { press, act, frame } = await open()
  const choose = (name: RegExp) => userEvent.click(screen.getByRole('radio', { name }))
  expect(screen.getByText(/^Covered: 3 of 3 functions/)).toBeTruthy()
  await choose(/^Gaps 0/)
  await act(() => frame.set({ place: { ...frame.get().place, day: '2019-01-01' } }))
  await choose(/^Overlaps 1/)
  expect(screen.getByRole('row', { name: /Call/ })).toBeTruthy()
  await press('Keep this day')
  expect(frame.get().place.day).toBeUndefined()
  expect(screen.getByRole('radio', { name: /^Overlaps 1/ })).toBeTruthy()
})

test('an application tells what only it supports, and leads there', async () => {
  await open()
  await userEvent.click(screen.getByRole('columnheader', { name: /CRM/ }))
  const panel = within(screen.getByRole('complementary', { name: 'CRM' }))
  await userEvent.click(panel.getAllByRole('button', { name: 'Call' })[1]!)
  expect(screen.getByRole('complementary', { name: 'Call' })).toBeTruthy()
})

test('whoever may only read changes nothing', async () => {
  const { cell, links, press } = await open({}, { readOnly: true })
  await userEvent.click(cell(/^Call, Ledger/))
  await userEvent.keyboard(' ')
  expect(links()).toBe(4)
  await press('More for this map')
  expect(screen.queryByRole('menuitem', { name: 'New map' })).toBeNull()
})
