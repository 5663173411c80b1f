import { expect, test } from 'vitest'

import {
  dayPattern,
  formatDay,
  formatDayOf,
  formatExactMoment,
  formatMoment,
  missingOfDay,
  typedDayIn,
} from './dayWords.ts'

test('a day is written as its language writes it, and what is no day stays as it is', () => {
  expect(formatDay('2026-11-08', 'en')).toBe('8 Nov 2026')
  expect(formatDay('2026-11-08', 'de')).toMatch(/^8\. Nov\.? 2026$/)
  for (const text of ['', 'soon', '2026-13-01']) expect(formatDay(text, 'nl')).toBe(text)
})

test('a moment tells its year only when that is another one', () => {
  const moment = new Date(2026, 10, 8, 9, 5)
  expect(formatMoment(moment, 'en', new Date(2026, 0, 1))).toMatch(/^8 Nov\b(?!.*2026).*09:05$/)
  expect(formatMoment(moment.getTime(), 'en', new Date(2027, 0, 1))).toMatch(/^8 Nov 2026\b.*09:05$/)
  expect(formatMoment('yesterday', 'en')).toBe('yesterday')
})

test('what others look up by its moment tells it to the second', () => {
  expect(formatExactMoment('2026-11-08T09:05:07', 'en')).toMatch(/^8 Nov 2026\b.*09:05:07$/)
})

test('the day of a moment is the one where the person is', () => {
  const now = new Date(2026, 0, 1)
  const elsewhere = '2026-11-08T23:30:00-12:00'
  expect(formatDayOf(elsewhere, 'en', now)).toBe(`${new Date(elsewhere).getDate()} Nov`)
  expect(formatDayOf('2025-11-08', 'en', now)).toBe('8 Nov 2025')
  expect(formatDayOf('some time ago', 'en')).toBe('some time ago')
})

test.each([
  ['en', '/'],
  ['nl', '-'],
  ['de', '.'],
] as const)('%s writes day, month and year with "%s" between', (language, separator) => {
  expect(dayPattern(language)).toEqual({ order: ['day', 'month', 'year'], separator })
})

test.each([
  ['8/11/2026', '2026-11-08'],
  ['8-11.2026', '2026-11-08'],
  [' 08 11 2026 ', '2026-11-08'],
  ['2026-11-08', '2026-11-08'],
  ['8/11/26', undefined],
  ['2026/11/08', undefined],
  ['31/4/2026', undefined],
  ['008/11/2026', undefined],
  ['8  11 2026', undefined],
  ['8/11/2026/', undefined],
])('typed "%s" means %s', (text, day) => {
  expect(typedDayIn(text, 'en')).toBe(day)
})

test.each([
  ['20/11', 'year'],
  ['20/11/', 'year'],
  [' 8.11.26', 'year'],
  ['31/04/2026', 'day'],
  ['20', 'form'],
  ['next week', 'form'],
  ['2026/11/08', 'form'],
])('what keeps "%s" from being a day is its %s', (text, missing) => {
  expect(missingOfDay(text)).toBe(missing)
})
