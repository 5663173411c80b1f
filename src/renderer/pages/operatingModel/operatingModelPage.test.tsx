import { screen, waitFor, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { DraftQuestion } from '#renderer/kit/dialogs/DraftQuestion.tsx'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { WorkspacePages } from '#renderer/workspace/pageHosts/WorkspacePages.tsx'
import type { Place } from '#shared/places/place.ts'
import { openWorkspace } from '#test/drivers/openWorkspace.tsx'
import { holds, organisationOf } from '#test/drivers/organisationOf.ts'

const { unitTypes, roles, units, assignments } = organisationOf({
  unitTypes: {
    team: { name: 'Team', top: true, slots: [{ role: 'lead', min: 1, max: 1 }] },
    desk: {
      name: 'Desk',
      within: ['team'],
      slots: [{ role: 'clerk', min: 1, reportsTo: [{ kind: 'solid', role: 'lead' }] }],
    },
  },
  roles: {
    lead: { name: 'Lead', duties: [{ responsibility: 'swap', raci: 'A', source: 'Sheet' }] },
    clerk: { name: 'Clerk' },
  },
  units: { north: { name: 'North' }, south: { name: 'South', unitTypeId: 'desk', parentId: 'north' } },
  assignments: [holds('Ada', 'lead', 'north')],
})
const MODEL: Partial<StoredModel> = {
  unitTypes,
  roles,
  elements: units,
  assignments,
  responsibilities: [
    { id: 'swap', name: 'Swap a meter', group: 'Meters' },
    { id: 'read', name: 'Read a meter', group: 'Meters' },
  ],
}

async function openOperating(place: Partial<Place> = {}, model = MODEL) {
  const workspace = await openWorkspace(model, {
    path: '',
    place: { page: 'operating', ...place },
    children: (
      <>
        <WorkspacePages />
        <DraftQuestion />
      </>
    ),
  })
  await screen.findByRole('tablist', { name: 'Operating model' })
  const role = (id: string) => workspace.model().roles?.find((each) => each.id === id)
  const type = (id: string) => workspace.model().unitTypes?.find((each) => each.id === id)
  return { ...workspace, role, type }
}

const button = (name: string | RegExp) => screen.findByRole('button', { name })
const press = async (name: string | RegExp) => userEvent.click(await button(name))
const choose = async (field: string | RegExp, option: string) => {
  await userEvent.click(await screen.findByRole('combobox', { name: field }))
  await userEvent.click(await screen.findByRole('option', { name: option }))
}
const reader = () => screen.getByRole('complementary')

test('a first unit type is made, named and given a role', async () => {
  const { model } = await openOperating({}, {})
  await press('New unit type')
  await userEvent.keyboard('Division{Enter}')
  await press('New role')
  await userEvent.keyboard('Head{Enter}')
  await press('Division')
  await press('+ Add a role')
  await userEvent.click(await screen.findByRole('menuitem', { name: 'Head' }))
  const [head] = model().roles!
  expect(head?.name).toBe('Head')
  expect(model().unitTypes).toMatchObject([{ name: 'Division', top: true, slots: [{ role: head!.id }] }])
})

test('that a role manages is said at first sight, as the organisation chart shows nobody without it', async () => {
  const { role } = await openOperating({ tab: 'structure', id: 'clerk' })
  await userEvent.click(await screen.findByRole('checkbox', { name: /^Manages/ }))
  expect(role('clerk')?.manages).toBe(true)
})

test('a reporting line that would close a loop is not written, and says why', async () => {
  const { role, type } = await openOperating({ tab: 'structure', id: 'lead' })
  await press('Change: Solid')
  await choose('Reports to (Solid)', 'Clerk')
  expect((await screen.findByRole('alert')).textContent).toContain('Clerk')
  expect(role('lead')).not.toHaveProperty('reportsTo')

  await press('Desk')
  await press(/^Clerk exactly|^Clerk at least/)
  await press('Back to the role’s line')
  expect(type('desk')?.slots).toEqual([{ role: 'clerk', min: 1 }])
})

test('a letter is set by its key and its source written beside it, and Escape leaves that as it was', async () => {
  const { role } = await openOperating({ tab: 'responsibilities' })
  const cell = (name: RegExp) => screen.getByRole('gridcell', { name })
  await userEvent.click(cell(/^Swap a meter, Lead/))
  await userEvent.keyboard('/')
  expect(role('lead')?.duties).toEqual([
    { responsibility: 'swap', raci: 'A', alsoResponsible: true, source: 'Sheet' },
  ])
  await userEvent.keyboard('s')
  await userEvent.keyboard(' 2{Escape}')
  expect(document.activeElement).toBe(cell(/^Swap a meter, Lead/))
  await userEvent.keyboard('s')
  await userEvent.keyboard(' 3{Enter}')
  expect(role('lead')?.duties[0]?.source).toBe('Sheet 3')
  await userEvent.click(screen.getByRole('button', { name: 'Consulted' }))
  await userEvent.keyboard('{Escape}')
  expect(role('lead')?.duties).toEqual([{ responsibility: 'swap', raci: 'C', source: 'Sheet 3' }])
})

test('a new responsibility takes its letters by the keys as soon as it has a name', async () => {
  const { role } = await openOperating({ tab: 'responsibilities' })
  await press('New responsibility')
  await userEvent.keyboard('Test a meter{Enter}')
  await waitFor(() =>
    expect(document.activeElement?.getAttribute('aria-label')).toMatch(/^Test a meter, Lead/),
  )
  await userEvent.keyboard('r')
  expect(role('lead')?.duties).toHaveLength(2)
})

test('a role that people hold is taken out only after a question that says so, and undo brings it back', async () => {
  const { command, model } = await openOperating({ tab: 'structure', id: 'lead' })
  await press('More')
  await userEvent.click(await screen.findByRole('menuitem', { name: /^Delete/ }))
  const asked = await screen.findByRole('dialog')
  expect(asked.textContent).toContain('North')
  await userEvent.click(within(asked).getByRole('button', { name: 'Delete' }))
  await waitFor(() => expect(screen.queryByRole('complementary')).toBeNull())
  expect(model().unitTypes?.flatMap(({ slots }) => slots)).toEqual([{ role: 'clerk', min: 1 }])
  command('undo')
  expect(model().unitTypes).toEqual(unitTypes)
})

test('a place that somebody fills goes with the one who holds it', async () => {
  const { model, type } = await openOperating({ tab: 'structure', id: 'team' })
  await press(/^Lead exactly/)
  await press('Take Lead out of this type')
  expect(type('team')?.slots).toHaveLength(1)
  await press('Write these moves')
  await waitFor(() => expect(type('team')?.slots).toEqual([]))
  expect(model().assignments).toMatchObject([{ until: expect.any(String) }])
})

test('an empty model starts from a library, under the names that were chosen, and undo empties it again', async () => {
  const { command, model } = await openOperating({}, {})
  await press('Start from a library')
  await userEvent.click(await screen.findByRole('checkbox', { name: 'Scrum Team' }))
  const name = await screen.findByRole('textbox', { name: /Scrum Master/ })
  await userEvent.clear(name)
  await userEvent.type(name, 'Coach')
  await userEvent.click(screen.getByRole('tab', { name: 'SAFe' }))
  await press('Keep writing')
  await press('Bring in 8 entries')
  expect(await button(/^Scrum Team/)).toBeTruthy()
  expect(model().roles?.map((role) => role.name)).toContain('Coach')
  command('undo')
  expect(model().unitTypes ?? []).toEqual([])
})

test('a library says what came in from it, and leads there', async () => {
  const basedOn = { library: 'scrum', entry: 'developer', version: '1', language: 'en' }
  const own = roles.map((role) => (role.id === 'clerk' ? { ...role, basedOn } : role))
  const { frame } = await openOperating({ tab: 'libraries' }, { ...MODEL, roles: own })
  await userEvent.click(await screen.findByText('Scrum'))
  await press('Developer')
  expect(frame.get().place).toMatchObject({ tab: 'roles', id: 'clerk' })
})

test('a unit that reports otherwise goes back to what its role says', async () => {
  const line = { role: 'clerk', kind: 'solid', to: { scope: '', unit: 'north', role: 'lead' } } as const
  const elements = units.map((unit) => ({ ...unit, ...(unit.id === 'south' && { reportingLines: [line] }) }))
  const { model } = await openOperating({ tab: 'exceptions' }, { ...MODEL, elements })
  await userEvent.click(await screen.findByText('South'))
  await press('Back to the default')
  await waitFor(() =>
    expect(model().elements.find(({ id }) => id === 'south')).not.toHaveProperty('reportingLines'),
  )
})

test('a link in the reader opens a record where it is shown, and Escape gives the focus back to it', async () => {
  const { frame } = await openOperating({ tab: 'structure', id: 'lead' })
  await userEvent.click(within(reader()).getByRole('button', { name: 'Swap a meter' }))
  expect(frame.get().place).toMatchObject({ tab: 'responsibilities', id: 'swap' })
  within(reader()).getByRole('button', { name: 'Lead' }).focus()
  await userEvent.keyboard('{Escape}')
  expect(frame.get().place).not.toHaveProperty('id')
  await waitFor(() => expect(document.activeElement?.textContent).toBe('Swap a meter'))
})

test('a description stays while it is written, also when a colleague writes one first', async () => {
  const { act, parts } = await openOperating({ tab: 'structure', id: 'lead' })
  await press('Write a description')
  const box = await screen.findByRole('textbox', { name: 'Description' })
  await userEvent.type(box, 'Leads')
  await act(() =>
    parts.session.dispatch({ type: 'role.update', id: 'lead', patch: { description: 'Theirs' } }),
  )
  expect(await screen.findByRole('textbox', { name: 'Description' })).toHaveProperty('value', 'Leads')
})

test('the keys go on in the role of a unit type that was opened, and back at it after that', async () => {
  await openOperating({ tab: 'structure', id: 'desk' })
  const slot = () => button(/^Clerk at least/)
  const back = () => button('Back to Desk')
  const focused = () => document.activeElement
  ;(await slot()).focus()
  await userEvent.keyboard('{Enter}')
  expect(focused()).toBe(await back())
  await userEvent.keyboard('{Enter}')
  expect(focused()).toBe(await slot())
})

test('whoever reads a role of a unit type never finds another one in its place', async () => {
  const slots = ['lead', 'clerk', 'lead'].map((role) => ({ role, min: 1 }))
  const types = unitTypes.map((type) => (type.id === 'team' ? { ...type, slots } : type))
  const { act, parts } = await openOperating({ tab: 'structure', id: 'team' }, { ...MODEL, unitTypes: types })
  const without = (left: typeof slots) =>
    act(() => parts.session.dispatch({ type: 'unitType.update', id: 'team', patch: { slots: left } }))
  await press(/^Clerk at least/)
  await without(slots.slice(1))
  expect(reader().getAttribute('aria-label')).toBe('Clerk')
  await without(slots.slice(2))
  expect(reader().getAttribute('aria-label')).toBe('Team')
})

test.each([
  { diagrams: [], leads: false },
  { diagrams: [{ id: 'chart', name: 'Chart', kind: 'chart' as const, members: [] }], leads: true },
])('a unit type leads to the chart of its units where there is one: $leads', async ({ diagrams, leads }) => {
  await openOperating({ id: 'team' }, { ...MODEL, diagrams })
  await screen.findByText(/1 unit in the chart/)
  expect(screen.queryByRole('button', { name: /1 unit in the chart/ }) !== null).toBe(leads)
})

test('a responsibility that is led to is read beside the matrix of its group, which stays after it', async () => {
  const bill = { id: 'bill', name: 'Send a bill', group: 'Money' }
  await openOperating({ id: 'bill' }, { ...MODEL, responsibilities: [...MODEL.responsibilities!, bill] })
  const row = () => screen.findByRole('rowheader', { name: /Send a bill/ })
  expect(await row()).toBeTruthy()
  within(reader()).getByRole('button', { name: 'Close' }).focus()
  await userEvent.keyboard('{Escape}')
  await waitFor(() => expect(screen.queryByRole('complementary')).toBeNull())
  expect(await row()).toBeTruthy()
})

test('the line under the matrix follows whether the roles without a part are folded', async () => {
  await openOperating({ tab: 'responsibilities' })
  expect(await screen.findByText(/^1 role has no part here and is folded: Clerk/)).toBeTruthy()
  await userEvent.click(screen.getByRole('columnheader', { name: '+1' }))
  expect(await screen.findByText(/^1 role has no part here: Clerk/)).toBeTruthy()
})

test('a group is moved among the others by a press that names it', async () => {
  const bill = { id: 'bill', name: 'Send a bill', group: 'Money' }
  const { model } = await openOperating(
    { tab: 'responsibilities' },
    { ...MODEL, responsibilities: [...MODEL.responsibilities!, bill] },
  )
  await press('Arrange')
  await press('Move the group Money up')
  const placed = model().responsibilities!.toSorted((a, b) => (a.order ?? 0) - (b.order ?? 0))
  expect(placed[0]?.id).toBe('bill')
})

test('below the organisation its model is only read', async () => {
  await openWorkspace(
    {},
    { others: { '': MODEL }, place: { page: 'operating' }, children: <WorkspacePages /> },
  )
  expect(await button('Open it there')).toBeTruthy()
  expect(await button('Team')).toBeTruthy()
  expect(screen.queryByRole('button', { name: 'New role' })).toBeNull()
})
