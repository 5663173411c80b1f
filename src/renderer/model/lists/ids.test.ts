import { expect, test } from 'vitest'

import { claimKey, idPolicy, slug } from './ids.ts'

test.each([
  ['Order Intake', 'order-intake'],
  ['Café  Été!', 'cafe-ete'],
  ['Ünïcödé', 'unicode'],
  ['Straße', 'stra-e'],
  ['STRAẞE', 'stra-e'],
  [' - ', 'element'],
  [undefined, 'element'],
])('the slug of %j is %s', (name, expected) => {
  expect(slug(name)).toBe(expected)
})

test('a taken key is numbered on and then taken itself', () => {
  const taken = new Set(['a', 'a-2'])
  expect(claimKey('A', taken)).toBe('a-3')
  expect([...taken]).toEqual(['a', 'a-2', 'a-3'])
  expect(claimKey('a'.repeat(300), taken)).toBe('a'.repeat(100))
})

test('an id is never handed out twice, even when its record is gone', () => {
  let inUse = ['order', 'c#1-a']
  const ids = idPolicy(
    () => inUse,
    () => 10,
  )

  expect(ids.element('Order')).toBe('order-2')
  expect(ids.element('Order')).toBe('order-3')
  expect(ids.connection()).toBe('c#2-a')
  expect(ids.connection()).toBe('c#3-a')

  ids.refresh()
  inUse = []
  expect(ids.element('Order')).toBe('order-4')
})
