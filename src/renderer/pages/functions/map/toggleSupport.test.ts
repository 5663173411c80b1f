import { expect, test, vi } from 'vitest'

import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { MapReading } from '#renderer/model/sheets/readMap.ts'

import { toggleSupport } from './toggleSupport.ts'

const OWN: Relation = { id: 'own', type: 'supports', sourceId: 'CRM', targetId: 'Call' }

test.each([
  ['says nothing more of a link of this scope that the session keeps', [OWN], []],
  ['tells of a link that another scope keeps', [], [['map.keptElsewhere', 'info']]],
])('it %s', (_, relations, told) => {
  const notify = vi.fn<(words: string, tone?: string) => void>()
  const reading = {
    rows: [{ element: { id: 'Call', name: 'Call' }, leaf: true }],
    columns: [{ id: 'CRM', name: 'CRM' }],
  } as unknown as MapReading
  const given = {
    records: { relations },
    reading,
    on: {
      ownCoverage: () => ({ supportedBy: ['CRM'], assignedTo: [], coverage: 'covered' as const }),
    },
    day: '2030-01-01',
    actions: { setCoverage: () => false },
    undoLast: () => () => false,
    notify,
    t: (key: string) => key,
  }
  toggleSupport(given, 'Call', 'CRM')
  expect(notify.mock.calls).toEqual(told)
})
