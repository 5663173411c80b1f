import { expect, test } from 'vitest'

import { same } from './sameData.ts'

test.each<[one: unknown, other: unknown, isSame: boolean]>([
  [{ a: 1, b: [{ c: 2 }] }, { b: [{ c: 2 }], a: 1 }, true],
  [{ a: 1, b: undefined }, { a: 1 }, true],
  [{ a: undefined }, { b: 1 }, false],
  [{ a: [] }, {}, false],
  [[1, 2], [2, 1], false],
  [[], {}, false],
  [null, undefined, false],
  [new Map([['a', { b: 1 }]]), new Map([['a', { b: 1 }]]), true],
  [new Map([['a', 1]]), new Map([['a', 2]]), false],
  [JSON.parse('{"__proto__": 1}'), {}, false],
])('%j and %j: %s', (one, other, isSame) => {
  expect(same(one, other)).toBe(isSame)
  expect(same(other, one)).toBe(isSame)
})
