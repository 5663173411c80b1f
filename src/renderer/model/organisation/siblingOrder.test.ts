/*
 * Moves a unit among the siblings of its type and sorts the resulting numbers into commands by
 * scope.
 */
import { expect, test } from 'vitest'

import { organisationOf } from '#test/drivers/organisationOf.ts'

import { movedAmongSiblings, orderSteps, siblingOrder } from './siblingOrder.ts'

const organisation = organisationOf({
  units: {
    top: {},
    a: { parentId: 'top' },
    hidden: { parentId: 'top', name: 'b' },
    c: { parentId: 'top' },
    other: { parentId: 'top', unitTypeId: 'squad' },
  },
})
const isShown = (id: string) => id !== 'hidden'

test('a unit changes sides with the next one that is shown, and all beside it are numbered', () => {
  const order = siblingOrder(organisation, 'c', isShown)!
  expect([order.at, order.shown.length]).toEqual([1, 2])
  // Shown are a and c, since other has a different type. Moving c up puts it before a, and hidden
  // is numbered too although the move passes over it.
  const rows = movedAmongSiblings(order, -1)
  expect(rows).toEqual([
    { id: 'c', order: 1 },
    { id: 'a', order: 2 },
    { id: 'hidden', order: 3 },
  ])
  expect(movedAmongSiblings(order, 1)).toEqual([])
  expect(siblingOrder(organisation, 'other', isShown)).toBeUndefined()

  const steps = orderSteps(rows, (id) => (id === 'a' ? 'sales' : ''))
  expect([...steps!].map(([scope, commands]) => [scope, commands.length])).toEqual([
    ['', 2],
    ['sales', 1],
  ])
  // Where no scope is known for the rows, the answer is undefined rather than an empty map.
  expect(orderSteps(rows, () => undefined)).toBeUndefined()
})
