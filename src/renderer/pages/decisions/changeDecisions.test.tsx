import { screen, waitFor } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { newAdr } from '#renderer/model/decisions/decisions.ts'
import { startedEvaluation } from '#renderer/model/evaluations/evaluationCommands.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import type { Evaluation } from '#renderer/model/kinds/evaluation.ts'
import { WorkspacePages } from '#renderer/workspace/pageHosts/WorkspacePages.tsx'
import { translator } from '#shared/words/translate.ts'
import { openWorkspace } from '#test/drivers/openWorkspace.tsx'

import { changeDecisions } from './changeDecisions.ts'

const t = translator('en')
const date = '2026-01-01'
const evaluation: Evaluation = {
  ...startedEvaluation({ scope: '', id: 'log' }, []),
  options: ['kafka'],
}
const reviewed: Decision = {
  ...newAdr({ id: 'adr', number: 4, title: 'Buy the log', date, t }),
  status: 'reviewing',
  chooses: { evaluation: evaluation.id, option: 'kafka' },
}

async function open(readOnly = false) {
  const records = { decisions: [reviewed], evaluations: [evaluation] }
  const workspace = await openWorkspace(records, { readOnly, children: null })
  const change = (to: Parameters<typeof changeDecisions>[1]) =>
    workspace.act(() => changeDecisions(workspace.parts.session, to))
  return { ...workspace, change }
}

const accepted = (held: readonly Decision[]) =>
  held.map((decision) => ({ ...decision, status: 'accepted' as const }))

test('a decision that is accepted and what it chooses are one step', async () => {
  const { change, command, model, toasts } = await open()
  const lands = await change(accepted)
  expect([lands, toasts]).toEqual([true, []])
  expect(model()).toMatchObject({
    decisions: [{ status: 'accepted' }],
    evaluations: [{ chosen: 'kafka', decidedBy: 'adr' }],
  })
  command('undo')
  expect(model()).toMatchObject({ decisions: [{ status: 'reviewing' }], evaluations: [evaluation] })
  expect(model().evaluations?.[0]).not.toHaveProperty('chosen')
})

test.each([
  { why: 'the scope may only be read', readOnly: true, change: accepted, lands: false },
  { why: 'the change can no longer be made', change: () => undefined, lands: false },
  { why: 'nothing differs', change: (held: readonly Decision[]) => held, lands: true },
])('where $why, a window hears $lands', async ({ readOnly = false, change: to, lands }) => {
  const { change, model } = await open(readOnly)
  expect(await change(to)).toBe(lands)
  expect(model().decisions).toEqual([reviewed])
})

test('whoever was named as the proposer by mistake can be taken away', async () => {
  const decision = newAdr({ id: 'a', number: 1, title: 'Store', date: '2029-01-01', t })
  const { model } = await openWorkspace(
    { decisions: [{ ...decision, proposedBy: 'Mira' }] },
    { place: { page: 'decisions', id: 'a' }, children: <WorkspacePages /> },
  )
  await userEvent.click(await screen.findByRole('button', { name: 'Edit' }))
  await userEvent.clear(await screen.findByRole('combobox', { name: t('adr.proposedBy') }))
  await userEvent.click(await screen.findByRole('textbox', { name: 'Title' }))
  await userEvent.click(screen.getByRole('button', { name: 'Save' }))
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Save' })).toBeNull())
  expect(model().decisions).toMatchObject([{ id: 'a', title: 'Store' }])
  expect(model().decisions?.[0]?.proposedBy).toBeUndefined()
})

test('words before the first heading can be changed, and the heading stays one', async () => {
  const body = `Begun in May.\n\n## ${t('adr.tplContext')}\n\nMeters send too much.\n`
  const decision = { ...newAdr({ id: 'a', number: 1, title: 'Store', date: '2029-01-01', t }), body }
  const { model } = await openWorkspace(
    { decisions: [decision] },
    { place: { page: 'decisions', id: 'a' }, children: <WorkspacePages /> },
  )
  await userEvent.click(await screen.findByRole('button', { name: 'Edit' }))
  await userEvent.click(await screen.findByRole('textbox', { name: t('adr.sectionBefore') }))
  await userEvent.paste(' Soon.')
  await userEvent.click(screen.getByRole('button', { name: 'Save' }))
  await waitFor(() => expect(model().decisions?.[0]?.body).toContain('Soon.'))
  expect(model().decisions?.[0]?.body.split('\n')).toContain(`## ${t('adr.tplContext')}`)
})
