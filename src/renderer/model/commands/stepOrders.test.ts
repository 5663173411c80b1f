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
  for (let step = 0; step < 3000; step += 1) {
    const at = (step * 7919) % plain.length
    if (step % 3 === 0) {
      const id = plain[at]!
      expect(placeOf(orders, 'elements', id)).toBe(at)
      plain = plain.toSpliced(at, 1)
      orders = withoutIds(orders, 'elements', [id])
    } else {
      const place = step % 3 === 1 ? at : undefined
      plain = plain.toSpliced(place ?? plain.length, 0, `new${step}`)
      orders = withId(orders, 'elements', `new${step}`, place)
    }
  }
  expect(orders.elements).toEqual(plain)
})
