import { expect, test } from 'vitest'

import { translator } from '#shared/words/translate.ts'

import type { SolutionBuildingBlock } from '../kinds/buildingBlock.ts'
import type { Evaluation } from '../kinds/evaluation.ts'
import { comparisonFileName, comparisonTable } from './comparisonTable.ts'
import { startedEvaluation } from './evaluationCommands.ts'
import { readComparison, withCell } from './readComparison.ts'

const solution = (id: string): SolutionBuildingBlock => ({
  id,
  name: id.toUpperCase(),
  sort: 'product',
  status: 'candidate',
})
const block = {
  capabilities: [
    { id: 'order', text: 'Order', must: true as const },
    { id: 'speed', text: 'Speed' },
    { id: '__proto__', text: 'Odd', must: true as const },
  ],
  contexts: [{ id: 'till', name: 'Till', needs: { order: 2, speed: 4 } as const }],
  sbbs: ['kafka', 'files'].map(solution),
}
const evaluation: Evaluation = {
  ...startedEvaluation({ scope: '', id: 'log' }, ['till']),
  options: ['gone', 'kafka', 'files'],
  coverage: {
    kafka: { order: { level: 3, how: 'By design' }, speed: { level: 4 } },
    files: { order: { level: 4 } },
  },
  chosen: 'files',
}

test('what must be covered is covered fully or fails, however little of it is needed', () => {
  const { options, capabilities } = readComparison(block, evaluation)
  expect(options.map(({ sbb, rank, chosen }) => [sbb.id, rank, chosen])).toEqual([
    ['files', 1, true],
    ['kafka', 2, false],
  ])
  expect(capabilities.map(({ need, cells }) => [need, cells.get('kafka')])).toEqual([
    [2, { level: 3, how: 'By design', short: 1, failsMust: true }],
    [4, { level: 4, short: 0, failsMust: false }],
    [0, { level: 0, short: 0, failsMust: false }],
  ])
})

test('a comparison reads as a table, two columns for each option', () => {
  const table = comparisonTable(readComparison(block, evaluation), translator('en'))
  expect(table.map((row) => row.length)).toEqual([7, 7, 7, 7, 7, 7, 7])
  expect(table[2]).toEqual(['Fit here', '', '', '33 %', '', 'fails a must', ''])
  expect(table[4]).toEqual([
    'Order',
    'must',
    '2/4 needed',
    '4/4 fully covered',
    '',
    '3/4 mostly covered, 1 short',
    'By design',
  ])
})

test.each([
  ['Identity & Access', 'Retail Web', 'identity-access-retail-web.csv'],
  ['…', 'Zürich', 'zürich.csv'],
  ['!', '?', 'comparison.csv'],
])('%s in %s is saved as %s', (name, scope, file) => {
  expect(comparisonFileName(name, scope)).toBe(file)
})

test('a rating lands beside those of others, whatever the ids are', () => {
  const odd = withCell(evaluation, '__proto__', 'order', { level: 1, how: ' ' })
  const rated = withCell(odd, 'kafka', '__proto__', { level: 2 })
  expect(Object.keys(rated.coverage)).toEqual(['kafka', 'files', '__proto__'])
  expect(Object.keys(rated.coverage['kafka']!)).toEqual(['order', 'speed', '__proto__'])
})
