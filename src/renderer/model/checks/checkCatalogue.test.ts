import { expect, test } from 'vitest'

import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import { CHECK_CATALOGUE, CHECK_KEYS, checkEntry, isMarkable } from './checkCatalogue.ts'
import { CHECK_ACTION_LABEL, CHECK_CATEGORY_LABEL, CHECK_WEIGHT_LABEL } from './checkLabels.ts'
import { groupByCheck } from './groupByCheck.ts'
import { sentenceKey } from './sentenceKey.ts'

test.each([
  { key: 'check.unitOverLimit', markable: true },
  { key: 'check.proposal', markable: true },
  { key: 'check.conflict', markable: false },
])('$key can be marked as intended: $markable', ({ key, markable }) => {
  expect(isMarkable(key)).toBe(markable)
})

test.each(['', 'planOverdue', 'constructor'])('"%s" is no check', (key) => {
  expect([checkEntry(key), isMarkable(key)]).toEqual([undefined, false])
})

test('every check, action, category and weight has its words', () => {
  const ofChecks = CHECK_KEYS.flatMap((key) => [
    CHECK_CATALOGUE[key],
    sentenceKey(key, { detail: '' }),
    sentenceKey(key, {}),
    sentenceKey(key, { count: 1 }),
  ])
  const keys = [...ofChecks, CHECK_ACTION_LABEL, CHECK_CATEGORY_LABEL, CHECK_WEIGHT_LABEL].flatMap(textKeysIn)
  expect(keys.filter((key) => DEFAULT_TRANSLATE(key) === key)).toEqual([])
})

test('findings are grouped by check, what weighs most first', () => {
  const found = ['check.drift', 'check.conflict', 'check.notDrawn', 'check.drift'] as const
  const groups = groupByCheck(found, (key) => key)
  expect(groups.map(({ key, findings }) => [key, findings.length])).toEqual([
    ['check.conflict', 1],
    ['check.drift', 2],
    ['check.notDrawn', 1],
  ])
})

/** Every text key that stands in a record, however deep. */
function textKeysIn(value: unknown): readonly string[] {
  if (typeof value === 'string') return value.startsWith('check.') ? [value] : []
  return typeof value === 'object' && value !== null ? Object.values(value).flatMap(textKeysIn) : []
}
