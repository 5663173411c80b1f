import { expect, test } from 'vitest'

import { newSolution } from '#renderer/model/analysis/solutions.ts'
import { newAdr } from '#renderer/model/decisions/decisions.ts'
import { startedEvaluation } from '#renderer/model/evaluations/evaluationCommands.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import type { Evaluation } from '#renderer/model/kinds/evaluation.ts'
import { translator } from '#shared/words/translate.ts'

import { openWorkspace } from '../../../../test/drivers/openWorkspace.tsx'
import { type AnalysisActions, useAnalysisActions } from './useAnalysisActions.ts'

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
const solution = {
  ...newSolution({ id: 'so', number: 1, title: 'One log', date, t }),
  decision: 'gone',
  plan: 'gone',
}

async function open(readOnly = false) {
  const drawn: { actions?: AnalysisActions } = {}
  const Probe = () => {
    Object.assign(drawn, { actions: useAnalysisActions() })
    return null
  }
  const records = { decisions: [reviewed], evaluations: [evaluation], solutions: [solution] }
  const workspace = await openWorkspace(records, { readOnly, children: <Probe /> })
  const ask = <Answer,>(does: (actions: AnalysisActions) => Answer) =>
    workspace.act(() => does(drawn.actions!))
  return { ...workspace, ask }
}

const accepted = (held: readonly Decision[]) =>
  held.map((decision) => ({ ...decision, status: 'accepted' as const }))

test('a decision that is accepted and what it chooses are one step', async () => {
  const { ask, command, model, toasts } = await open()
  const lands = await ask(({ onDecisionsChange }) => onDecisionsChange(accepted))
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
])('where $why, a window hears $lands', async ({ readOnly = false, change, lands }) => {
  const { ask, model } = await open(readOnly)
  expect(await ask(({ onDecisionsChange }) => onDecisionsChange(change))).toBe(lands)
  expect(model().decisions).toEqual([reviewed])
})

test('a solution whose decision and plan are gone gets new ones, once', async () => {
  const { ask, model } = await open()
  const decision = await ask(({ onDecideSolution }) => onDecideSolution('so'))
  const plan = await ask(({ onStartSolutionPlan }) => onStartSolutionPlan('so'))
  expect(model()).toMatchObject({
    decisions: [reviewed, { id: decision, number: 5, title: 'One log', status: 'proposed' }],
    transitions: [{ id: plan, number: 1, decisions: [decision] }],
    solutions: [{ decision, plan }],
  })
  const again = await ask((actions) => [actions.onDecideSolution('so'), actions.onStartSolutionPlan('so')])
  expect(again).toEqual([undefined, undefined])
})
