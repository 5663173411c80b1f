import { fireEvent, screen, waitFor } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { plainCommands } from '#renderer/model/commands/plainFamily.ts'
import type { Citation } from '#renderer/model/kinds/citation.ts'
import type { Principle } from '#renderer/model/kinds/principle.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { WorkspacePages } from '#renderer/workspace/pageHosts/WorkspacePages.tsx'
import { openWorkspace } from '#test/drivers/openWorkspace.tsx'

const aspect = (number: number, text = `Claim ${number}`) =>
  ({ id: `as-${number}-${text}`, number, text, nature: 'design' }) as const
const principle = (id: string, more: Partial<Principle> = {}): Principle => ({
  id,
  number: 1,
  title: `Be ${id}`,
  statement: 'Say it once.',
  aspects: [aspect(1)],
  lastAspect: 1,
  groups: [],
  regime: 'flexible',
  status: 'accepted',
  acceptedOn: '2029-01-01',
  ...more,
})

async function openPrinciples(
  model: Partial<StoredModel>,
  id?: string,
  others: Readonly<Record<string, Partial<StoredModel>>> = {},
) {
  const place = { page: 'principles', ...(id && { id }) }
  const workspace = await openWorkspace(model, { place, others, children: <WorkspacePages /> })
  const held = (wanted: string) => workspace.model().principles?.find((each) => each.id === wanted)
  return { ...workspace, held }
}

const press = async (name: string | RegExp) => userEvent.click(await screen.findByRole('button', { name }))
const write = async (name: string | RegExp, words: string) => {
  await userEvent.click(await screen.findByRole('textbox', { name }))
  await userEvent.paste(words)
}
const rows = () => screen.getAllByRole('row', { hidden: true }).map((row) => row.textContent)

test('a search that finds nothing begins the principle that was missing', async () => {
  const { model } = await openPrinciples({ principles: [principle('old', { status: 'retired' })] })
  await userEvent.type(await screen.findByRole('searchbox'), 'open')
  await press(/^Write “open”/)
  await write(/^Statement/, 'Everybody can read it.')
  await press('Add a part')
  await write(/^What it asks/, 'Readable')
  const group = screen.getByRole('combobox', { name: 'Groups' })
  await userEvent.type(group, 'Da')
  // Another window comes to the front.
  fireEvent.blur(group)
  await userEvent.keyboard('ta')
  await press('Save')
  expect(model().principles).toHaveLength(1)
  await userEvent.keyboard('{Enter}')
  await press('Save')
  await waitFor(() =>
    expect(model().principles?.[1]).toMatchObject({
      title: 'open',
      number: 2,
      status: 'candidate',
      groups: [model().principleGroups?.[0]?.id],
    }),
  )
  expect(model().principleGroups?.map(({ name }) => name)).toEqual(['Data'])
  expect(await screen.findByRole('dialog', { name: 'open' })).toBeTruthy()
})

test('an aspect added by each of two people gets a number of its own, and sharper words a note', async () => {
  const { act, held, parts } = await openPrinciples({ principles: [principle('open')] }, 'open')
  await press('Edit')
  await press('Add a part')
  await write('What it asks PR-0001.2', 'Mine')
  const theirs = { aspects: [aspect(1), aspect(2, 'Theirs')], lastAspect: 2 }
  await act(() =>
    parts.session.dispatch(
      plainCommands('principles').update('open', { ...theirs, sharpened: [{ on: '2029-02-01', note: 'x' }] }),
    ),
  )
  await press('Save')
  await write(/^What is clearer/, 'A second claim')
  await userEvent.click(screen.getAllByRole('button', { name: 'Save' }).at(-1)!)
  await waitFor(() => expect(held('open')?.lastAspect).toBe(3))
  expect(held('open')?.aspects.map(({ number, text }) => [number, text])).toEqual([
    [1, 'Claim 1'],
    [2, 'Theirs'],
    [3, 'Mine'],
  ])
  expect(held('open')?.sharpened).toHaveLength(2)
})

const citation: Citation = {
  id: 'c',
  about: { kind: 'element', id: 'crm' },
  principle: { scope: 'sales', id: 'open' },
  stance: 'supports',
  on: '2029-01-01',
}
test.each([
  { citations: [citation], stays: true },
  { citations: [], stays: false },
])('a principle that another scope cites can’t be deleted: $stays', async ({ citations, stays }) => {
  const { held } = await openPrinciples({ principles: [principle('open')] }, 'open', {
    '': {},
    support: { citations },
  })
  await press('More')
  await userEvent.click(await screen.findByRole('menuitem', { name: /^Delete/ }))
  if (!stays) await press('Delete')
  await waitFor(() => expect(held('open') !== undefined).toBe(stays))
})

test('own principles stand under their groups, those from above after them, retired ones when asked for', async () => {
  const own = [
    principle('late', { number: 2, groups: ['g'] }),
    principle('loose', { number: 1 }),
    principle('gone', { number: 3, status: 'retired' }),
  ]
  await openPrinciples({ principles: own, principleGroups: [{ id: 'g', name: 'Data' }] }, undefined, {
    '': { principles: [principle('above', { regime: 'fixed' })] },
  })
  await screen.findByRole('treegrid')
  expect(rows().map((text) => text?.replace(/PR-\d+/, ''))).toEqual([
    'Data · 1',
    'Be late',
    'Kept in sales · 1',
    'Be loose',
    expect.stringContaining('From '),
    expect.stringContaining('Be above'),
  ])
  await press('Filter')
  await userEvent.click(screen.getByRole('checkbox', { name: /^Retired/ }))
  expect(rows().some((text) => text?.includes('Be gone'))).toBe(true)
})

test('a principle that was merged into another says so, and not that it is kept to', async () => {
  await openWorkspace(
    {
      principles: [principle('open'), principle('clear', { number: 2, regime: 'fixed', mergedInto: 'open' })],
    },
    { place: { page: 'principles', id: 'clear' }, children: <WorkspacePages /> },
  )
  const reader = await screen.findByRole('dialog', { name: /Be clear/ })
  expect(reader.textContent).not.toContain('always kept to')
  expect(reader.textContent).toContain('PR-0001')
})

test('whoever is led to a comment on a principle reads it, and its thread outlasts a question', async () => {
  const about = { kind: 'principle', id: 'open' }
  const said = { id: 'cm', about, by: { person: 'ada' }, at: '2029-01-01T10:00:00Z', body: 'Also at night?' }
  const model = { principles: [principle('open')], comments: [said] }
  await openWorkspace(model, {
    place: { page: 'principles', id: 'open', comment: 'cm' },
    children: <WorkspacePages />,
  })
  await screen.findByText('Also at night?')
  await press('More')
  await userEvent.click(await screen.findByRole('menuitem', { name: /^Delete/ }))
  await press('Cancel')
  expect(screen.getByText('Also at night?')).toBeTruthy()
})
