/*
 * Checks which groups each stage lists, in what order their records stand, and how hidden rows are
 * counted. The tests share one scope with records in many states, one scope below it and a view
 * that lets everything through; single tests override parts of that view.
 */
import { expect, test } from 'vitest'

import { analysis, cause, experiment, observation, solution } from '#test/drivers/analysisRecords.ts'

import { keyOf } from '../readers/selectedRecord.ts'
import { hiddenRows, rowsShown, stageGroups, type StageView } from './stageGroups.ts'

/**
 * Shared by the `merged` and the `moved` observation, which differ in the kind of their history
 * entry.
 */
const away = { date: '2026-03-02', id: 'other' }
const own = analysis('sales', {
  observations: [
    observation('minor'),
    observation('often', { seen: 3 }),
    observation('critical', { impact: 'critical' }),
    observation('bright', { tone: 'bright' }),
    observation('explained'),
    observation('noted', { noted: true }),
    observation('merged', { archived: true, history: [{ ...away, kind: 'merged' }] }),
    observation('moved', { history: [{ ...away, kind: 'moved', scope: 'shop' }] }),
    observation('old', { archived: true }),
  ],
  causes: [cause('why', ['explained']), cause('deep', ['why'], { root: true }), cause('open')],
  solutions: [
    solution('idea'),
    solution('proven', [], { state: 'proven' }),
    solution('dropped', [], { state: 'dropped' }),
  ],
  experiments: [experiment('first', []), experiment('last', [], { number: 2 })],
})
const below = [analysis('sales/shop', { observations: [observation('far')], causes: [cause('farther')] })]

const view: StageView = {
  own,
  plans: [],
  below,
  showsBelow: true,
  isExplained: (id) => id === 'explained',
  openEnds: new Set(['open']),
  shows: () => true,
  showMerged: false,
  showArchived: false,
}
/**
 * Reduces groups to the keys of their records. The order of records is compared, the order of the
 * groups is not.
 */
const listed = (...given: Parameters<typeof stageGroups>) =>
  Object.fromEntries(stageGroups(...given).map(({ id, records }) => [id, records.map(keyOf)]))

// `bright` stands before `critical` because tone is compared ahead of impact. Then impact puts
// `critical` before `often`, and three sightings put `often` before `minor`.
test('what was seen is listed by what still has to be asked, the heaviest first', () => {
  const groups = {
    waiting: ['bright', 'critical', 'often', 'minor'],
    explained: ['explained'],
    noted: ['noted'],
    'below:sales/shop': ['sales/shop#far'],
  }
  expect(listed('register', view)).toEqual(groups)
  // `merged` is archived as well but appears once, under merged, beside the one that moved away.
  // Only `old` is left for the archived group.
  expect(listed('register', { ...view, showMerged: true, showArchived: true })).toEqual({
    ...groups,
    merged: ['merged', 'moved'],
    archived: ['old'],
  })
})

test.each([
  {
    stage: 'analysis',
    groups: {
      openEnds: ['open'],
      causes: ['why'],
      roots: ['deep'],
      'below:sales/shop': ['sales/shop#farther'],
    },
  },
  {
    stage: 'solutions',
    groups: {
      noSolution: ['deep'],
      solutions: ['so:idea', 'so:proven'],
      experiments: ['ex:last', 'ex:first'],
    },
  },
  { stage: 'results', groups: {} },
] as const)('the stage of $stage has its own groups', ({ stage, groups }) => {
  // `deep` is a root cause without a solution, so it appears in two stages. `dropped` stays out
  // while archived records are hidden, and the results are empty because groups without records
  // are left out.
  expect(listed(stage, view)).toEqual(groups)
})

test('what filters and the switch for scopes below hide is counted', () => {
  expect(hiddenRows('register', view)).toBe(0)
  // Two rows go missing: `minor` by the filter and `sales/shop#far` by the switch. `rowsShown`
  // keeps the switch as it is in both counts, so it gives 6 in total, 5 shown and a difference of
  // 1.
  const looked = { ...view, showsBelow: false, shows: (key: string) => key !== 'minor' }
  expect(hiddenRows('register', looked)).toBe(2)
  const { total, count } = rowsShown('register', looked)
  expect(total - count).toBe(1)
})
