/*
 * Merges small patches into settings and compares the results, with nulls at two depths and a key
 * that could reach the prototype.
 */
import { expect, test } from 'vitest'

import { patchSettings } from './patchSettings.ts'

test.each([
  { patch: { a: { c: 2 } }, settings: { a: { b: 1, c: 2 } } },
  { patch: { a: null }, settings: {} },
  { patch: { a: 3 }, settings: { a: 3 } },
  { patch: { a: [1] }, settings: { a: [1] } },
  { patch: { a: { b: null }, d: { e: null } }, settings: { a: {}, d: {} } },
])('settings patched with $patch become $settings', ({ patch, settings }) => {
  expect(patchSettings({ a: { b: 1 } }, patch)).toEqual(settings)
})

test('a key that names the prototype is a setting like any other', () => {
  // JSON.parse makes "__proto__" an own key, whereas an object literal would set the prototype and
  // leave the patch without entries.
  const patched = patchSettings({}, JSON.parse('{"__proto__": {"isAdmin": true}}'))
  expect(Object.keys(patched)).toEqual(['__proto__'])
  expect(patched.isAdmin).toBeUndefined()
})
