import { expect, test } from 'vitest'

import { matchesQuery, matchesStems, stemOf } from './searchStems.ts'

test.each([
  ['nl', 'Bomen', 'bom'],
  ['nl', 'boom', 'bom'],
  ['nl', 'bakken', 'bak'],
  ['nl', 'bepalingen', 'bepal'],
  ['nl', 'is', 'is'],
  ['de', 'Bestellungen', 'bestell'],
  ['de', 'Bestellung', 'bestell'],
  ['de', 'Räume', 'raum'],
] as const)('in %s the stem of %s is %s', (language, word, stem) => {
  expect(stemOf(word, language)).toBe(stem)
})

test('every word of a query must be found, without regard to capitals and accents', () => {
  expect(matchesQuery('cafe  ORDER', ['Order intake', undefined, '', 'Café'])).toBe(true)
  expect(matchesQuery('cafe order', ['Café'])).toBe(false)
  expect(matchesQuery('STRASSE', ['Straßen'])).toBe(true)
  expect(matchesQuery('  ', [])).toBe(true)
})

test('stems find a word in another form, inside a longer word too', () => {
  expect(matchesStems('bomen kap', ['Boomkapvergunning', undefined], 'nl')).toBe(true)
  expect(matchesStems('bomen huis', ['Boomkapvergunning'], 'nl')).toBe(false)
  expect(matchesStems(' ', [], 'de')).toBe(true)
})
