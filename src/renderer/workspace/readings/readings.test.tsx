import { screen, waitFor } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test } from 'vitest'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { Place } from '#shared/places/place.ts'
import { line } from '#test/drivers/smallRecords.ts'

import { element, landscape } from '../../../../test/drivers/openBoard.ts'
import { openWorkspace } from '../../../../test/drivers/openWorkspace.tsx'

const board = (id: string, shows: string, more: object = {}) =>
  landscape(id, {
    members: [{ id: shows }],
    geometry: { nodes: [{ id: shows, x: 300, y: 200 }] },
    ...more,
  })
const technology = { id: 'tech', kind: 'technology', name: 'Underneath', members: [] }
const crm = element('crm', 'application')

async function open(model: object, place: Partial<Place>, others: object = {}) {
  const workspace = await openWorkspace(model as Partial<StoredModel>, {
    place,
    others: others as Readonly<Record<string, Partial<StoredModel>>>,
  })
  return {
    ...workspace,
    place: () => workspace.frame.get().place,
    said: () => workspace.toasts.map(({ words }) => words),
  }
}

test('an element that several boards draw is shown on the one that is chosen', async () => {
  const diagrams = [board('up', 'shop'), board('now', 'crm'), board('later', 'crm')]
  const { place, said } = await open(
    { elements: [crm, element('shop', 'application')], diagrams },
    { page: 'element', id: 'crm' },
  )
  await userEvent.click(await screen.findByTestId('choose-board-later'))
  await waitFor(() => expect(place()).toMatchObject({ page: 'board', id: 'later' }))
  await screen.findByRole('complementary', { name: 'crm' })
  expect(said()).toEqual(['Now on “later”'])
})

test.each([
  {
    when: 'it is on the board that is up',
    diagrams: [board('now', 'crm'), board('later', 'crm')],
    at: 'now',
  },
  {
    when: 'only one board still has it',
    diagrams: [board('up', 'shop'), board('late', 'crm', { asOf: '2031-01-01' }), board('now', 'crm')],
    at: 'now',
  },
])('nothing is asked where $when', async ({ diagrams, at }) => {
  const gone = { ...crm, lifecycleDates: { retired: '2030-06-01' } }
  const { place } = await open({ elements: [gone], diagrams }, { page: 'element', id: 'crm' })
  await waitFor(() => expect(place()).toMatchObject({ id: at }))
  await screen.findByRole('complementary', { name: 'crm' })
  expect(screen.queryByTestId('choose-board-now')).toBeNull()
})

test('a unit opens on a page of its own where only a sheet could draw it, which leaves it out', async () => {
  const team = element('team', 'actor', { unitTypeId: 'squad' })
  const sheet = { id: 'sheet', kind: 'sheet', name: 'What we do', members: [] }
  const { place } = await open({ elements: [team], diagrams: [sheet] }, { page: 'element', id: 'team' })
  await waitFor(() => expect(place()).toMatchObject({ page: 'document', id: 'team' }))
})

test('an element that no view shows opens on a page of its own, at the field that is asked for', async () => {
  const owner = { page: 'element', id: 'crm', field: 'owner' }
  const shop = element('shop', 'application')
  await open({ elements: [crm, shop], diagrams: [board('up', 'shop')] }, owner)
  await waitFor(() => expect((document.activeElement as HTMLElement).dataset['field']).toBe('owner'))
})

test('what the scope does not hold is shown where it is kept', async () => {
  const it = { elements: [crm], diagrams: [board('theirs', 'crm')] }
  const { place } = await open({ diagrams: [board('up', 'x')] }, { page: 'element', id: 'crm' }, { it })
  await waitFor(() => expect(place()).toMatchObject({ scope: 'it' }))
})

test('an application leads to the technology landscapes of its own scope and of those that carry it', async () => {
  const hall = element('hall', 'platform')
  const model = {
    elements: [crm, { ...hall, ref: 'it' }],
    relations: [line('hostedOn', 'crm', 'hall')],
    diagrams: [board('now', 'crm'), technology],
  }
  const it = { elements: [hall], diagrams: [{ ...technology, id: 'theirs', name: 'Data centre' }] }
  const { place } = await open(model, { page: 'board', id: 'now', select: 'crm' }, { it })
  await userEvent.click(await screen.findByRole('button', { name: /^Show on/ }))
  await userEvent.click(await screen.findByRole('menuitem', { name: /^Underneath/ }))
  await waitFor(() => expect(place()).toMatchObject({ page: 'technology', id: 'tech' }))
  await screen.findByRole('complementary', { name: 'crm' })
})
