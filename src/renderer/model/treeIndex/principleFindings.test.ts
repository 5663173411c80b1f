/*
 * Checks principleFindings on three small scopes: the root, `it` and `sales`. They are indexed
 * once and read twice, first with the default rule that a scope goes by its own principles and
 * those above, then with a rule that lets every scope go by all.
 */
import { expect, test } from 'vitest'

import type { ModelAt } from '../repositories/readScopes.ts'
import { principleFindings } from './principleFindings.ts'
import { indexScopes } from './treeIndex.ts'

const principle = (id: string, number: number, more = {}) => ({
  id,
  number,
  title: id,
  status: 'accepted',
  ...more,
})
const cites = (scope: string, id: string, stance = 'holds', kind = 'decision') => ({
  about: { kind, id: `${kind}-1` },
  principle: { scope, id },
  stance,
})
const scope = (path: string, lists: object) =>
  ({ path, model: { elements: [], relations: [], ...lists } }) as unknown as ModelAt

test('principles that nobody cites, that chafe, or that do not hold where they are cited, are found', () => {
  // Used three times, this just reaches the threshold. The fourth chafing citation comes from a
  // decision and not an observation, so the count stays at 3.
  const chafes = cites('', 'calm', 'chafes', 'observation')
  const index = indexScopes([
    scope('', {
      principles: [principle('calm', 1), principle('unused', 2), principle('old', 3, { mergedInto: 'calm' })],
    }),
    scope('it', { principles: [principle('own', 1)], citations: [cites('it', 'own'), cites('', 'old')] }),
    scope('sales', {
      citations: [chafes, chafes, chafes, cites('', 'calm', 'chafes'), cites('it', 'own'), cites('', 'no')],
    }),
  ])
  // `old` is merged into `calm`, so it gets no finding of its own, but the citation of it does.
  // `own` exists, yet `sales` does not lie within `it`.
  expect(principleFindings(index)).toEqual([
    { key: 'check.principleChafes', scope: '', id: 'calm', name: 'PR-0001 calm', count: 3 },
    { key: 'check.principleUnused', scope: '', id: 'unused', name: 'PR-0002 unused', information: true },
    gone('it', 'PR-0003 old', ['', 'old']),
    gone('sales', 'PR-0001 own', ['it', 'own']),
    gone('sales', 'no', ['', 'no']),
  ])
  const inForce = principleFindings(index, () => true).filter(({ key }) => key === 'check.citationGone')
  expect(inForce.map(({ name }) => name)).toEqual(['PR-0003 old', 'no'])
})

const gone = (at: string, name: string, cited: readonly string[]) => ({
  key: 'check.citationGone',
  scope: at,
  id: 'decision-1',
  name,
  fields: ['decision', 'decision-1', ...cited],
})
