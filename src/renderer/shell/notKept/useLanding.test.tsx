import { fireEvent, render, screen, waitFor } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'

import { writeRefusals } from '#renderer/model/refusedWrites/refusedWrites.ts'
import { ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import { watchRepositories } from '#renderer/model/repositories/watchRepositories.ts'
import { writeIn } from '#renderer/model/repositories/writeInScope.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import { ShellError } from '#shared/words/shellError.ts'
import { AppAround } from '#test/drivers/frameDriver.tsx'
import { addDuty } from '#test/drivers/storeContract.ts'

import { useLanding } from './useLanding.ts'

/** A form that adds a duty, over a store that fails so many times first. */
async function openForm(failures: number) {
  const kept = memoryRepositories()
  await ensureScope(kept.scopes, 'sales', { name: 'Sales' })
  const apply = vi.spyOn(kept.scopes, 'apply')
  for (let left = failures; left > 0; left -= 1) {
    apply.mockRejectedValueOnce(new ShellError('shell.folderUnavailable'))
  }
  const refusals = writeRefusals(
    () => {},
    () => {},
  )
  const { scopes } = watchRepositories(kept, refusals)
  let made = 0

  function Form({ onDone }: { readonly onDone: () => void }) {
    const { land, letGo, error } = useLanding()
    const change = () =>
      writeIn({ scopes, writable: () => true }, 'sales', () => [addDuty(`duty-${(made += 1)}`)])
    return (
      <>
        <button onClick={() => land(() => change().then(({ ok }) => ok), onDone)}>Create</button>
        <button onClick={onDone}>Cancel</button>
        <button onClick={letGo}>Use another</button>
        {error && <p role="alert">{error}</p>}
      </>
    )
  }
  function Screen() {
    const [isOpen, open] = useState(true)
    return isOpen ? <Form onDone={() => open(false)} /> : <p>Closed</p>
  }
  render(
    <AppAround options={{ parts: { refusals } }}>
      <Screen />
    </AppAround>,
  )
  return {
    refusals,
    duties: async () => (await readScope(kept.scopes, 'sales'))!.model.responsibilities ?? [],
  }
}
const press = (name: string) => userEvent.click(screen.getByRole('button', { name }))

test.each([
  { ends: 'the form itself lands', failures: 1, next: 'Create' },
  { ends: 'the form lands after several failures', failures: 3, next: 'Create' },
  { ends: 'the refused write is tried again', failures: 1, next: 'Try again' },
  { ends: 'the form was closed, and the refused write is tried again', failures: 1, next: 'Cancel' },
])('a change that failed is made once when $ends', async ({ failures, next }) => {
  const { refusals, duties } = await openForm(failures)
  for (let tries = 1; tries <= failures; tries += 1) {
    await press('Create')
    await screen.findByRole('alert')
    await waitFor(() => expect(refusals.list()).toHaveLength(1))
  }
  if (next !== 'Try again') await press(next)
  if (next !== 'Create') await refusals.retry()

  await screen.findByText('Closed')
  expect(refusals.list()).toEqual([])
  await refusals.retry()
  expect(await duties()).toHaveLength(1)
})

test.each([
  { order: 'before', isFormFirst: true },
  { order: 'after', isFormFirst: false },
])(
  'a change that failed is made once when its form is sent again just $order all that waits',
  async ({ isFormFirst }) => {
    const { refusals, duties } = await openForm(1)
    await press('Create')
    await screen.findByRole('alert')
    const sendForm = () => fireEvent.click(screen.getByRole('button', { name: 'Create' }))
    if (isFormFirst) sendForm()
    const sent = refusals.retry()
    if (!isFormFirst) sendForm()
    expect(await sent).toBe(true)
    await screen.findByText('Closed')
    expect(await duties()).toHaveLength(1)
  },
)

test('a change that failed is not made any more once something else was chosen in its place', async () => {
  const { refusals, duties } = await openForm(1)
  await press('Create')
  await waitFor(() => expect(refusals.list()).toHaveLength(1))
  await press('Use another')
  await refusals.retry()
  expect([refusals.list(), await duties()]).toEqual([[], []])
})
