import { expect, test } from 'vitest'

import type { Cause } from '#renderer/model/kinds/cause.ts'
import type { Experiment } from '#renderer/model/kinds/experiment.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import { fromArrays, type StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { EMPTY_INDEX } from '#renderer/model/treeIndex/treeIndex.ts'

import { connectAgent } from '../../../../test/drivers/agentDriver.ts'
import { causeLine, experimentLine, observationLine, solutionLine } from './analysisLines.ts'
import { solutionFacts } from './solutionFacts.ts'

const observation = (id: string, number: number, history: object[] = []) =>
  ({ id, number, title: id, date: '2026-01-01', impact: 'major', seen: 1, history }) as unknown as Observation
const cause = (id: string, number: number, explains: object[], more: object = {}) =>
  ({ id, number, title: id, state: 'assumed', explains, ...more }) as unknown as Cause

const slow = observation('slow', 1)
const deep = cause('deep', 4, [{ id: 'shallow', strength: 'strong' }], { root: true })
const shallow = cause('shallow', 2, [
  { id: 'slow', strength: 'weak' },
  { id: 'slow', scope: 'sales/web', strength: 'normal' },
])
const analysis = { observations: [slow], causes: [shallow, deep] }

test('an observation and its causes name each other by their labels', () => {
  expect(observationLine(slow, analysis)).toMatchObject({
    label: 'OB-0001',
    tone: 'neutral',
    causes: [{ label: 'CA-0002', strength: 'weak' }],
  })
  expect(causeLine(shallow, analysis)).toMatchObject({
    root: false,
    explains: [
      { label: 'OB-0001', title: 'slow' },
      { id: 'slow', scope: 'sales/web', strength: 'normal' },
    ],
    explainedBy: [{ label: 'RC-0004' }],
  })
})

test('an observation that went elsewhere says where, and no more of what became of it there', () => {
  const moved = { kind: 'moved', scope: 'care', id: 'x', number: 7, date: '2026-02-01' }
  const merged = { kind: 'merged', scope: 'care', id: 'y', date: '2026-03-01' }
  const lineOf = (...history: object[]) => observationLine(observation('went', 2, history), analysis)
  expect(lineOf(moved, merged)).toMatchObject({ movedTo: 'care', movedToLabel: 'OB-0007' })
  expect(lineOf(moved, merged)).not.toHaveProperty('mergedInto')
  expect(lineOf(merged)).toMatchObject({ mergedInto: 'y', mergedIntoScope: 'care' })
})

test('a solution tells what it still needs, and an experiment how firmly it tests', async () => {
  const solution = {
    id: 'so',
    number: 3,
    title: 'Cache',
    state: 'proven',
    addresses: [{ id: 'deep', strength: 'strong' }],
    validatedWith: [],
    attempts: [],
    decision: 'gone',
    history: [],
  } as unknown as Solution
  const experiment = {
    id: 'ex',
    number: 5,
    title: 'Try',
    outcome: 'confirmed',
    tests: ['so'],
  } as unknown as Experiment
  const model = fromArrays({
    ...analysis,
    solutions: [solution],
    experiments: [experiment],
  } as unknown as StoredModel)
  const { session } = await connectAgent()
  const tree = { ...session.tree, index: () => EMPTY_INDEX }
  const facts = solutionFacts({ scope: 'sales', model, tree })
  expect(solutionLine(solution, facts)).toMatchObject({
    label: 'SO-0003',
    phase: 'proven',
    addresses: [{ label: 'RC-0004', root: true }],
    experiments: [{ label: 'EX-0005' }],
    decision: { id: 'gone' },
    next: { to: 'adopted', open: ['decisionAccepted'] },
    questions: [],
  })
  expect(experimentLine(experiment, facts)).toMatchObject({
    tests: [{ label: 'SO-0003', strength: 'normal' }],
  })
})
