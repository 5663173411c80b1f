/*
 * Drives the component against repositories held in memory: a responsibility is added and then
 * renamed, and the summary and the opened list must tell both. The history is filled before
 * rendering, and the scopes handed to the app come from the tree read after the last write.
 */
import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { summaryOf } from '#renderer/model/repositories/readScopes.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import { AppAround } from '#test/drivers/frameDriver.tsx'
import { addDuty } from '#test/drivers/storeContract.ts'

import { RecordChanges } from './RecordChanges.tsx'

test('a record says who made and changed it, and on request what each change was', async () => {
  const repositories = memoryRepositories()
  const { scopes, history } = repositories
  await ensureScope(scopes, 'sales', { name: 'Sales' })
  await changeScope(scopes, 'sales', () => [addDuty('seller')])
  // Recording after each write gives each its own entry, which the count of 2 below rests on.
  await history.record({})
  await changeScope(scopes, 'sales', () => [
    { type: 'responsibility.update', id: 'seller', patch: { name: 'Sells' } },
  ])
  await history.record({})
  const tree = summaryOf(await scopes.tree())

  render(
    <AppAround options={{ scopes: tree.children, props: { repositories } }}>
      <RecordChanges about={{ kind: 'responsibility', id: 'seller' }} scope="sales" first="added" />
    </AppAround>,
  )
  expect((await screen.findByText(/2 changes/)).textContent).toMatch(/^Added by .* · last changed by /)
  await userEvent.click(screen.getByRole('button', { name: 'Changes' }))
  await screen.findByText(/Created/)
  // Newest first. The oldest entry has no earlier state to be told against, so it reads as
  // created.
  expect(screen.getAllByRole('listitem').map(({ textContent }) => textContent)).toEqual([
    expect.stringContaining('Changed the responsibility “Sells” (name)'),
    expect.stringContaining('Created'),
  ])
})
