/*
 * Checks which card a dropped line joins and which side it keeps, with a card box of 100 by 60 and
 * made-up connection states.
 */
import type { FinalConnectionState } from '@xyflow/react'
import { expect, test } from 'vitest'

import { droppedOn } from './connecting.ts'

const card = { id: 'crm', box: { x: 0, y: 0, width: 100, height: 60 } as DOMRect }
const near = (nodeId: string) =>
  ({ isValid: true, toHandle: { nodeId, id: 'left-t' } }) as unknown as FinalConnectionState
const middle = { x: 50, y: 20 }

// The middle (50, 20) is 20 from the top, more than a quarter of the height (15), so no side is
// kept. (95, 30) is 5 from the right, within 25. At (5, 5) top and left tie, and the earlier in
// SIDES wins.
test.each([
  { drop: 'the middle of a card', state: near('crm'), at: middle, joins: { cardId: 'crm' } },
  {
    drop: 'the edge of a card',
    state: near('crm'),
    at: { x: 95, y: 30 },
    joins: { cardId: 'crm', side: 'right' },
  },
  { drop: 'its corner', state: near('crm'), at: { x: 5, y: 5 }, joins: { cardId: 'crm', side: 'top' } },
  { drop: 'a card beside another', state: near('shop'), at: middle, joins: { cardId: 'crm' } },
])('a line that is dropped on $drop joins $joins', ({ state, at, joins }) => {
  expect(droppedOn(state, { screen: at, card, withAlt: false })).toEqual(joins)
})

test('beside a card the nearest handle counts, as it does with Alt held', () => {
  const joins = { cardId: 'crm', side: 'left' }
  expect(droppedOn(near('crm'), { screen: middle, card, withAlt: true })).toEqual(joins)
  expect(droppedOn(near('crm'), { screen: middle, card: undefined, withAlt: false })).toEqual(joins)
  const nothing = { isValid: null, toHandle: null }
  expect(droppedOn(nothing, { screen: middle, card: undefined, withAlt: false })).toBeUndefined()
})
