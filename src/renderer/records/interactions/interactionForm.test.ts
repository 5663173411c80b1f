import { expect, test } from 'vitest'

import type { Relation } from '#renderer/model/kinds/relation.ts'

import { formOf, interactionOf, interactionPatch } from './interactionForm.ts'

const row: Relation = {
  id: 'r',
  type: 'interacts',
  sourceId: 'desk',
  targetId: 'shop',
  mode: 'service',
  validUntil: '2030-01-01',
}

test.each([
  { what: 'nothing', from: 'desk', change: {}, patch: {} },
  {
    what: 'the unit that it was declared with',
    from: 'desk',
    change: { with: 'it' },
    patch: { targetId: 'it' },
  },
  { what: 'the unit that declared it', from: 'shop', change: { with: 'it' }, patch: { sourceId: 'it' } },
  { what: 'its last day', from: 'shop', change: { until: '' }, patch: { validUntil: undefined } },
])('changing $what keeps the direction of an interaction', ({ from, change, patch }) => {
  const form = formOf({ mode: 'edit', from: { id: from, name: from }, row })
  expect(interactionPatch(row, interactionOf({ ...form, ...change }, row.id, from))).toStrictEqual(patch)
})
