import { expect, test } from 'vitest'

import { wordCount } from './wordCount.ts'

test.each([
  ['## Key *functions*', 2],
  ['- [x] done – at 99.5 %, e.g. [here](https://a.b/c d)', 5],
  ['| a | b |\n|---|:-:|\n| c | |\n\n---', 3],
  ['one\n```\ntwo three\n```\n> four', 2],
  ['\n', 0],
])('%j counts %i words', (text, count) => {
  expect(wordCount(text)).toBe(count)
})
