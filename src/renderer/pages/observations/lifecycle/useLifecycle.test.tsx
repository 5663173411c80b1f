import { screen, waitFor } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { DraftQuestion } from '#renderer/kit/dialogs/DraftQuestion.tsx'
import { removeObservation } from '#renderer/model/analysis/observations.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { cause, experiment, observation, solution } from '#test/drivers/analysisRecords.ts'
import { InApp } from '#test/drivers/frameDriver.tsx'
import { openScope } from '#test/drivers/scopeDriver.tsx'

import { type Commit, type CommitBelow, commitWork } from '../commitWork.ts'
import type { Lifecycle } from '../readers/readerContext.ts'
import { useLifecycle } from './useLifecycle.tsx'

const TODAY = '2026-04-02'

async function openRecords(model: Partial<StoredModel>, changeBelow?: CommitBelow) {
  const refused = vi.fn<(key: string) => void>()
  const held: { lifecycle?: Lifecycle; commit?: Commit } = {}
  function Records() {
    const session = useScopeSession()
    const { solutions = [], experiments = [] } = session.model
    const commit: Commit = (change) => commitWork(session, change, refused)
    const work = { solutions, experiments }
    const { dialogs, ...lifecycle } = useLifecycle({
      work,
      commit,
      changeBelow,
      today: TODAY,
      nameOf: String,
    })
    Object.assign(held, { lifecycle, commit })
    return (
      <InApp>
        {dialogs}
        <DraftQuestion />
      </InApp>
    )
  }
  const scope = await openScope({ model, children: <Records /> })
  return {
    scope,
    refused,
    act: (does: (lifecycle: Lifecycle) => void) => scope.act(() => does(held.lifecycle!)),
    commit: (change: Parameters<Commit>[0]) => scope.act(() => held.commit!(change)),
  }
}

const press = (name: string | RegExp) => userEvent.click(screen.getByRole('button', { name }))
const late = observation('late')

test('an observation seen again counts once more, and only on a day that can be', async () => {
  const { scope, act } = await openRecords({ observations: [late] })
  await act(({ seeAgain }) => seeAgain(late))
  const day = screen.getByLabelText(/Day/)
  await userEvent.clear(day)
  await userEvent.type(day, '2026-04-09')
  await press('Seen again')
  expect(scope.session.current().observations).toEqual([late])

  await userEvent.clear(day)
  await userEvent.type(day, '2026-04-01')
  await press('Seen again')
  expect(scope.session.current().observations).toMatchObject([{ seen: 2, history: [{ date: '2026-04-01' }] }])
  expect(screen.queryByRole('dialog')).toBeNull()
})

test('what was typed stays while a change is refused, and asks before it goes', async () => {
  const { scope, act, refused } = await openRecords({ causes: [cause('haste')] })
  await act(({ verify }) => verify(cause('haste')))
  await userEvent.type(screen.getByRole('textbox'), 'Ada saw it')
  scope.dispatch({ type: 'cause.remove', id: 'haste' })
  await press('Mark as verified')
  expect(refused).toHaveBeenCalledWith('command.gone')
  expect(screen.getByRole<HTMLTextAreaElement>('textbox').value).toBe('Ada saw it')

  await press('Cancel')
  expect(screen.getAllByRole('dialog', { hidden: true })).toHaveLength(2)
  await press('Leave without saving')
  expect(screen.queryByRole('dialog')).toBeNull()
})

test('a change below keeps its dialog until it has landed', async () => {
  const landings: ((answer: { ok: true }) => void)[] = []
  const below: CommitBelow = () => new Promise((resolve) => void landings.push(resolve))
  const { act } = await openRecords({}, below)
  await act(({ seeAgain }) => seeAgain(late, 'sales/shop'))
  await press('Seen again')
  expect(screen.queryByRole('dialog')).not.toBeNull()
  landings[0]!({ ok: true })
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull())
})

test('a reopened experiment names the solutions that lose their proof', async () => {
  const trial = experiment('e', ['s'], { outcome: 'confirmed', from: TODAY, to: TODAY, result: 'Yes' })
  const { scope, act } = await openRecords({
    experiments: [trial],
    solutions: [solution('s', [], { number: 12, state: 'proven' })],
  })
  await act(({ moveExperiment }) => moveExperiment(trial, 'running'))
  expect(screen.queryByText(/SO-0012/)).not.toBeNull()
  await press('Reopen')
  const [reopened] = scope.session.current().experiments ?? []
  expect(reopened).toMatchObject({ outcome: 'running', result: 'Yes' })
  expect(reopened).not.toHaveProperty('to')
})

test('what was said about a record goes with it, in one step', async () => {
  const comment = {
    id: 'c',
    about: { kind: 'observation', id: 'late' },
    at: TODAY,
    body: 'Hm',
    by: {},
  } as never
  const { scope, commit } = await openRecords({ observations: [late], comments: [comment] })
  expect(
    await commit(({ observations, causes }) => removeObservation({ observations, causes }, 'late')),
  ).toBe(true)
  const { observations, comments } = scope.session.current()
  expect([observations, comments]).toEqual([undefined, undefined])
  scope.undo()
  expect(scope.session.current()).toMatchObject({ observations: [late], comments: [comment] })
})
