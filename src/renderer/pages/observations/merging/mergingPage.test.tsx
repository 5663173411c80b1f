import { screen, waitFor, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { DraftQuestion } from '#renderer/kit/dialogs/DraftQuestion.tsx'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { WorkspacePages } from '#renderer/workspace/pageHosts/WorkspacePages.tsx'
import { cause, observation } from '#test/drivers/analysisRecords.ts'
import { openWorkspace, type WorkspaceOptions } from '#test/drivers/openWorkspace.tsx'

const openRecord = (id: string, model: Partial<StoredModel>, options: WorkspaceOptions = {}) =>
  openWorkspace(model, {
    ...options,
    place: { page: 'observations', id },
    children: (
      <>
        <WorkspacePages />
        <DraftQuestion />
      </>
    ),
  })

/** Steps for now and then stand in the menu of the record. */
async function chooseStep(name: RegExp) {
  const button = screen.queryByRole('button', { name })
  if (button) return userEvent.click(button)
  await userEvent.click((await screen.findAllByRole('button', { name: 'More' })).at(-1)!)
  await userEvent.click(await screen.findByRole('menuitem', { name }))
}

const SEEN = [
  observation('late', { title: 'Late letters', seen: 2 }),
  observation('slow', { number: 2, title: 'Slow letters' }),
]

test('what was noted twice becomes one, with its links, in one step that can be taken back', async () => {
  const { model, command } = await openRecord('late', {
    observations: SEEN,
    causes: [cause('rush', ['slow'])],
  })
  await chooseStep(/^Merge/)
  const page = within(await screen.findByRole('dialog', { name: 'Merge observations' }))
  expect(page.getByRole('button', { name: /^Merge into/ }).getAttribute('aria-disabled')).toBe('true')
  expect(page.getByRole('checkbox', { name: /Late letters/, checked: true })).toBeTruthy()

  await userEvent.click(page.getByRole('checkbox', { name: /Slow letters/ }))
  await userEvent.click(page.getByRole('button', { name: /Slow letters/ }))
  await userEvent.click(page.getByRole('button', { name: /^Merge into OB-0001/ }))
  await waitFor(() => expect(screen.queryByRole('dialog', { name: 'Merge observations' })).toBeNull())
  expect(model().observations).toMatchObject([{ id: 'late', title: 'Slow letters', seen: 3 }, { id: 'slow' }])
  expect(model().causes).toMatchObject([{ explains: [{ id: 'late' }] }])
  command('undo')
  expect(model().observations).toMatchObject([{ title: 'Late letters', seen: 2 }, { id: 'slow' }])
})

test('a record that is left out and picked once more does not take its place back', async () => {
  await openRecord('late', { observations: SEEN })
  await chooseStep(/^Merge/)
  const page = within(await screen.findByRole('dialog', { name: 'Merge observations' }))
  await userEvent.click(page.getByRole('checkbox', { name: /Slow letters/ }))
  await userEvent.click(page.getByRole('button', { name: 'Leave out OB-0001' }))
  await userEvent.click(page.getByRole('checkbox', { name: /Late letters/ }))
  expect(page.getByRole('button', { name: 'Merge into OB-0002' })).toBeTruthy()
})

test('what somebody else removes meanwhile drops out of the merge, and the words stay', async () => {
  const { model, parts, act } = await openRecord('late', {
    observations: [...SEEN, observation('lost', { number: 3, title: 'Lost letters' })],
  })
  await chooseStep(/^Merge/)
  const page = within(await screen.findByRole('dialog', { name: 'Merge observations' }))
  for (const name of [/Slow letters/, /Lost letters/]) {
    await userEvent.click(page.getByRole('checkbox', { name }))
  }
  await userEvent.type(page.getByRole('textbox', { name: /^In a few words/ }), ' again')
  await act(() => parts.session.dispatch({ type: 'observation.remove', id: 'lost' } as never))
  await userEvent.click(page.getByRole('button', { name: /^Merge into/ }))
  await waitFor(() =>
    expect(model().observations).toMatchObject([{ title: 'Late letters again', seen: 3 }, { id: 'slow' }]),
  )
})

test('a record of another scope is taken in there as well, or not at all', async () => {
  const others = { 'sales/shop': { observations: [observation('queue', { title: 'Letters queue' })] } }
  const { model, stored, toasts } = await openRecord('late', { observations: SEEN }, { others })
  await chooseStep(/^Merge/)
  const page = within(await screen.findByRole('dialog', { name: 'Merge observations' }))
  await userEvent.click(page.getByRole('switch', { name: /other scopes/ }))
  await userEvent.click(page.getByRole('checkbox', { name: /Letters queue/ }))
  await userEvent.click(page.getByRole('button', { name: /^Merge into/ }))
  await waitFor(() => expect(screen.queryByRole('dialog', { name: 'Merge observations' })).toBeNull())
  expect(model().observations?.[0]).toMatchObject({ seen: 3 })
  expect((await stored('sales/shop'))?.model.observations).toMatchObject([
    { history: [{ kind: 'merged', id: 'late', scope: 'sales' }] },
  ])
  expect(toasts).toHaveLength(1)
})

test('an observation moves to the scope that it belongs to, and shows first what that cuts', async () => {
  const { model, stored } = await openRecord(
    'late',
    { observations: SEEN, causes: [cause('rush', ['late'], { title: 'Haste' })] },
    { others: { 'sales/shop': {}, ops: {} }, closed: ['ops'] },
  )
  await chooseStep(/^Move/)
  const page = within(await screen.findByRole('dialog', { name: /^Move/ }))
  expect(page.getByText(/Haste/)).toBeTruthy()
  expect(page.getByRole<HTMLInputElement>('radio', { name: /ops/ }).disabled).toBe(true)
  await userEvent.click(page.getByRole('radio', { name: /shop/ }))
  await userEvent.click(page.getByRole('button', { name: /^Move to/ }))
  await waitFor(() => expect(screen.queryByRole('dialog', { name: /^Move/ })).toBeNull())
  expect((await stored('sales/shop'))?.model.observations).toMatchObject([{ id: 'late', seen: 2 }])
  expect(model().observations?.[0]?.history.at(-1)).toMatchObject({ kind: 'moved', scope: 'sales/shop' })
})

test('the record that stays keeps its words, also when it is chosen after some were typed', async () => {
  const { model } = await openWorkspace(
    {
      observations: [
        observation('late', { title: 'Late letters', body: 'Ada waited nine days.' }),
        observation('slow', { number: 2, title: 'Slow letters', body: 'Bo measured twelve days.' }),
      ],
    },
    { place: { page: 'observations', id: 'late' }, children: <WorkspacePages /> },
  )
  await userEvent.click((await screen.findAllByRole('button', { name: 'More' })).at(-1)!)
  await userEvent.click(await screen.findByRole('menuitem', { name: /^Merge/ }))
  const page = within(await screen.findByRole('dialog', { name: 'Merge observations' }))
  await userEvent.click(page.getByRole('checkbox', { name: /Slow letters/ }))
  await userEvent.click(await page.findByRole('textbox', { name: 'Description' }))
  await userEvent.paste(' Twice.')
  await userEvent.click(page.getByRole('radio', { name: /Slow letters/ }))
  await userEvent.click(page.getByRole('button', { name: /^Merge into OB-0002/ }))
  await waitFor(() => expect(screen.queryByRole('dialog', { name: 'Merge observations' })).toBeNull())
  const words = model()
    .observations?.map(({ body }) => body)
    .join()
  expect(words).toContain('Bo measured twelve days.')
  expect(words).toContain('Twice.')
})
