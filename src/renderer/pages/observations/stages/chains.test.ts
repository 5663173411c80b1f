/*
 * Checks the way from raw records to the drawn map: `chainsOf` joins them, `mapWindow` cuts the
 * result to a window, and the split functions part observations and solutions for the lists. Most
 * tests share one pair of scopes, the open one with the key '' and `sales` below it, whose records
 * and links are worked out once.
 */
import { expect, test } from 'vitest'

import { analysis, cause, observation, solution } from '#test/drivers/analysisRecords.ts'

import { pictureLinks } from '../analysis/pictureLinks.ts'
import { largeAnalysis } from '../gallery/sampleAnalysis.ts'
import { chainsOf } from './chains.ts'
import { mapWindow } from './mapWindow.ts'
import { splitResults, splitSeen } from './stageSplits.ts'

/**
 * Seen 9, 8, 7, 6, 5 and 4 times, which makes 39 for their chain and fixes their order.
 */
const many = ['a', 'b', 'c', 'd', 'e', 'f'].map((id, at) => observation(id, { seen: 9 - at }))
const here = analysis('', {
  observations: [
    observation('loose'),
    observation('aside', { noted: true }),
    observation('grave', { impact: 'critical' }),
    ...many,
  ],
  causes: [
    cause('long', ['a', 'b', 'c', 'd', 'e', 'f']),
    cause('why', ['grave', { id: 'dig', scope: 'sales', strength: 'weak' }]),
    cause('alone'),
  ],
})
/**
 * The cause `why` of the open scope links to `dig`, which pulls `dig` into a chain there. `x` and
 * `own` touch nothing in the open scope.
 */
const sales = analysis('sales', {
  observations: [observation('x', { impact: 'critical', seen: 99 })],
  causes: [cause('dig'), cause('own', ['x'])],
})
const scopes = [here, sales]
const records = chainsOf(scopes, '')
const links = pictureLinks(scopes, '')
const choice = { limit: 2, opened: new Set<string>() }

// `sales#x` weighs 3 and was seen 99 times, yet comes last, even after `alone` without any
// observation, because touching the open scope counts before weight.
test('links join records to chains, the heaviest first and those that touch the open scope before others', () => {
  expect(records.chains.map(({ id, weight, seen }) => [id, weight, seen])).toEqual([
    ['grave', 3, 1],
    ['a', 1, 39],
    ['alone', 0, 0],
    ['sales#x', 3, 99],
  ])
  expect(records.chains[0]?.keys).toEqual(['grave', 'why', 'sales#dig'])
  expect(records).toMatchObject({ loose: ['loose'], setAside: ['aside'], seen: { here: 9, below: 1 } })
})

// The limit of 2 leaves `grave` and `a`. Chain `a` has six observations, so four are drawn and two
// fold into a card that leads to `long`. The pile counts `loose` but not `aside`.
test('the map draws the first chains, folds a long one and piles up what nobody asked about', () => {
  const window = mapWindow(records, '', choice, links)
  expect(window).toMatchObject({ shownChains: 2, totalChains: 4 })
  expect(window.cards).toEqual([
    { key: 'more:a', kind: 'fold', count: 2, scope: '', to: ['long'], chain: 'a' },
    { key: 'more:pile', kind: 'pile', count: 1, scope: '', to: [] },
  ])
  expect([...window.order.keys()]).toEqual(['grave', 'a', 'b', 'c', 'd', 'more:a', 'more:pile'])
  expect([...window.drawn]).toEqual(['grave', 'why', 'sales#dig', 'a', 'b', 'c', 'd', 'long'])

  const opened = mapWindow(records, '', { limit: 2, opened: new Set(['a']) }, links)
  expect(opened.drawn.has('f')).toBe(true)
})

// A visible set overrides the limit and the folding. Chain `a` shrinks to `f` and `long`, `grave`
// drops out with no key left, and `long` is drawn without a place in the order, since places go to
// observations and cards.
test('what the filters keep is drawn whole, also what was set aside', () => {
  const visible = new Set(['aside', 'f', 'long'])
  const window = mapWindow(records, '', choice, links, visible)
  expect([...window.order.keys()]).toEqual(['f', 'aside'])
  expect(window).toMatchObject({ cards: [], drawn: visible, shownChains: 1, totalChains: 1 })
})

test('a large analysis begins as a small picture of its heaviest chains', () => {
  const large = [largeAnalysis()]
  const { chains, ...rest } = chainsOf(large, '')
  const weights = chains.map(({ weight }) => weight)
  expect(weights).toEqual(weights.toSorted((one, other) => other - one))
  const first = mapWindow({ chains, ...rest }, '', { ...choice, limit: 6 }, pictureLinks(large, ''))
  expect(first.drawn.size + first.cards.length).toBeLessThan(80)
})

test('what was seen is parted by whether somebody asked why, and solutions by whether they helped', () => {
  const split = splitSeen(here.observations, (id) => id === 'grave')
  expect(split.waiting.map(({ id }) => id)).toEqual(['a', 'b', 'c', 'd', 'e', 'f', 'loose'])
  expect([split.explained, split.noted].flat().map(({ id }) => id)).toEqual(['grave', 'aside'])

  const adopted = { state: 'adopted', plan: 'p' } as const
  const solutions = [
    solution('again', ['why'], adopted),
    solution('quiet', ['long'], adopted),
    solution('waits', [], { state: 'adopted' }),
    solution('idea'),
  ]
  // The plan was done on 2026-04-01 and `grave` was seen on 2026-05-01, so `again`, which answers
  // its cause, counts as seen again.
  const plans = [{ id: 'p', status: 'done', doneOn: '2026-04-01', elements: [] } as const]
  const seen = observation('grave', { tone: 'problem', history: [{ date: '2026-05-01', kind: 'seen' }] })
  // Only `grave` remains among the observations, so nothing speaks against `quiet`. `waits` is
  // adopted but names no plan, and `idea` must turn up in none of the three lists.
  const results = splitResults(solutions, { ...here, observations: [seen] }, [], plans)
  expect(results).toMatchObject({
    seenAgain: [{ solution: { id: 'again' }, since: '2026-04-01' }],
    quiet: [{ solution: { id: 'quiet' } }],
    waiting: [{ id: 'waits' }],
  })
})
