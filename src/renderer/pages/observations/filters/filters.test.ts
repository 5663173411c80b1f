/*
 * Runs record building, filtering and saving together on two small scopes, without rendering
 * anything. The records and links are built once, from the same scopes and the same open scope, so
 * that their keys fit each other. The table lays a few changed filters over `NO_FILTERS` and names
 * what must stay visible; the later tests cover counting and saved filters.
 */
import { expect, test } from 'vitest'

import type { ObservationFilters } from '#renderer/shell/preferences/savedFilters.ts'
import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'
import { analysis, cause, experiment, observation, solution } from '#test/drivers/analysisRecords.ts'

import { pictureLinks } from '../analysis/pictureLinks.ts'
import { activeFilters, applyFilters, NO_FILTERS } from './applyFilters.ts'
import { filterRecords } from './filterRecords.ts'
import { describeFilters, recallFilter, saveFilter } from './keptFilters.ts'

/** Two chains that meet in the root: "late" → "rush" → "root" → "calm" → "trial", and "lost" → "root". */
const SALES = analysis('sales', {
  observations: [
    observation('late', { tone: 'problem', about: ['crm'] }),
    observation('lost'),
    observation('old', { archived: true }),
  ],
  causes: [cause('rush', ['late']), cause('root', ['rush', 'lost'], { root: true }), cause('alone')],
  solutions: [solution('calm', ['root'])],
  experiments: [experiment('trial', ['calm'])],
})
const SHOP = analysis('sales/shop', { observations: [observation('queue')] })
const SCOPES = [SALES, SHOP]
/**
 * Only `lost` is one's own here, which is what the `mine` case below relies on.
 */
const RECORDS = filterRecords(SCOPES, 'sales', { named: () => '', isMine: ({ id }) => id === 'lost' })
const LINKS = pictureLinks(SCOPES, 'sales')

/**
 * What both chains share from the point where they meet.
 */
const chain = ['root', 'so:calm', 'ex:trial']
// Hiding `problem` takes away `late` and with it `rush`, which explains nothing else; `root` stays
// because `lost` leads to it too. `alone` explains no observation, so it survives narrowing by
// tone, owner or element, but not a search among observations.
test.each<[string, Partial<ObservationFilters>, readonly string[]]>([
  ['a search keeps the whole chain of what it finds', { search: 'rush' }, ['late', 'rush', ...chain]],
  ['a search among observations keeps what lies behind them', { observations: 'lost' }, ['lost', ...chain]],
  ['two searches narrow together', { observations: 'late', causes: 'alone' }, []],
  [
    'a hidden tone keeps what others lead to as well',
    { tonesOff: ['problem'] },
    ['lost', 'old', ...chain, 'alone', 'sales/shop#queue'],
  ],
  [
    'one’s own observations keep their chain, and causes of their own',
    { mine: true },
    ['lost', ...chain, 'alone'],
  ],
  ['observations can be sought by an element', { about: ['crm'] }, ['late', 'rush', ...chain, 'alone']],
  ['nothing shows of a scope that is off', { scopesOff: ['sales'] }, ['sales/shop#queue']],
])('%s', (_, filters, visible) => {
  const result = applyFilters(RECORDS, LINKS, { ...NO_FILTERS, ...filters })
  expect([...result.visible].toSorted()).toEqual([...visible].toSorted())
  expect(result.filtering).toBe(true)
  // The number of keys is the expected count, so each key in a case has to hold a value that
  // really narrows.
  expect(activeFilters({ ...NO_FILTERS, ...filters }, ['sales', 'sales/shop'])).toBe(
    Object.keys(filters).length,
  )
})

test('what is archived and what tests something is not counted', () => {
  // The seven are `late`, `lost`, `queue`, `rush`, `root`, `alone` and `calm`; `old` is archived
  // and `trial` is an experiment.
  expect(applyFilters(RECORDS, LINKS, NO_FILTERS)).toMatchObject({ filtering: false, shown: 7, total: 7 })
})

test('filters are saved once under a name, and come back without scopes that are gone', () => {
  const first = saveFilter([], ' Mine ', { ...NO_FILTERS, mine: true })
  // The second `Mine` meets the first one, which was saved with spaces around it, and takes its
  // place ahead of `Late`.
  const saved = saveFilter(saveFilter(first, 'Late', NO_FILTERS), 'Mine', {
    ...NO_FILTERS,
    scopesOff: ['sales/shop', 'gone'],
  })
  expect(saved.map(({ name }) => name)).toEqual(['Mine', 'Late'])
  const recalled = recallFilter(saved[0]!, ['sales', 'sales/shop'])
  expect(recalled.scopesOff).toEqual(['sales/shop'])
  expect(describeFilters(recalled, DEFAULT_TRANSLATE)).toContain('1 scope hidden')
  // Checks identity, not just equal content: a blank name hands back the very same list.
  expect(saveFilter(saved, ' ', NO_FILTERS)).toBe(saved)
})
