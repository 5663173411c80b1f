/*
 * Stubs the globals that the code under test looks up anew on each call, then checks which
 * browsers count as having storage or a database. A Map stands in for local storage and can refuse
 * writes with a named DOMException.
 */
import { expect, test, vi } from 'vitest'

import { browserDatabase, browserStorage } from './browserStorage.ts'

function storageOf(held: Readonly<Record<string, string>>, refusal?: string) {
  const texts = new Map(Object.entries(held))
  return {
    get length() {
      return texts.size
    },
    key: (at: number) => [...texts.keys()][at] ?? null,
    getItem: (key: string) => texts.get(key) ?? null,
    setItem(key: string, value: string) {
      // Only writes fail, so the probe can still read the length. A quota error with one key held
      // keeps the storage, while the same error at length 0 gives undefined.
      if (refusal) throw new DOMException('no', refusal)
      texts.set(key, value)
    },
    removeItem: (key: string) => void texts.delete(key),
  }
}

test.each([
  { storage: 'storage that takes a text', given: storageOf({ a: '1' }), keys: ['a'] },
  { storage: 'full storage', given: storageOf({ a: '1' }, 'QuotaExceededError'), keys: ['a'] },
  { storage: 'storage without any room', given: storageOf({}, 'QuotaExceededError'), keys: undefined },
  { storage: 'refused storage', given: storageOf({ a: '1' }, 'SecurityError'), keys: undefined },
  { storage: 'no storage', given: undefined, keys: undefined },
])('$storage holds $keys', ({ given, keys }) => {
  vi.stubGlobal('localStorage', given)
  expect(browserStorage()?.keys()).toEqual(keys)
})

test('a browser whose database cannot be reached has none', () => {
  vi.stubGlobal('indexedDB', {})
  expect(browserDatabase()).toBeUndefined()
  // The factory stub from above is still in place, so this supplies the missing half of the pair.
  vi.stubGlobal('IDBKeyRange', {})
  expect(browserDatabase()).toMatchObject({ factory: {}, keyRange: {} })
})
