import { expect, test } from 'vitest'

import type { StoredModel } from '../kinds/workingModel.ts'
import { drawnIn } from './drawnIn.ts'

const element = (id: string, kind: string, more: object = {}) => ({ id, kind, name: id, ...more })
const elements = [
  element('crm', 'application'),
  element('sell', 'function'),
  element('bill', 'function', { parentId: 'sell' }),
  element('buy', 'function'),
  element('visit', 'step'),
  element('pay', 'step', { parentId: 'visit' }),
  element('ops', 'actor', { unitTypeId: 'team' }),
  element('client', 'actor'),
  element('cloud', 'platform'),
]

test.each([
  { kind: 'layer7', more: { members: [{ id: 'crm' }] }, drawn: ['crm'] },
  { kind: 'drawing', more: { drawing: { links: [{ elementId: 'crm' }] } }, drawn: ['crm'] },
  { kind: 'map', drawn: ['sell', 'bill', 'buy'] },
  { kind: 'chart', drawn: ['ops'] },
  { kind: 'of a later version', more: { members: [{ id: 'crm' }] }, drawn: ['crm'] },
  { kind: 'technology', drawn: ['cloud'] },
  { kind: 'sheet', drawn: ['sell', 'bill', 'buy', 'ops', 'client'] },
  {
    kind: 'sheet',
    more: { areas: ['sell'], journeyId: 'visit', showActors: false },
    drawn: ['sell', 'bill', 'visit', 'pay'],
  },
])('a view of kind $kind with $more shows $drawn', ({ kind, more, drawn }) => {
  const model = { elements, diagrams: [{ id: 'd', kind, members: [], ...more }] } as unknown as StoredModel
  expect(elements.map(({ id }) => id).filter((id) => drawnIn(model, id))).toEqual(drawn)
})
