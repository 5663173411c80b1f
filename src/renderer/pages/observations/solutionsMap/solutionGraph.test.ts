/*
 * Checks the lanes, cards and lines that `solutionGraph` makes of one small set of records, and
 * what `litWith` lights in it. The first test takes the short view, the second the whole chain
 * with dropped solutions shown. Two helpers flatten a graph into plain lists, so the expectations
 * read like the map itself.
 */
import { expect, test } from 'vitest'

import { cause, experiment, observation, solution } from '#test/drivers/analysisRecords.ts'

import { litWith, solutionGraph } from './solutionGraph.ts'

/**
 * A chain of three: `root` explains `rush`, and `rush` explains `late`.
 */
const CAUSES = [cause('rush', ['late']), cause('root', ['rush'], { root: true })]
const ANALYSIS = { observations: [observation('late')], causes: CAUSES }
/**
 * One solution for each way through the graph: `try` is still a direction, `stay` has a confirmed
 * experiment, `still` was adopted without any, and `gone` was dropped while it was a direction.
 */
const WORK = {
  solutions: [
    solution('try', ['root'], { state: 'testing' }),
    solution('stay', ['root'], { state: 'proven' }),
    solution('still', ['root'], { state: 'adopted' }),
    solution('gone', ['rush'], { state: 'dropped', droppedFrom: 'shaped' }),
  ],
  experiments: [
    experiment('trial', ['try', 'stay'], { outcome: 'confirmed' }),
    experiment('vain', ['gone'], { outcome: 'refuted' }),
  ],
}
const shown = { wholeChain: false, showDropped: false, below: [] }

/**
 * Cards are listed in the order they were added and not by row, so these tests say nothing about
 * rows.
 */
const lanesOf = ({ nodes, lanes }: ReturnType<typeof solutionGraph>) =>
  lanes.map((kind, lane) => [kind, ...nodes.filter((node) => node.lane === lane).map(({ key }) => key)])
const linesOf = ({ edges }: ReturnType<typeof solutionGraph>) =>
  edges.map(({ from, kind, to }) => `${from} ${kind} ${to}`)

test('a direction that proved itself leaves a trail, and stands again among the changes that stay', () => {
  const graph = solutionGraph(ANALYSIS, WORK, [], shown)
  expect(lanesOf(graph)).toEqual([
    ['causes', 'root'],
    ['directions', 'so:try', 'trail:stay', 'trail:still'],
    ['experiments', 'ex:trial'],
    ['structural', 'so:stay', 'so:still'],
  ])
  expect(linesOf(graph)).toEqual([
    'root addresses so:try',
    'root addresses trail:stay',
    'root addresses trail:still',
    'so:try tests ex:trial',
    'trail:stay tests ex:trial',
    'ex:trial proves so:stay',
    'trail:still became so:still',
  ])
  // Sorted, because the order in which the chain is traced does not matter here.
  expect([...litWith(graph, 'so:still')].toSorted()).toEqual(['root', 'so:still', 'trail:still'])
})

test('the whole chain begins with what was seen, and what was dropped shows when asked for', () => {
  const graph = solutionGraph(ANALYSIS, WORK, [], { ...shown, wholeChain: true, showDropped: true })
  // The slice leaves out the structural lane. `ex:vain` appears only now, since the one solution
  // it tests is drawn only when dropped ones are shown.
  expect(lanesOf(graph).slice(0, 5)).toEqual([
    ['observations', 'late'],
    ['causes', 'rush'],
    ['roots', 'root'],
    ['directions', 'so:try', 'trail:stay', 'trail:still', 'so:gone'],
    ['experiments', 'ex:trial', 'ex:vain'],
  ])
  // Only `rush` is left, which is no root cause, so the last lane of causes must not be called
  // `roots`.
  const plain = { ...ANALYSIS, causes: CAUSES.slice(0, 1) }
  expect(solutionGraph(plain, WORK, [], { ...shown, wholeChain: true }).lanes).not.toContain('roots')
})
