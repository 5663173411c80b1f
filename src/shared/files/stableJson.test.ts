import { expect, test } from 'vitest'

import { stableJson } from './stableJson.ts'

test('keys stand in character order at every depth, lists keep theirs', () => {
  const value = { b: [3, { d: 1, c: null }, 2], a: {}, 9: [], 10: 'a "word"\n' }

  expect(stableJson(value)).toBe(`{
  "10": "a \\"word\\"\\n",
  "9": [],
  "a": {},
  "b": [
    3,
    {
      "c": null,
      "d": 1
    },
    2
  ]
}
`)
})

test.each([
  { what: 'a value that is absent', value: undefined, text: 'null\n' },
  { what: 'a field that is absent', value: { a: undefined }, text: '{}\n' },
  { what: 'an absent value in a list', value: [undefined], text: '[\n  null\n]\n' },
  {
    what: 'a key that could reach the prototype',
    value: JSON.parse('{"__proto__": {"a": 1}}'),
    text: '{\n  "__proto__": {\n    "a": 1\n  }\n}\n',
  },
])('$what is written as plain JSON', ({ value, text }) => {
  expect(stableJson(value)).toBe(text)
})
