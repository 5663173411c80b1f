/*
 * Checks that the keys in the word tables have an English text, and that counted findings choose
 * the right plural form.
 */
import { expect, test } from 'vitest'

import { translator } from '#shared/words/translate.ts'

import * as causes from './causeWords.ts'
import { weightCount } from './findingWords.ts'
import * as observations from './observationWords.ts'
import * as solutions from './solutionWords.ts'

test('every coded value of an analysis has its word', () => {
  // Whole modules are gathered, so a newly exported table is covered without a change here.
  const tables = [causes, observations, solutions].flatMap((words) => Object.values(words))
  const keys = tables.flatMap((table) => (typeof table === 'string' ? [table] : Object.values<string>(table)))
  expect(keys.filter((key) => translator('en')(key) === key)).toEqual([])
})

test('findings of a weight are counted in words', () => {
  const said = [0, 1, 2].map((count) => weightCount('fix', count, (key) => key))
  expect(said).toEqual(['checks.fixOther', 'checks.fixOne', 'checks.fixOther'])
})
