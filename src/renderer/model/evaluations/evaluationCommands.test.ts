import { expect, test } from 'vitest'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { apply } from '../allCommands/applyCommand.ts'
import { plainCommands } from '../commands/plainFamily.ts'
import type { SolutionBuildingBlock } from '../kinds/buildingBlock.ts'
import type { Decision } from '../kinds/decision.ts'
import type { Evaluation } from '../kinds/evaluation.ts'
import { fromArrays } from '../kinds/workingModel.ts'
import { drivenBy, fitOf, percent, ranking } from './blockFit.ts'
import { choicesAccepted, startedEvaluation } from './evaluationCommands.ts'
import { blockOfEvaluationId } from './evaluationId.ts'

const evaluation: Evaluation = {
  ...startedEvaluation({ scope: 'sales/emea', id: 'crm' }, ['shop', 'office']),
  options: ['none', 'own', 'gone', 'buy'],
  coverage: {
    buy: { reach: { level: 4 }, audit: { level: 4 } },
    own: { reach: { level: 4 }, audit: { level: 3 } },
  },
}
const model = fromArrays({
  name: 'Sales',
  elements: [],
  relations: [],
  diagrams: [],
  evaluations: [evaluation],
})
const say = plainCommands('evaluations')

test('a choice lands on the evaluation, and undo takes it back', () => {
  const chosen = landsAndReturns(model, say.update(evaluation.id, { chosen: 'buy', decidedBy: 'adr' }))
  expect(chosen.evaluations?.get('sales.emea~crm')?.chosen).toBe('buy')
})

test.each<{ what: string; patch: object }>([
  { what: 'an option named twice', patch: { options: ['buy', 'buy'] } },
  { what: 'a choice that was not weighed', patch: { chosen: 'other' } },
  { what: 'a level off the scale', patch: { coverage: { buy: { reach: { level: 5 } } } } },
  { what: 'another block', patch: { block: { scope: '', id: 'crm' } } },
  { what: 'a block that is none', patch: { block: 'crm' } },
])('$what is refused', ({ patch }) => {
  expect(apply(model, say.update(evaluation.id, patch))).toEqual({
    ok: false,
    reason: 'command.badEvaluation',
  })
})

test.each([
  ['-~crm', { scope: '', id: 'crm' }],
  ['sales.emea~crm~2', { scope: 'sales/emea', id: 'crm~2' }],
  ['~crm', undefined],
  ['sales~', undefined],
  ['crm', undefined],
])('the id %s tells the block', (id, block) => {
  expect(blockOfEvaluationId(id)).toEqual(block)
})

test('a decision that becomes accepted makes its choice, once', () => {
  const decision = (status: Decision['status'], option = 'buy') =>
    ({ id: 'adr', status, chooses: { evaluation: evaluation.id, option } }) as Decision
  const choices = (before: Decision, after: Decision) =>
    choicesAccepted(new Map([[evaluation.id, evaluation]]), [before], [after])

  expect(choices(decision('reviewing'), decision('accepted'))).toEqual([
    say.update(evaluation.id, { chosen: 'buy', decidedBy: 'adr' }),
  ])
  expect(choices(decision('accepted'), decision('accepted'))).toEqual([])
  expect(choices(decision('reviewing'), decision('accepted', 'other'))).toEqual([])
})

const sbb = (id: string): SolutionBuildingBlock => ({ id, name: id, sort: 'product', status: 'candidate' })
const block = {
  capabilities: [
    { id: 'reach', text: 'Reach' },
    { id: 'audit', text: 'Audit', must: true },
    { id: 'speed', text: 'Speed' },
  ],
  contexts: [
    { id: 'shop', name: 'Shop', needs: { reach: 3, audit: 1 } },
    { id: 'office', name: 'Office', needs: { reach: 3, audit: 2 } },
    { id: 'lab', name: 'Lab', needs: { speed: 4 } },
  ],
  sbbs: ['buy', 'own', 'none'].map(sbb),
} as const

test('a solution fits by what it covers of the needs, and one that misses a must comes last', () => {
  expect(fitOf(block, evaluation, 'own')).toEqual({
    fit: 1,
    failsMust: ['audit'],
    terms: [
      { capability: 'reach', need: 3, coverage: 4, counted: 3 },
      { capability: 'audit', need: 2, coverage: 3, counted: 2 },
    ],
  })
  expect(ranking(block, evaluation).map(({ sbb: { id } }) => id)).toEqual(['buy', 'own', 'none'])
  expect(drivenBy(block, ['shop', 'office'], 'reach')).toEqual(['Shop', 'Office'])
  expect(percent(2 / 3)).toBe(67)
})

test('where nothing is needed there is no fit, and the options keep their order', () => {
  const idle = { ...evaluation, contexts: [] }
  expect(fitOf(block, idle, 'constructor')).toEqual({ failsMust: [], terms: [] })
  expect(ranking(block, idle).map(({ sbb: { id } }) => id)).toEqual(['none', 'own', 'buy'])
})
