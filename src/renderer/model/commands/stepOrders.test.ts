/*
 * Checks that an order behaves as an immutable value and that its cutting into parts does not
 * show. A plain array, changed in the same way at each step, tells what the order must be. The
 * long order is read as a whole only at the end, so until then the changes work on its parts.
 */
import { expect, test } from 'vitest'

import { fromArrays } from '../kinds/workingModel.ts'
import { joined, placeOf, withId, withoutIds } from './stepOrders.ts'

const EMPTY = fromArrays({ name: '', elements: [], relations: [], diagrams: [] }).order

test('each version of an order stays as it is, whatever follows it', () => {
  const first = withId(EMPTY, 'elements', 'a')
  const second = withId(withId(first, 'elements', 'b'), 'relations', 'r')
  const versions = [
    first,
    second,
    withId(first, 'elements', 'c'),
    withId(second, 'elements', 'd', 1),
    withoutIds(second, 'elements', ['a']),
  ]
  expect(versions.map(({ elements }) => elements.join(''))).toEqual(['a', 'ab', 'ac', 'adb', 'b'])
  expect(joined(second)).toEqual({ ...EMPTY, elements: ['a', 'b'], relations: ['r'] })
})

test('a long order changes at every place as a plain list does', () => {
  let plain = Array.from({ length: 5000 }, (_, at) => `id${at}`)
  let orders = { ...EMPTY, elements: plain as readonly string[] }
  for (let step = 0; step < 1000; step += 1) {
    // The list holds 5000 + step ids here, so step 1 takes place 7919 % 5001 = 2918: the changes
    // jump about and reach different parts.
    const at = (step * 7919) % plain.length
    const gone = plain[at]!
    expect(placeOf(orders, 'elements', gone)).toBe(at)
    const left = plain.toSpliced(at, 1)
    plain = [...left.toSpliced(step, 0, `at${step}`), `last${step}`]
    orders = withoutIds(orders, 'elements', [gone])
    orders = withId(withId(orders, 'elements', `at${step}`, step), 'elements', `last${step}`)
  }
  expect(orders.elements).toEqual(plain)
})
