/*
 * Sends values through packed and unpacked and expects them back unchanged, bytes nested in other
 * data included. Messages that are cut short must throw.
 */
import { expect, test } from 'vitest'

import { packed, unpacked } from './messages.ts'

test.each([
  { what: 'plain data', value: { id: 3, args: [null, 'ü', [1.5, false]] } },
  { what: 'bytes', value: [new Uint8Array([1, 2]), { deep: new Uint8Array() }, new Uint8Array([3])] },
  {
    what: 'a name that means something to JavaScript',
    value: JSON.parse('{"__proto__": {"a": 1}}') as unknown,
  },
])('$what comes out as it went in', ({ value }) => {
  // The strict comparison also tells a typed array from a plain one.
  expect(unpacked(packed(value))).toStrictEqual(value)
})

test('an argument left out stays left out', () => {
  const args = unpacked(packed([1, undefined, 2])) as unknown[]
  // A default applies to undefined but not to null, so this fails if the gap comes back as null.
  expect((([, second = 'default']) => second)(args)).toBe('default')
})

test('a message that promises more than it holds is refused', () => {
  const message = packed([new Uint8Array(8)])
  // One byte less is enough to be refused.
  expect(() => unpacked(message.subarray(0, -1))).toThrow('shorter')
  expect(() => unpacked(new Uint8Array([0, 0, 1, 0]))).toThrow('shorter')
})
