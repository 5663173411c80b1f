import { screen, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import type { Transition } from '#renderer/model/kinds/transition.ts'
import { newPlan } from '#renderer/model/plans/newPlan.ts'
import { WorkspacePages } from '#renderer/workspace/pageHosts/WorkspacePages.tsx'
import { translator } from '#shared/words/translate.ts'
import { element } from '#test/drivers/openBoard.ts'
import { openWorkspace } from '#test/drivers/openWorkspace.tsx'

const unit = (id: string, parentId?: string) =>
  element(id, 'actor', { unitTypeId: 'team', ...(parentId && { parentId }) })

async function openUnits(given: Pick<Transition, 'moves'> = {}) {
  const drafted = newPlan({ id: 'plan', title: 'Two desks' }, [], translator('en'))
  const plan = { ...drafted, to: '2030-06-01', ...given }
  const workspace = await openWorkspace(
    { elements: [unit('sales'), unit('desk', 'sales'), unit('crew', 'desk')], transitions: [plan] },
    { place: { page: 'plan', id: 'plan', tab: 'units' }, children: <WorkspacePages /> },
  )
  const choose = async (field: string, option: string) => {
    await userEvent.click(await screen.findByRole('combobox', { name: field }))
    await userEvent.click(screen.getByRole('option', { name: option }))
  }
  return { ...workspace, choose, moves: () => workspace.model().transitions?.[0]?.moves }
}

test('a unit moves on a day, never under its own, and is seen before and after', async () => {
  const { choose, moves } = await openUnits()
  await choose('Unit', 'desk')
  await userEvent.click(screen.getByRole('combobox', { name: 'Goes under' }))
  expect(screen.getAllByRole('option').map(({ textContent }) => textContent)).toEqual(['the top', 'sales'])
  await userEvent.keyboard('{Escape}')
  await userEvent.click(screen.getByRole('button', { name: 'Add the move' }))
  expect(moves()).toEqual([{ unitId: 'desk', on: '2030-06-01' }])

  const tree = (name: RegExp) =>
    within(screen.getByRole('heading', { name }).closest('section')!).getAllByRole('list')
  // Before the desk lies two levels deep, and after it only its crew does.
  expect(tree(/^Before/)).toHaveLength(3)
  expect(tree(/^After/)).toHaveLength(2)

  await userEvent.click(screen.getByRole('button', { name: 'Remove the move of desk' }))
  expect(moves()).toBeUndefined()
})

test('a move to a unit that was deleted names no id, and moves nothing', async () => {
  await openUnits({ moves: [{ unitId: 'desk', parentId: 'u-17', on: '2030-06-01' }] })
  await screen.findByRole('heading', { name: /^After/ })
  expect(screen.queryByText(/u-17/)).toBeNull()
  expect(screen.queryByText('moved')).toBeNull()
})
