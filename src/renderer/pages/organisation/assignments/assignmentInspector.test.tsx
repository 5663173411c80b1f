import { screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { PeopleRegister } from '#renderer/shell/people/usePeopleRegister.ts'

import { WithPeople } from '../../../../../test/drivers/openUnit.tsx'
import { openWorkspace } from '../../../../../test/drivers/openWorkspace.tsx'
import { holds, organisationOf } from '../../../../../test/drivers/organisationOf.ts'
import { AssignmentInspector } from './AssignmentInspector.tsx'

const { units, unitTypes, roles } = organisationOf({
  roles: { head: { manages: true }, clerk: {} },
  unitTypes: { team: { slots: ['head', 'clerk'].map((role) => ({ role, min: 0 })) } },
  units: { north: {}, desk: { parentId: 'north' } },
})
const cor = holds('cor', 'clerk', 'desk', { share: 0.5 })
const sales: Partial<StoredModel> = {
  elements: units,
  assignments: [holds('dee', 'head', 'north'), cor, holds('cor', 'clerk', 'north', { share: 0.75 })],
}
const press = (name: string | RegExp, role = 'button') => userEvent.click(screen.getByRole(role, { name }))

async function openHolder(
  assignmentId: string,
  model = sales,
  others: Readonly<Record<string, Partial<StoredModel>>> = {},
) {
  const people = ['cor', 'dee'].map((id) => ({
    id,
    name: id,
    pseudonym: id,
    kind: 'internal',
    state: 'active',
  }))
  const register = { people, distinct: [], readOnly: false } as unknown as PeopleRegister
  const children = (
    <WithPeople register={register}>
      <AssignmentInspector assignmentId={assignmentId} />
    </WithPeople>
  )
  return openWorkspace(model, { others: { '': { unitTypes, roles }, ...others }, children })
}

test('a holder gets a line of their own in place of the model’s, and goes back to it', async () => {
  const { model } = await openHolder(cor.id)
  const own = () => model().assignments?.find(({ id }) => id === cor.id)?.reportsTo
  expect(screen.getByRole('complementary').textContent).toContain('125% of their time is taken')

  await press('Give them a line of their own')
  await press('To a person', 'radio')
  await press('dee', 'option')
  await press('Save')
  expect(own()).toEqual([
    { kind: 'solid', to: { scope: 'sales', unit: 'north', role: 'head', person: 'dee' } },
  ])
  expect(screen.getByRole('complementary').textContent).toContain('for this person')

  await press('Back to the model')
  expect(own()).toBeUndefined()
})

test('an assignment ends on a last day that does not lie before its first', async () => {
  const later = { ...cor, from: '2030-03-01' }
  const { model } = await openHolder(cor.id, { ...sales, assignments: [later] })
  await press('End…')
  await press('End on this day')
  expect(model().assignments).toEqual([{ ...later, until: '2030-03-01' }])
  expect(screen.queryByRole('button', { name: 'End…' })).toBeNull()
})

test('nothing is saved, and no name lost, while somebody new is written down in place of a holder', async () => {
  await openHolder(cor.id)
  await press('Correct')
  await userEvent.type(screen.getByRole('searchbox'), 'Nadia')
  await press('Add a new person')
  await press('Save')
  expect(screen.getByRole<HTMLInputElement>('textbox', { name: 'Name' }).value).toBe('Nadia')
  expect(screen.getByText('Add this person first, or cancel.')).toBeDefined()
})

test.each([
  { what: 'with its unit', here: {}, there: sales },
  { what: 'for a unit of this one', here: { elements: units }, there: { assignments: [cor] } },
])('what another scope keeps $what is only read here, with the way there', async ({ here, there }) => {
  await openHolder(cor.id, here, { it: there })
  expect(screen.getByRole('complementary').textContent).toContain('Kept in it')
  expect(screen.getByRole('button', { name: 'Open it' })).toBeDefined()
  expect(screen.queryByRole('button', { name: /Correct|End|line of their own/ })).toBeNull()
})
