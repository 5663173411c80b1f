import { screen, waitFor, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { beforeAll, expect, test } from 'vitest'

import { UnitSection } from '#renderer/lazyParts.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { managedReach } from '#renderer/model/people/managedReach.ts'

import { openUnit } from '../../../../../test/drivers/openUnit.tsx'
import { holds, organisationOf } from '../../../../../test/drivers/organisationOf.ts'
import { element } from '../../../../../test/drivers/smallRecords.ts'

beforeAll(() => UnitSection.preload())

const { units, unitTypes, roles } = organisationOf({
  roles: { head: { manages: true }, clerk: {}, coach: {} },
  unitTypes: {
    division: { top: true, slots: [{ role: 'head', min: 1, max: 1 }] },
    team: {
      within: ['division'],
      slots: [
        { role: 'head', min: 1, max: 1 },
        { role: 'clerk', min: 2, max: 3 },
      ],
    },
  },
  units: {
    north: { unitTypeId: 'division' },
    south: { unitTypeId: 'division' },
    desk: { parentId: 'north' },
    stray: { unitTypeId: '' },
  },
})
const organisation = { others: { '': { unitTypes, roles } } }
const sales: Partial<StoredModel> = {
  elements: units,
  assignments: [
    holds('dee', 'head', 'north'),
    holds('eve', 'head', 'south'),
    holds('cor', 'clerk', 'desk', { share: 0.5, acting: true }),
  ],
}
const press = (name: string | RegExp, role = 'button') => userEvent.click(screen.getByRole(role, { name }))
const rowOf = async (role: string) => (await screen.findByText(role, { selector: 'dt' })).closest('div')!

test('a vacancy is filled by a press on it, and a holder is changed by a press on the name', async () => {
  const { model } = await openUnit('desk', sales, organisation)
  const clerks = await rowOf('clerk')
  expect(clerks.textContent).toContain('cor · 50% · acting')
  expect(within(clerks).getAllByRole('button')).toHaveLength(2)

  await press(/assign somebody as clerk/)
  await press('Assign')
  expect(model().assignments).toHaveLength(3)
  await press(/^ada/)
  await press('Assign')
  expect(model().assignments?.at(-1)).toMatchObject({
    unitId: 'desk',
    roleId: 'clerk',
    person: { person: 'ada' },
    from: '2030-01-01',
  })

  await press('cor')
  await press(/^End on/)
  expect(model().assignments?.find(({ id }) => id === 'cor clerk desk')).toMatchObject({
    share: 0.5,
    until: '2030-01-01',
  })
})

test('whoever fills a vacancy is told that somebody else has done so meanwhile', async () => {
  const { frame, act } = await openUnit('desk', sales, organisation)
  await rowOf('head')
  await press(/assign somebody as head/)
  const dialog = screen.getByRole('dialog')
  const eve = holds('eve', 'head', 'desk')
  await act(() => frame.get().session!.dispatch({ type: 'assignment.add', assignment: eve }))
  expect(within(dialog).getByText(/^Meanwhile eve/)).toBeDefined()
})

test('a manager staffs the roles below them where they only read, and changes nothing else', async () => {
  const all = { ...organisationOf({}), units, unitTypes, roles, assignments: sales.assignments ?? [] }
  const manages = managedReach(all, 'dee', '2030-01-01')!
  await openUnit('desk', sales, { ...organisation, readOnly: true, register: { manages } })
  expect(within(await rowOf('clerk')).getAllByRole('button')).toHaveLength(2)
  expect(screen.queryByRole('button', { name: /move the unit/ })).toBeNull()
  expect(screen.queryByRole('button', { name: 'Add a role' })).toBeNull()
})

test('an actor without a type shows only the field that makes it a unit', async () => {
  const { model } = await openUnit('stray', sales, organisation)
  await screen.findByText('As a unit')
  expect(screen.queryByText('Roles')).toBeNull()

  await press(/Type/)
  await press('team', 'option')
  expect(model().elements.find(({ id }) => id === 'stray')?.unitTypeId).toBe('team')
  await screen.findByText('Roles')
})

test('a unit that another scope keeps is only read here, with its people and the name of that scope', async () => {
  const standIn = { id: 'desk', kind: 'actor' as const, name: 'desk', lifecycle: 'live' as const, ref: 'it' }
  const others = { ...organisation.others, it: sales }
  await openUnit('desk', { elements: [standIn] }, { others })
  expect((await rowOf('clerk')).textContent).toContain('50% · acting')
  await screen.findByText('This unit is kept in it and is changed there.')
  expect(screen.queryByRole('button', { name: /assign|add|move/i })).toBeNull()
})

test('a function of another scope is assigned once, though its scope did not take that at first', async () => {
  const selling = element('selling', { kind: 'function' }) as never
  const others = { ...organisation.others, it: { elements: [selling] } }
  const { failNext, refused, stored } = await openUnit('desk', sales, { others })
  const pick = async () => {
    await userEvent.click(await screen.findByRole('button', { name: 'Add a function' }))
    await press(/selling/, 'option')
  }
  const assigned = async () => (await stored('it'))?.model.relations.map(({ targetId }) => targetId)
  failNext()
  await pick()
  await waitFor(() => expect(refused.list()).toHaveLength(1))
  await pick()
  await waitFor(async () => expect(await assigned()).toEqual(['selling']))
  await refused.retry()
  expect(await assigned()).toEqual(['selling'])
})

test('before a unit moves it is said who will manage it, and undo takes the move back', async () => {
  const { model, command, toasts } = await openUnit('desk', sales, organisation)
  const parent = () => model().elements.find(({ id }) => id === 'desk')?.parentId
  await userEvent.click(await screen.findByRole('button', { name: 'north: move the unit' }))
  const dialog = screen.getByRole('dialog')
  await press(/^south/, 'option')
  expect(dialog.textContent).toContain('Now: dee, head in north')
  expect(dialog.textContent).toContain('After: eve, head in south')

  await press('Move')
  await waitFor(() => expect(parent()).toBe('south'))
  expect(toasts.at(-1)?.words).toContain('desk was moved (south)')
  expect(screen.queryByRole('dialog')).toBeNull()
  command('undo')
  expect(parent()).toBe('north')
})

test('a reporting line that would lead in a circle is refused and stays in its form', async () => {
  const toDesk = { scope: 'sales', unit: 'desk', role: 'head' }
  const elements = units.map((unit) =>
    unit.id === 'south'
      ? { ...unit, reportingLines: [{ role: 'head', kind: 'solid' as const, to: toDesk }] }
      : unit,
  )
  const { model } = await openUnit('desk', { ...sales, elements }, organisation)
  const lines = () => model().elements.find(({ id }) => id === 'desk')?.reportingLines
  await userEvent.click(await screen.findByRole('button', { name: 'Add a line' }))
  await press('head', 'option')
  await press('south', 'option')
  await press('Role', 'combobox')
  await press('head', 'option')
  await press('Save')
  expect(screen.getByRole('alert').textContent).toContain('head in desk → head in south')
  expect(lines()).toBeUndefined()

  await press('Kind of line', 'combobox')
  await press(/^Dotted/, 'option')
  await press('Save')
  expect(lines()).toEqual([
    { role: 'head', kind: 'dotted', to: { scope: 'sales', unit: 'south', role: 'head' } },
  ])

  await press('Back to the model')
  expect(lines()).toBeUndefined()
})
