import { expect, test } from 'vitest'

import { indexedModel } from '#renderer/model/repositories/indexedModel.ts'
import { organisationAt } from '#renderer/model/treeIndex/organisationAt.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'

import { organisationFacts } from './organisationFacts.ts'

test('a role that has ended is missing in no unit, as the chart says too', () => {
  const model = {
    name: 'Acme',
    relations: [],
    diagrams: [],
    elements: [{ id: 'sales', kind: 'actor', name: 'Sales', lifecycle: 'live', unitTypeId: 'team' }],
    unitTypes: [{ id: 'team', name: 'Team', top: true, within: [], slots: [{ role: 'clerk', min: 2 }] }],
    roles: [{ id: 'clerk', name: 'Clerk', duties: [], until: '2026-06-30' }],
  }
  const index = indexScopes([{ path: '', model: indexedModel(model as never) }])
  const vacantOn = (day: string) =>
    organisationFacts({ at: organisationAt(index), day, personName: () => '' }).vacantIn('sales', 'clerk')
  expect([vacantOn('2026-06-30'), vacantOn('2026-07-01')]).toEqual([2, 0])
})
