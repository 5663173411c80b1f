import { expect, test } from 'vitest'

import { newAdr } from '#renderer/model/decisions/decisions.ts'
import { startedEvaluation } from '#renderer/model/evaluations/evaluationCommands.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import type { Evaluation } from '#renderer/model/kinds/evaluation.ts'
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
