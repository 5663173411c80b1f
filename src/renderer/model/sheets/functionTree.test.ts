import { expect, test } from 'vitest'

import { element } from '../../../../test/drivers/smallRecords.ts'
import type { Element } from '../kinds/element.ts'
import { childrenInOrder, descendantsOf, flatten } from './functionTree.ts'
import { seedSheet } from './seedSheet.ts'
import { moveAmongSiblings, nextOrder } from './siblingMoves.ts'
import { unmappedFunctions } from './unmappedFunctions.ts'

const fn = (id: string, more: object = {}) => element(id, { kind: 'function', ...more }) as Element
const step = (id: string, more: object = {}) => element(id, { kind: 'step', ...more }) as Element
const ids = (elements: readonly Element[]) => elements.map(({ id }) => id)

test('siblings stand in their places, and those without one last', () => {
  const siblings = [fn('a', { order: 2 }), fn('b'), fn('c', { order: 1 }), fn('d', { order: 2 })]
  expect(ids(childrenInOrder(siblings))).toEqual(['c', 'a', 'd', 'b'])
})

test('a walk lists each element before those below it, and ends in a loop', () => {
  const elements = [
    fn('a', { parentId: 'b' }),
    fn('b', { parentId: 'a' }),
    fn('c'),
    fn('d', { parentId: 'c' }),
  ]
  expect(flatten(elements).map(({ element: { id }, depth }) => [id, depth])).toEqual([
    ['c', 0],
    ['d', 1],
  ])
  expect(ids(descendantsOf(elements, 'a'))).toEqual(['b'])
  expect(flatten(elements, 'gone')).toEqual([])
})

test.each([
  ['a', 1, { b: 1, a: 2, c: 3 }],
  ['c', -1, { a: 1, c: 2, b: 3 }],
  ['a', -1, {}],
  ['c', 1, {}],
  ['gone', 1, {}],
])('%s moves by %i among its siblings of one kind', (id, by, orders) => {
  const elements = [fn('a'), step('s'), fn('b'), fn('c')]
  const moved = moveAmongSiblings(elements, id, by)
  expect(Object.fromEntries(moved.map((each) => [each.id, each.order]))).toEqual(orders)
})

test('a new last child gets a place, also the first, but not beside one without', () => {
  const placed = [fn('a', { parentId: 'p', order: 5 }), fn('b', { parentId: 'p', order: 1 })]
  expect(nextOrder(placed, 'function', 'p')).toBe(6)
  expect(nextOrder([...placed, fn('c', { parentId: 'p' })], 'function', 'p')).toBeUndefined()
  expect(nextOrder(placed, 'function')).toBe(1)
})

test('a function is mapped once any part of it went to a scope below', () => {
  const elements = [
    fn('handed'),
    fn('part', { parentId: 'handed' }),
    fn('inner', { parentId: 'part', scopes: ['a'] }),
    fn('taken'),
    fn('copy', { ref: '' }),
    fn('left', { scopes: [] }),
  ]
  expect(ids(unmappedFunctions(elements, new Set(['taken'])))).toEqual(['left'])
})

test('a new sheet draws the only journey, and the functions there are', () => {
  const named = { id: 'sh', name: 'Sheet' }
  const drawn = { journeyId: 'buy', areas: ['sell'] }
  expect(seedSheet([step('buy'), step('pay', { parentId: 'buy' }), fn('sell')], named)).toMatchObject(drawn)
  const unclear = seedSheet([step('buy'), step('return')], named)
  expect(unclear).not.toHaveProperty('journeyId')
  expect(unclear).not.toHaveProperty('areas')
})
