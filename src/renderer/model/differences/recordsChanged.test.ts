import { expect, test } from 'vitest'

import { fromArrays, type StoredModel } from '../kinds/workingModel.ts'
import { recordsChanged, SCOPE_RECORD } from './recordsChanged.ts'

const element = (id: string, name = id) => ({ id, kind: 'application', name, lifecycle: 'live' }) as const
const stored: StoredModel = {
  name: 'Acme',
  elements: [element('a'), element('b')],
  relations: [],
  diagrams: [{ id: 'd', kind: 'map', name: 'Map', members: [], geometry: { nodes: [] } }],
}
const model = fromArrays(stored)

test.each<{ change: string; after: Partial<StoredModel>; records: unknown[] }>([
  { change: 'nothing', after: {}, records: [] },
  {
    change: 'nothing but a file that does not read any more',
    after: { unread: { decisions: [{ file: 'decisions/0001-a.md', number: 1 }] } },
    records: [],
  },
  {
    change: 'records added, changed and gone, also while the rest is reordered',
    after: { elements: [element('c'), element('b', 'B')] },
    records: [
      { kind: 'element', id: 'c' },
      { kind: 'element', id: 'b' },
      { kind: 'element', id: 'a' },
    ],
  },
  { change: 'the order alone', after: { elements: stored.elements.toReversed() }, records: [SCOPE_RECORD] },
  {
    change: 'the name of the scope',
    after: { name: 'Other', elements: [element('a')] },
    records: [{ kind: 'element', id: 'b' }, SCOPE_RECORD],
  },
])('$change is told by its records', ({ after, records }) => {
  expect(recordsChanged(model, fromArrays(structuredClone({ ...stored, ...after })))).toEqual(records)
})
