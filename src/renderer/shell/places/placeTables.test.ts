/*
 * Checks the place tables against the known pages, tabs and words, so that a mistyped key fails
 * here.
 */
import { expect, test } from 'vitest'

import { isPage, isPageTab } from '#shared/places/pages.ts'
import { WORDS } from '#shared/words/wordTables.ts'

import { FOUND_PLACES, MORE_PLACES, ORGANISATION_PLACES, SCOPE_PLACES } from './placeTables.ts'

test('every place that the bars and the tree offer has a page and a word', () => {
  const places = [...SCOPE_PLACES, ...ORGANISATION_PLACES, ...MORE_PLACES, ...FOUND_PLACES]
  const offered = places.flatMap((place) => [place, ...(place.within ?? [])])
  // Comparing the misfits with an empty list makes a failure show the entries at fault.
  expect(offered.filter(({ page, label }) => !isPage(page) || !WORDS.has(label))).toEqual([])

  const inside = places.flatMap(({ within = [] }) => within)
  // Inner places without a tab, such as topics, are passed over.
  expect(inside.filter(({ page, tab }) => tab && !isPageTab(page, tab))).toEqual([])
})
