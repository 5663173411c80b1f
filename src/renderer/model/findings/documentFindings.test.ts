import { expect, test } from 'vitest'

import type { StoredModel } from '../kinds/workingModel.ts'
import { EMPTY_INDEX } from '../treeIndex/treeIndex.ts'
import { indexWithUnread } from '../treeIndex/unreadScopes.ts'
import { documentFindings } from './documentFindings.ts'

test('functions that nobody is handed or does are told, unless a scope that would not read may have them', () => {
  const elements = [{ id: 'sell', kind: 'function', name: 'Sell' }]
  const diagrams = [{ id: 'm', kind: 'map', members: [] }]
  const model = { elements, relations: [], diagrams } as unknown as StoredModel
  const foundWith = (unread: readonly string[]) =>
    documentFindings({
      scope: 'a',
      model,
      index: indexWithUnread(EMPTY_INDEX, unread),
      day: '2030-06-01',
      business: { unmapped: ['sell'], uncovered: ['sell'] },
    })
  const about = { scope: 'a', id: 'sell', name: 'Sell' }
  expect(foundWith([])).toEqual([
    { key: 'check.unmapped', ...about },
    { key: 'check.uncovered', ...about },
  ])
  expect(foundWith(['b'])).toEqual([])
})
