/*
 * Checks that a help address is written and read by the same rules, with unusable values dropped
 * one by one instead of failing the whole address.
 */
import { expect, test } from 'vitest'

import { type HelpPlace, helpAddress, readHelpAddress } from './helpAddress.ts'

const read = (address: string) => {
  // The base only lets a relative address be parsed; `search` and `hash` keep their leading `?`
  // and `#`.
  const { search, hash } = new URL(address, 'http://app.example/')
  return readHelpAddress(search, hash)
}

test.each<[HelpPlace, string]>([
  [{ language: 'nl', theme: 'dark', section: 'boards' }, 'help/?lang=nl&theme=dark#boards'],
  [{ theme: 'light' }, 'help/?theme=light'],
  [{ section: `b~${'x'.repeat(79)}` }, `help/#b~${'x'.repeat(79)}`],
  [{}, 'help/'],
])('%o is written %s and read back', (place, address) => {
  expect(helpAddress(place)).toBe(address)
  expect(read(address)).toEqual(place)
})

// A section holds one letter or digit and up to 80 more characters, so 81 pass and 82 do not.
test.each(['-boards', 'two words', 'x'.repeat(82), 'line\n'])('%j names no section', (section) => {
  expect(helpAddress({ section })).toBe('help/')
  expect(readHelpAddress('', `#${encodeURIComponent(section)}`)).toEqual({})
})

test.each([
  ['?lang=fr&theme=Dark', '#%', {}],
  ['?lang=de', '#boards%7E2', { language: 'de', section: 'boards~2' }],
])('the query %s with %s reads %o', (query, hash, place) => {
  expect(readHelpAddress(query, hash)).toEqual(place)
})
