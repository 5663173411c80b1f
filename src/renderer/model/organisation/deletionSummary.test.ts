import { expect, test } from 'vitest'

import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import type { StoredModel } from '../kinds/workingModel.ts'
import {
  deletionSummary,
  describeDeletion,
  needsDeleteConfirmation,
  rolesEndedSentences,
} from './deletionSummary.ts'

const held = (id: string, unitId: string, until?: string) => ({
  id,
  unitId,
  roleId: 'lead',
  person: { person: id },
  ...(until && { until }),
})
const model: StoredModel = {
  name: 'Sales',
  elements: [
    { id: 'team', kind: 'actor', name: 'Team', lifecycle: 'live' },
    { id: 'crm', kind: 'application', name: 'CRM', lifecycle: 'live', ref: 'it' },
  ],
  relations: [
    { id: 'own', type: 'flow', sourceId: 'team', targetId: 'crm' },
    { id: 'other', type: 'flow', sourceId: 'crm', targetId: 'shop' },
    { id: 'away', type: 'flow', sourceId: 'shop', targetId: 'bank' },
  ],
  diagrams: [],
  assignments: [
    ...['ada', 'bob', 'cor', 'dee', 'eva', 'fay', 'gus'].map((id) => held(id, 'team')),
    { ...held('ada', 'team', '2025-01-01'), id: 'ada again' },
    held('ian', 'team', '2024-12-31'),
    held('joe', 'elsewhere'),
  ],
}

test('a deletion is told with all that goes with it', () => {
  const selected = { elementIds: ['team', 'crm', 'team'], connectionIds: ['own'], domainGroups: ['sales'] }
  const summary = deletionSummary(model, selected, '2025-01-01')
  expect(summary).toMatchObject({
    elements: 2,
    connections: 1,
    domainGroups: 1,
    cascadingConnections: 1,
    standIns: 1,
    earlierAssignments: 1,
  })
  expect(describeDeletion(summary, DEFAULT_TRANSLATE)).toMatch(/^2 elements, 1 line and 1 domain group \(1 /)

  const names = { person: (who: { person: string }) => who.person, role: () => 'lead', unit: () => 'Team' }
  const said = rolesEndedSentences(
    summary,
    names,
    (key, values) => `${key} ${values?.['who'] ?? values?.['count']}`,
  )
  expect(said).toEqual([
    ...['ada', 'bob', 'cor', 'dee', 'eva'].map((who) => `deletion.roleEnds ${who}`),
    'deletion.rolesMoreOther 2',
    'deletion.earlierOne 1',
  ])
})

test.each([
  [{ elements: 1, connections: 0, domainGroups: 0 }, false],
  [{ elements: 1, connections: 0, domainGroups: 1 }, true],
  [{ elements: 0, connections: 1, domainGroups: 0 }, true],
  [{ elements: 0, connections: 0, domainGroups: 3 }, false],
])('whether %o has to be confirmed: %s', (summary, asks) => {
  expect(needsDeleteConfirmation(summary)).toBe(asks)
})
