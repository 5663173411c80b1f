import { expect, test } from 'vitest'

import { shownText, storedText } from './storedText.ts'

test.each([
  ['one\r\ntwo\nthree\r', (text: string) => text, 'one\r\ntwo\nthree\r'],
  ['one\r\ntwo\r\nthree\n', (text: string) => text.replace('two', 'a\nb'), 'one\r\na\r\nb\r\nthree\n'],
  ['one\r\n\r\ntwo', (text: string) => text.replace('\n\n', '\n'), 'one\r\ntwo'],
  ['one\r\ntwo', () => '', ''],
  ['one\n', (text: string) => `${text}\n`, 'one\n\n'],
])('in %j only what was written changes', (stored, write, after) => {
  expect(storedText(stored, write(shownText(stored)))).toBe(after)
})
