import { expect, test } from 'vitest'

import { inSentence, standingAlone, stateInSentence } from './labelForms.ts'
import { detectBrowserLanguage, languageFrom } from './languages.ts'

test.each([
  [['fr-FR', 'de-AT', 'en-US'], 'de'],
  [['NL-be'], 'nl'],
  ['en-GB', 'en'],
  [['fr', 'it'], 'en'],
  [[], 'en'],
])('a browser that prefers %s reads %s', (preferred, language) => {
  expect(detectBrowserLanguage(preferred)).toBe(language)
})

test('only the three codes are languages', () => {
  expect(['nl', 'nl-NL', 'fr', 7, undefined].map(languageFrom)).toEqual(['nl', ...Array(4)])
})

test.each([
  ['en', 'Building block', 'building block'],
  ['en', 'API', 'API'],
  ['nl', 'IJkpunt', 'ijkpunt'],
  ['nl', 'C4-weergave', 'C4-weergave'],
  ['de', 'Baustein', 'Baustein'],
] as const)('in %s “%s” reads “%s” inside a sentence and returns by itself', (language, alone, inside) => {
  expect(inSentence(alone, language)).toBe(inside)
  expect(standingAlone(inside, language)).toBe(alone)
})

test('how something stands begins small in running text, and its nouns stay as they are', () => {
  expect(stateInSentence('In Prüfung')).toBe('in Prüfung')
})
