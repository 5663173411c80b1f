import { expect, test } from 'vitest'

import { changedPart, shownText, storedText } from './storedText.ts'

test.each([
  ['one\r\ntwo\nthree\r', (text: string) => text, 'one\r\ntwo\nthree\r'],
  ['one\r\ntwo\r\nthree\n', (text: string) => text.replace('two', 'a\nb'), 'one\r\na\r\nb\r\nthree\n'],
  ['one\r\n\r\ntwo', (text: string) => text.replace('\n\n', '\n'), 'one\r\ntwo'],
  ['one\r\ntwo', () => '', ''],
  ['one\n', (text: string) => `${text}\n`, 'one\n\n'],
])('in %j only what was written changes', (stored, write, after) => {
  expect(storedText(stored, write(shownText(stored)))).toBe(after)
})

test.each([
  ['a😁', 'a😀 😁', { from: 1, to: 1, words: '😀 ' }],
  ['😀', '\u{10200}', { from: 0, to: 2, words: '\u{10200}' }],
])('what differs between %j and %j is told in whole characters', (before, after, part) => {
  expect(changedPart(before, after)).toEqual(part)
})
