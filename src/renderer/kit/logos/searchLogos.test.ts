/*
 * Checks the search and the registration of packs against the real catalogue. The tests share that
 * catalogue, and a pack once registered stays in it for those that follow.
 */
import { expect, test } from 'vitest'

import { translator } from '#shared/words/translate.ts'

import { LOGO_CATEGORIES, LOGO_ENTRIES, logoCategoryLabel, registerLogoPack } from './logoCatalogue.ts'
import { RAIL_PACK } from './railPack.ts'
import { searchLogos } from './searchLogos.ts'

const found = (query: string, language: 'nl' | 'en' = 'en') =>
  searchLogos(query, undefined, translator(language)).map(({ key }) => key)

test('a pack is added behind all others, once', () => {
  registerLogoPack(RAIL_PACK)
  const { length } = LOGO_ENTRIES
  registerLogoPack(RAIL_PACK)
  expect(LOGO_ENTRIES).toHaveLength(length)
  expect(LOGO_CATEGORIES.at(-1)?.key).toBe('rail')
  expect(new Set(LOGO_ENTRIES.map(({ key }) => key)).size).toBe(length)
  // A query of white space alone holds no word to look for, so each logo matches.
  expect(found('  ')).toHaveLength(length)
})

test.each([
  { query: 'sql db', finds: ['database', 'vendor-mongodb'] },
  { query: 'WÁREHOUSE', finds: ['data-warehouse', 'vendor-snowflake', 'vendor-bigquery'] },
  { query: 'nothing like it', finds: [] },
])('every word of “$query” is looked for, also inside longer words', ({ query, finds }) => {
  expect(found(query)).toEqual(finds)
})

test('a category is found by its heading in the person’s language and in English', () => {
  // Lets this test run by itself; after the first one it adds nothing.
  registerLogoPack(RAIL_PACK)
  expect(found('spoor wissel', 'nl')).toEqual(['rail-points'])
  // `rail` matches the English heading although the person reads Dutch.
  expect(found('rail wissel', 'nl')).toEqual(['rail-points'])
  expect(logoCategoryLabel('uploaded')).toBe('uploaded')
})
